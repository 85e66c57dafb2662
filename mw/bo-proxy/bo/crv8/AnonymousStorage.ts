/*
 * Keeps a guest's profile settings and bookmarks in two device records and answers with defaults
 * while a record is absent. Reads go straight to the storage, whereas writes pass through one
 * queue, whose tail is `lastChange`, so that a change starts only after the one before it has
 * settled. Bookmarks are grouped by media type, and setBookmark leaves at most one in the group it
 * writes.
 */
import {Log} from '@/foundation/core/log';
import {isTitle, type MediaType} from '@/foundation/domain';
import {Storage} from '@/foundation/storage';
import {PinState} from '@/mw/customer/PinState';
import type {ProfileSettings} from '@/mw/customer/profileSettings';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {CRV8Utils} from './CRV8Utils';

const TAG = 'AnonymousStorage';

type AnonymousProfileProperties = ProfileSettings & {avatarId?: string};

interface AnonymousBookmark {
  mediaId: string;
  /** Seconds. */
  position: number;
  /**
   * True only for episodes: setBookmark stores nothing for another title watched to its end.
   */
  isViewedCompletely: boolean;
  /** Milliseconds since the epoch. */
  lastModified: number;
  /** Of an episode. */
  seriesId?: string | undefined;
  type: MediaType;
}

/**
 * A type has no key until its first bookmark is saved; after a deletion the key may remain with an
 * empty array.
 */
type Bookmarks = Partial<Record<MediaType, AnonymousBookmark[]>>;

/**
 * Evaluated at each call, so the configuration of that moment decides formats and languages; a
 * value it lacks becomes an empty string. The defaults are not saved here and reach the storage
 * only merged with a first change.
 */
const getDefaultProfileProperties = (): AnonymousProfileProperties => {
  const {configuration} = mw;
  return {
    name: '',
    avatarUri: '',
    yearOfBirth: -1,
    pinState: PinState.ProfilePinNotRequired,
    uiColor: '',
    ccEnabled: false,
    protectAdultContent: false,
    isPCEnabled: false,
    showAdultContent: false,
    blockUnratedEvents: false,
    blockUnratedMovies: false,
    pcRatings: {},
    dateFormat: configuration.defaultDateFormat ?? '',
    timeFormat: configuration.defaultTimeFormat ?? '',
    uiLanguage: configuration.defaultUILanguage ?? '',
    audioLanguage: configuration.defaultAudioLanguage ?? '',
    subtitleLanguage: configuration.defaultSubtitlesLanguage ?? '',
  };
};

/** What the device keeps for a guest, who has no account to keep it. */
export class AnonymousStorage {
  private static profile = new Storage<AnonymousProfileProperties>('AnonymousStorage_Profile');
  private static bookmarks = new Storage<Bookmarks>('AnonymousStorage_Bookmarks');
  /**
   * Tail of the queue. Both records share it, so a bookmark change also waits for a profile
   * change.
   */
  private static lastChange: Promise<unknown> = Promise.resolve();

  /** A logout empties the device's storage, but not the copies in memory, which would reach the next guest. */
  static forgetCopies(): void {
    AnonymousStorage.profile = new Storage('AnonymousStorage_Profile');
    AnonymousStorage.bookmarks = new Storage('AnonymousStorage_Bookmarks');
  }

  /** Changes read, alter and write a whole record: at once they would undo each other. */
  private static change(run: () => Promise<void>): Promise<void> {
    // `run` is given for both outcomes, so a failed change does not block those behind it. Its
    // error still reaches its own caller through the returned promise.
    const change = AnonymousStorage.lastChange.then(run, run);
    AnonymousStorage.lastChange = change;
    return change;
  }

  static async getProfileProperties(): Promise<AnonymousProfileProperties> {
    return (await AnonymousStorage.profile.get()) ?? getDefaultProfileProperties();
  }

