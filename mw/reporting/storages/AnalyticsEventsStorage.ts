import {Log} from '@/foundation/core/log';
import type {StoredAnalyticsEvent} from '@/foundation/domain';
import {Storage} from '@/foundation/storage';

const TAG = 'AnalyticsEventsStorage';

interface StorableEvent<Stored> {
  eventId: string;
  toStorageEvent(): Stored;
}

/** A queue of events on the device, from where packages take them. Its operations never fail. */
export class AnalyticsEventsStorage<Stored extends StoredAnalyticsEvent> {
  private lastChange: Promise<void> = Promise.resolve();

  /** Without a limit above 0 it holds any number of events. */
  constructor(
    private readonly tag: string,
    private readonly reportingEventsLimit = 0,
  ) {}

  /** Of a full queue the oldest events go. */
  saveEvent(event: StorableEvent<Stored>): Promise<void> {
    const stored = event.toStorageEvent();
    return this.change(`Failed to save event ${event.eventId}`, events => {
      const limit = this.reportingEventsLimit;
      const surplus = limit > 0 ? Math.max(0, events.length - limit + 1) : 0;
      if (surplus > 0) Log.info(TAG, `Removed ${surplus} oldest events`);
      return [...events.slice(surplus), stored];
    });
  }

  /** An event that is no longer there stays away. */
  updateEvent(event: StorableEvent<Stored>): Promise<void> {
    const stored = event.toStorageEvent();
    return this.change(`Failed to update event ${event.eventId}`, events =>
      events.map(other => (other.eventId === event.eventId ? stored : other)),
    );
  }

  updateStorageEvents(change: (event: Stored) => Stored): Promise<void> {
    return this.change('Failed to update storage events - got error', events => events.map(change));
  }

  async removeStorageEvents(removed: readonly StoredAnalyticsEvent[]): Promise<void> {
    if (removed.length === 0) return;
    const ids = new Set(removed.map(({eventId}) => eventId));
    await this.change('Failed to remove storage events - got error', events =>
      events.filter(({eventId}) => !ids.has(eventId)),
    );
  }

  /** With the changes that are still being written. */
  async getStorageEvents(): Promise<Stored[]> {
    await this.lastChange;
    return this.read();
  }

  async getSize(): Promise<number> {
    return (await this.getStorageEvents()).length;
  }

  /** A `Storage` remembers what it has written, and other tabs write as well. */
  private get storage(): Storage<Stored[]> {
    return new Storage(this.tag);
  }

  private async read(): Promise<Stored[]> {
    return (await this.storage.get()) ?? [];
  }

  /** One after another: each reads the whole list and writes it back. */
  private change(failure: string, change: (events: Stored[]) => Stored[]): Promise<void> {
    this.lastChange = this.lastChange.then(async () => {
      try {
        await this.storage.save(change(await this.read()));
      } catch (error) {
        Log.error(TAG, failure, error);
      }
    });
    return this.lastChange;
  }
}
