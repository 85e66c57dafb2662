import {AppRegistry} from 'react-native';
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

AppRegistry.runApplication(applicationName.name, {rootTag: document.getElementById('root')});
