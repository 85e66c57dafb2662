/*
 * Turns the stored application events into their part of a package, or into an empty payload when
 * there are none or when reading or converting them fails.
 */
import {Log} from '@/foundation/core/log';
import {ApplicationEvent, type StoredApplicationEvent} from '../application/ApplicationEvent';
import type {PackagePayload} from '../PackagePayload';
import {AnalyticsEventsStorage} from './AnalyticsEventsStorage';

export class ApplicationEventsStorage extends AnalyticsEventsStorage<StoredApplicationEvent> {
  constructor(reportingEventsLimit: number) {
    super('ApplicationReporter-applicationEvents', reportingEventsLimit);
  }

  async preparePackagePayload(): Promise<PackagePayload> {
    try {
      // Awaited inside the try, so a failed read ends in the catch below instead of rejecting.
      const events = await this.getStorageEvents();
      if (events.length === 0) return {};
      return {appEvents: events.map(event => ApplicationEvent.storageEventToPayloadEvent(event))};
    } catch (error) {
      Log.error('ApplicationEventsStorage', 'Failed to prepare package payload - got error', error);
      return {};
    }
  }
}
