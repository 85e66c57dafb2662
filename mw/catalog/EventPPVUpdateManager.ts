/*
 * Queues events and, when the timer fires, sets their products from the cache or, for those
 * without a fresh entry, from the back office. What was set either way is gathered in one list and
 * announced in a single notification at the end. The queue is read before the first wait in the
 * update, so it can be emptied at once while the request is still under way.
 */
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';
import type {PPVEventState} from '@/mw/bo-proxy/bo/BOAdapter';
import type {EventObject} from '@/mw/model/media/EventObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvffConfig} from '@/mw/configuration/zvff';
import {withoutRepeatedIds} from './eventQueues';

const TAG = 'EventPPVUpdateManager';

export enum PPVRefreshEvent {
  PPVRefreshEventRefreshed = 'PPVRefreshEventRefreshed',
}

type Products = PPVEventState['products'];

/** Which products sell a pay-per-view event. The requests of one second are served together. */
export class EventPPVUpdateManager extends EventEmitter<Record<PPVRefreshEvent, EventObject[]>> {
  static readonly updateDelayMs = DateUtils.msInSec;

  private eventsToUpdate: EventObject[] = [];
  private readonly timer = new Timer();
  /** By event id. */
  private readonly cache = new Map<string, {products: Products; timestamp: number}>();

  /**
   * Only the first request starts the timer; later ones join the queue without putting it off, so
   * a steady stream of requests can't delay the update.
   */
  requestUpdate(events: readonly EventObject[]): void {
    this.eventsToUpdate = this.eventsToUpdate.concat(events);
    if (this.timer.isRunning()) return;
    this.timer.start(() => {
      // The order matters: the update takes its copy of the queue synchronously, and only then may
      // the queue be emptied. Events that arrive while the back office answers go into the next
      // round.
      void this.update();
      this.reset();
    }, EventPPVUpdateManager.updateDelayMs);
  }

  resetStateForEvent({id}: Pick<EventObject, 'id'>): void {
    this.cache.delete(id);
  }

  /** Forgets the states; queued events and listeners stay. */
  override clear(): void {
    this.cache.clear();
    this.timer.stop();
  }

  reset(): void {
    this.eventsToUpdate = [];
  }

  applyCacheData(event: EventObject, {products}: {products: Products}): void {
    event.products = products;
  }

  async update(): Promise<void> {
    const events = withoutRepeatedIds(this.eventsToUpdate);
    if (!events.length) return;
    Log.debug(TAG, `update: updating PPV products for ${this.eventsToUpdate.length} events`);
    const updated: EventObject[] = [];
    const requested = new Map<string, EventObject>();
    // Milliseconds, unlike other life times of the configuration.
    const lifeTime = zvffConfig.getConfig().EPG.PPVCacheLifeTime;
    const now = Date.now();
    for (const event of events) {
      const state = this.cache.get(event.id);
      // With a life time of 60000, a state stamped 1000 still serves at 60999 and is asked for
      // anew at 61000.
      if (state && state.timestamp + lifeTime > now) {
        this.applyCacheData(event, state);
        updated.push(event);
      } else {
        this.cache.delete(event.id);
        requested.set(event.id, event);
      }
    }
    Log.debug(TAG, `update: events updated from cache ${updated.length}`);
    if (requested.size) {
      await this.updateFromBackOffice(requested, updated);
      Log.info(TAG, `update: events updated ${updated.length}`);
    } else {
      const reason = 'there is no need to ask BO about data, events updated from cache';
      Log.debug(TAG, `update: requestEvents empty: ${reason}`);
    }
    this.notify(PPVRefreshEvent.PPVRefreshEventRefreshed, updated);
  }

  private async updateFromBackOffice(
    requested: ReadonlyMap<string, EventObject>,
    updated: EventObject[],
  ): Promise<void> {
    try {
      for (const {id, products} of await boProxy.bo.getPPVEventsState([...requested.values()])) {
        // The answer is matched by id, not by position. A requested event that the answer leaves
        // out keeps its products and is missing from the notification.
        const event = requested.get(id);
        if (!event) {
          Log.error(TAG, 'update: getPPVEventsState: no such event requested, id:', id);
          continue;
        }
        // Stamped on arrival rather than with the time at which the update began, so a slow answer
        // doesn't shorten the life of the state.
        const state = {products, timestamp: Date.now()};
        this.cache.set(id, state);
        this.applyCacheData(event, state);
        updated.push(event);
      }
    } catch (error) {
      // A failure ends here, so the events already served from the cache are still announced.
      Log.debug(TAG, 'update: getPPVEventsState failed', error);
    }
  }
}
