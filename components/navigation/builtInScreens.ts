import {MenuIconType} from '@/components/kit/contexts/MenuIconType';
import {IconType} from '@/components/kit/icons/IconType';
import {AppRoutes} from '@/foundation/ui/routes';
import {MenuAlignment, MenuType} from '@/mw/cms/model/Menu';
import {CustomMenuItemRoute} from '@/mw/cms/predefinedMenus';
import {mw} from '@/mw/mw';
import type {NavigationScreen} from './NavigationScreen';

/** A screen that no menu names. */
export const builtInScreen = (route: string, changes?: Partial<NavigationScreen>): NavigationScreen => ({
  route,
  appRoute: route,
  screenType: route,
  title: route,
  primary: false,
  position: MenuAlignment.TOP,
  type: MenuType.LOGIN,
  disabled: false,
  initialParams: {},
  ...changes,
});

export const prependWelcomeScreen = (screens: readonly NavigationScreen[]): NavigationScreen[] => [
  builtInScreen(AppRoutes.Welcome, {primary: true}),
  ...screens,
];

/** All that is left to those who are sent to the store: its banner and the settings. */
export function createAppStoreNavigationScreens(screens: readonly NavigationScreen[]): NavigationScreen[] {
  const banner = builtInScreen(AppRoutes.AppStoreBannerScreen);
  const ofMenu = screens.find(({appRoute}) => appRoute === AppRoutes.Settings);
  const settings = {...(ofMenu ?? builtInScreen(AppRoutes.Settings)), primary: false};
  const {profiles, currentProfile} = mw.customer;
  return profiles.length === 1 || !currentProfile ? [banner, settings] : [settings, banner];
}

/** The tab that opens the rest of the menu on phones. */
export const createPhoneMenu = (title: string): NavigationScreen =>
  builtInScreen(CustomMenuItemRoute.PhoneMenu, {
    screenType: undefined,
    title,
    icon: {type: MenuIconType.Svg, iconSet: {active: IconType.MenuThin, inactive: IconType.MenuThin}},
    position: MenuAlignment.BOTTOM,
    type: MenuType.DEFAULT,
  });
