/**
 * Defines the kinds, states and modes by which media is classified, plus ready-made filters for
 * searching the EPG by time. The guards build on `MediaType` and `PlayableType`. Several enums are
 * numeric and start at 0, so their first member is falsy and has to be compared explicitly.
 */
export enum MediaType {
  Channel = 'Channel',
  Event = 'Event',
  LiveEvent = 'LiveEvent',
  InvalidMedia = 'InvalidMedia',
  Recording = 'Recording',
  Season = 'Season',
  Series = 'Series',
  Sport = 'Sport',
  Title = 'Title',
  Audio = 'Audio',
  Download = 'Download',
  Preview = 'Preview',
  Test = 'Test',
  Reel = 'Reel',
}

export enum ContentType {
  UNKNOWN = 'UNKNOWN',
  LIVE = 'LIVE',
  PLTV = 'PLTV',
  NPLTV = 'NPLTV',
  VOD = 'VOD',
  TSTV = 'TSTV',
  NPVR = 'NPVR',
  AUDIO = 'AUDIO',
  TEST = 'TEST',
}

export enum PlayableType {
  Channel = 'Channel',
  Content = 'Content',
}

export enum TitleType {
  EPG = 0,
  VOD = 1,
  UNKNOWN = 2,
}

/**
 * Numbers here, while `MediaType` has strings for season and series, so values of the two never
 * compare equal.
 */
export enum SeriesType {
  Season = 0,
  Series = 1,
}

export enum TransactionType {
  FVOD = 'FVOD',
  TVOD = 'TVOD',
  EST = 'EST',
  SVOD = 'SVOD',
}

export enum EntitlementState {
  /**
   * Being 0, this is falsy: `if (state)` would run for the other three states and skip this one.
   */
  Entitled = 0,
  NotEntitled = 1,
  EntitlementInProgress = 2,
  EntitlementNotSupported = 3,
}

export enum SoftLinkType {
  ToExternal = 'ToExternal',
  ToTitle = 'ToTitle',
  ToCategory = 'ToCategory',
}

export enum DateTimeDistance {
  LongDistancePast = 'LongDistancePast',
  Yesterday = 'Yesterday',
  Today = 'Today',
  Tomorrow = 'Tomorrow',
  UpcomingWeek = 'UpcomingWeek',
  MoreThanWeek = 'MoreThanWeek',
}

export enum AvailabilityInTime {
  past = 'past',
  current = 'current',
  future = 'future',
  all = 'all',
}

export enum LiveEventNotification {
  LiveStatusUpdate = 'LiveStatusUpdate',
}

export enum ContentManager {
  Toolbox = 'Toolbox',
  Viu = 'Viu',
  /**
   * The value is all upper case, unlike the member name.
   */
  Hbo = 'HBO',
}

export enum UpdateMediaParams {
  Bookmarks = 0,
  EntitlementState = 1,
}

/**
 * Recordings (`NPVR`), `VOD` and `AUDIO` are left out, as are `UNKNOWN` and `TEST`. The `readonly`
 * type guards the shared list at compile time only.
 */
export const LinearTvContentTypes: readonly ContentType[] = [
  ContentType.LIVE,
  ContentType.PLTV,
  ContentType.NPLTV,
  ContentType.TSTV,
];

export interface SearchEpgFilter {
  availabilityInTime: AvailabilityInTime;
}

/**
 * These filters are shared objects, so changing the field of one would change the search for every
 * user of it.
 */
export const searchEpgFilterPast: SearchEpgFilter = {availabilityInTime: AvailabilityInTime.past};
export const searchEpgFilterNow: SearchEpgFilter = {availabilityInTime: AvailabilityInTime.current};
export const searchEpgFilterFuture: SearchEpgFilter = {availabilityInTime: AvailabilityInTime.future};
export const searchEpgFilterAll: SearchEpgFilter = {availabilityInTime: AvailabilityInTime.all};