  static setProfileProperties(changes: Readonly<Record<string, unknown>>): Promise<void> {
    return AnonymousStorage.change(async () => {
      // The record is read inside the queued function, so it includes the change ahead. Keys in
      // `changes` win: {uiLanguage: 'he'} alters the language and keeps the other settings.
      await AnonymousStorage.profile.save({...(await AnonymousStorage.getProfileProperties()), ...changes});
    });
  }

  static async getBookmarks(): Promise<Bookmarks> {
    return (await AnonymousStorage.bookmarks.get()) ?? {};
  }

  /** 0 when there is none. */
  static async getBookmark({id}: Pick<MediaObject, 'id'>): Promise<number> {
    const bookmarks = Object.values(await AnonymousStorage.getBookmarks()).flat();
    // A stored position of 0 and a missing bookmark look the same to the caller.
    return bookmarks.find(({mediaId}) => mediaId === id)?.position ?? 0;
  }

  /** Of each media type only the latest bookmark is kept. */
  static setBookmark(media: MediaObject, position: number): Promise<void> {
    return AnonymousStorage.change(async () => {
      const bookmarks = await AnonymousStorage.getBookmarks();
      const type = media.getType();
      // Found only when this very media holds the bookmark of its type; a bookmark of another film
      // does not count.
      const existing = bookmarks[type]?.find(({mediaId}) => mediaId === media.id);
      const episode = isTitle(media) ? media.episode : undefined;
      const isViewedCompletely = isTitle(media) && CRV8Utils.isTitleViewedCompletely(media, position);
      // With film A stored and film B finished, `existing` is undefined, nothing is written, and A
      // stays.
      if (isViewedCompletely && !episode) {
        // A finished film leaves the list of what to go on watching; a series goes on with its next episode.
        if (existing) await AnonymousStorage.bookmarks.save({...bookmarks, [type]: []});
        return;
      }
      // An entry already stored for this media supplies the seriesId; `episode` is asked only when
      // there is none. A film ends up with undefined.
      const {seriesId} = existing ?? episode ?? {};
      const bookmark = {
        mediaId: media.id,
        seriesId,
        type,
        position,
        isViewedCompletely,
        lastModified: Date.now(),
      };
      // The array is replaced, not extended, while the groups of the other types are copied as
      // they are.
      await AnonymousStorage.bookmarks.save({...bookmarks, [type]: [bookmark]});
    });
  }

  static deleteBookmark(media: MediaObject): Promise<void> {
    return AnonymousStorage.deleteBookmarkById(media.id, media.getType());
  }

  static deleteBookmarkById(id: string, type: MediaType): Promise<void> {
    return AnonymousStorage.change(async () => {
      // Reads the record itself, not getBookmarks, to tell a device that never stored one from a
      // device with empty lists.
      const bookmarks = await AnonymousStorage.bookmarks.get();
      if (!bookmarks) {
        Log.warn(TAG, 'deleteBookmarkById: no existing bookmarks');
        return;
      }
      const ofType = bookmarks[type] ?? [];
      const others = ofType.filter(({mediaId}) => mediaId !== id);
      // Equal lengths mean that the filter removed nothing. That is only logged, and the promise
      // still resolves.
      if (others.length === ofType.length) {
        Log.warn(TAG, 'deleteAnonymousBookmarkById: trying to delete not existing bookmark');
      }
      await AnonymousStorage.bookmarks.save({...bookmarks, [type]: others});
    });
  }

  /** The latest first. */
  static async getRecentlyWatchedItemsIds(count: number, offset = 0): Promise<string[]> {
    // flat() makes a new array, so the sort in place leaves the stored groups alone. Paging
    // follows the sort over all types: count 2 with offset 2 gives the third and fourth latest,
    // and an offset past the end gives an empty array.
    return Object.values(await AnonymousStorage.getBookmarks())
      .flat()
      .sort((a, b) => b.lastModified - a.lastModified)
      .slice(offset, offset + count)
      .map(({mediaId}) => mediaId)
      .filter(Boolean);
  }
}
