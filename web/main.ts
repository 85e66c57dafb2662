import {AppRegistry} from 'react-native';
import {isDesktopBrowser, isTV} from '@/foundation/platform';
import {i18n} from '@/i18n';
import '@/index';
import {appName} from '@/mw/configuration/environment';
import {applicationName} from '@/mw/startup/applicationName';
import icon from '@/packages/brand/current/web/storeAppIcon.png';
import {noteLostCode} from '@/platform/restart/fetchCode';

addEventListener('vite:preloadError', noteLostCode);

const page = document.documentElement;
page.lang = i18n.language;
i18n.on('languageChanged', language => (page.lang = language));
document.title = appName;
document.querySelector('link[rel=icon]')?.setAttribute('href', icon);
if (isDesktopBrowser && navigator.maxTouchPoints > 0)
  void import('./fingerScroll').then(({scrollByFinger}) => scrollByFinger());
if (isTV) {
  // A remote control moves no bar.
  const style = document.createElement('style');
  style.textContent = '* {scrollbar-width: none} ::-webkit-scrollbar {display: none}';
  document.head.append(style);
}

AppRegistry.runApplication(applicationName.name, {rootTag: document.getElementById('root')});
