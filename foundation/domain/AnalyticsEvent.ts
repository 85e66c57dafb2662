import {shortId} from '@/foundation/core/functions';

export interface StoredAnalyticsEvent {
  eventId: string;
  /** Milliseconds since the epoch. */
  eventTimestamp: number;
  profileId: string;
}

/** Base of every analytics event; subclasses add their fields to both the stored and the sent form. */
export class AnalyticsEvent implements StoredAnalyticsEvent {
  eventId = shortId();
  eventTimestamp = Date.now();

  constructor(public profileId: string) {}

  toStorageEvent(): StoredAnalyticsEvent {
    const {eventId, eventTimestamp, profileId} = this;
    return {eventId, eventTimestamp, profileId};
  }

  static storageEventToPayloadEvent({eventId, eventTimestamp, profileId}: StoredAnalyticsEvent): object {
    return {eventId, eventTimestamp, profileId};
  }
}
