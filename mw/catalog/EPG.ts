/*
 * Answers questions about the guide from a cache that can be exchanged, and starts the updates of
 * recording and sales data for the events it hands out. Each read goes through `getEPG`, also
 * those for a single event, so looking up what is on air can trigger such updates too. They are
 * requested without waiting, and news about sales follows as an event. Notifications of the cache
 * are passed on under the guide's own names, so listeners stay subscribed when the cache is
 * replaced.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {getEndOnAir, getKnownEndOnAir, leastHole} from './endOnAir';
import {EPGCache, EPGCacheEvent, type EPGRequestParams, type EventsByChannel} from './EPGCache';
import type {EPGWindow} from './EPGTimespans';
import {EventPPVUpdateManager, PPVRefreshEvent} from './EventPPVUpdateManager';
import {IsRecordedUpdateManager} from './IsRecordedUpdateManager';

const TAG = 'EPG';
/**
 * How far `getEvent` reads ahead, so that the event behind a short hole is among those it
 * compares.
 */
const lookAheadMinutes = 15;

export enum EPGEvent {
  EPGCachePartiallyInitialized = 'PartiallyInitialized',
  EPGCacheFullyInitialized = 'FullyInitialized',
  EPGCacheRefreshed = 'EPGCacheRefreshed',
  PPVEventsStateRefreshed = 'PPVEventsStateRefreshed',
}

interface EPGEvents {
  [EPGEvent.EPGCachePartiallyInitialized]: void;
  [EPGEvent.EPGCacheFullyInitialized]: void;
  [EPGEvent.EPGCacheRefreshed]: void;
  /**
   * The events that were refreshed; the list is empty after a failed request.
   */
  [EPGEvent.PPVEventsStateRefreshed]: EventObject[];
}

/** The guide, with what the cache does not keep fresh: which events are recorded and what sells them. */
export class EPG extends EventEmitter<EPGEvents> {
  readonly eventPPVUpdateManager = new EventPPVUpdateManager();
  epgCache = new EPGCache();
  private readonly isRecordedUpdateManager = new IsRecordedUpdateManager();

  constructor() {
    super();
    this.addListeners();
    // Subscribed here and not in `addListeners`: the manager stays the same when the cache
    // changes, and a second subscription would report everything twice.
    this.eventPPVUpdateManager.on(PPVRefreshEvent.PPVRefreshEventRefreshed, events =>
      this.notify(EPGEvent.PPVEventsStateRefreshed, events),
    );
  }

  initializeCache(): void {
    this.epgCache = new EPGCache();
    this.addListeners();
  }

  /**
   * The emptied cache stays in place until `initializeCache` puts a new one there.
   */
  uninitializeCache(): void {
    this.epgCache.clear();
    this.eventPPVUpdateManager.clear();
    this.isRecordedUpdateManager.reset();
  }

  addListeners(): void {
    this.epgCache.on(EPGCacheEvent.PartiallyInitialized, this.onPartiallyInitialized);
    this.epgCache.on(EPGCacheEvent.FullyInitialized, this.onFullyInitialized);
    this.epgCache.on(EPGCacheEvent.Refreshed, this.onRefreshed);
  }

  /**
   * The handlers are arrow functions in fields, so they keep `this` when passed to `on`. Fields
   * are set right after `super()`, in time for `addListeners` in the constructor.
   */
  private readonly onPartiallyInitialized = (): void => {
    Log.debug(TAG, 'EPG cache partially initialized - forwarding notification');
    this.notify(EPGEvent.EPGCachePartiallyInitialized);
  };

  private readonly onFullyInitialized = (): void => {
    Log.debug(TAG, 'EPG cache fully initialized - forwarding notification');
    this.notify(EPGEvent.EPGCacheFullyInitialized);
  };

  private readonly onRefreshed = (): void => {
    Log.debug(TAG, 'EPG cache refreshed - forwarding notification');
    this.notify(EPGEvent.EPGCacheRefreshed);
  };

