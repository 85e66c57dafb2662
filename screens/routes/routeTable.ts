import {isBigScreen, isPhone} from '@/foundation/platform';
import {AppRoutes as R} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {either, screen, type RouteEntry} from './RouteEntry';

const vod = isBigScreen
  ? screen(() => import('@/screens/vod/grosso/VodScreenGrosso'))
  : screen(() => import('@/screens/vod/piccolo/VodScreenPiccolo'));

/** The screen of every route; its code is fetched when it is first shown. */
export const routeTable: Record<R, RouteEntry> = {
  [R.Home]: screen(() => import('@/screens/HomeScreen')),
  [R.Epg]: isPhone
    ? screen(() => import('@/screens/tv/PhoneEpgScreen'))
    : screen(() => import('@/screens/epg/EpgScreen')),
  [R.Zapper]: isBigScreen
    ? screen(() => import('@/screens/tv/TvScreen.grosso'))
    : screen(() => import('@/screens/tv/TvScreen.piccolo')),
  [R.Pvr]: screen(() => import('@/screens/library/LibraryScreen')),
  [R.Vod]: vod,
  [R.VodCategory]: vod,
  [R.Search]: screen(() => import('@/screens/search/SearchScreen')),
  [R.SearchResultFull]: screen(() => import('@/screens/search/SearchFullResultsScreen')),
  [R.WatchList]: screen(() => import('@/screens/watchList/WatchListScreen')),
  [R.ContinueWatching]: screen(() => import('@/screens/ContinueWatchingScreen')),
  [R.RecordingsFolder]: screen(() => import('@/screens/library/folder/RecordingsFolder')),
  [R.MediaGrid]: screen(() => import('@/screens/MediaGridScreen')),
  [R.SportEventGrid]: screen(() => import('@/screens/SportEventGridScreen')),
  [R.Reel]: screen(() => import('@/screens/ReelScreen')),
  [R.ChannelDetail]: screen(() => import('@/screens/ChannelDetailScreen')),
  [R.MediaDetail]: either(
    () => isBigScreen && mw.configuration.isNewMediaDetailsEnabled,
    screen(() => import('@/screens/newMediaDetails/NewMediaDetailsScreen')),
    screen(() => import('@/screens/MediaDetailScreen/MediaDetailScreen')),
  ),
  [R.MediaPlayer]: screen(() => import('@/screens/MediaPlayerScreen/MediaPlayerScreen')),
  [R.LauncherAppsGames]: screen(() => import('@/screens/AppsGamesScreen')),
  [R.Products]: screen(() => import('@/screens/UpsellScreen')),
  [R.CheckSubscription]: screen(() => import('@/screens/checkSubscription/CheckSubscriptionScreen')),
  [R.Credentials]: either(
    () => mw.configuration.handsFreeAuthenticationEnabled,
    screen(() => import('@/screens/login/HandsFreeLoginScreen')),
    screen(() => import('@/screens/login/credentials/CredentialsScreen')),
  ),
  [R.Welcome]: screen(() => import('@/screens/login/welcome/WelcomeScreen')),
  [R.AppStoreBannerScreen]: screen(() => import('@/screens/login/AppStoreBannerScreen')),
  [R.Registration]: screen(() => import('@/screens/registration/RegistrationScreen')),
  [R.PasswordResetTriggerScreen]: screen(() => import('@/screens/PasswordResetTriggerScreen')),
  [R.PasswordReset]: screen(() => import('@/screens/passwordReset/PasswordResetScreen')),
  [R.ActivateNewEmail]: screen(() => import('@/screens/ActivateNewEmailNativeScreen')),
  [R.Settings]: screen(() => import('@/screens/settings/SettingsScreen')),
  [R.SettingsCustomer]: screen(() => import('@/screens/settings/customer/SettingsCustomerScreen')),
  [R.SettingsAppVersion]: screen(() => import('@/screens/settings/appVersion/SettingsAppVersionScreen')),
  [R.SettingsBackOffice]: screen(() => import('@/screens/settings/SettingsBackOfficeScreen')),
  [R.SettingsDeleteProfile]: screen(() => import('@/screens/settings/SettingsDeleteProfileScreen')),
  [R.SettingsParentalControl]: screen(
    () => import('@/screens/settings/profileEdit/SettingsParentalControlScreen'),
  ),
  [R.SettingsLanguage]: screen(() => import('@/screens/settings/profileEdit/SettingsLanguageScreen')),
  [R.SettingsName]: screen(() => import('@/screens/settings/profileEdit/SettingsNameScreen')),
  [R.SettingsPin]: screen(() => import('@/screens/settings/profileEdit/SettingsPinScreen')),
  [R.SettingsTimeAndDate]: screen(() => import('@/screens/settings/profileEdit/SettingsTimeAndDateScreen')),
  [R.SettingsConsentsOptional]: screen(
    () => import('@/screens/settings/consents/SettingsConsentsOptionalScreen'),
  ),
  [R.SettingsConsentsMandatory]: screen(
    () => import('@/screens/settings/consents/SettingsConsentsMandatoryScreen'),
  ),
  [R.CreateProfileWizard]: screen(() => import('@/screens/settings/CreateProfileWizard')),
  [R.SettingsRegisteredDevices]: screen(() => import('@/screens/settings/SettingsRegisteredDevicesScreen')),
  [R.SettingsAccount]: screen(() => import('@/screens/settings/SettingsAccountScreen')),
  [R.SettingsOrders]: screen(() => import('@/screens/settings/orders/SettingsOrdersScreen')),
  [R.OrderDetails]: screen(() => import('@/screens/settings/orders/details/OrderDetailsScreen')),
  [R.SettingsHelp]: screen(() => import('@/screens/settings/SettingsHelpScreen')),
  [R.SettingsFeedback]: screen(() => import('@/screens/settings/feedback/SettingsFeedbackScreen')),
  [R.SettingsAds]: screen(() => import('@/screens/settings/SettingsAdsScreen')),
  [R.SettingsSubscriptions]: screen(
    () => import('@/screens/settings/subscriptions/SettingsSubscriptionsScreen'),
  ),
  [R.PaymentMethods]: screen(() => import('@/screens/settings/paymentMethods/SettingsPaymentMethodsScreen')),
  [R.SettingsPersonalData]: screen(() => import('@/screens/settings/personalData/SettingsPersonalData')),
  [R.Empty]: screen(() => import('./EmptyMenuFallbackScreen')),
};
