/*
 * Holds what is known of one viewing while it runs and turns it into the plain record that is
 * stored and reported. The constructor copies the opening facts and starts a log of the run,
 * handing it a way to read the main player. The fields that change later are public and nothing
 * here updates them after construction, so the owner of the event keeps them current.
 * toStorageEvent then takes both fields and log into one record, and storageEventToPayloadEvent
 * strips from such a record what the payload does not carry.
 */
import {formatProps} from '@/foundation/core/functions';
import {AnalyticsEvent, type StoredAnalyticsEvent, type TransactionType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {eventTime} from '../eventTime';
import {SessionRunLog} from './SessionRunLog';
import type {SessionRunLogItem} from './SessionRunLogItem';
import type {ViewershipError} from './ViewershipError';
import type {AssetType, DistributionType, EventType, ViewershipEventStatus} from './vocabulary';

interface ViewershipEventFields {
  transactionType: TransactionType;
  distributionType: DistributionType;
  /** Empty for live and time-shifted assets. */
  assetId: string;
  assetType: AssetType;
  /** Seconds on the clock, from the opening to the last update. */
  duration: number;
  /** Where the viewing began, in seconds. */
  startIndex: number | null;
  status: ViewershipEventStatus;
  customerId: string;
  epgStationId: string;
  epgEventId: string;
  LCN?: number | undefined;
  /** Milliseconds from the opening to the player being ready. */
  startUpTime?: number | undefined;
  playbackSessionId?: string | undefined;
  /** Where the playback was started; empty until known. */
  contentLocation: ContentLocation | '';
}

/**
 * What the running viewing needs beyond the stored fields: profileId goes to the base class, the
 * rest sets up the start and the log.
 */
interface ViewershipEventInit extends ViewershipEventFields {
  profileId: string;
  isStartIndexProper: boolean;
  /** Of one that begins in the middle of a playback: what the viewing before has logged of its programme. */
  items?: SessionRunLogItem[] | undefined;
  epgEvent?: EventObject | undefined;
}

export interface StoredViewershipEvent extends StoredAnalyticsEvent, ViewershipEventFields {
  eventType: EventType | null;
  errorCode: ViewershipError | null;
  stopIndex: number | null;
  sessionRunLog: SessionRunLogItem[];
}

/** One continuous viewing of one asset. */
export class ViewershipEvent extends AnalyticsEvent {
  /**
   * Taken at construction but not readonly, so a viewing whose object is made later than it began
   * can still be given its true time.
   */
  override eventTimestamp = eventTime();
  readonly transactionType: TransactionType;
  readonly distributionType: DistributionType;
  readonly assetId: string;
  readonly assetType: AssetType;
  readonly customerId: string;
  readonly epgStationId: string;
  readonly epgEventId: string;
  readonly LCN: number | undefined;
  readonly epgEvent: EventObject | undefined;
  readonly sessionRunLog: SessionRunLog;
  duration: number;
  status: ViewershipEventStatus;
  startIndex: number | null;
  stopIndex: number | null;
  /** The start index came from a real position. */
  isStartIndexProper: boolean;
  startUpTime: number | undefined;
  /**
   * This and errorCode start as null, so a record stored before the end carries null for both.
   */
  eventType: EventType | null = null;
  errorCode: ViewershipError | null = null;
  playbackSessionId: string | undefined;
  contentLocation: ContentLocation | '';

  constructor(init: ViewershipEventInit) {
    super(init.profileId);
    this.transactionType = init.transactionType;
    this.distributionType = init.distributionType;
    this.assetId = init.assetId;
    this.assetType = init.assetType;
    this.customerId = init.customerId;
    this.epgStationId = init.epgStationId;
    this.epgEventId = init.epgEventId;
    this.LCN = init.LCN;
    this.epgEvent = init.epgEvent;
    this.duration = init.duration;
    this.status = init.status;
    this.startIndex = init.startIndex;
    // Nothing has been watched yet, so the stop equals the start; null stays null where there is
    // no start to count from.
    this.stopIndex = init.startIndex;
    this.isStartIndexProper = init.isStartIndexProper;
    this.startUpTime = init.startUpTime;
    this.playbackSessionId = init.playbackSessionId;
    this.contentLocation = init.contentLocation;
    this.sessionRunLog = new SessionRunLog({
      currentEpgEvent: init.epgEvent,
      assetType: init.assetType,
      startIndex: init.startIndex,
      items: init.items,
      // Looked up at each call, so the log reads the player that mw holds by then, not one
      // captured at construction.
      getPlaybackParameters: () => mw.players.main.getParameters(),
    });
  }

  /**
   * Base fields are spread first, so the ones named here win on a clash. A null index is stored as
   * null and not as 0, because 0 is a real place, the very start.
   */
  override toStorageEvent(): StoredViewershipEvent {
    // The log's own start wins over the field; the default steps in only where trueStartIndex is
    // undefined.
    const {positions, trueStartIndex: startIndex = this.startIndex} = this.sessionRunLog;
    return {
      ...super.toStorageEvent(),
      assetId: this.assetId,
      assetType: this.assetType,
      customerId: this.customerId,
      distributionType: this.distributionType,
      duration: this.duration,
      epgEventId: this.epgEventId,
      epgStationId: this.epgStationId,
      errorCode: this.errorCode,
      eventType: this.eventType,
      LCN: this.LCN,
      startIndex: startIndex === null ? null : positions.keepInProgramme(startIndex),
      status: this.status,
      stopIndex: this.stopIndex === null ? null : positions.keepInProgramme(this.stopIndex),
      transactionType: this.transactionType,
      startUpTime: this.startUpTime,
      playbackSessionId: this.playbackSessionId,
      contentLocation: this.contentLocation,
      sessionRunLog: this.sessionRunLog.getItems(),
    };
  }

  static override storageEventToPayloadEvent(
    stored: StoredViewershipEvent,
  ): Omit<StoredViewershipEvent, 'customerId' | 'status'> {
    // The two underscored names exist just to keep these fields out of the rest. The copy is
    // shallow: sessionRunLog stays the same array as in the stored record.
    const {customerId: _customerId, status: _status, ...payload} = stored;
    return payload;
  }

  override toString(): string {
    const fields = formatProps(this, 'eventId', 'eventTimestamp', 'profileId', 'assetId', 'status');
    return `ViewershipEvent(${fields})`;
  }
}
