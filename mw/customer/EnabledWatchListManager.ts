/*
 * Holds the watch list of one profile and keeps it sorted. Changes go to the back office first;
 * then the list is read again through refresh, which hands a changed one to take. There it is
 * stored, sorted, given a timer for the next programme that ends, and announced, in that order.
 * When the timer fires, the same list is sorted and announced again without a request. An answer
 * that a later refresh has overtaken is dropped.
 */
import {newestAnswer} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';
import {MediaUtils} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {Profile} from './Profile';
import {
  WatchListEvent,
  type WatchListEvents,
  type WatchListManager,
  type WatchListRefresh,
} from './WatchListManager';
import {categoryOf, compareByStart, EventCategory, isBroadcastTitle} from './watchListSorting';

const TAG = 'WatchList';

/** Keeps a profile's watch list in order, also while the programmes on it end. */
export class EnabledWatchListManager extends EventEmitter<WatchListEvents> implements WatchListManager {
  private cachedWatchList: MediaObject[] = [];
  private readonly nextSortTimer = new Timer();
  /**
   * Each refresh takes a ticket here; its answer counts only while no later ticket has been taken.
   */
  private readonly ask = newestAnswer();

  constructor(private readonly profile: Profile) {
    super();
  }

  get watchList(): MediaObject[] {
    return this.cachedWatchList;
  }

  async add(media: MediaObject): Promise<void> {
    try {
      await boProxy.bo.addMediaToWatchList(this.profile, media);
    } catch (error) {
      Log.error(TAG, `Failed to add media ${media} to WatchList for profile ${this.profile}`, error);
      throw error;
    }
    // An episode stands on the list as its series, which only the back office can tell.
    const isItself = boProxy.bo.getWatchlistMediaInfo(media).mediaId === media.id;
    // The change is used only when reading fails: a title that stands for itself goes to the end
    // unless it is listed already, an episode leaves the list as it is until a reading succeeds.
    await this.refreshAfter(list => (isItself && !this.isOnWatchList(media) ? [...list, media] : list));
  }

  async remove(items: MediaObject[]): Promise<void> {
    try {
      await boProxy.bo.removeMediaFromWatchList(this.profile, items);
    } catch (error) {
      Log.error(
        TAG,
        `Failed to remove ${items.length} items from WatchList on profile ${this.profile}`,
        error,
      );
      throw error;
    }
    // Ids of what stands on the list, not of the items themselves: removing an episode takes off
    // its series.
    const removed = new Set(items.map(item => boProxy.bo.getWatchlistMediaInfo(item).mediaId));
    await this.refreshAfter(list => list.filter(({id}) => !removed.has(id)));
  }

  /** Done is done, also when the list cannot be read again. */
  private async refreshAfter(change: (list: MediaObject[]) => MediaObject[]): Promise<void> {
    try {
      await this.refresh({noCache: true});
    } catch (error) {
      Log.error(TAG, 'refreshing failed', error);
      this.take(change(this.cachedWatchList));
    }
  }

  isOnWatchList(media: MediaObject): boolean {
    const {mediaId} = boProxy.bo.getWatchlistMediaInfo(media);
    return this.cachedWatchList.some(({id}) => id === mediaId);
  }

  /** The order does not count. */
  isEqual(list: readonly MediaObject[]): boolean {
    return list.length === this.cachedWatchList.length && list.every(media => this.isOnWatchList(media));
  }

  async refresh({force = false, ...options}: WatchListRefresh = {}): Promise<void> {
    const isNews = this.ask();
    const list = await mw.catalog.getWatchList(this.profile, options);
    if (!isNews()) return;
    // With force the list is taken even when it holds the same titles, so that fresh objects
    // replace the cached ones.
    if (!force && this.isEqual(list)) {
      Log.info(TAG, `There is no need to update cached WatchList for profile ${this.profile}`);
      return;
    }
    Log.info(TAG, `WatchList of profile ${this.profile} changed, it has ${list.length} items`);
    this.take(list);
  }

  take(list: MediaObject[]): void {
    // The array is kept and sort reorders it in place, so a caller that still needs its own order
    // passes a copy.
    this.cachedWatchList = list;
    this.sort();
    this.scheduleNextSort();
    this.notify(WatchListEvent.WatchListChange);
  }

  sort(): void {
    this.cachedWatchList.sort(MediaUtils.compareByTitleAscending);
    for (const title of this.cachedWatchList.filter(isBroadcastTitle)) {
      // Replaces the events of the title object itself, so whoever else holds it sees the
      // filtered, sorted ones.
      title.events = this.sortEvents(title.events);
    }
  }

  /** What runs now first, what can be watched later, what is to come; what is gone for good is left out. */
  sortEvents(events: readonly EventObject[]): EventObject[] {
    return events
      .map(event => ({event, category: categoryOf(event)}))
      .filter(({category}) => category !== EventCategory.Other)
      .sort((a, b) => a.category - b.category || compareByStart(a.event, b.event))
      .map(({event}) => event);
  }

  /** Milliseconds until the first of the events ends; infinite when none is left. */
  findNearestEndingAfterNow(events: readonly EventObject[]): number {
    const now = Date.now();
    // Math.min of nothing is Infinity, which scheduleNextSort takes as "no timer"; a programme
    // that ends right now counts with 0.
    return Math.min(...events.map(({end}) => end.getTime() - now).filter(distance => distance >= 0));
  }

  findSortTimeout(): number {
    const titles = this.cachedWatchList.filter(isBroadcastTitle);
    return Math.min(...titles.map(({events}) => this.findNearestEndingAfterNow(events)));
  }

  cancelNextSort(): void {
    this.nextSortTimer.stop();
  }

  scheduleNextSort(): void {
    this.cancelNextSort();
    const timeout = this.findSortTimeout();
    if (!Number.isFinite(timeout)) return;
    // Endings close together share one sort: with a minimum of 2 minutes and an ending in 30
    // seconds the timer fires after 120000 ms, not after 30000.
    const shortest = mw.configuration.watchlistMinSortTimeout * DateUtils.msInMin;
    this.nextSortTimer.start(
      () => {
        this.sort();
        // Set anew, as the timer covers just the nearest ending.
        this.scheduleNextSort();
        this.notify(WatchListEvent.WatchListChange);
      },
      Math.max(timeout, shortest),
    );
  }
}
