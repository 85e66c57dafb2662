/*
 * Recommends guide events by shuffling a cache of them that is kept per channel. A query is first
 * checked for its sources, then goes one of two ways: an event as media leads to events of its
 * channel, anything else to events across the cached channels. Both ways drop past events, load
 * again if nothing is left or the data is stale, and cut the shuffled list to a limit. They share
 * one map, which is swapped for a new one when the line-up, language or profile changes.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {CatalogEvent, isEvent, RecommendationsSource} from '@/foundation/domain';
import {flatten, shuffle} from '@/foundation/utils';
import type {EventObject} from '@/mw/model/media/EventObject';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {cacheAge, generalLimit, similarLimit} from './limits';
import type {RecommendationsEngine, RecommendationsQuery} from './RecommendationsEngine';

const TAG = 'FakeRecommendations';
const hoursAhead = 2;
const maxChannels = 12;

/**
 * One channel's events with the time they were loaded. Dropping past events leaves the timestamp
 * alone, so it doesn't prolong the entry's life.
 */
interface CachedEvents {
  events: EventObject[];
  timestamp: number;
}

const isStale = (timestamp: number): boolean => Date.now() - timestamp >= cacheAge;

const isCurrentOrFuture = (event: EventObject): boolean => !event.isPast;

/** Picks at random among what runs now or soon on the first channels. */
export class FakeEpgRecommendations implements RecommendationsEngine {
  cachedEvents = new Map<string, CachedEvents>();

  // Catalogue and customer are replaced together with the adapter that owns this engine.
  constructor() {
    mw.catalog.on(CatalogEvent.ChannelsListRefreshed, this.clearCache);
    mw.customer.on(CustomerEvent.UILanguageChanged, this.clearCache);
    mw.customer.on(CustomerEvent.ProfileChangeFinished, this.clearCache);
  }

  /**
   * Assigns a new map instead of calling clear(), because a running load recognises the change by
   * the map's identity. As an arrow field it keeps its this when used as a listener.
   */
  readonly clearCache = (): void => {
    this.cachedEvents = new Map();
  };

  async getRecommendations({sources, media}: RecommendationsQuery): Promise<EventObject[]> {
    // Tested first, so a query for both sources is turned down as well.
    if (sources.includes(RecommendationsSource.Vod)) {
      Log.error(TAG, 'FakeEpgRecommendationsEngine does not support vod recommendations!');
      return [];
    }
    if (!sources.includes(RecommendationsSource.Epg)) {
      Log.error(TAG, 'Source of recommendations not provided!');
      return [];
    }
    return isEvent(media) ? this.loadSimilarRecommendations(media) : this.loadGeneralRecommendations();
  }

  async updateCachedEvents(channelId?: string): Promise<void> {
    // Remembered before the first await, so that a swap during either request is noticed. The load
    // then starts over instead of filling the new map with old results.
    const {cachedEvents} = this;
    let channels = await mw.catalog.getChannels();
    if (channelId !== undefined) {
      // Filtering comes before the cut to maxChannels, so a channel far down the line-up can still
      // be loaded.
      channels = channels.filter(({id}) => id === channelId);
      if (channels.length === 0) {
        Log.warn(TAG, `Failed to find a channel with the given id ${channelId}`);
        return;
      }
    }
    const startTime = new Date();
    const eventsByChannel = await mw.catalog.getEPG({
      channels: channels.slice(0, maxChannels),
      startTime,
      endTime: DateUtils.addHours(startTime, hoursAhead),
    });
    // Emptied meanwhile, the cache is a new one: these may be another viewer's.
    if (cachedEvents !== this.cachedEvents) return this.updateCachedEvents(channelId);
    // One time for the whole load, taken after the answer arrived. Entries of channels outside the
    // answer stay as they were.
    const timestamp = Date.now();
    for (const [id, events] of eventsByChannel) cachedEvents.set(id, {events, timestamp});
  }

  /**
   * The empty case needs its own answer: Math.min() without arguments is Infinity, which isStale
   * would take for fresh.
   */
  findMinTimestamp(): number | undefined {
    const timestamps = [...this.cachedEvents.values()].map(({timestamp}) => timestamp);
    return timestamps.length > 0 ? Math.min(...timestamps) : undefined;
  }

  /** Gives the number of events that are left. */
  cleanupPastCachedEvents(): number {
    let left = 0;
    for (const entry of this.cachedEvents.values()) {
      entry.events = entry.events.filter(isCurrentOrFuture);
      left += entry.events.length;
    }
    return left;
  }

  async loadSimilarRecommendations({channelId}: EventObject): Promise<EventObject[]> {
    const cached = this.cachedEvents.get(channelId);
    // Past events go before the test below, so a channel whose events are all over is loaded again
    // even while its entry is fresh.
    if (cached) cached.events = cached.events.filter(isCurrentOrFuture);
    if (!cached || cached.events.length === 0 || isStale(cached.timestamp)) {
      await this.updateCachedEvents(channelId);
    }
    // Looked up anew through this, as the load replaces the entry and the map itself may have been
    // swapped during the wait.
    const loaded = this.cachedEvents.get(channelId);
    if (!loaded) {
      Log.warn(
        TAG,
        `Failed to find event on channel ${channelId} - skipping from loading similar recommendations`,
      );
      return [];
    }
    return shuffle(loaded.events).slice(0, similarLimit);
  }

  async loadGeneralRecommendations(): Promise<EventObject[]> {
    const oldest = this.findMinTimestamp();
    const eventsLeft = this.cleanupPastCachedEvents();
    // The oldest entry decides for all: if one channel is stale and another was loaded five
    // minutes ago, a new load is still made.
    if (oldest === undefined || eventsLeft === 0 || isStale(oldest)) await this.updateCachedEvents();
    const events = flatten([...this.cachedEvents.values()].map(entry => entry.events));
    return shuffle(events).slice(0, generalLimit);
  }
}
