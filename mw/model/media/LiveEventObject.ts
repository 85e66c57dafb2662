import {DateUtils} from '@/foundation/core/dates';
import {LiveEventNotification, MediaType, type Metadata, type Picture} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {withinBoundaries} from '@/foundation/utils';
import {PlatformTrackSelector} from '@/mw/model/media/PlatformTrackSelector';
import {mw} from '@/mw/mw';
import {MediaObject} from './MediaObject';
import type {PlaybackStreamObject} from './PlaybackStreamObject';
import type {Product} from './Product';
import type {SportEventObject} from './SportEventObject';

export interface LiveStatusUpdate {
  isLive: boolean;
}

export interface LiveEventInit {
  id: string;
  name: string;
  start: Date;
  /** Absent: the configured default duration after the start. */
  end?: Date | undefined;
  event?: SportEventObject | undefined;
  metadata: Metadata;
  country: string;
  language: string;
  pictures: Picture[];
  product: Product;
  streams: PlaybackStreamObject[];
  isLive?: boolean | undefined;
}

/** A live stream with a beginning and an end, such as a match. */
export class LiveEventObject extends MediaObject {
  private isLive: boolean;
  start: Date;
  end: Date;
  metadata: Metadata;
  event: SportEventObject | undefined;
  country: string;
  language: string;
  product: Product;
  streams: PlaybackStreamObject[];
  /** Announces `LiveStatusUpdate`; the event is polled exactly while somebody listens here. */
  readonly liveStatusNotifier: EventEmitter;

  constructor(init: LiveEventInit) {
    super(init.id, init.name);
    this.isLive = init.isLive ?? false;
    this.start = init.start;
    this.end = init.end ?? DateUtils.addMinutes(init.start, mw.configuration.liveEventDefaultDurationInMins);
    this.metadata = init.metadata;
    if (this.metadata.duration === 0) {
      this.metadata.duration = (this.end.getTime() - this.start.getTime()) / DateUtils.msInSec;
    }
    this.event = init.event;
    this.country = init.country;
    this.language = init.language;
    this.pictures = init.pictures;
    this.product = init.product;
    this.streams = init.streams;
    this.liveStatusNotifier = new EventEmitter({
      onAnyListeners: () => mw.liveEventStatusUpdater.addListener(this, this.handleLiveStatusUpdate),
      onNoListeners: () => mw.liveEventStatusUpdater.removeListener(this, this.handleLiveStatusUpdate),
    });
  }

  private readonly handleLiveStatusUpdate = (update: LiveStatusUpdate): void => {
    this.isLive = update.isLive;
    this.liveStatusNotifier.notify(LiveEventNotification.LiveStatusUpdate, update);
  };

  getType(): MediaType {
    return MediaType.LiveEvent;
  }

  getPlayable(): PlaybackStreamObject | undefined {
    return PlatformTrackSelector.selectSupportedStream(this.streams);
  }

  getAllowingProduct(): Product {
    return this.product;
  }

  /** What the last status update said; the clock plays no part. */
  get isNow(): boolean {
    return this.isLive;
  }

  get isPast(): boolean {
    return this.end.getTime() < Date.now();
  }

  /** The share of the event, 0 to 1, that the elapsed milliseconds make up. */
  calculateProgress(elapsed: number): number {
    return withinBoundaries(0, 1, elapsed / (this.end.getTime() - this.start.getTime()));
  }

  get progress(): number {
    return this.isNow ? this.calculateProgress(Date.now() - this.start.getTime()) : 0;
  }

  /** From when on the event counts as active while no back office tells its status. */
  getFallbackActivationTime(): Date {
    return new Date(this.start.getTime() - mw.configuration.liveEventLiveTimeWindow);
  }

  getIsActive(): boolean {
    if (mw.liveEventStatusUpdater.usesApi) return this.isLive;
    const now = Date.now();
    return this.getFallbackActivationTime().getTime() <= now && now < this.end.getTime();
  }

  getIsInactive(): boolean {
    if (mw.liveEventStatusUpdater.usesApi) return !this.isLive && !this.isPast;
    return Date.now() < this.getFallbackActivationTime().getTime();
  }

  override toString(): string {
    return `LiveEvent(id: "${this.id}")`;
  }
}
