/*
 * Turns a CMS menu into the list of tabs for the navigator and picks the one to open first.
 * Screens taken from the menu are adapted to the welcome or app store case, then completed with
 * hidden records for the routes that must always exist.
 */
import {
  builtInScreen,
  createAppStoreNavigationScreens,
  prependWelcomeScreen,
} from '@/components/navigation/builtInScreens';
import {getHeaderEntries, getScreensFromMenu, isAppRoute} from '@/components/navigation/getScreensFromMenu';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {isMobile} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {MenuAlignment, type Menu} from '@/mw/cms/model/Menu';

type MenuChoice = {menu: Menu; withWelcomeScreen?: boolean; withAppStoreNavigation?: boolean};

/** Whatever the menu: where the links in the operator's letters lead, and what an empty menu shows. */
const constantRoutes: readonly string[] = [
  AppRoutes.ActivateNewEmail,
  AppRoutes.PasswordReset,
  AppRoutes.Empty,
];

export const isVisibleScreen = ({position}: NavigationScreen): boolean => position !== MenuAlignment.HIDDEN;

/** One record for each tab of the navigator. */
export function getTabScreens({
  menu,
  withWelcomeScreen,
  withAppStoreNavigation,
}: MenuChoice): NavigationScreen[] {
  let {screens} = getScreensFromMenu(menu);
  // The cases exclude each other, and the welcome screen comes first. Header entries become tabs
  // only on a mobile device in neither special case; entries without a tab add nothing.
  if (withWelcomeScreen) screens = prependWelcomeScreen(screens);
  else if (withAppStoreNavigation && isMobile) screens = createAppStoreNavigationScreens(screens);
  else if (isMobile) screens = [...screens, ...getHeaderEntries(menu).flatMap(({tab}) => tab ?? [])];
  // Only absent routes are added, so none gets a second tab. A menu that already has the empty
  // route gains just the other two.
  const missing = constantRoutes.filter(route => !screens.some(({appRoute}) => appRoute === route));
  return [...screens, ...missing.map(route => builtInScreen(route, {position: MenuAlignment.HIDDEN}))];
}

/**
 * A primary tab wins wherever it stands, then the first visible one. Records whose screen type is
 * not an app route can't be opened first.
 */
export function getInitialTab(tabs: readonly NavigationScreen[]): string {
  const screens = tabs.filter(({screenType}) => isAppRoute(screenType));
  return (screens.find(({primary}) => primary) ?? screens.find(isVisibleScreen))?.appRoute ?? AppRoutes.Empty;
}
