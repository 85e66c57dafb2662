/** The tracking events of an ad that are reported. */
export enum TrackingEventsType {
  Start = 'start',
  FirstQuartile = 'firstQuartile',
  Midpoint = 'midpoint',
  ThirdQuartile = 'thirdQuartile',
  Complete = 'complete',
  Progress = 'progress',
  Impression = 'impression',
  PlayerExtend = 'playerExtend',
  PlayerCollapse = 'playerCollapse',
  Loaded = 'loaded',
}

const onceEvents: readonly string[] = [
  TrackingEventsType.Start,
  TrackingEventsType.Impression,
  TrackingEventsType.FirstQuartile,
  TrackingEventsType.Midpoint,
  TrackingEventsType.ThirdQuartile,
  TrackingEventsType.Complete,
];

export class TrackingEvent {
  /** A report is under way or has succeeded. */
  reported = false;
  /** Successful reports. */
  reportCount = 0;
  /** In each pass through the ad. */
  readonly reportOnlyOnce: boolean;

  constructor(
    readonly type: string,
    readonly url: string,
  ) {
    this.reportOnlyOnce = onceEvents.includes(type);
  }
}
