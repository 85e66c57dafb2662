/*
 * Defines the application events and the form in which they are stored. An event takes its type,
 * data and profile when it is built, toStorageEvent() adds the type and data to what the base
 * class stores, and the stored form serves as the payload without change.
 */
import {formatProps} from '@/foundation/core/functions';
import {AnalyticsEvent, type StoredAnalyticsEvent} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {eventTime} from '../eventTime';

/** The values are the codes that packages carry. */
export enum ApplicationEventType {
  OpenApplication = '001',
  LanguageChange = '002',
  LoginFailed = '003',
  RCUPressed = '004',
  InactivityPopupDisappeared = '005',
  InactivityPopupDismissed = '006',
  InactivityPopupAppeared = '007',
}

type ApplicationEventData = Record<string, unknown>;

export interface StoredApplicationEvent extends StoredAnalyticsEvent {
  appEventType: ApplicationEventType;
  data: ApplicationEventData;
}

export class ApplicationEvent extends AnalyticsEvent {
  /**
   * Set after the base constructor has run, so this time wins. An event replayed from a held
   * sequence gets the time when it happened.
   */
  override eventTimestamp = eventTime();
  readonly appEventType: ApplicationEventType;
  readonly data: ApplicationEventData;

  constructor({
    appEventType,
    payload,
    profileId = mw.customer.currentProfile?.id ?? '',
  }: {
    appEventType: ApplicationEventType;
    payload?: ApplicationEventData;
    /**
     * The current profile is used only when this is left out; an explicit empty string stays, for
     * events that belong to no profile.
     */
    profileId?: string;
  }) {
    super(profileId);
    this.appEventType = appEventType;
    // A shallow copy, and an empty object when there is no payload.
    this.data = {...payload};
  }

  override toStorageEvent(): StoredApplicationEvent {
    return {...super.toStorageEvent(), appEventType: this.appEventType, data: this.data};
  }

  /**
   * Returns the very same object, so a change to the result changes the stored event as well.
   */
  static override storageEventToPayloadEvent(stored: StoredApplicationEvent): StoredApplicationEvent {
    return stored;
  }

  override toString(): string {
    return `ApplicationEvent(${formatProps(this, 'eventId', 'eventTimestamp', 'profileId', 'appEventType')})`;
  }
}
