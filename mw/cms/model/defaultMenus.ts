import {ZelvoDeviceType} from '@/foundation/device';
import {LinkType} from './CMSLink';

interface MenuDefinition {
  /** Key of the translation. */
  title: string;
  screen: string;
  /** Slugs. */
  items?: readonly string[];
  link?: {type: string; slug: string};
  /** Device types that show the item; all without a list. */
  platforms?: readonly string[];
  tags?: readonly string[];
}

export type MenuDefinitions = Readonly<Record<string, MenuDefinition>>;

export const mainMenuSlug = 'zelvo-main-menu';

const televisionAndWeb: readonly string[] = [
  ZelvoDeviceType.AppleTV,
  ZelvoDeviceType.AndroidTV,
  ZelvoDeviceType.Tizen,
  ZelvoDeviceType.WebOS,
  ZelvoDeviceType.Browser,
];

/** Stands in when the operator's own menu is not configured or cannot be reached. */
export const defaultMenus: MenuDefinitions = {
  [mainMenuSlug]: {
    title: 'cms.mainMenu',
    screen: '',
    items: ['home', 'live-tv', 'epg', 'vod', 'pvr', 'search', 'settings', 'watchlist'],
  },
  home: {title: 'cms.home', screen: 'home', link: {type: LinkType.PAGE, slug: 'zelvo-home-page'}},
  'live-tv': {title: 'cms.livetv', screen: 'zapper'},
  epg: {title: 'cms.epg', screen: 'epg', platforms: televisionAndWeb},
  vod: {title: 'cms.films', screen: 'vod', link: {type: LinkType.MENU, slug: 'vod-root'}},
  pvr: {title: 'cms.pvr', screen: 'pvr'},
  search: {title: 'cms.search', screen: 'search'},
  settings: {title: 'cms.settings', screen: 'settings', platforms: televisionAndWeb},
  watchlist: {title: 'cms.watchlist', screen: 'watchlist', platforms: televisionAndWeb},
  separator: {title: 'separator', screen: 'separator', tags: ['separator'], platforms: televisionAndWeb},
};
