import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {isMobile, isPhone} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {MenuAlignment, type Menu} from '@/mw/cms/model/Menu';
import {DefaultMenuItemScreen} from '@/mw/cms/predefinedMenus';
import {mw} from '@/mw/mw';
import {getMenuIcon} from './menuIcons';
import {getOperatorLogoUrl, routeNameForMenu} from './menuItems';
import type {NavigationScreen, STBMenuEntry} from './NavigationScreen';
import type {MenuScreenParams, ZapperParams} from './routeParams';
import {getStackTail} from './stackRoutes';

type OwnParams = Partial<MenuScreenParams & ZapperParams>;

const ownParams: Partial<Record<string, OwnParams>> = {
  [AppRoutes.Zapper]: {
    channelId: undefined,
    eventId: undefined,
    contentLocation: undefined,
    viewMode: ViewMode.ChannelsGrid,
  },
  [AppRoutes.Epg]: isPhone ? {viewMode: ViewMode.Epg, phoneEpgMode: true} : {},
  [AppRoutes.LauncherAppsGames]: {reloadScreen: true},
};

export const getRouteInitialParams = (route: string): OwnParams => ownParams[route] ?? {};

/** Some entries of the menu open no screen, but a popup. */
export const isAppRoute = (screen: string | undefined): boolean =>
  Object.values<string | undefined>(AppRoutes).includes(screen);

/** The screens that not everybody is offered. */
const conditions: Partial<Record<string, () => boolean>> = {
  [DefaultMenuItemScreen.ProfileSelection]: () => !mw.customer.isAnonymous,
  [DefaultMenuItemScreen.LauncherNotifications]: () => !mw.customer.isAnonymous,
  [AppRoutes.Pvr]: () => mw.configuration.isNPVRPossible || mw.configuration.isDownloadEnabled,
  [AppRoutes.WatchList]: () => mw.configuration.enabledWatchlist,
};

const isOffered = ({title, screen}: Menu): boolean =>
  Boolean(title && screen) && (conditions[screen]?.() ?? true);

const isTop = ({position}: Menu): boolean => position === MenuAlignment.TOP;

const getAppRoute = (item: Menu, items: readonly Menu[]): string =>
  items.find(({screen}) => screen === item.screen) === item ? item.screen : routeNameForMenu(item);

/** Two tabs of one name would take the navigator down: of entries that stand twice in the menu the first counts. */
const withoutDoubles = (items: readonly Menu[]): Menu[] => {
  const routes = items.map(item => getAppRoute(item, items));
  return items.filter((_item, index) => routes.indexOf(routes[index] ?? '') === index);
};

const getItems = (menu: Menu): Menu[] =>
  withoutDoubles(menu.items.filter(item => isOffered(item) && !(isMobile && isTop(item))));

function toScreen(item: Menu, items: readonly Menu[]): NavigationScreen {
  const {screen, title, link, primary, position, type, isDisabled, filter} = item;
  const route = routeNameForMenu(item);
  const appRoute = getAppRoute(item, items);
  return {
    route,
    appRoute,
    screenType: screen,
    title,
    icon: getMenuIcon(item),
    link,
    primary,
    position,
    type,
    disabled: isDisabled,
    initialParams: {
      link,
      reloadScreen: true,
      operatorLogoUrl: getOperatorLogoUrl(item, route),
      filter,
      screenTitle: title,
      ...getRouteInitialParams(appRoute),
    },
  };
}

/** The items that this viewer gets on this device, and their records. */
export function getScreensFromMenu(menu: Menu): {items: Menu[]; screens: NavigationScreen[]} {
  const items = getItems(menu);
  return {items, screens: items.map(item => toScreen(item, items))};
}

export interface HeaderEntry {
  item: Menu;
  /** Where a press leads. */
  target: string;
  /** Only for a screen that no other tab can open above its own. */
  tab?: NavigationScreen;
}

/** The top entries, which touch devices show as icons in the header. */
export function getHeaderEntries(menu: Menu): HeaderEntry[] {
  const items = getItems(menu);
  const roots = items.map(({screen}) => screen);
  const held = new Set(roots.flatMap(root => getStackTail(root, roots)));
  const all = withoutDoubles([...items, ...menu.items.filter(isTop)]);
  return menu.items.filter(isTop).map(item => {
    if (held.has(item.screen) || !isAppRoute(item.screen)) return {item, target: item.screen};
    const tab = {...toScreen(item, all), primary: false, position: MenuAlignment.HIDDEN};
    return {item, target: tab.appRoute, ...(all.includes(item) && {tab})};
  });
}

/** The entries of the menu bar, by the name of their tab. */
export const getSTBMenuProps = (items: readonly Menu[]): Record<string, STBMenuEntry> =>
  Object.fromEntries(
    items.map(item => {
      const {title, slug, type, isDisabled, position} = item;
      return [getAppRoute(item, items), {title, icon: getMenuIcon(item), slug, type, isDisabled, position}];
    }),
  );
