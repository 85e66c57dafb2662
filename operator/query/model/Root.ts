/*
 * Gives the entry points of the query model, from which the other resources are reached. Its item
 * is undefined, so each relation starts from the viewer: the account, the chosen profile, the
 * stations of the run, or the catalogue shared by all. Lists of ids kept in the profile are turned
 * into resources by lookups that drop what they cannot find. The two actions change the account in
 * place and answer with the device or profile that they added.
 */
import {newProfile} from '../../accounts/demonstration.ts';
import {ownedOrders} from '../../accounts/entitlement.ts';
import {allEpisodes, allFilms} from '../../catalogue/catalogue.ts';
import {programmeByUid} from '../../catalogue/guide.ts';
import {profileOf, type Viewer} from '../door.ts';
import {textOf, type Arguments} from '../parse.ts';
import {badQuery, refusal} from '../refusals.ts';
import {rootCategory} from './Category.ts';
import {channelId} from './Channel.ts';
import {present, to, type Definition, type Items} from './Definition.ts';
import {showingsByWork, stationsOf} from './lineup.ts';
import {eventRecordings} from './recorder.ts';
import {entitledSales, plans} from './sales.ts';
import {seriesById} from './Series.ts';
import {broadcast, genresOf, onDemand, titleById, workOf} from './works.ts';

/**
 * The virtual channel comes last and has no station index, so ChannelLocations, which needs one,
 * uses stationsOf instead.
 */
const channelsOf = (viewer: Viewer): Items['Channel'][] => [...stationsOf(viewer), 'virtual'];

/**
 * Keeps the order of the ids and any duplicates, and leaves out those that the lookup does not
 * know. The arrow passes the id alone, so that map's index never reaches byId as a second
 * argument.
 */
const found = <Item>(ids: string[], byId: (id: string) => Item | undefined) =>
  present(...ids.map(id => byId(id)));

/**
 * One list of favourites feeds both WishList and WishListSeriesCollection; each keeps the ids that
 * its own lookup resolves.
 */
const wishedIds = (viewer: Viewer) => profileOf(viewer).favourites.map(({mediaId}) => mediaId);

/**
 * The history also holds ids of events, which ViewedEvents picks out by their prefix.
 */
const viewedTitles = (viewer: Viewer) => found(profileOf(viewer).recentlyWatched, titleById);

/**
 * Feeds both rows of recommendations. The row by genre puts the films in a Map under their last
 * genre, so each genre appears once: it keeps the place of its first film but shows the last one,
 * so that films A, B and C with genres x, y and x give C and B.
 */
const viewedFilms = (viewer: Viewer) => viewedTitles(viewer).filter(({asset}) => asset.assetType === 'movie');

/**
 * An argument that is there but empty is refused like one that is absent.
 */
const required = (args: Arguments, name: string) => {
  const value = textOf(args.get(name));
  if (!value) {
    throw badQuery(`The argument ${name} is missing`);
  }
  return value;
};

/** Where every query without a resource of its own begins. */
export const Root: Definition<undefined> = {
  id: () => 'Root',
  props: {
    // A run that lacks the search gets an empty object, not an undefined property.
    Features: (_, {run}) => (run.settings.lacks.includes('PhraseSearch') ? {} : {Feature: 'PhraseSearch'}),
  },
  relations: {
    Customers: to('Customer', (_, {account}) => [account]),
    Profiles: to('Profile', (_, {account}) => account.profiles),
    Cpes: to('Cpe', (_, {account}) => account.devices),
    Channels: to('Channel', (_, viewer) => channelsOf(viewer)),
    ChannelLocations: to('ChannelLocation', (_, viewer) => stationsOf(viewer)),
    Favorites: to('Channel', (_, viewer) =>
      channelsOf(viewer).filter(channel => profileOf(viewer).favouriteChannels.has(channelId(channel))),
    ),
    RootCategories: to('Category', () => [rootCategory]),
    Titles: to('Title', (_, viewer) => [
      ...[...allFilms(), ...allEpisodes()].map(onDemand),
      ...[...showingsByWork(viewer).keys()].map(work => broadcast(workOf({work}))),
    ]),
    Products: to('Product', () => plans),
    PurchasedProducts: to('Product', (_, viewer) => entitledSales(viewer)),
    PurchasedTitles: to('Title', (_, {account, now}) =>
      found(
        ownedOrders(account, now).map(({assetUid = ''}) => assetUid),
        titleById,
      ),
    ),
    WishList: to('Title', (_, viewer) => found(wishedIds(viewer), titleById)),
    WishListSeriesCollection: to('Series', (_, viewer) => found(wishedIds(viewer), seriesById)),
    ViewedTitles: to('Title', (_, viewer) => viewedTitles(viewer)),
    ViewedEvents: to('Event', (_, viewer) =>
      found(
        profileOf(viewer).recentlyWatched.filter(id => id.startsWith('event-')),
        programmeByUid,
      ),
    ),
    WatchedMoviesRecommendations: to('Title', (_, viewer) => viewedFilms(viewer)),
    WatchedGenresRecommendations: to('Title', (_, viewer) => [
      ...new Map(
        viewedFilms(viewer).map(title => [Object.keys(genresOf(title.asset)).at(-1), title]),
      ).values(),
    ]),
    Recordings: to('Recording', (_, {account}) => account.recordings),
    RecordedTitles: to('RecordedTitle', (_, {account}) =>
      eventRecordings(account).map(({programme}) => broadcast(workOf(programme))),
    ),
  },
  actions: {
    AddCpeToCustomer: (_, args, {account, run}) => {
      const device = {uid: required(args, 'Id'), name: textOf(args.get('Name'))};
      // A device that registers again is taken out before counting, so it replaces its old entry
      // even when the account is full. With a limit of 5 and five devices, a known one leaves 4
      // others and passes, while a new one meets 5 and is refused.
      const others = account.devices.filter(({uid}) => uid !== device.uid);
      if (others.length >= run.settings.deviceLimit) {
        throw refusal('ECustomer.General', 'Not allowed to register cpe. Maximum registrations reached.');
      }
      // A new array takes the place of the old one, with the device last; a reference to the
      // former array would not see the change.
      account.devices = [...others, device];
      return {type: 'Cpe', item: device};
    },
    // The name is checked before the push, so a refusal leaves the profiles as they were.
    AddProfileToCustomer: (_, args, {account, run}) => {
      const profile = newProfile(run.nextId(), required(args, 'Name'));
      account.profiles.push(profile);
      return {type: 'Profile', item: profile};
    },
  },
};
