import {NativeActions} from '@/foundation/nativeActions';

/**
 * Route names, which are also the screen names of the operator's menus. They hold no "_": a menu's route is
 * made of its screen, "_" and its slug. The settings routes, and no others, contain "settings".
 */
export enum AppRoutes {
  Home = 'home',
  Epg = 'epg',
  Zapper = 'zapper',
  Pvr = 'pvr',
  Vod = 'vod',
  VodCategory = 'vodCategory',
  Search = 'search',
  SearchResultFull = 'searchResultFull',
  WatchList = 'watchlist',
  ContinueWatching = 'continueWatching',
  RecordingsFolder = 'recordingsFolder',
  MediaGrid = 'mediaGrid',
  SportEventGrid = 'sportEventGrid',
  Reel = 'reel',
  ChannelDetail = 'channelDetail',
  MediaDetail = 'mediaDetail',
  MediaPlayer = 'mediaPlayer',
  LauncherAppsGames = 'launcherAppsGames',
  Products = 'products',
  CheckSubscription = 'checkSubscription',
  Credentials = 'credentials',
  Welcome = 'welcome',
  AppStoreBannerScreen = 'appStoreBanner',
  Registration = 'registration',
  PasswordResetTriggerScreen = 'passwordResetTrigger',
  PasswordReset = 'passwordReset',
  ActivateNewEmail = 'emailChange',
  Settings = 'settings',
  SettingsCustomer = 'settingsCustomer',
  SettingsAppVersion = 'settingsAppVersion',
  SettingsBackOffice = 'settingsBackOffice',
  SettingsDeleteProfile = 'settingsDeleteProfile',
  SettingsParentalControl = 'settingsParentalControl',
  SettingsLanguage = 'settingsLanguage',
  SettingsName = 'settingsName',
  SettingsPin = 'settingsPin',
  SettingsTimeAndDate = 'settingsTimeAndDate',
  SettingsConsentsOptional = 'settingsConsentsOptional',
  SettingsConsentsMandatory = 'settingsConsentsMandatory',
  CreateProfileWizard = 'createProfileWizard',
  SettingsRegisteredDevices = 'settingsRegisteredDevices',
  SettingsAccount = 'settingsAccount',
  SettingsOrders = 'settingsOrders',
  OrderDetails = 'orderDetails',
  SettingsHelp = 'settingsHelp',
  SettingsFeedback = 'settingsFeedback',
  SettingsAds = 'settingsAds',
  SettingsSubscriptions = 'settingsSubscriptions',
  PaymentMethods = 'paymentMethods',
  SettingsPersonalData = 'settingsPersonalData',
  Empty = 'empty',
}

/** Where the remote control's shortcuts and the host's start screens lead. */
export const navigationRouteMap: ReadonlyMap<number | string, AppRoutes> = new Map<
  number | string,
  AppRoutes
>([
  [NativeActions.OpenEPG, AppRoutes.Epg],
  [NativeActions.OpenLiveZapper, AppRoutes.Zapper],
  [NativeActions.OpenVOD, AppRoutes.Vod],
  [NativeActions.OpenPVR, AppRoutes.Pvr],
  [NativeActions.OpenHome, AppRoutes.Home],
  [NativeActions.OpenAppsAndGames, AppRoutes.LauncherAppsGames],
  [NativeActions.OpenSearch, AppRoutes.Search],
  [NativeActions.OpenMediaDetails, AppRoutes.MediaDetail],
]);