  async getEPG(params: EPGRequestParams): Promise<EventsByChannel> {
    const events = await this.epgCache.getEPG(params);
    // Neither update is awaited: the caller gets the events at once, and what is found out about
    // them comes later.
    if (params.includeIsRecorded && mw.configuration.isNPVRPossible) this.updateEventsIsRecorded(events);
    this.updateEventPPVStatus(events);
    return events;
  }

  /**
   * The event on air at that time, in a short hole of the guide the one before it. Fails with `EPGEventNotFound` only
   * where the guide has none.
   */
  async getEvent(channel: ChannelObject, date: Date): Promise<EventObject> {
    if (channel.isVirtual) {
      throw new Error(ErrorType.InvalidParameter, 'Channel is virtual, no events available');
    }
    const endTime = DateUtils.addMinutes(date, lookAheadMinutes);
    const readFrom = async (startTime: Date) =>
      (await this.getEPG({channels: [channel], startTime, endTime})).get(channel.id) ?? [];
    // An event counts as on air beyond its own end when the next one follows after a short hole.
    const find = (events: readonly EventObject[]) =>
      events.find(({start, end}) => start <= date && date.getTime() < getEndOnAir(events, end));

    const events = await readFrom(date);
    // Asks the same as if something had ended at `date`: a later result means that another event
    // begins soon, so `date` lies in a short hole. Otherwise a second read would be pointless and
    // the search fails.
    const isBeforeNext = getEndOnAir(events, date) > date.getTime();
    // What ended before the hole may lie in a part of the guide that has not been read.
    const event =
      find(events) ?? (isBeforeNext && find(await readFrom(new Date(date.getTime() - leastHole))));
    if (!event) throw new Error(ErrorType.EPGEventNotFound);
    return event;
  }

  /** The event that follows what ends at that time, also behind a short hole. */
  async getNextEvent(channel: ChannelObject, end: Date): Promise<EventObject> {
    const date = DateUtils.addSeconds(end, 1);
    const event = await this.getEvent(channel, date);
    // If one event ends at 20:00 and the next begins at 20:00, the one found at 20:00:01 ends
    // later and is the answer. In a short hole `getEvent` returns the event that has just ended,
    // so the search is repeated at the moment up to which that one counts as on air.
    return event.end > date ? event : this.getEvent(channel, new Date(getKnownEndOnAir(event, channel)));
  }

  refreshEPG(window?: EPGWindow): Promise<void> {
    return this.epgCache.refreshEPG(window);
  }

  blockIdleActions(): void {
    this.epgCache.blockIdleActions();
  }

  unblockIdleActions(): Promise<void> {
    return this.epgCache.unblockIdleActions();
  }

  updateEventsIsRecorded(events: EventsByChannel): void {
    const recordable = this.collect(
      events,
      channel => channel.isNetworkRecordingAllowed,
      event => !!event.customProperties['isNetworkRecordingAllowed'],
    );
    if (recordable.length) this.isRecordedUpdateManager.requestUpdate(recordable);
  }

  updateEventPPVStatus(events: EventsByChannel): void {
    const sold = this.collect(
      events,
      channel => channel.isPPV,
      event => event.isPPV,
    );
    if (sold.length) this.eventPPVUpdateManager.requestUpdate(sold);
  }

  /**
   * Both the channel and the event must qualify. Channels that the catalog does not know are
   * passed over.
   */
  private collect(
    eventsByChannel: EventsByChannel,
    isChannelWanted: (channel: ChannelObject) => boolean,
    isEventWanted: (event: EventObject) => boolean,
  ): EventObject[] {
    const collected: EventObject[] = [];
    for (const [id, events] of eventsByChannel) {
      const channel = mw.catalog.getChannelById(id);
      if (channel && isChannelWanted(channel)) collected.push(...events.filter(isEventWanted));
    }
    return collected;
  }
}
