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
 * The two functions are asked while the flags are worked out, and `hasFireTVFeature` only on an
 * Android television.
 */
export type PlatformInputs = {
  os: string;
  isTV: boolean;
  /** The build's platform setting. */
  setting: string | undefined;
  /**
   * Searched for words with regard to case; an empty text, as in the native cases of the tests,
   * contains none of them.
   */
  userAgent: string;
  maxTouchPoints: number;
  /** What the device tells of itself. */
  isTablet: () => boolean;
  hasFireTVFeature: () => boolean;
};

/**
 * A setting other than "web" decides alone; otherwise the agent is searched for signs of a tablet,
 * then of a phone. So "TIZEN" gives "tizen", while no setting with an iPhone's agent gives
 * "phonebrowser".
 */
const getPlatformOverride = (
  setting: string | undefined,
  agentHas: (word: string) => boolean,
  isMacWithTouch: boolean,
): string | undefined => {
  // An empty setting counts as none.
  const chosen = setting?.toLowerCase() || undefined;
  // Unknown names pass too: "kiosk" stays "kiosk" whatever the agent says.
  if (chosen && chosen !== PlatformOverrides.Web) return chosen;
  // An iPhone's agent says "like Mac OS X", so without the iPhone test a phone with touch points
  // would become a tablet. Android agents are told apart by "Mobi", which tablets leave out.
  const isTabletAgent =
    (isMacWithTouch && !agentHas('iPhone')) || agentHas('iPad') || (agentHas('Android') && !agentHas('Mobi'));
  if (isTabletAgent) return PlatformOverrides.TabletBrowser;
  // With no sign of a mobile device, "web" stays "web" and a missing setting stays undefined.
  return agentHas('Mobi') ? PlatformOverrides.PhoneBrowser : chosen;
};

/**
 * Tells a variant that has flags of its own from a name such as "kiosk", which `isDesktopBrowser`
 * treats like no setting.
 */
const knownOverrides = new Set<string>(Object.values(PlatformOverrides));

/** On what the application runs: each flag may build on those above it. */
export const getPlatformFlags = (inputs: PlatformInputs) => {
  const {os, isTV: hasTVFlag, userAgent} = inputs;
  const agentHas = (word: string): boolean => userAgent.includes(word);
  // An iPad may present itself as a Mac; more than one touch point gives it away.
  const isMacWithTouch = agentHas('Mac') && inputs.maxTouchPoints > 1;
  const platformOverride = getPlatformOverride(inputs.setting, agentHas, isMacWithTouch);
  const isOverride = (...overrides: PlatformOverrides[]): boolean =>
    overrides.some(value => value === platformOverride);
  const isKnownOverride = platformOverride !== undefined && knownOverrides.has(platformOverride);

  const isIOS = os === 'ios';
  const isAndroid = os === 'android';
  const isTVOS = hasTVFlag && isIOS;
  const isATV = hasTVFlag && isAndroid;
  const isAndroidLauncher = isAndroid && isOverride(PlatformOverrides.AndroidLauncher);
  // The order keeps the feature query from being made on other systems, such as an Apple TV.
  const isAmazonFireTV = isATV && inputs.hasFireTVFeature();
  const isTablet = inputs.isTablet() || isOverride(PlatformOverrides.TabletBrowser);
  const isWeb = os === 'web';
  const isTizen = isWeb && isOverride(PlatformOverrides.Tizen);
  // The agent is enough here, so a build without a setting recognises the television as well.
  const isVidaa = agentHas('Hisense') || agentHas('VIDAA') || (isWeb && isOverride(PlatformOverrides.Vidaa));
  const isWebOS = isWeb && isOverride(PlatformOverrides.WebOS);
  const isWebTV = isTizen || isWebOS || isVidaa;
  const isSmartTV = isWebTV || hasTVFlag;
  // Televisions are ruled out first, because one found by its agent may have no known setting and
  // would otherwise pass for a desktop.
  const isDesktopBrowser =
    isWeb && !isSmartTV && (!isKnownOverride || isOverride(PlatformOverrides.Web, PlatformOverrides.Gitlab));
  const isGitlab = isWeb && isOverride(PlatformOverrides.Gitlab);
  const isMobileBrowser =
    isWeb && !isSmartTV && isOverride(PlatformOverrides.PhoneBrowser, PlatformOverrides.TabletBrowser);
  const isAnyBrowser = isDesktopBrowser || isMobileBrowser;
  const isNonMobileWeb = isWeb && !isMobileBrowser;
  const isSTBBrowser = isWeb && !isSmartTV && isOverride(PlatformOverrides.STBBrowser);
  /** The application runs as the cast receiver. */
  const isChromecast = agentHas('CrKey');
  // Everything mobile hangs on this line, since `isMobile` is its opposite: a device added here
  // loses its phone and mobile browser flags.
  const isBigScreen = isDesktopBrowser || isSTBBrowser || isSmartTV || isChromecast;
  const isMobile = !isBigScreen;
  const isPhone = isMobile && !isTablet;
  const isTV = isSTBBrowser || isSmartTV || isChromecast;
  /** Leaving the application asks the user first. */
  const isApplicationExitConfirmationRequired = isWebTV;
  /** The guide shows live video in a window. */
  const isPiGOnEpgEnabled = !isWebTV;
  const isAndroidMobile = isMobile && isAndroid;
  const isAndroidMobileBrowser = isMobile && agentHas('Android');
  const isNativeMobileApp = isMobile && (isIOS || isAndroid);
  const isAmazonMobileBrowser = isAndroidMobileBrowser && agentHas('Silk');
  const isIOSMobileBrowser =
    isMobile && (isMacWithTouch || agentHas('iPad') || agentHas('iPhone') || agentHas('iPod'));

  return {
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
  };
};
