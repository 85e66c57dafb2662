/*
 * Picks the stored viewing events that may go out now, the closed ones that carry the current
 * customer's id or none, and converts them for a package.
 */
import {Log} from '@/foundation/core/log';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {PackagePayload} from '../PackagePayload';
import {ViewershipEvent, type StoredViewershipEvent} from '../viewership/ViewershipEvent';
import {ViewershipEventStatus} from '../viewership/vocabulary';
import {AnalyticsEventsStorage} from './AnalyticsEventsStorage';

export class ViewershipEventsStorage extends AnalyticsEventsStorage<StoredViewershipEvent> {
  constructor(
    reportingEventsLimit: number,
    private readonly customerId?: string,
  ) {
    super('ViewershipReporter-viewershipEvents', reportingEventsLimit);
  }

  async preparePackagePayload(): Promise<PackagePayload> {
    try {
      const events = await this.findStorageEventsToSend();
      if (events.length === 0) return {};
      return {viewershipEvent: events.map(event => ViewershipEvent.storageEventToPayloadEvent(event))};
    } catch (error) {
      Log.error('ViewershipEventsStorage', 'Failed to prepare package payload - got error', error);
      return {};
    }
  }

  /** The customer's ended viewings; another customer's wait for their next login. */
  private async findStorageEventsToSend(): Promise<StoredViewershipEvent[]> {
    const closed = (await this.getStorageEvents()).filter(
      ({status}) => status === ViewershipEventStatus.Closed,
    );
    // Without a closed event the identity is not asked for.
    if (closed.length === 0) return closed;
    const ownId = this.customerId ?? boProxy.sso.getIdentity().id;
    // With an own id of 'A', events of 'A' and events without a customer pass, while those of 'B'
    // are left out. Nothing is removed here, so they stay stored.
    return closed.filter(({customerId}) => !customerId || customerId === ownId);
  }
}
