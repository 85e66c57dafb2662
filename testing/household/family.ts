/*
 * Holds a table of random acts that people of one household can do at a device. An act first
 * invents its words from dice, then runs with those words as text against a hand, which carries
 * the viewer and the middleware. Where an act alters something that is to be checked later, it
 * starts the request and passes the promise to the hand's `change` or `remove`, under a subject
 * such as `list/movie-001`. Opposite acts share a subject, so the later one speaks about the same
 * thing. An act that does not fit the moment does nothing.
 */
import {RecordingStatus, RecordingType} from '@/foundation/domain';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {MW} from '@/mw/mw';
import type {Profile} from '@/mw/customer/Profile';
import type {Dice} from '@/operator/catalogue/dice';
import type {TabApplication} from '../tabs/tabScript';

/** "Guest" is who has the youngest profile. */
export const viewers = ['Anna', 'Lena', 'Lena', 'Lena', 'Tomek', 'Guest'];
/**
 * A guest has no entry, and `renames` relies on that to tell guests from the others.
 */
export const profileIds: Record<string, string> = {Anna: '11', Lena: '13', Tomek: '14'};
const films = ['movie-001', 'movie-007'];
const switches = ['isPCEnabled', 'showAdultContent', 'ccEnabled', 'blockUnratedMovies'] as const;
const languages = ['audioLanguage', 'subtitleLanguage', 'uiLanguage'] as const;
const authorities = ['MPAA', 'TV'];

/** One of them at a device. */
export interface Hand {
  /**
   * In milliseconds, as `records` adds hours to it and makes dates of the sum.
   */
  now: number;
  app: TabApplication;
  mw: MW;
  viewer: Profile;
  /** The film whose page stands open, for him. */
  film?: {title: TitleObject; viewerId: string} | undefined;
  show(film: TitleObject): void;
  /** What is to hold from now on, unless it fails. */
  change(subject: string, value: string | number | boolean, work: Promise<unknown>): void;
  /** The place at which the film begins. */
  begin(film: TitleObject, place: number): void;
  /** Whatever it is, from now on the limits have to hold. */
  watch(): void;
  /** Of a profile or a recording. */
  remove(id: string, work: Promise<unknown>): void;
}

/**
 * Numbers from `invent` reach `run` as strings, so a deed that calculates with a word converts it
 * first.
 */
interface Deed {
  /** What a history may ask for. */
  invent: (dice: Dice) => (string | number)[];
  isRecorder?: true;
  /** How often it happens, beside the others. */
  weight?: number;
  run: (hand: Hand, ...words: string[]) => Promise<unknown> | void;
}

/**
 * Narrows a plain word to one of the listed literals, so that it can serve as a typed property
 * key. An unlisted word, the empty default included, throws before any request starts.
 */
const pick = <T extends string>(names: readonly T[], name: string): T => {
  const found = names.find(each => each === name);
  if (!found) throw new TypeError(`There is no ${name}`);
  return found;
};

