/**
 * Defines the types, statuses, scopes, filters and events of recordings. Statuses and scopes are
 * numbers, the rest are strings.
 */
export enum RecordingType {
  Series = 'series',
  Single = 'single',
  /**
   * Neither the single nor the series guard accepts this type, so such a recording passes only the
   * filter `all`.
   */
  Unsupported = 'unsupported',
}

export enum RecordingStatus {
  /**
   * Zero is a real status; a truthiness check would take a scheduled recording for one without a
   * status.
   */
  Scheduled = 0,
  Recorded = 1,
  Failed = 2,
  Recording = 3,
  Deleted = 4,
  Active = 5,
  Suspended = 6,
  Completed = 7,
}

export enum RecordingErrorCode {
  QuotaExceeded = 'QuotaExceeded',
}

export enum OngoingEventRecording {
  NotAllowed = 'NotAllowed',
  FromStart = 'FromStart',
  FromTunePoint = 'FromTunePoint',
  FromRequest = 'FromRequest',
}

export enum PVRRecordingScope {
  All = 0,
  OnlyNext = 1,
  OnlyNew = 2,
  StartingFromSeason = 3,
}

export enum PVRSeriesScopeUpdateType {
  ChangeStartingSeason = 'ChangeStartingSeason',
  TurnOnOnlyNew = 'TurnOnOnlyNew',
  TurnOffOnlyNew = 'TurnOffOnlyNew',
  TurnOnOnlyNext = 'TurnOnOnlyNext',
  TurnOffOnlyNext = 'TurnOffOnlyNext',
}

export enum PVREvent {
  PVRQuotaChanged = 'PVRQuotaChanged',
  PVRRecordingsChanged = 'PVRRecordingsChanged',
}

export enum RecordingsFilter {
  all = 'all',
  /**
   * Keeps single recordings that are not protected from deletion; the filter looks at that flag
   * and at no date.
   */
  expiringSoon = 'expiringSoon',
  neverExpiring = 'neverExpiring',
}

/** Choices of the recording options popup; each value is the translation key of its label. */
export enum RecordOption {
  Current = 'recordings.recordingConfigPopup.recordEpisodeButton',
  New = 'recordings.recordingConfigPopup.recordNewEpisodesButton',
  Next = 'recordings.recordingConfigPopup.recordNextEpisodesButton',
  All = 'recordings.recordingConfigPopup.recordSeriesButton',
}
