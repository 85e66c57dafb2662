import {Platform} from 'react-native';
import {deviceFacts} from '@/platform/deviceFacts';
import {makeIsBrowser} from './isBrowser';
import {getPlatformFlags} from './platformFlags';

export {PlatformOverrides} from './platformFlags';

/** The build's platform setting, replaced by its text when the bundle is made. */
declare const __PLATFORM__: string | undefined;

const browser = typeof navigator === 'undefined' ? undefined : navigator;

export const {
  platformOverride,
  isIOS,
  isAndroid,
  isTVOS,
  isATV,
  isAndroidLauncher,
  isAmazonFireTV,
  isTablet,
  isWeb,
  isTizen,
  isVidaa,
  isWebOS,
  isWebTV,
  isSmartTV,
  isDesktopBrowser,
  isGitlab,
  isMobileBrowser,
  isAnyBrowser,
  isNonMobileWeb,
  isSTBBrowser,
  isChromecast,
  isBigScreen,
  isMobile,
  isPhone,
  isTV,
  isApplicationExitConfirmationRequired,
  isPiGOnEpgEnabled,
  isAndroidMobile,
  isAndroidMobileBrowser,
  isNativeMobileApp,
  isAmazonMobileBrowser,
  isIOSMobileBrowser,
} = getPlatformFlags({
  os: Platform.OS,
  // Browsers have no such flag.
  isTV: Boolean(Platform.isTV),
  setting: typeof __PLATFORM__ === 'undefined' ? undefined : __PLATFORM__,
  userAgent: browser?.userAgent ?? '',
  maxTouchPoints: browser?.maxTouchPoints ?? 0,
  isTablet: () => deviceFacts.isTablet(),
  hasFireTVFeature: () => deviceFacts.hasSystemFeatureSync('amazon.hardware.fire_tv'),
});

export const isBrowser = makeIsBrowser(isTizen);

/** The application moves the focus of the remote control itself; Apple's televisions do it for every application. */
export const usingZelvoFocusEngine = isBigScreen && !isTVOS;
