/*
 * Works out which routes can be opened in the stack of a root route. `tails` holds for a root a
 * function that lists the routes above it, put together from shared groups, some of which depend
 * on the platform. `getStackTail` runs it with the screen types of the menu, and
 * `getStackRoutesForRootRoute` puts the root in front of the result.
 */
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes as R} from '@/foundation/ui/routes';
import type {NavigationScreen} from './NavigationScreen';

export const stackRootRoutes: readonly string[] = [
  R.ContinueWatching,
  R.Credentials,
  R.Settings,
  R.Home,
  R.Zapper,
  R.Epg,
  R.Search,
  R.Pvr,
  R.RecordingsFolder,
  R.SearchResultFull,
  R.WatchList,
  R.Vod,
  R.Empty,
  R.ActivateNewEmail,
  R.PasswordReset,
  R.Reel,
];

const details = [R.ChannelDetail, R.MediaDetail, R.MediaPlayer, R.MediaGrid, R.Reel, R.SportEventGrid];
const lists = [R.ContinueWatching, R.VodCategory, R.WatchList];
const signUp = [R.Registration, R.AppStoreBannerScreen, R.PasswordResetTriggerScreen];
/** The menu bar starts it from any screen. */
const wizard = isBigScreen ? [R.CreateProfileWizard] : [];
/** Big screens show the sub-screens inside the settings screen. */
const settings = isBigScreen
  ? details
  : [
      R.SettingsCustomer,
      R.SettingsAppVersion,
      R.SettingsBackOffice,
      R.SettingsDeleteProfile,
      R.CreateProfileWizard,
      R.SettingsParentalControl,
      R.SettingsRegisteredDevices,
      R.SettingsLanguage,
      R.SettingsTimeAndDate,
      R.SettingsPin,
      R.SettingsName,
      R.SettingsAccount,
      R.SettingsHelp,
      R.SettingsOrders,
      R.SettingsFeedback,
      R.SettingsSubscriptions,
      R.PaymentMethods,
      R.OrderDetails,
      R.SettingsPersonalData,
      R.SettingsConsentsOptional,
      R.SettingsConsentsMandatory,
    ];

/** `unlessInMenu` gives a route, and what goes with it, only where it has no tab of its own. */
type Tail = (unlessInMenu: (route: R, ...following: R[]) => R[]) => R[];

/**
 * The entries are functions because Home and Zapper depend on the menu, which is known only at the
 * call. A list may repeat a route, since `getStackTail` removes doubles.
 */
const tails: Partial<Record<string, Tail>> = {
  [R.Credentials]: () => [R.Welcome, ...signUp, ...wizard],
  [R.Welcome]: () => [R.Credentials, ...signUp, ...wizard],
  [R.Settings]: () => [...settings, ...wizard],
  // On a big screen whose menu has no settings item, `settings` equals `details`, so the details
  // are listed twice here before the doubles go.
  [R.Home]: unlessInMenu => [...lists, ...unlessInMenu(R.Settings, ...settings), ...details, ...wizard],
  [R.Zapper]: unlessInMenu => [...unlessInMenu(R.Epg), ...details, ...wizard],
  [R.Epg]: () => [R.SearchResultFull, ...details, ...wizard],
  [R.Search]: () => [R.SearchResultFull, ...details, ...wizard],
  [R.Pvr]: () => [R.RecordingsFolder, ...details, ...wizard],
  [R.RecordingsFolder]: () => [...details, ...wizard],
  [R.SearchResultFull]: () => [...details, ...wizard],
  [R.WatchList]: () => [...details, ...wizard],
  [R.ContinueWatching]: () => [...details, ...wizard],
  [R.Vod]: () => [...lists, ...details, ...wizard],
  [R.Reel]: () => [],
};

/** The routes that can be opened above a root, each once. */
export function getStackTail(root: string, menuScreenTypes: readonly (string | undefined)[]): string[] {
  // Only the first route of a group is looked up in the menu; if it is there, the whole group is
  // left out. A root without an entry gets `wizard`, while the empty list of Reel stays empty, as
  // `??` replaces only null and undefined.
  const tail = tails[root]?.((...routes) => (menuScreenTypes.includes(routes[0]) ? [] : routes)) ?? wizard;
  // A Set keeps the order of first appearance, so the order in `tails` survives. The filter
  // matters for the profile wizard as a root on big screens: it has no entry, and `wizard` would
  // name it again.
  return [...new Set<string>(tail)].filter(route => route !== root);
}

export const getStackRoutesForRootRoute = (root: string, screens: readonly NavigationScreen[]): string[] => [
  root,
  ...getStackTail(
    root,
    screens.map(({screenType}) => screenType),
  ),
];
