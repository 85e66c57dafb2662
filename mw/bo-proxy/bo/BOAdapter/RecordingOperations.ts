import type {
  PVRRecordingScope,
  PVRSeriesScopeUpdateType,
  RecordingStatus,
  RecordingType,
  SortRecordingsBy,
} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {Sorting} from './common';

export interface PVRQuota {
  available: number;
  remaining: number;
}

/** Minutes recorded before the start and after the end of the event. */
export interface GuardTimes {
  start?: number | undefined;
  end?: number | undefined;
}

export interface ScheduleRecordingRequest {
  type: RecordingType;
  event: EventObject;
  guardTimes?: GuardTimes | undefined;
  isDeleteProtected?: boolean | undefined;
  /** Set when an event that is on air is recorded from the tune point or from its start. */
  startTime?: Date | undefined;
  /** Which episodes a series recording takes. */
  scope?: PVRRecordingScope | undefined;
  startingSeason?: number | undefined;
  /** A series recording takes only what this channel shows. */
  boundChannelId?: string | undefined;
}

export interface SeriesScopeChange {
  type: PVRSeriesScopeUpdateType;
  /** None: from the first one. */
  startingSeason?: number | null | undefined;
  eventId?: string | undefined;
}

export interface RecordingChanges {
  guardTimes?: GuardTimes | undefined;
  isDeleteProtected?: boolean | undefined;
  modifySeriesScope?: SeriesScopeChange;
}

export interface RecordingsQuery {
  id?: string | undefined;
  /** The event, series or events whose recordings are wanted. */
  media?: MediaObject | EventObject[] | undefined;
  parentRecording?: RecordingObject | undefined;
  type?: RecordingType | undefined;
  status?: RecordingStatus | undefined;
  /** Also series recordings that hold nothing yet. */
  fetchEmptySeries?: boolean | undefined;
  sortBy?: Sorting<SortRecordingsBy> | undefined;
  offset?: number | undefined;
  limit?: number | undefined;
}

export interface RecordingCacheData {
  recordingType: RecordingType;
  status?: RecordingStatus | undefined;
  /** Series recordings: the event from which the recording counts. */
  seedEventId?: string | undefined;
  recordOnlyNewSince?: Date | undefined;
}

/** By event id for single recordings, by series id for series recordings. */
export type RecordingsCache = Map<string, RecordingCacheData>;

export interface RecordingOperations {
  getNPVRQuota(): Promise<PVRQuota>;
  scheduleRecording(request: ScheduleRecordingRequest): Promise<RecordingObject>;
  deleteRecordings(recordings: RecordingObject[]): Promise<void>;
  cancelRecordings(recordings: RecordingObject[]): Promise<void>;
  resumeRecordings(recordings: RecordingObject[]): Promise<void>;
  updateRecording(recording: RecordingObject, changes: RecordingChanges): Promise<void>;
  getRecordings(query: RecordingsQuery): Promise<RecordingObject[]>;
  getAllRecordingsCacheData(): Promise<RecordingsCache>;
  /** Empty when none of the media is recorded any more. */
  getRecordingsStatus(media: MediaObject[]): Promise<RecordingsCache>;
  /** By event id. */
  getIsRecorded(events: EventObject[]): Promise<Map<string, boolean>>;
}
