import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import type {CastTrack} from '@/platform/chromecast';
import type {ChromecastMediaType} from './ChromecastMediaType';

/** What the cast sender tells on the device's event channel. */
export enum ChromecastEvent {
  SessionStarting = 'SessionStarting',
  SessionStartFailed = 'SessionStartFailed',
  SessionStarted = 'SessionStarted',
  SessionSuspended = 'SessionSuspended',
  SessionResuming = 'SessionResuming',
  SessionResumed = 'SessionResumed',
  SessionEnded = 'SessionEnded',
  MediaPlaybackStarted = 'MediaPlaybackStarted',
  MediaPlaybackPaused = 'MediaPlaybackPaused',
  MediaPlaybackPlaying = 'MediaPlaybackPlaying',
  MediaPlaybackEnded = 'MediaPlaybackEnded',
  MediaPlaybackPosition = 'MediaPlaybackPosition',
  MediaPlaybackBlocked = 'MediaPlaybackBlocked',
  VolumeChanged = 'VolumeChanged',
  AudioLanguagesChanged = 'AudioLanguagesChanged',
  SubtitlesChanged = 'SubtitlesChanged',
  CurrentMedia = 'CurrentMedia',
  PlaybackLimitationsChanged = 'PlaybackLimitationsChanged',
  PlayerLoadComplete = 'PlayerLoadComplete',
  Error = 'Error',
}

export enum PlaybackFinishedReason {
  /** Another media was loaded. */
  Interrupted = 'INTERRUPTED',
}

export enum ChromecastError {
  /** The receiver is too new for this sender, or too old. */
  ChromecastInterfaceVersionMismatch = 'ChromecastInterfaceVersionMismatch',
}

interface CastTracks {
  tracks: CastTrack[];
  currentTrack?: CastTrack | undefined;
}

/** Events not named here carry nothing that is read. */
export interface ChromecastEventPayloads {
  /** 1 when the application went to the background. */
  [ChromecastEvent.SessionSuspended]: {error: number};
  [ChromecastEvent.MediaPlaybackEnded]: {endedReason?: string | undefined};
  /** Seconds. */
  [ChromecastEvent.MediaPlaybackPosition]: {
    position: number;
    beginPosition: number;
    endPosition: number;
    duration: number;
    contentType: string;
  };
  [ChromecastEvent.MediaPlaybackBlocked]: {blocked: boolean};
  [ChromecastEvent.VolumeChanged]: {volume: number};
  [ChromecastEvent.AudioLanguagesChanged]: CastTracks;
  [ChromecastEvent.SubtitlesChanged]: CastTracks;
  [ChromecastEvent.CurrentMedia]: {
    chromecastMedia?: {id: string; type: ChromecastMediaType; eventId?: string | undefined} | undefined;
  };
  [ChromecastEvent.PlaybackLimitationsChanged]: {playbackLimitations: PlaybackLimitations};
  [ChromecastEvent.Error]: {error?: {error?: {customData?: string | undefined}} | undefined};
}
