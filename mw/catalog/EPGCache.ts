/*
 * Keeps programme events in memory, in spans per channel and period, and asks the back office for
 * what is absent, outdated or incomplete. A request becomes chunks of channels; large chunks are
 * split, answers are stored in spans that hang on the channel objects, and the result is copied
 * from there. A refresh takes the same path without looking at the stored spans, then locks its
 * window against the clean-up and notifies listeners. Refreshes of the whole guide wait for
 * `unblockIdleActions`. `clear` raises `epoch`, by which work under way notices that it should
 * schedule nothing more.
 */
import {DateUtils} from '@/foundation/core/dates';
import {toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {EPGCacheChunk, type EPGCacheRequest, type EPGRequestParams} from './EPGCacheChunk';
import {createTimespans, EPGTimespan, expireTimespansOf, getTimespans} from './EPGTimespan';
import {EPGCacheEvent, EPGTimespans, type EPGWindow, type Period} from './EPGTimespans';
import {removeVirtualChannels} from './removeVirtualChannels';

export type {EPGRequestParams} from './EPGCacheChunk';
export {EPGCacheEvent} from './EPGTimespans';

const TAG = 'EPGCache';

/** By channel id; a channel without events is absent. */
export type EventsByChannel = Map<string, EventObject[]>;

/** An event that is held keeps its object, and what others have found out about it. */
function takeOver(channel: ChannelObject, fetched: EventObject): EventObject {
  // Looks through the stored spans of the channel, so it must run before the answer is written to
  // them: `fill` replaces the `eventsMap` that is searched here.
  for (const {eventsMap} of getTimespans(channel)?.values() ?? []) {
    const held = eventsMap.get(fetched.id);
    if (held) {
      // Dates are objects, and `!==` would compare their identity; as numbers they compare by
      // time.
      const hasMoved =
        Number(held.start) !== Number(fetched.start) || Number(held.end) !== Number(fetched.end);
      // Other periods may still list the event at its old time. Their `retrieved` goes back to
      // 1970, so the next lookup finds them outdated; those covered by the present answer get a
      // new `retrieved` when they are filled.
      if (hasMoved) expireTimespansOf(channel, held.id);
      const {name, title, start, end, pictures, pcRatings, isAdult, isLiveBroadcast, tstvContents} = fetched;
      const news = {name, title, start, end, pictures, pcRatings, isAdult, isLiveBroadcast, tstvContents};
      // The new title lists the fetched object. Putting the held one in its place keeps title and
      // guide pointing to the same event.
      title.events = title.events.map(event => (event === fetched ? held : event));
      held.isPPV = fetched.isPPV;
      // Keys that only the held event has survive; where both have a key, the fetched value wins.
      held.customProperties = {...held.customProperties, ...fetched.customProperties};
      return Object.assign(held, news);
    }
  }
  return fetched;
}

/**
 * The programme guide in memory. It hands out the very objects that it stores: what an updater changes on
 * them shows everywhere.
 */
export class EPGCache extends EPGTimespans {
  private readonly refreshTimer = new Timer();
  /** The refreshing request under way. */
  private refreshLock: Promise<unknown> | null = null;
  /**
   * Starts blocked, so a full refresh asked for before `unblockIdleActions` is remembered and not
   * run.
   */
  private idleActionsBlocked = true;
  /** The refresh under way, and those that wait for it. */
  private idleActions: Promise<void> | null = null;
  private wasFullRefreshRequested = false;
  private wasFullInitialized = false;
  private wasPartiallyInitialized = false;
  /** Changes with each `clear`: work begun before it schedules nothing any more. */
  private epoch = 0;

  // Requests

  /** Fails when a part of the guide did not come, unless it is only refreshing. */
  async getEPG(params: EPGRequestParams): Promise<EventsByChannel> {
    if (!params.refreshing) return this.getEPGSync(params);
    // A loop, as several callers may wake from the same lock: the first to go on sets a new one,
    // and the others have to wait again. Between the last check and setting the lock there is no
    // `await`, so no one else can slip in.
    while (this.refreshLock) await this.refreshLock;
    const request = this.getEPGSync(params);
    this.refreshLock = request;
    try {
      return await request;
    } finally {
      this.refreshLock = null;
    }
  }

  private async getEPGSync(params: EPGRequestParams): Promise<EventsByChannel> {
    // Each request takes the next generation number. Spans that give events to it are stamped with
    // the number, and the clean-up drops those with low numbers before those with high ones.
    const request: EPGCacheRequest = {
      channels: removeVirtualChannels(params.channels),
      startTime: params.startTime,
      endTime: params.endTime,
      limit: params.limit ?? 0,
      refreshing: params.refreshing === true,
      timespansGeneration: this.timespansGeneration++,
    };
    const found = this.findTimespans(this.findChunks(request), request);
    const chunks = this.subdivideChunks(found, request);
    const locked = this.lockReadyTimespans(chunks);
    try {
      const cached = this.copyRequestedChunks(chunks, request);
      // An empty map means that something is missing or that there are no events. In the second
      // case no call is made, since complete chunks are passed over. The `await` matters: without
      // it `finally` would unlock the spans while other chunks are still being fetched.
      return cached.size ? cached : await this.requestMissingChunks(chunks, request);
    } finally {
      for (const span of locked) span.unlock();
    }
  }

  findChunks({channels, refreshing}: EPGCacheRequest): EPGCacheChunk[] {
    const {epgCacheChannelsChunkSize, epgCacheChunkRequestsWhenRefreshing} = mw.configuration;
    // A size of Infinity gives a single chunk, because `index % Infinity` is `index` itself and so
    // 0 only for the first channel.
    const isWhole = refreshing && !epgCacheChunkRequestsWhenRefreshing;
    return this.groupChannels(channels, isWhole ? Infinity : epgCacheChannelsChunkSize);
  }

  private groupChannels(channels: EPGCacheRequest['channels'], size: number, first = 0): EPGCacheChunk[] {
    const chunks: EPGCacheChunk[] = [];
    let chunk: EPGCacheChunk | undefined;
    for (const [index, channel] of channels.entries()) {
      if (!chunk || index % size === 0) {
        // `first` shifts the positions, so that parts of a chunk keep counting from the start of
        // the request. With 45 channels and a size of 20 the chunks are 0-19, 20-39 and 40-44,
        // both ends included.
        chunk = new EPGCacheChunk(first + index);
        chunks.push(chunk);
      }
      chunk.addChannel(channel, first + index);
    }
    return chunks;
  }

  findTimespans(chunks: EPGCacheChunk[], request: EPGCacheRequest): EPGCacheChunk[] {
    const periods = this.getPeriods(request.startTime, request.endTime);
    for (const chunk of chunks) this.fillChunk(chunk, periods, request);
    return chunks;
  }

  /** Sorts the periods of a chunk's channels into those at hand and those to be fetched. */
  private fillChunk(chunk: EPGCacheChunk, periods: readonly Period[], {refreshing}: EPGCacheRequest): void {
    for (const channel of chunk.requestedChannels) {
      // A refresh acts as if nothing were stored, which makes each period count as missing.
      const timespans = refreshing ? undefined : getTimespans(channel);
      for (const {key, start, end} of periods) {
        const span = timespans?.get(key);
        if (span && !this.isTimespanIncomplete(span, start, end) && !this.isTimespanOutdated(span)) {
          chunk.readyTimespans.push(span);
        } else {
          // The chunk keeps one range, from the earliest missing start to the latest missing end,
          // for all its channels. If 0-6 h is missing for one channel and 12-18 h for another,
          // 0-18 h is fetched for both.
          chunk.addMissingPeriod(start, end);
        }
      }
    }
  }

  isChunkMissingTimespans({missingStartTime, missingEndTime}: EPGCacheChunk): boolean {
    return !!missingStartTime || !!missingEndTime;
  }

  isChunkOversized({missingStartTime, missingEndTime, requestedChannels}: EPGCacheChunk): boolean {
    if (!missingStartTime || !missingEndTime) return false;
    const hours = (missingEndTime.getTime() - missingStartTime.getTime()) / DateUtils.msInHour;
    const {epgCacheTimespanSize, epgCacheMaxChannelHoursPerChunk} = mw.configuration;
    // Too long or too wide is enough. With spans of 6 hours and a maximum of 240 channel hours, 20
    // channels missing 12 hours come to just 240, but are split because 12 is more than 6.
    return hours > epgCacheTimespanSize || requestedChannels.length * hours > epgCacheMaxChannelHoursPerChunk;
  }

  subdivideChunks(chunks: EPGCacheChunk[], request: EPGCacheRequest): EPGCacheChunk[] {
    return chunks.flatMap(chunk => {
      if (!this.isChunkMissingTimespans(chunk) || !this.isChunkOversized(chunk)) return [chunk];
      const parts = this.subdivideChunk(chunk, request);
      if (parts.length) {
        Log.debug(TAG, `Chunk subdivided into ${parts.length} chunks`);
        return parts;
      }
      Log.error(TAG, 'Failed to subdivide a chunk');
      return [chunk];
    });
  }

  /** Parts of one period and so many channels that a call stays small. */
  subdivideChunk({requestedChannels, chanFrom}: EPGCacheChunk, request: EPGCacheRequest): EPGCacheChunk[] {
    const {
      epgCacheMaxChannelHoursPerChunk: maxChannelHours,
      epgCacheTimespanSize: hours,
      epgCacheChannelsChunkSize: step,
    } = mw.configuration;
    // Rounds down to whole multiples of the normal chunk size, but never below one. With 240
    // channel hours, 6 hours and a step of 15: 240 / 6 / 15 = 2.67, so 2 * 15 = 30 channels. With
    // 60 it would be 0, and the step of 15 applies although 15 * 6 exceeds the maximum.
    const channelsPerPart = Math.max(Math.floor(maxChannelHours / hours / step) * step, step);
    return this.getPeriods(request.startTime, request.endTime).flatMap(period => {
      const parts = this.groupChannels(requestedChannels, channelsPerPart, chanFrom);
      // The stored spans are looked up again for each part, so a part whose period is at hand for
      // all its channels needs no call.
      for (const part of parts) this.fillChunk(part, [period], request);
      return parts;
    });
  }

  /** Only a chunk that misses nothing is read before the back office has answered. */
  lockReadyTimespans(chunks: readonly EPGCacheChunk[]): EPGTimespan[] {
    const ready = chunks
      .filter(chunk => !this.isChunkMissingTimespans(chunk))
      .flatMap(({readyTimespans}) => readyTimespans);
    // Locks are counted, so several requests can hold the same span. The caller has to unlock
    // exactly the spans returned here.
    for (const span of ready) span.lock();
    return ready;
  }

  async requestMissingChunks(chunks: EPGCacheChunk[], request: EPGCacheRequest): Promise<EventsByChannel> {
    if (!chunks.length) {
      Log.warn(TAG, 'No missing chunks');
      return new Map();
    }
    const {epoch} = this;
    // Ordinary requests send all calls at once, as somebody is waiting. A refresh sends a few at a
    // time, and one by one if no number is configured.
    const batchSize = request.refreshing
      ? mw.configuration.epgCacheMaxConcurrentRequestsWhenRefreshing || 1
      : chunks.length;
    for (let first = 0; first < chunks.length && epoch === this.epoch; first += batchSize) {
      const batch = chunks.slice(first, first + batchSize);
      // `requestMissingChunk` reports failure by its result and does not throw, so one failed
      // chunk does not cut short the wait for the others.
      await Promise.all(batch.map(chunk => this.requestMissingChunk(chunk)));
    }
    if (epoch === this.epoch) this.scheduleTimespansCleanup();
    // A refresh takes what there is: what is missing is asked for when somebody wants to see it.
    const failed = request.refreshing ? undefined : chunks.find(chunk => this.isChunkMissingTimespans(chunk));
    if (failed) throw toError(failed.failure);
    // If a chunk of a refresh has failed, this gives an empty map, yet the periods that did arrive
    // are stored.
    return this.copyRequestedChunks(chunks, request);
  }

  /** Never fails; false leaves the chunk incomplete. */
  async requestMissingChunk(chunk: EPGCacheChunk): Promise<boolean> {
    const {missingStartTime: startTime, missingEndTime: endTime, requestedChannels: channels} = chunk;
    if (!this.isChunkMissingTimespans(chunk)) return true;
    if (!startTime || !endTime) {
      Log.warn(TAG, 'Cannot fetch chunk, missingStartTime/EndTime are null!');
      return false;
    }
    try {
      // Storing is inside the `try` too: an error there also leaves the missing period set, and
      // the chunk counts as failed.
      this.updateMissingTimespans(chunk, await boProxy.bo.getEPG({channels, startTime, endTime}));
      return true;
    } catch (error) {
      // Kept for `requestMissingChunks`, which throws it once the other calls have ended.
      chunk.failure = error;
      const positions = `${chunk.chanFrom}-${chunk.chanTo}`;
      Log.warn(
        TAG,
        'Fetching events failed for chunk with channels',
        positions,
        'from',
        startTime,
        'to',
        endTime,
        error,
      );
      return false;
    }
  }

  /** What the answer says of a period takes the place of what was there. */
  updateMissingTimespans(chunk: EPGCacheChunk, answer: EventsByChannel): void {
    const {missingStartTime, missingEndTime} = chunk;
    if (!missingStartTime || !missingEndTime) return;
    // An answer without a single channel changes no span, but the chunk still counts as answered.
    // If other channels came and one did not, that one gets empty spans and is not asked for again
    // until they are outdated.
    if (answer.size) {
      const periods = this.getPeriods(missingStartTime, missingEndTime);
      for (const channel of chunk.requestedChannels) {
        const timespans = getTimespans(channel) ?? createTimespans(channel);
        const events = (answer.get(channel.id) ?? []).map(event => takeOver(channel, event));
        for (const period of periods) {
          // A span that exists is filled again and not replaced, so its locks and its generation
          // stay.
          const span = timespans.get(period.key) ?? new EPGTimespan(period.key, channel);
          timespans.set(period.key, span);
          this.storeEvents(span, period, events);
        }
      }
    }
    chunk.clearMissingPeriod();
  }

  private storeEvents(span: EPGTimespan, {start, end}: Period, events: readonly EventObject[]): void {
    // The old number goes off before `fill` and the new one is added after it, because `fill`
    // keeps one event per id and may store fewer than it was given.
    this.eventsInTimespans -= span.events.length;
    // Both borders count: an event running from 11:30 to 12:30 is stored in the period that ends
    // at 12:00 and in the one that begins then, as the same object.
    span.fill(events.filter(event => event.start <= end && event.end >= start));
    this.eventsInTimespans += span.events.length;
    if (!span.events.length)
      Log.debug(TAG, `No events of channel ${span.channel.id} in timespan ${span.key}`);
  }

  copyRequestedChunks(chunks: readonly EPGCacheChunk[], request: EPGCacheRequest): EventsByChannel {
    const events: EventsByChannel = new Map();
    // All or nothing: while one chunk misses something, the map stays empty, which tells
    // `getEPGSync` to fetch.
    if (chunks.some(chunk => this.isChunkMissingTimespans(chunk))) {
      Log.debug(
        TAG,
        `Waiting for chunks with missing timespans in generation ${request.timespansGeneration}`,
      );
      return events;
    }
    const periods = this.getPeriods(request.startTime, request.endTime);
    for (const chunk of chunks) this.copyRequestedTimespans(request, chunk, events, periods);
    return events;
  }

  copyRequestedTimespans(
    request: EPGCacheRequest,
    {requestedChannels}: EPGCacheChunk,
    events: EventsByChannel,
    periods = this.getPeriods(request.startTime, request.endTime),
  ): void {
    const {startTime, endTime, timespansGeneration} = request;
    const limit = request.limit > 0 ? request.limit : Infinity;
    for (const channel of requestedChannels) {
      const timespans = getTimespans(channel);
      const copied: EventObject[] = [];
      for (const {key} of periods) {
        if (copied.length >= limit) break;
        const span = timespans?.get(key);
        // Happens after an empty answer, which creates no spans.
        if (!span) {
          Log.warn(TAG, 'Missing requested timespan', key, channel.id);
          continue;
        }
        const before = copied.length;
        for (const event of span.events) {
          if (copied.length >= limit) break;
          // One that has moved may stand before others.
          if (event.start <= endTime && event.end >= startTime) copied.push(event);
        }
        // Only a span that gave events counts as used; one that was merely looked at keeps its
        // older number and may go sooner.
        if (copied.length > before) span.generation = timespansGeneration;
      }
      if (copied.length) events.set(channel.id, (events.get(channel.id) ?? []).concat(copied));
    }
  }

  // Refresh

  /** Without a window everything around now is fetched anew, and again and again from then on. Never fails. */
  refreshEPG(window?: EPGWindow): Promise<void> {
    if (!window && this.idleActionsBlocked) {
      Log.info(TAG, 'Idle actions are blocked - ignoring request to do full refresh');
      this.wasFullRefreshRequested = true;
      return Promise.resolve();
    }
    const {epoch} = this;
    // After its end nobody would stop what it still begins.
    if (epoch > 0) return Promise.resolve();
    const work = this.getIdleActions()
      .then(() => (epoch === this.epoch ? this.refresh(epoch, window) : undefined))
      .finally(() => {
        this.idleActions = null;
      });
    this.idleActions = work;
    return work;
  }

  private async refresh(epoch: number, given?: EPGWindow): Promise<void> {
    const isFull = !given;
    // The periodic refresh goes on beside those of single windows.
    if (isFull) this.cancelFullRefresh();
    try {
      const channels = removeVirtualChannels(given?.channels ?? (await mw.catalog.getAllChannels()));
      if (channels.length) {
        const window = {...(given ?? this.getFullWindow()), channels};
        // Takes back the locks of the previous refresh. Otherwise a span refreshed again and again
        // would gather one lock each time, and the clean-up could not remove it.
        if (this.refreshedStartTime) this.lockRefreshedTimespans(false, window);
        await this.getEPG({...window, refreshing: true});
        if (epoch !== this.epoch) return;
        // Has to follow the fetch, since spans that are new do not exist before it.
        this.lockRefreshedTimespans(true, window);
        if (isFull) {
          this.wasFullRefreshRequested = false;
          this.scheduleFullRefresh();
        }
        this.notifyRefreshed(isFull);
        return;
      }
      Log.debug(TAG, 'Unable to refresh EPG - channels lineup is missing');
    } catch (error) {
      Log.error(TAG, 'Error refreshing EPG channels', error);
    }
    // Reached without channels or after an error: the full refresh tries again after the usual
    // delay, while one for a given window is not repeated.
    if (isFull && epoch === this.epoch) this.scheduleFullRefresh();
  }

  /** From one period before the current one. */
  private getFullWindow(): Omit<EPGWindow, 'channels'> {
    const {epgCacheTimespanSize: hours, epgCacheRefreshChunkNumber: periods} = mw.configuration;
    // With 6 hours and 5 periods, at 14:30 the current period begins at 12:00, so the window runs
    // from 06:00 today to 12:00 tomorrow.
    const startTime = DateUtils.addHours(this.alignTimespanTime(new Date(), true), -hours);
    return {startTime, endTime: DateUtils.addHours(startTime, hours * periods)};
  }

  private notifyRefreshed(isFull: boolean): void {
    // The first full refresh and the first one of a window are each announced once with their own
    // event, whichever comes first; later ones are `Refreshed`.
    if (isFull && !this.wasFullInitialized) {
      this.wasFullInitialized = true;
      this.notify(EPGCacheEvent.FullyInitialized);
    } else if (!isFull && !this.wasPartiallyInitialized) {
      this.wasPartiallyInitialized = true;
      this.notify(EPGCacheEvent.PartiallyInitialized);
    } else {
      this.notify(EPGCacheEvent.Refreshed);
    }
  }

  scheduleFullRefresh(): void {
    // Half a period: with 6 hours that is 10,800,000 ms, or 3 hours.
    const delay = Math.floor((mw.configuration.epgCacheTimespanSize * DateUtils.msInHour) / 2);
    Log.debug(TAG, `Scheduling next EPG refresh in ${delay} ms`);
    // If idle actions are blocked when the timer fires, the request is only remembered and no new
    // timer starts; `unblockIdleActions` sets the cycle going again.
    this.refreshTimer.start(() => void this.refreshEPG(), delay);
  }

  cancelFullRefresh(): void {
    this.refreshTimer.stop();
  }

  // Idle actions: a full refresh waits until the first screen stands

  blockIdleActions(): void {
    Log.debug(TAG, 'Blocking idle actions');
    // Holds back full refreshes that are still to come; one under way goes on, and single windows
    // are refreshed regardless.
    this.idleActionsBlocked = true;
  }

  unblockIdleActions(): Promise<void> {
    if (!this.idleActionsBlocked) {
      Log.debug(TAG, 'EPG refresh has already been unblocked');
      return this.getIdleActions();
    }
    Log.debug(TAG, 'Unblocking idle actions');
    // Must come before `refreshEPG`, which would otherwise just postpone the request again.
    this.idleActionsBlocked = false;
    if (!this.wasFullRefreshRequested) return this.getIdleActions();
    Log.debug(TAG, 'Executing postponed EPG refresh');
    return this.refreshEPG();
  }

  getIdleActions(): Promise<void> {
    return this.idleActions ?? Promise.resolve();
  }

  /** Ends the cache's life: listeners go, timers stop. What is stored goes with the channels. */
  override clear(): void {
    super.clear();
    // Refreshes under way stop at their next check, and as the number is now above 0, `refreshEPG`
    // begins no more of them on this object.
    this.epoch += 1;
    this.refreshedStartTime = null;
    this.refreshedEndTime = null;
    this.eventsInTimespans = 0;
    this.timespansGeneration = 0;
    this.idleActionsBlocked = true;
    this.wasFullRefreshRequested = false;
    this.wasFullInitialized = false;
    this.wasPartiallyInitialized = false;
    this.cancelTimespansCleanup();
    this.cancelFullRefresh();
  }
}
