import {here} from '../http/answers.ts';

/** Menus as the client reads them; an item opens a page, a category of titles, or a screen of the application. */
interface MenuNode {
  title: string;
  slug: string;
  images: {type: string; uri: string; width: number; height: number; format: string}[];
  items: MenuNode[];
  tags: string[];
  actions: {dataType: 'PAGE' | 'FILTERNG' | 'CUSTOM' | 'CORVANA_NODE'; data: string; tags: string[]}[];
}

const item = (title: string, slug: string, details: Partial<MenuNode> = {}): MenuNode => ({
  title,
  slug,
  images: [],
  items: [],
  tags: [],
  actions: [],
  ...details,
});

const pageItem = (title: string, slug: string, page: string) =>
  item(title, slug, {tags: ['screen:vod'], actions: [{dataType: 'PAGE', data: page, tags: []}]});

/** Rows name a category under its picture; grids do not, so there the picture itself does ("category"). */
type CategoryPicture = 'horizontal' | 'category';

const category = (title: string, filter: string, picture: CategoryPicture = 'horizontal'): MenuNode =>
  item(title, filter, {
    images: [
      {
        type: 'tile',
        uri: `${here}/pictures/${filter}/${picture}.jpg`,
        width: 1280,
        height: 720,
        format: 'jpg',
      },
    ],
    tags: ['screen:vod'],
    actions: [{dataType: 'FILTERNG', data: filter, tags: []}],
  });

const filmCategoriesWith = (picture: CategoryPicture) => [
  category('New films', 'new-films', picture),
  category('Drama', 'films-drama', picture),
  category('Comedy', 'films-comedy', picture),
  category('Thriller', 'films-thriller', picture),
  category('Science fiction', 'films-scifi', picture),
  category('Romance', 'films-romance', picture),
  category('Documentaries', 'documentaries', picture),
  category('Concerts', 'concerts', picture),
  category('Free to watch', 'free-films', picture),
  category('Film store', 'film-store', picture),
];

const adultCategoriesWith = (picture: CategoryPicture) => [
  {...category('Thrills after midnight', 'films-horror', picture), tags: ['screen:vod', 'isAdult:true']},
];

const filmCategories = filmCategoriesWith('category');
const adultCategories = adultCategoriesWith('category');

const adultMenu = item('For adults', 'adult-categories', {
  items: adultCategories,
  tags: ['screen:vod', 'isAdult:true'],
});

const kidsCategories = [
  category('Films for the family', 'kids-films'),
  category('Series for children', 'kids-series'),
  category('Channels', 'channels-kids'),
];

/** An entry of the main menu names its page, and the VOD screen asks for the menu of that name. */
const pageMenus: MenuNode[] = [
  {
    ...pageItem('Films', 'films-page', 'films-page'),
    items: [
      ...filmCategories,
      pageItem('All films', 'all-films-page', 'all-films-page'),
      pageItem('Categories', 'categories-page', 'categories-page'),
      adultMenu,
    ],
  },
  {
    ...pageItem('Kids', 'kids-page', 'kids-page'),
    items: kidsCategories,
    tags: ['screen:vod', 'show-subcategories-as-a-list'],
  },
  pageItem('Sport', 'sports-page', 'sports-page'),
];

const screenItem = (title: string, slug: string, screen: string, position = 'center') =>
  item(title, slug, {tags: [`screen:${screen}`, `position:${position}`]});

const reelsItem = item('Reels', 'reels', {
  tags: ['screen:reel'],
  actions: [{dataType: 'FILTERNG', data: 'reels', tags: []}],
});

/** More than any device has room for, and every kind of item. */
const fullMenu = item('Full menu', 'full-menu', {
  items: [
    item('Home', 'home', {
      tags: ['screen:home'],
      actions: [{dataType: 'PAGE', data: 'zelvo-home-page', tags: []}],
    }),
    screenItem('Continue watching', 'continue', 'continueWatching', 'hidden'),
    screenItem('Live TV', 'live-tv', 'zapper'),
    screenItem('TV Guide', 'epg', 'epg'),
    pageItem('Films', 'films', 'films-page'),
    screenItem('Library', 'library', 'pvr'),
    reelsItem,
    pageItem('Kids', 'kids', 'kids-page'),
    pageItem('Sport', 'sport', 'sports-page'),
    screenItem('Search', 'search', 'search', 'icon-area'),
    screenItem('Shop', 'shop', 'products', 'icon-area'),
    screenItem('Voucher', 'voucher', 'voucher-redemption', 'icon-area'),
    screenItem('Watchlist', 'watchlist', 'watchlist', 'icon-area'),
    screenItem('Settings', 'settings', 'settings', 'top'),
  ],
});

const rootMenus: MenuNode[] = [
  item('Main menu', 'main-menu', {
    items: [
      item('Home', 'home', {
        tags: ['screen:home'],
        actions: [{dataType: 'PAGE', data: 'zelvo-home-page', tags: []}],
      }),
      item('Live TV', 'live-tv', {tags: ['screen:zapper']}),
      item('TV Guide', 'epg', {tags: ['screen:epg']}),
      pageItem('Films', 'films', 'films-page'),
      pageItem('Kids', 'kids', 'kids-page'),
      pageItem('Sport', 'sport', 'sports-page'),
      item('Library', 'library', {tags: ['screen:pvr']}),
      reelsItem,
      item('Search', 'search', {tags: ['screen:search', 'position:icon-area']}),
      item('Watchlist', 'watchlist', {tags: ['screen:watchlist', 'position:icon-area']}),
      item('Settings', 'settings', {tags: ['screen:settings', 'position:icon-area']}),
    ],
  }),
  fullMenu,
  item('Film categories', 'film-categories', {items: [...filmCategories, ...adultCategories]}),
  item('Moods', 'moods', {
    items: [...filmCategoriesWith('horizontal'), ...adultCategoriesWith('horizontal')],
  }),
  item('Kids', 'kids-categories', {items: kidsCategories}),
  ...pageMenus,
  item('Films', 'vod-root', {items: filmCategories}),
];

const withDescendants = (nodes: MenuNode[]): MenuNode[] =>
  nodes.length > 0 ? [...nodes, ...withDescendants(nodes.flatMap(({items}) => items))] : [];

/** Every node can be asked for; of two with one slug the upper is found first. */
export const menus = withDescendants(rootMenus);
