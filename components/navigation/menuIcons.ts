/*
 * Chooses the two pictures, active and inactive, that stand for a menu item. A logo among the
 * item's own pictures wins and is given as a URI; otherwise the item's screen is looked up in a
 * table of built-in icons. The table is built once, when the module loads, so the platform's share
 * in the choice is fixed from then on.
 */
import {MenuIconType} from '@/components/kit/contexts/MenuIconType';
import {IconType} from '@/components/kit/icons/IconType';
import {isMobile} from '@/foundation/platform';
import type {Menu} from '@/mw/cms/model/Menu';
import type {IconSet, MenuIcon} from './NavigationScreen';

type IconSets = Partial<Record<string, IconSet<IconType>>>;

/**
 * Given one icon, it uses that for both states: `pair(IconType.Close)` shows Close whether the
 * item is active or not.
 */
const pair = (active: IconType, inactive = active): IconSet<IconType> => ({active, inactive});
/** On big screens the ring of the button shows the selection. */
const filledOnTouch = (active: IconType, inactive: IconType) => pair(isMobile ? active : inactive, inactive);

/** By the item's screen, for items without a logo of their own. */
export const defaultMenuIconSets: IconSets = {
  home: filledOnTouch(IconType.HomeSidebarActive, IconType.HomeSidebar),
  zapper: filledOnTouch(IconType.LiveTvSidebarActive, IconType.LiveTvSidebar),
  settings: filledOnTouch(IconType.SettingsSidebarActive, IconType.SettingsSidebar),
  epg: pair(IconType.EpgSidebarActive, IconType.EpgSidebar),
  vod: filledOnTouch(IconType.VodSidebarActive, IconType.VodSidebar),
  search: filledOnTouch(IconType.SearchSidebarActive, IconType.SearchSidebar),
  'search-assistant': pair(IconType.Microphone),
  pvr: filledOnTouch(IconType.PvrSidebarActive, IconType.PvrSidebar),
  watchlist: filledOnTouch(IconType.WatchListSidebarActive, IconType.WatchListSidebar),
  launcherNotifications: filledOnTouch(IconType.NotificationsSidebarActive, IconType.NotificationsSidebar),
  launcherAppsGames: filledOnTouch(IconType.ApplicationsSidebarActive, IconType.ApplicationsSidebar),
  quit: pair(IconType.Close),
  'voucher-redemption': filledOnTouch(IconType.VoucherSidebarActive, IconType.VoucherSidebar),
  products: pair(IconType.SubscriptionsMenuActive, IconType.SubscriptionsMenu),
  reel: pair(IconType.ReelsActive, IconType.Reels),
  checkSubscription: pair(IconType.SubscriptionsMenuActive, IconType.SubscriptionsMenu),
};

export const alternateMenuIconSets: IconSets = {
  launcherNotifications: pair(IconType.NotificationsSidebarActive),
};

/**
 * An item with only a `logo` shows it in both states. A `logo-inactive` replaces the inactive one,
 * but has no effect without a `logo`.
 */
export function getMenuIcon({pictures, screen}: Menu): MenuIcon {
  const find = (type: string) => pictures.find(picture => picture.type === type)?.url;
  const logo = find('logo');
  // Only a missing logo leads to the built-in icons. A screen that the table lacks gives an
  // undefined `iconSet`, which callers have to expect.
  if (logo === undefined) return {type: MenuIconType.Svg, iconSet: defaultMenuIconSets[screen]};
  return {
    type: MenuIconType.Uri,
    iconSet: {active: {uri: logo}, inactive: {uri: find('logo-inactive') ?? logo}},
  };
}
