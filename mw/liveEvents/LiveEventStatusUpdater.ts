/*
 * Keeps a queue of events sorted by the time of their next check, with a timer armed for the head.
 * When it fires, `onTick` takes the head off, re-arms for the one behind it, and then settles the
 * event by its end time, the schedule or a back office answer. An event that needs another look
 * goes back in through `enqueue`. The queue and the callbacks are both looked up by event id, so
 * an id should have one entry at most. `initialize` comes before the first listener, because the
 * polling setting decides the first check time.
 */
import {longDelay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {sortedIndexBy} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {CallbackRegistry} from '@/foundation/events';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';

const TAG = 'LiveEventStatusUpdater';

type LiveEvent = Pick<LiveEventObject, 'id' | 'start' | 'end' | 'isNow'>;

export interface LiveEventStatus {
  isLive: boolean;
}

type StatusCallback = (status: LiveEventStatus) => void;

interface QueueEntry {
  event: LiveEvent;
  /** When the event's status is looked at next. */
  updateTimestamp: number;
}

const getTime = ({updateTimestamp}: QueueEntry) => updateTimestamp;

/**
 * Tells live events when they become live and when that is over: by asking the back office from some time
 * before the start, or by the schedule alone. One timer serves all events.
 */
export class LiveEventStatusUpdater {
  private pollsBackOffice = true;
  private eventsQueue: QueueEntry[] = [];
  private nextUpdate: {cancel: () => void} | undefined;
  private readonly callbacks = new CallbackRegistry<string, LiveEventStatus>();

  get usesApi(): boolean {
    return this.pollsBackOffice;
  }

  initialize(): void {
    this.pollsBackOffice = mw.configuration.liveEventLiveTimeWindowPollingEnabled;
  }

  uninitialize(): void {
    this.eventsQueue = [];
    this.cancelNextUpdate();
    this.callbacks.clear();
  }

  addListener(event: LiveEvent, callback: StatusCallback): void {
    const updateTimestamp = this.getFirstUpdateTime(event);
    // This must run before the callback is stored: having no callback yet is what marks the first
    // listener of an id. Later listeners share the entry already made.
    if (updateTimestamp !== undefined && !this.callbacks.has(event.id)) this.enqueue(event, updateTimestamp);
    this.callbacks.set(event.id, callback);
  }

  removeListener(event: LiveEvent, callback: StatusCallback): void {
    this.callbacks.delete(event.id, callback);
    if (this.callbacks.has(event.id)) return;
    // The id's entry may hold another object of the same event, whose listener was the first to come.
    const index = this.eventsQueue.findIndex(entry => entry.event.id === event.id);
    if (index < 0) return;
    this.eventsQueue.splice(index, 1);
    // The timer belongs to the head, so removing an entry further back leaves it as it is.
    if (index === 0) this.scheduleNextUpdate();
  }

  /** Nothing for an event that is over. */
  private getFirstUpdateTime({isNow, start, end}: LiveEvent): number | undefined {
    // An event already live only has its end left to announce. For one starting at 20:00 with a
    // window of 600000 ms, the first check is at 19:50 with polling and at 20:00 without.
    if (isNow) return end.getTime();
    if (end.getTime() <= Date.now()) return undefined;
    return start.getTime() - (this.pollsBackOffice ? mw.configuration.liveEventLiveTimeWindow : 0);
  }

  private enqueue(event: LiveEvent, updateTimestamp: number): void {
    const entry = {event, updateTimestamp};
    const index = sortedIndexBy(this.eventsQueue, entry, getTime);
    this.eventsQueue.splice(index, 0, entry);
    // Only a new head is due earlier than what the timer is waiting for.
    if (index === 0) this.scheduleNextUpdate();
  }

  private cancelNextUpdate(): void {
    this.nextUpdate?.cancel();
    this.nextUpdate = undefined;
  }

  private scheduleNextUpdate(): void {
    this.cancelNextUpdate();
    const [next] = this.eventsQueue;
    if (!next) {
      Log.debug(TAG, 'scheduleNextUpdate: not scheduling a next update - eventsQueue is empty.');
      return;
    }
    const {promise, cancel} = longDelay(next.updateTimestamp - Date.now());
    this.nextUpdate = {cancel};
    void promise.then(() => this.onTick());
  }

  private async onTick(): Promise<void> {
    this.nextUpdate = undefined;
    const entry = this.eventsQueue.shift();
    if (!entry) {
      Log.error(TAG, 'onTick: failed to get next item from eventsQueue!');
      return;
    }
    // Re-arming before the request below keeps the other events on time while the back office is
    // answering.
    this.scheduleNextUpdate();
    const {event} = entry;
    // The end is tested first, so an event whose time has run out is reported as over without a
    // request, whether it was live or still being polled.
    if (Date.now() >= event.end.getTime()) this.tell(event, false);
    else if (!this.pollsBackOffice) this.becomeLive(event);
    else await this.askBackOffice(event);
  }

  private async askBackOffice(event: LiveEvent): Promise<void> {
    try {
      const {events, nextUpdateDelay} = await boProxy.bo.getLiveEventsStatuses([event.id]);
      if (!this.isAwaited(event)) return;
      // A live event is queued for its end, any other for `nextUpdateDelay` milliseconds from now.
      // With a delay of 0 or less it gets no new entry.
      if (events.get(event.id)?.isLive) this.becomeLive(event);
      else if (nextUpdateDelay > 0) this.enqueue(event, Date.now() + nextUpdateDelay);
    } catch (error) {
      // A not-found answer turns polling off for all events; another failure moves just this event
      // to its schedule.
      if (error instanceof Error && error.type === ErrorType.HttpNotFound) this.stopPolling(event);
      else if (this.isAwaited(event)) this.followSchedule(event);
    }
  }

  /** Meanwhile its listeners may have left, or left and come back with an entry of their own. */
  private isAwaited({id}: LiveEvent): boolean {
    return this.callbacks.has(id) && !this.eventsQueue.some(({event}) => event.id === id);
  }

  private stopPolling(event: LiveEvent): void {
    Log.debug(TAG, 'onTick: API is not available, disabling API calls for live status updates.');
    this.pollsBackOffice = false;
    const events = this.eventsQueue.map(entry => entry.event);
    // `onTick` has already taken this event off the queue, so it has to be added back before the
    // times are worked out anew.
    if (this.isAwaited(event)) events.push(event);
    this.eventsQueue = events
      .flatMap(each => {
        const updateTimestamp = this.getFirstUpdateTime(each);
        return updateTimestamp !== undefined ? [{event: each, updateTimestamp}] : [];
      })
      .sort((a, b) => a.updateTimestamp - b.updateTimestamp);
    this.scheduleNextUpdate();
  }

  private followSchedule(event: LiveEvent): void {
    const now = Date.now();
    // Polling is still on here, so the check at the start asks the back office again; if that
    // fails too, the event becomes live by schedule.
    if (now < event.start.getTime()) this.enqueue(event, event.start.getTime());
    else if (now < event.end.getTime()) this.becomeLive(event);
    else this.tell(event, false);
  }

  private becomeLive(event: LiveEvent): void {
    this.tell(event, true);
    // Checked after telling, since a callback may have removed the last listener.
    if (this.isAwaited(event)) this.enqueue(event, event.end.getTime());
  }

  private tell({id}: LiveEvent, isLive: boolean): void {
    this.callbacks.getCallbacksRunner(id)({isLive});
  }
}

export const liveEventStatusUpdater = new LiveEventStatusUpdater();
