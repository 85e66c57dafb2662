import {isBigScreen, isWebOS} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {MenuType, type Menu} from './model/Menu';
import {
  CustomMenuItemRoute,
  DefaultMenuItemScreen,
  DefaultMenuItemSlug,
  predefinedMenus,
} from './predefinedMenus';

/** Fits the operator's main menu to the device and to whether somebody is logged in. Changes the given menu. */
export function adjustMainMenu(menu: Menu, unauthenticated = false): Menu {
  const {isLauncher, notificationsTriggerStyling} = mw.configuration;
  const remove = (isUnwanted: (item: Menu) => boolean) => {
    menu.items = menu.items.filter(item => !isUnwanted(item));
  };
  const addMissing = (slug: string, make: () => Menu) => {
    if (!menu.items.some(item => item.slug === slug)) menu.items.push(make());
  };

  if (!isBigScreen) menu.items.push(predefinedMenus.activateNewEmail(), predefinedMenus.passwordReset());
  if (isLauncher) {
    addMissing(DefaultMenuItemSlug.LauncherAppsGames, predefinedMenus.appsAndGames);
  } else {
    remove(
      ({slug, screen}) =>
        slug === DefaultMenuItemSlug.LauncherAppsGames || screen === CustomMenuItemRoute.SearchAssistant,
    );
  }
  if (isBigScreen) addMissing(DefaultMenuItemSlug.BigScreenNotifications, predefinedMenus.notifications);
  if (!isLauncher && !(isBigScreen && notificationsTriggerStyling)) {
    remove(({slug}) => slug === DefaultMenuItemSlug.BigScreenNotifications);
  }
  if (!menu.items.some(({slug}) => slug.includes(DefaultMenuItemSlug.Settings))) {
    menu.items.push(predefinedMenus.settings());
  }
  if (isBigScreen && !unauthenticated) menu.items.push(predefinedMenus.profile());
  if (unauthenticated) {
    for (const item of menu.items) {
      item.isDisabled = item.type === MenuType.DEFAULT && item.screen !== DefaultMenuItemScreen.Settings;
    }
    menu.items.push(predefinedMenus.login(), predefinedMenus.registration());
  }
  if (isWebOS) menu.items.push(predefinedMenus.quit());
  return menu;
}
