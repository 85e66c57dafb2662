/*
 * Pairs the name of an accessor with a flag, fixed at load, and the path of its key.
 * SettingsReader makes getters of them: with a true flag the path is read on each call, otherwise
 * the answer is false whatever the configuration says.
 */
import {
  isAmazonFireTV,
  isAndroid,
  isAnyBrowser,
  isMobile,
  isMobileBrowser,
  isNativeMobileApp,
  isVidaa,
  isWeb,
} from '@/foundation/platform';

/** Switches of the configuration that count on some devices only and are off elsewhere. */
export const platformAccessors = {
  webDeepLinkingEnabled: [isAnyBrowser || isVidaa, 'DeepLinking.WebDeepLinkingEnabled'],
  isRefreshingOnNetworkChangeEnabled: [isMobile, 'LocationService.EnabledRefreshingOnNetworkChange'],
  enabledRegistrationAppStoreRedirection: [isMobileBrowser, 'Registration.EnabledAppStoreRedirection'],
  blockedMobileWebApp: [isMobileBrowser, 'UI.BlockedMobileWebApp'],
  shareMediaEnabled: [isNativeMobileApp, 'UI.EnabledShareMedia'],
  enabledPlaybackStatisticsView: [isAndroid, 'Playback.EnabledPlaybackStatisticsView'],
  fingerprintEnabled: [isWeb, 'Fingerprint.Enabled'],
  enabledRichPlansFirst: [isAnyBrowser, 'Subscriptions.EnabledRichPlansFirst'],
  nonRecurringSubscriptionsEnabled: [isAnyBrowser, 'Subscriptions.EnabledNonRecurringSubscriptions'],
  subscriptionRedeemCodeEnabled: [isAnyBrowser, 'Subscriptions.RedeemCodeEnabled'],
  amazonFireTVAdsEnabled: [isAmazonFireTV, 'Advertising.EnabledAmazonFireTVAds'],
} satisfies Record<string, [counts: boolean, path: string]>;

/**
 * Promises booleans, but the reader converts nothing: a path has to lead to a real boolean.
 */
export type PlatformAccessors = Readonly<Record<keyof typeof platformAccessors, boolean>>;
