/*
 * Works out at load time what device and host the application runs on, and exports the answers as
 * constants. React Native's platform values, the device facts, the platform setting and the
 * browser's user agent are the sources; `platformOverride` merges the last two. Later flags build
 * on it and on earlier flags, so the order of the declarations matters. Nothing is computed again
 * afterwards, so a change of the user agent while running has no effect.
 */
import {Platform} from 'react-native';
import {deviceFacts} from '@/platform/deviceFacts';
import {makeIsBrowser} from './isBrowser';
import {platformSetting} from './platformSetting';

/** Values of the build's platform setting that select a variant. */
export enum PlatformOverrides {
  Tizen = 'tizen',
  Vidaa = 'vidaa',
  WebOS = 'webos',
  Web = 'web',
  PhoneBrowser = 'phonebrowser',
  TabletBrowser = 'tabletbrowser',
  STBBrowser = 'stbbrowser',
  Gitlab = 'gitlab',
  AndroidLauncher = 'androidlauncher',
}

/**
 * The navigator or its user agent may be absent; `agentHas` then answers false and the touch
 * points count as 0.
 */
const browser = typeof navigator === 'undefined' ? undefined : navigator;
const agentHas = (word: string): boolean => browser?.userAgent?.includes(word) ?? false;
const hasTouch = (browser?.maxTouchPoints ?? 0) > 1;
/**
 * Safari on an iPad can present itself as a Mac; the touch points tell the two apart.
 */
const isMacWithTouch = hasTouch && agentHas('Mac');
/** As browsers of large Android tablets call themselves. A laptop's first pointer is a fine one. */
const isLinuxTablet =
  hasTouch && agentHas('X11; Linux') && !agentHas('CrKey') && matchMedia('(pointer: coarse)').matches;
// Browsers have no such flag.
const hasTVFlag = Boolean(Platform.isTV);

const getPlatformOverride = (): string | undefined => {
  const chosen = platformSetting?.toLowerCase() || undefined;
  // A setting other than 'web' wins over the user agent, which is consulted only for 'web' or no
  // setting.
  if (chosen && chosen !== PlatformOverrides.Web) return chosen;
  // iPhone agents also contain 'Mac', hence the exclusion. Android browsers put 'Mobi' in the
  // agent on phones, so an Android agent without it is taken for a tablet.
  const isTabletAgent =
    isLinuxTablet ||
    (isMacWithTouch && !agentHas('iPhone')) ||
    agentHas('iPad') ||
    (agentHas('Android') && !agentHas('Mobi'));
  if (isTabletAgent) return PlatformOverrides.TabletBrowser;
  // Comes after the tablets because an iPad's agent can contain 'Mobile' too. A desktop agent
  // keeps the setting, 'web' or undefined.
  return agentHas('Mobi') ? PlatformOverrides.PhoneBrowser : chosen;
};

export const platformOverride = getPlatformOverride();
const isOverride = (...overrides: PlatformOverrides[]): boolean =>
  overrides.some(value => value === platformOverride);
/**
 * False for a missing setting and for one that the enum does not list; `isDesktopBrowser` accepts
 * both cases.
 */
const isKnownOverride = isOverride(...Object.values(PlatformOverrides));

export const isIOS = Platform.OS === 'ios';
export const isAndroid = Platform.OS === 'android';
export const isTVOS = hasTVFlag && isIOS;
export const isATV = hasTVFlag && isAndroid;
export const isAndroidLauncher = isAndroid && isOverride(PlatformOverrides.AndroidLauncher);
/**
 * The system feature is asked for only on an Android television, since `isATV` cuts the test short
 * elsewhere.
 */
export const isAmazonFireTV = isATV && deviceFacts.hasSystemFeatureSync('amazon.hardware.fire_tv');
export const isTablet = deviceFacts.isTablet() || isOverride(PlatformOverrides.TabletBrowser);
export const isWeb = Platform.OS === 'web';
export const isTizen = isWeb && isOverride(PlatformOverrides.Tizen);
/**
 * Words in the agent are enough here, whatever the platform setting says.
 */
export const isVidaa =
  agentHas('Hisense') || agentHas('VIDAA') || (isWeb && isOverride(PlatformOverrides.Vidaa));
export const isWebOS = isWeb && isOverride(PlatformOverrides.WebOS);
export const isWebTV = isTizen || isWebOS || isVidaa;
export const isSmartTV = isWebTV || hasTVFlag;
export const isDesktopBrowser =
  isWeb && !isSmartTV && (!isKnownOverride || isOverride(PlatformOverrides.Web, PlatformOverrides.Gitlab));
export const isGitlab = isWeb && isOverride(PlatformOverrides.Gitlab);
export const isMobileBrowser =
  isWeb && !isSmartTV && isOverride(PlatformOverrides.PhoneBrowser, PlatformOverrides.TabletBrowser);
export const isAnyBrowser = isDesktopBrowser || isMobileBrowser;
export const isNonMobileWeb = isWeb && !isMobileBrowser;
export const isSTBBrowser = isWeb && !isSmartTV && isOverride(PlatformOverrides.STBBrowser);
/** The application runs as the cast receiver. */
export const isChromecast = agentHas('CrKey');
export const isBigScreen = isDesktopBrowser || isSTBBrowser || isSmartTV || isChromecast;
/**
 * Defined by exclusion: a new kind of big screen missing from `isBigScreen` would count as mobile,
 * and as a phone too unless it is a tablet.
 */
export const isMobile = !isBigScreen;
export const isPhone = isMobile && !isTablet;
/**
 * The same kinds as `isBigScreen` except the desktop browser.
 */
export const isTV = isSTBBrowser || isSmartTV || isChromecast;
/** Leaving the application asks the user first. */
export const isApplicationExitConfirmationRequired = isWebTV;
/** The guide shows live video in a window. */
export const isPiGOnEpgEnabled = !isWebTV;
export const isAndroidMobile = isMobile && isAndroid;
export const isAndroidMobileBrowser = isMobile && agentHas('Android');
export const isNativeMobileApp = isMobile && (isIOS || isAndroid);
export const isAmazonMobileBrowser = isAndroidMobileBrowser && agentHas('Silk');
/**
 * `isMacWithTouch` brings in iPads whose agent names a Mac and not an iPad.
 */
export const isIOSMobileBrowser =
  isMobile && (isMacWithTouch || agentHas('iPad') || agentHas('iPhone') || agentHas('iPod'));

export const isBrowser = makeIsBrowser(isTizen);

/** The application moves the focus of the remote control itself; Apple's televisions do it for every application. */
export const usingZelvoFocusEngine = isBigScreen && !isTVOS;
