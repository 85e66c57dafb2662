/*
 * Adds a feedback key and optional free text to the common event fields.
 */
import {formatProps} from '@/foundation/core/functions';
import {mw} from '@/mw/mw';
import {AnalyticsEvent} from './AnalyticsEvent';

export class FeedbackEvent extends AnalyticsEvent {
  constructor(
    public feedbackKey: string,
    public feedbackFreeText?: string,
  ) {
    // The profile is fixed at creation; without a current one its id is empty.
    super(mw.customer.currentProfile?.id ?? '');
  }

  static eventToPayloadEvent(event: FeedbackEvent) {
    const {feedbackKey, feedbackFreeText} = event;
    return {...event.toStorageEvent(), feedbackKey, feedbackFreeText};
  }

  /**
   * Leaves the free text out.
   */
  override toString(): string {
    return `FeedbackEvent(${formatProps(this, 'eventId', 'eventTimestamp', 'profileId', 'feedbackKey')})`;
  }
}
