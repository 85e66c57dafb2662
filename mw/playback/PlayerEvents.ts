/*
 * Fixes at compile time which payload belongs to which player event; nothing here exists at run
 * time. `PlayerControls` hands the map to its event emitter, with the enum's values as keys.
 * Payloads that come from the native player are taken from `NativeEventPayloads` by name, so a
 * change there shows up here as well. Where the type is `undefined`, the event itself is the whole
 * message.
 */
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackStopReason} from '@/foundation/domain';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import type {Ad} from './ads/Ad';
import type {PlaybackController} from './PlaybackController';
import type {PlaybackLimitations} from './PlaybackLimitations';
import type {PlaybackParameters} from './PlaybackParameters';
import type {PlaybackStopInfo} from './PlaybackStopInfo';
import type {PlayerError} from './PlayerError';
import type {PlayerEvent} from './PlayerEvent';
import type {PlayerLogLevel} from './PlayerLogLevel';
import type {PlaybackSource} from './playerRegistry';

/**
 * `PositionControls` fills this with the viewer's positions. Ten seconds into a 30-second ad it
 * holds begin 0, end 30, position 10 and the ad; outside ads `ad` is undefined.
 */
export interface PositionChange {
  beginPosition?: number | undefined;
  endPosition?: number | undefined;
  position?: number | undefined;
  ad?: Ad | undefined;
}

/** The programme now playing on a channel, and what led to the change. */
export interface MediaUpdate {
  event?: EventObject | undefined;
  changedPosition?: number | undefined;
  updatedOnPositionChangeRequest?: boolean | undefined;
}

/**
 * `blocked` is required because the same event can report either state, so listeners must read it
 * and not take the event's arrival as a block.
 */
export interface BlockingStatus {
  event?: EventObject | undefined;
  blocked: boolean;
  channel?: ChannelObject | MediaObject | undefined;
}

/**
 * Both fields are optional, so a listener has to cope with an edge that names neither media nor
 * address.
 */
type ContentEdge = {media?: MediaObject | undefined; url?: string | undefined};

/** The payload of each `PlayerEvent`. */
export interface PlayerEvents {
  [PlayerEvent.AudioEnabled]: NativeEventPayloads['audioEnabled'];
  [PlayerEvent.AudioLanguagesChanged]: NativeEventPayloads['audioLanguagesChanged'];
  [PlayerEvent.VideoResolutionsChanged]: undefined;
  /**
   * The error itself may be missing, so check it before reading its type.
   */
  [PlayerEvent.Error]: PlayerError | undefined;
  [PlayerEvent.Ready]: NativeEventPayloads['ready'];
  [PlayerEvent.BeginOfContent]: ContentEdge | undefined;
  [PlayerEvent.EndOfContent]: ContentEdge;
  [PlayerEvent.BitrateChanged]: NativeEventPayloads['bitrateChanged'];
  [PlayerEvent.Buffering]: NativeEventPayloads['buffering'];
  [PlayerEvent.Buffered]: NativeEventPayloads['buffered'];
  [PlayerEvent.Stopped]: {reason?: PlaybackStopReason | undefined; media?: MediaObject | undefined};
  [PlayerEvent.PositionChanged]: PositionChange;
  [PlayerEvent.SubtitlesChanged]: NativeEventPayloads['subtitlesChanged'];
  [PlayerEvent.VisualSeekSupported]: boolean;
  [PlayerEvent.EndOfNPLTVContent]: undefined;
  [PlayerEvent.MediaUpdate]: MediaUpdate | undefined;
  /**
   * Sent by `PlayerMediaValidator` for a title or programme that can no longer be played.
   */
  [PlayerEvent.MediaNotFound]: MediaObject;
  [PlayerEvent.ChannelNotAvailableByPolicy]: undefined;
  [PlayerEvent.BookmarkUpdate]: {media: MediaObject; bookmark: number};
  [PlayerEvent.BlockedByParentalControl]: BlockingStatus;
  [PlayerEvent.BlockedByPayPerView]: BlockingStatus;
  [PlayerEvent.StayedLocked]: PlaybackSource;
  [PlayerEvent.LogLevelChanged]: {level: PlayerLogLevel};
  /**
   * `PositionControls` sends this when playback enters or leaves an ad, ahead of the
   * `PositionChanged` for the same move.
   */
  [PlayerEvent.PlaybackLimitationsChanged]: PlaybackLimitations;
  [PlayerEvent.PlaybackRestartIsNeeded]: PlaybackController;
  [PlayerEvent.ParametersChanged]: PlaybackParameters;
  [PlayerEvent.VideoHidden]: boolean;
  [PlayerEvent.Rewinding]: {position: number; delta: number};
  [PlayerEvent.RewindStopped]: undefined;
  [PlayerEvent.Initialize]: {position?: number | undefined};
  [PlayerEvent.StopRequested]: PlaybackStopInfo;
  [PlayerEvent.VolumeChanged]: {volume: number};
  [PlayerEvent.AudioMuteChange]: {audioMuted: boolean};
  [PlayerEvent.ParentalControlInitialized]: boolean;
  [PlayerEvent.FastChannelInitialized]: {currentEvent: EventObject} | undefined;
  [PlayerEvent.Seek]: {positionBeforeSeek?: number | undefined; position: number};
}
