/*
 * Builds the menu entries that the application supplies by itself, apart from whatever else fills
 * a menu. Each member of predefinedMenus is a function, so translations and the profile name are
 * read at the moment of the call and a language change shows up only in entries made afterwards.
 * Most go through native or hidden, which fill in the type and, for hidden, the position. Where
 * big and small screens differ, isBigScreen picks the position or the target screen.
 */
import {isBigScreen} from '@/foundation/platform';
import {i18n} from '@/i18n';
import {mw} from '@/mw/mw';
import {Menu, MenuAlignment, MenuType, type MenuInit} from './model/Menu';

/**
 * The slugs are not interchangeable with the screens below: login has the slug "login" but opens
 * "credentials", and "launcher-apps-games" opens "launcherAppsGames".
 */
export enum DefaultMenuItemSlug {
  LauncherAppsGames = 'launcher-apps-games',
  BigScreenNotifications = 'big-screen-notifications',
  Settings = 'settings',
  Login = 'login',
  Profile = 'profile',
  Quit = 'quit',
  Registration = 'registration',
}

export enum DefaultMenuItemScreen {
  Settings = 'settings',
  Credentials = 'credentials',
  LauncherNotifications = 'launcherNotifications',
  LauncherAppsGames = 'launcherAppsGames',
  ProfileSelection = 'profileSelection',
  Quit = 'quit',
  Registration = 'registration',
}

/** Screens of the operator's own items that the navigation routes itself. */
export enum CustomMenuItemRoute {
  SearchAssistant = 'search-assistant',
  VoucherRedemption = 'voucher-redemption',
  PhoneMenu = 'phone-menu',
}

/**
 * The argument counts on small screens only: checkSubscription asks for BOTTOM and still lands in
 * ICON_AREA on a big screen.
 */
const inIconAreaElse = (position: MenuAlignment): MenuAlignment =>
  isBigScreen ? MenuAlignment.ICON_AREA : position;

/**
 * The spread comes last, so a type given in init would replace NATIVE.
 */
const native = (init: MenuInit): Menu => new Menu({type: MenuType.NATIVE, ...init});

/** A route without a button. */
const hidden = (title: string, slug: string, screen: string): Menu =>
  native({title, slug, screen, position: MenuAlignment.HIDDEN});

export const makeSettingsMenu = (positionOnSmallScreens: MenuAlignment): Menu =>
  native({
    title: i18n.t('cms.settings'),
    slug: DefaultMenuItemSlug.Settings,
    screen: DefaultMenuItemScreen.Settings,
    position: inIconAreaElse(positionOnSmallScreens),
  });

/** The application's own items, made anew in the current language. */
export const predefinedMenus = {
  appsAndGames: () =>
    native({
      title: i18n.t('cms.native-apps-games'),
      slug: DefaultMenuItemSlug.LauncherAppsGames,
      screen: DefaultMenuItemScreen.LauncherAppsGames,
      position: MenuAlignment.ICON_AREA,
    }),
  notifications: () =>
    native({
      title: i18n.t('cms.native-notifications'),
      slug: DefaultMenuItemSlug.BigScreenNotifications,
      screen: DefaultMenuItemScreen.LauncherNotifications,
      position: MenuAlignment.ICON_AREA,
    }),
  settings: () => makeSettingsMenu(MenuAlignment.TOP),
  // No type is passed here, unlike in the entries made by native, so it is left to Menu.
  checkSubscription: () =>
    new Menu({
      title: i18n.t('subscription.checkSubscriptionScreen.menuLabel'),
      slug: 'check-subscription',
      screen: 'checkSubscription',
      position: inIconAreaElse(MenuAlignment.BOTTOM),
    }),
  // On small screens the position is undefined, so this entry states no place of its own there.
  login: () =>
    new Menu({
      title: i18n.t('cms.login'),
      slug: DefaultMenuItemSlug.Login,
      screen: DefaultMenuItemScreen.Credentials,
      type: MenuType.LOGIN,
      position: isBigScreen ? MenuAlignment.TOP : undefined,
      primary: true,
    }),
  // Without a current profile the title is an empty string. On small screens it opens the same
  // screen as the settings entry, under its own slug.
  profile: () =>
    new Menu({
      title: mw.customer.currentProfile?.name ?? '',
      slug: DefaultMenuItemSlug.Profile,
      screen: isBigScreen ? DefaultMenuItemScreen.ProfileSelection : DefaultMenuItemScreen.Settings,
      type: MenuType.PROFILE,
      position: MenuAlignment.TOP,
    }),
  quit: () =>
    native({
      title: i18n.t('cms.quit'),
      slug: DefaultMenuItemSlug.Quit,
      screen: DefaultMenuItemScreen.Quit,
      position: MenuAlignment.ICON_AREA,
    }),
  // The hidden entries carry fixed titles that do not pass through i18n.
  activateNewEmail: () => hidden('ActiveNewEmail', 'email-change', 'emailChange'),
  passwordReset: () => hidden('PasswordReset', 'password-reset', 'passwordReset'),
  registration: () =>
    hidden('Registration', DefaultMenuItemSlug.Registration, DefaultMenuItemScreen.Registration),
};