export const deeds: Record<string, Deed> = {
  switches: {
    weight: 4,
    invent: ({one}) => [one(switches), one(['on', 'off'])],
    run: ({viewer, change}, name = '', state) => {
      const key = pick(switches, name);
      // The request starts while the arguments are evaluated, so it is already under way when the
      // hand hears of the change.
      change(key, state === 'on', viewer.setModifiableProperty(key, state === 'on'));
    },
  },
  chooses: {
    weight: 3,
    invent: ({one}) => [one(languages), one(['en', 'de', 'he'])],
    run: ({viewer, change}, name = '', language = '') => {
      const key = pick(languages, name);
      change(key, language, viewer.setModifiableProperty(key, language));
    },
  },
  rates: {
    weight: 2,
    invent: ({one, whole}) => [one(authorities), whole(1, 3)],
    run: ({viewer, change}, authority = '', rating = '') =>
      change(`rating/${authority}`, rating, viewer.setPCRating(authority, rating)),
  },
  renames: {
    invent: ({whole}) => [`N${whole(1, 99)}`],
    run: ({viewer, change}, name = '') => {
      // Guests are known by their names.
      if (Object.values(profileIds).includes(viewer.id)) change('name', name, viewer.setName(name));
    },
  },
  lists: {
    invent: ({one}) => [one(films)],
    // The change is reported only once the title is found; if the lookup fails, `run` rejects and
    // the hand hears of no change.
    run: async ({mw, viewer, change}, id = '') => {
      const film = await mw.catalog.getTitleById(id);
      change(`list/${id}`, true, viewer.addToWatchList(film));
    },
  },
  unlists: {
    invent: ({one}) => [one(films)],
    run: ({viewer, change}, id = '') => {
      // Looks in the viewer's own list, so a film that is not on it leads to no request and no
      // change.
      const film = viewer.watchList.find(each => each.id === id);
      if (film) change(`list/${id}`, false, viewer.removeFromWatchList([film]));
    },
  },
  opens: {
    weight: 3,
    invent: ({one}) => [one(films)],
    run: async ({mw, show}, id = '') => show(await mw.catalog.getTitleById(id)),
  },
  watches: {
    weight: 5,
    invent: ({whole}) => [whole(1, 9)],
    run: async ({app, viewer, film, begin, change}, minutes) => {
      // A page opened for another viewer does not count, nor does having none open.
      if (film?.viewerId !== viewer.id) return;
      const {title} = film;
      const place = await app.findPlace(title);
      begin(title, place);
      // In seconds, wrapped to stay below 4000: from 3900, five minutes give 4200 and so 200.
      const end = (place + 60 * Number(minutes)) % 4000;
      // Read before the bookmark is set, so that it tells what was known beforehand.
      const isKnown = title.readBookmark !== undefined;
      // Without a known bookmark the promise rejects even though the request succeeded, so the new
      // place is not taken as certain.
      const told = viewer.setBookmark(title, end).then(() => {
        if (!isKnown)
          throw new TypeError('The operator may know a place that lies farther, which counts then');
      });
      change(`place/${title.id}`, end, told);
    },
  },
  plays: {
    weight: 3,
    invent: () => [],
    run: ({watch}) => watch(),
  },
  likes: {
    isRecorder: true,
    invent: ({whole}) => [whole(0, 1)],
    run: async ({mw, viewer, change}, index) => {
      // An index past the end gives undefined, and the deed then does nothing.
      const channel = (await mw.catalog.getAllChannels())[Number(index)];
      if (channel) change(`channel/${channel.id}`, true, viewer.addChannelToFavorites(channel.id));
    },
  },
  dislikes: {
    isRecorder: true,
    invent: ({whole}) => [whole(0, 1)],
    run: async ({mw, viewer, change}, index) => {
      const channel = (await mw.catalog.getAllChannels())[Number(index)];
      if (channel && viewer.isFavoriteChannel(channel.id))
        change(`channel/${channel.id}`, false, viewer.removeChannelFromFavorites(channel.id));
    },
  },
  founds: {
    invent: ({whole}) => [`G${whole(1, 999)}`],
    run: ({mw, viewer, change}, name = '') => {
      if (viewer.isMain) change(`guest/${name}`, true, mw.customer.addProfile({name}));
    },
  },
  leaves: {
    invent: () => [],
    run: ({mw, viewer, remove}) => {
      // Anna and Lena are never deleted; Tomek and guests can be.
      if (viewer.id !== profileIds.Anna && viewer.id !== profileIds.Lena)
        remove(viewer.id, mw.customer.deleteProfile(viewer));
    },
  },
  records: {
    isRecorder: true,
    invent: ({whole}) => [whole(1, 5)],
    run: async ({mw, now}, index) => {
      const channels = (await mw.catalog.getAllChannels()).slice(0, 1);
      const hour = 3_600_000;
      const [startTime, endTime] = [new Date(now + hour), new Date(now + 12 * hour)];
      // Joins the events of the window from one to twelve hours ahead, for the first channel
      // alone, into one list for the index to choose from.
      const events = [...(await mw.catalog.getEPG({channels, startTime, endTime})).values()].flat();
      const event = events[Number(index)];
      if (event) await mw.pvr.scheduleRecording({event, type: RecordingType.Single});
    },
  },
  erases: {
    isRecorder: true,
    invent: () => [],
    run: async ({mw, remove}) => {
      // Takes just the first scheduled recording; with none there is nothing to remove.
      const [recording] = await mw.pvr.getRecordings({status: RecordingStatus.Scheduled});
      if (recording) remove(recording.id, mw.pvr.deleteRecordings([recording]));
    },
  },
};
