/*
 * Turns one ad of a VAST answer into a fixed place and length on the timeline, with the events to
 * be reported for it. Place and length never change afterwards; the events carry the state of
 * reporting, which resetEventsState clears.
 */
import {Log} from '@/foundation/core/log';
import {TrackingEvent, TrackingEventsType} from './TrackingEvent';
import type {VastAd} from './vast';

enum VastCreativeType {
  Linear = 'linear',
}

/** One ad on the stream's timeline, in seconds. */
export class Ad {
  readonly id: string;
  readonly sequence: string;
  readonly duration: number;
  /** After how much of the ad it may be skipped; -1 for never. */
  readonly skipOffset: number;
  readonly trackingEvents: TrackingEvent[];
  readonly errorUrl: string | undefined;

  constructor(
    {id, sequence, creatives, impressionURLTemplates, errorURLTemplates = []}: VastAd,
    readonly timeOffset: number,
  ) {
    const linear = creatives.find(({type}) => type === VastCreativeType.Linear);
    this.id = id ?? '';
    this.sequence = sequence ?? '';
    // Without a linear creative the length is 0: the ad takes up no time and cannot be skipped.
    this.duration = Math.max(0, linear?.duration ?? 0);
    this.skipOffset = linear?.skipDelay ?? 0;
    // Keeps the first address of each type and drops types without one.
    this.trackingEvents = Object.entries(linear?.trackingEvents ?? {}).flatMap(([type, [url]]) =>
      url ? [new TrackingEvent(type, url)] : [],
    );
    // Impressions belong to the ad, not to its creative; in the same list findEvent finds them
    // like the others.
    const impressionUrl = impressionURLTemplates[0]?.url;
    if (impressionUrl) {
      this.trackingEvents.push(new TrackingEvent(TrackingEventsType.Impression, impressionUrl));
    }
    [this.errorUrl] = errorURLTemplates;
  }

  get isSkippable(): boolean {
    // The offset must lie in the first half: of 30 seconds, 5 will do but 15 will not.
    return this.duration > 0 && this.skipOffset !== -1 && this.skipOffset < this.duration / 2;
  }

  findEvent(type: TrackingEventsType): TrackingEvent | undefined {
    return this.trackingEvents.find(event => event.type === type);
  }

  /** For another pass through the ad. */
  resetEventsState(): void {
    Log.debug('Ad', 'resetEventsState', this.id);
    for (const event of this.trackingEvents) event.reported = false;
  }

  toString(): string {
    return `Ad(id: "${this.id}", timeOffset: ${this.timeOffset}, duration: ${this.duration})`;
  }
}
