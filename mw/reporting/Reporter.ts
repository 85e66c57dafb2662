import type {Error} from '@/foundation/core/errors';
import type {ContentType} from '@/foundation/domain';
import type {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {Product} from '@/mw/model/media/Product';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import type {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PackagePayload} from './PackagePayload';
import type {ReportingEvent} from './ReportingEvent';

export interface ReportingEvents {
  [ReportingEvent.Unauthorized]: Error;
}

/** Where playback stood when a player event was raised. */
export interface PlayerEventContext {
  /** What entitles the playback. */
  allowingProduct?: Product | undefined;
  playable?: Playable | undefined;
  contentType: ContentType;
  media: MediaObject;
  /** Seconds, with the ads. */
  position: number;
  /** Trick play is running. */
  isRewinding: boolean;
  playbackSessionId?: string | undefined;
  /** What the main player said at the event, for who hears of it later. */
  mainPlayerParameters?: PlaybackParameters;
}

/** What hears of everything that happens, and reports its part of it. */
export interface Reporter extends Pick<EventEmitter<ReportingEvents>, 'on' | 'off'> {
  /** Lets go of all that outlives it. */
  clear(): void;
  /** The login chain has finished. */
  handleLoginEvent(): Promise<void>;
  /** The logout waits for it. */
  handleBeforeLogoutEvent(): Promise<void>;
  handleLogoutEvent(): void;
  /** A playback session could not be kept alive. */
  handleKeepAliveError(): void;
  handlePlayerEvent(event: PlayerEvent, eventParams: unknown, context: PlayerEventContext): void;
  /** `event` is a `UIEvent` or a `PlayerUIEvent`. */
  handleUIEvent(event: string, params?: unknown): void;
}

export interface EventIdData {
  eventId: string;
  /** Milliseconds since the epoch. */
  eventTimestamp: number;
}

/** A reporter whose events wait on the device until a package has delivered them. */
export interface AnalyticsReporter extends Reporter {
  readonly reporterId: string;
  /** The events to send. */
  preparePackagePayload(): Promise<PackagePayload>;
  /** Forgets what a package has delivered. */
  cleanupStorageEvents(delivered: PackagePayload): Promise<void>;
  /** The event that it keeps open. */
  getCurrentEventIdData(): EventIdData | null;
}
