/*
 * Keeps one profile's continue watching list in memory and announces when it is replaced.
 * Bookmarks and removals are first sent out and then followed by refresh, which reads the list
 * anew, sorts it and compares it with the cached one. A changed list goes through take, which
 * stores it and notifies listeners. Refreshing works only while the profile is the current one.
 */
import {newestAnswer} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {MediaUtils} from '@/foundation/media';
import type {ContinueWatchingLimits} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {places} from './places';
import type {Profile} from './Profile';
import {RemoveCatalogueItemsError} from './RemoveCatalogueItemsError';

const TAG = 'ContinueWatching';

export enum ContinueWatchingEvent {
  ContinueWatchingListChange = 'ContinueWatchingListChange',
}

interface ContinueWatchingEvents {
  [ContinueWatchingEvent.ContinueWatchingListChange]: void;
}

const defaultLimits: ContinueWatchingLimits = {vods: 5, events: 5, series: 10, pvr: 5, maxRequested: 50};
/**
 * Raises the limit for each kind, for example series from 10 to 25, while maxRequested stays at
 * 50.
 */
const fullLimits: ContinueWatchingLimits = {vods: 25, events: 25, series: 25, pvr: 25, maxRequested: 50};

/** Only some kinds of media know when they were last viewed. */
const viewOf = (media: MediaObject): {lastViewDate?: Date} =>
  'lastViewDate' in media && media.lastViewDate instanceof Date ? {lastViewDate: media.lastViewDate} : {};

/** What a profile has begun to watch, the latest first. */
export class DefaultContinueWatchingManager extends EventEmitter<ContinueWatchingEvents> {
  private cachedList: MediaObject[] = [];
  private dataLimits = defaultLimits;
  /**
   * Called once per refresh, before the request, so that when refreshes overlap an older answer
   * arriving late can be told apart and dropped.
   */
  private readonly ask = newestAnswer();

  constructor(private readonly profile: Profile) {
    super();
  }

  get list(): MediaObject[] {
    // This is the cached array itself, not a copy, so callers should not change it in place.
    return this.cachedList;
  }

  async setBookmark(media: MediaObject, position: number): Promise<void> {
    Log.info(TAG, `Adding media ${media.id} to continue watching list for profile ${this.profile.id}`);
    // A failure here rejects to the caller. A failed refresh afterwards is only logged, since the
    // bookmark has been kept by then.
    await places.keep(this.profile.id, media, position);
    try {
      await this.refresh();
    } catch (error) {
      Log.error(TAG, 'refreshing failed', error);
    }
  }

  /** Events cannot be removed and are passed over. */
  async remove(items: MediaObject[]): Promise<void> {
    Log.info(TAG, `Removing ${items.length} items from Continue watching list on profile ${this.profile.id}`);
    const removed = new Set<string>();
    const notRemoved: MediaObject[] = [];
    // Each item catches its own error, so one failure neither stops the others nor ends the wait
    // early.
    await Promise.all(
      items
        .filter(item => !isEvent(item))
        .map(async item => {
          try {
            // The back office comes first: if it fails, the place is not forgotten and the item is
            // reported as not removed.
            await boProxy.bo.removeAssetFromContinueWatching(item);
            await places.forget(this.profile.id, item);
            removed.add(item.id);
          } catch (error) {
            Log.error(TAG, `Error removing ${item.id} from Continue watching list:`, error);
            notRemoved.push(item);
          }
        }),
    );
    try {
      await this.refresh();
    } catch (error) {
      Log.error(TAG, 'refreshing failed', error);
      // Gone is gone, also when the list cannot be read again.
      this.take(this.cachedList.filter(({id}) => !removed.has(id)));
    }
    // Thrown last, after the list has been brought up to date. With items A, B and C where B
    // fails, A and C are gone and the error carries B alone.
    if (notRemoved.length)
      throw new RemoveCatalogueItemsError('Error removing items from Continue watching list', notRemoved);
  }

  isOnList(media: MediaObject): boolean {
    return this.cachedList.some(({id}) => id === media.id);
  }

  /** Also in how far each has been watched. */
  isListEqual(list: readonly MediaObject[]): boolean {
    // Compares position by position, so the same items in another order count as a change, as does
    // a bookmark moved from 10 to 20.
    const isKnown = ({id, bookmark}: MediaObject, index: number) =>
      id === this.cachedList[index]?.id && bookmark === this.cachedList[index]?.bookmark;
    return list.length === this.cachedList.length && list.every(isKnown);
  }

  /** Forced, it tells of a change even where there is none. */
  async refresh(force = false): Promise<void> {
    // The request below carries limits but no profile, so asking for another profile would fill
    // this list with the wrong person's items.
    if (mw.customer.currentProfile?.id !== this.profile.id)
      throw new Error(ErrorType.OperationCanceled, 'The back office answers for who is there now');
    const isNews = this.ask();
    // Copied because the sort below works in place and would reorder the array that the catalogue
    // handed over.
    const list = [...(await mw.catalog.getContinueWatching(this.dataLimits))];
    if (!isNews()) return;
    // Has to come before the comparison, which depends on order. Media without a view date are
    // passed to the comparator as an empty object.
    list.sort((a, b) => MediaUtils.compareByLastViewDateDescending(viewOf(a), viewOf(b)));
    if (!force && this.isListEqual(list)) {
      Log.info(TAG, `There is no need to update cached Continue watching list for profile ${this.profile}`);
      return;
    }
    Log.info(TAG, `Continue watching list of profile ${this.profile} changed, it has ${list.length} items`);
    this.take(list);
  }

  /**
   * Stores the array as given and notifies without sorting or comparing, so the caller has to
   * supply it in the right order.
   */
  take(list: MediaObject[]): void {
    this.cachedList = list;
    this.notify(ContinueWatchingEvent.ContinueWatchingListChange);
  }

  /** Reads the list as long as it can be, from now on. */
  upgradeDataLimits(): Promise<void> {
    // Set before refreshing, which reads the limits when it asks. They stay raised for later
    // refreshes, even if this one fails.
    this.dataLimits = fullLimits;
    return this.refresh();
  }
}
