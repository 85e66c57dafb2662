/*
 * Presents categories as resources: a home page, a root with the film menus, and one category for
 * each catalogue filter. The tree is built once on loading and indexed by id. What a category
 * contains is looked up anew for each request, by its id and the viewer's time, and then split by
 * asset type into the relations.
 */
import type {AssetType} from '../../catalogue/Asset.ts';
import {contentOf, filterNames} from '../../catalogue/filters.ts';
import {programmeByUid} from '../../catalogue/guide.ts';
import {menus} from '../../cms/menus.ts';
import type {Viewer} from '../door.ts';
import {aliases, present, to, type Category as Item, type Definition} from './Definition.ts';
import {eventRecordings} from './recorder.ts';
import {onDemand} from './works.ts';

/**
 * The ordinal is the position in the list, from 0.
 */
const inOrder = (categories: Item[]) => categories.map((category, ordinal) => ({...category, ordinal}));

/**
 * The slug of an item becomes the category id, by which its content is found later. A menu that
 * does not exist adds no items.
 */
const ofMenu = (slug: string): Item[] =>
  (menus.find(menu => menu.slug === slug)?.items ?? []).map(({slug: id, title, tags}) => ({
    id,
    name: title,
    isAdult: tags.includes('isAdult:true'),
  }));

/**
 * `special` only shows up as a custom property. `isPersonal` does too, and it also fills
 * `Recordings` with the account's event recordings that have ended by now.
 */
const home: Item = {
  id: 'home',
  name: 'Home',
  children: inOrder([
    {id: 'continue-watching', name: 'Continue watching', special: 'ContinueWatching'},
    {id: 'new-films', name: 'New films'},
    {id: 'on-now', name: 'On now'},
    {id: 'series', name: 'Series'},
    {id: 'for-you', name: 'Recommended for you', special: 'VODRecommendations'},
    {id: 'watchlist', name: 'Your watchlist', special: 'Watchlist'},
    {id: 'owned', name: 'Bought and rented', special: 'BoughtAndRentedAssets'},
    {id: 'recorded', name: 'Your recordings', isPersonal: true},
  ]),
};

export const rootCategory: Item = {
  id: 'root',
  name: 'Films',
  ordinal: 0,
  children: inOrder(['film-categories', 'kids-categories', 'adult-categories'].flatMap(ofMenu)),
  // Its own page has a row for each of its categories.
  links: {OperatorRecommendationForHome: 'recommended-films', SwimLanesForHome: home.id, SwimLanes: 'root'},
};

/**
 * Names are made from ids: `new-films` becomes `New films`.
 */
const unlisted = filterNames.map(id => ({
  id,
  name: id.charAt(0).toUpperCase() + id.slice(1).replaceAll('-', ' '),
}));

/**
 * With equal ids the later entry wins, so a category of the home page or a menu replaces the bare
 * one made from a filter name. Only one level of children is indexed.
 */
const categories = new Map<string, Item>(
  [...unlisted, ...[home, rootCategory].flatMap(parent => [parent, ...(parent.children ?? [])])].map(
    category => [category.id, category],
  ),
);

/**
 * An id without content gives an empty list. The type filter matters because one category can feed
 * several relations, each of which expects its own kind of item.
 */
const contentOfType = ({id}: Item, {now, run}: Viewer, type: AssetType) =>
  (contentOf([id], {now, stations: run.settings.stations}) ?? []).filter(({assetType}) => assetType === type);

export const Category: Definition<Item> = {
  id: ({id}) => id,
  byId: id => categories.get(id),
  props: {
    Name: ({name}) => name,
    Aliases: ({id}) => aliases(id),
    Ordinal: ({ordinal}) => ordinal,
    IsAdult: ({isAdult = false}) => isAdult,
    ChildCategoryCount: ({children = []}) => children.length,
    ContainsContentViewableOnCpe: () => true,
    CustomProperties: ({special, isPersonal}) => ({
      CustomProperty: [
        ...(special ? [{href: 'urn:quillet:zelvo:metadata:cs:SwimLanes:2019:Type', Value: special}] : []),
        ...(isPersonal ? [{href: 'IsPersonal', Value: 'True'}] : []),
      ],
    }),
    // Each link becomes one entry: `SwimLanes: 'root'` gives the qualifier `SwimLanes` with the id
    // `root`.
    SoftLinks: ({links = {}}) => ({
      SoftLink: Object.entries(links).map(([qualifier, id]) => ({qualifier, id, idType: 'VodBackOfficeId'})),
    }),
  },
  relations: {
    ChildCategories: to('Category', ({children = []}) => children),
    Titles: to('Title', (category, viewer) => contentOfType(category, viewer, 'movie').map(onDemand)),
    SeriesCollection: to('Series', (category, viewer) =>
      contentOfType(category, viewer, 'series').map(asset => ({asset})),
    ),
    Channels: to('Channel', (category, viewer) =>
      contentOfType(category, viewer, 'epg-station').map(({channelNumber = 1}) => channelNumber - 1),
    ),
    Events: to('Event', (category, viewer) =>
      present(...contentOfType(category, viewer, 'epg-event').map(({uid}) => programmeByUid(uid))),
    ),
    Recordings: to('Recording', ({isPersonal}, {account, now}) =>
      isPersonal ? eventRecordings(account).filter(({end}) => end <= now) : [],
    ),
  },
};
