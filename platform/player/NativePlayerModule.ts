import type {ContentType} from '@/foundation/domain';
import type {YouboraContentParameters} from '@/mw/reporting/youboraParameters';

/**
 * Orders to the player of one view. With `url` they start that stream, with nothing but `playerType` they stop
 * it, and anything else changes the running stream. Positions are seconds.
 */
export interface NativePlayerParameters {
  playerType?: string | undefined;
  url?: string | undefined;
  contentType?: ContentType | undefined;
  /** A live broadcast that is over one day, as a channel's never is. */
  hasEnd?: boolean | undefined;
  /** Lines of the picture; 0 for no limit. */
  maxVideoHeight?: number | undefined;
  position?: number | undefined;
  /** A relative jump, negative backwards. */
  skip?: number | undefined;
  /** 1 plays, 0 pauses; a start without it plays. */
  playRate?: number | undefined;
  /** 0 to 1. */
  volume?: number | undefined;
  mute?: boolean | undefined;
  dvbMute?: boolean | undefined;
  hideVideo?: boolean | undefined;
  enableDebugView?: boolean | undefined;
  requestHeaders?: Record<string, string> | undefined;
  youbora?: YouboraContentParameters | undefined;
}

/** Tags the events of a stream. */
export interface NativePlayerAnswer {
  streamId: number;
}

export interface Track {
  id: string;
  /** Empty when the stream names none; "off" for no subtitles. */
  language: string;
  /** Begins with "cc" for closed captions. */
  type: string;
  codec?: string | undefined;
}

export interface TrackList {
  tracks: Track[];
  /** Index of the playing track, -1 for none. */
  currentTrack: number;
}

/** A preview picture: one tile of a larger picture. */
export interface Thumbnail {
  url: string;
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface BufferedRange {
  start: number;
  end: number;
}

/** What every rejection of the module carries. */
export interface NativePlayerFailure {
  userInfo: {
    /** An `ErrorType`. */
    errorCode: number;
    message?: string | undefined;
    extra?: unknown;
  };
}

/** The host's video player. Its events come over `deviceEvents` as "playbackEvent". */
export interface NativePlayerModule {
  setParameters(viewId: number, parameters: NativePlayerParameters): Promise<NativePlayerAnswer>;
  /** Moves the running stream to another view. */
  switchPlayerView(oldViewId: number, newViewId: number, playerType: string): Promise<NativePlayerAnswer>;
  /** The range for seeks; an end of 0 sets none. */
  setPlaybackBoundaries(playerType: string, begin: number, end: number): Promise<unknown>;
  setCurrentAudioTrack(
    playerType: string,
    language: string,
    type: string,
    codec: string | undefined,
  ): Promise<unknown>;
  setCurrentSubtitleTrack(playerType: string, language: string, type: string): Promise<unknown>;
  updateThumbnail(playerType: string, position: number): Promise<Thumbnail | undefined>;
  /** Only in browsers. */
  getBufferedRanges?(playerType: string): Promise<BufferedRange[]>;
  /** Only in browsers. */
  setLogLevel?(playerType: string, level: string): Promise<unknown>;
  // Only on Apple devices.
  startSeekGesture?(playerType: string): Promise<unknown>;
  endSeekGesture?(playerType: string): Promise<unknown>;
  cancelSeekGesture?(playerType: string): Promise<unknown>;
}

/** The payload of each type of event; it stands in the event's field of the same name. */
export interface NativeEventPayloads {
  audioEnabled: unknown;
  audioLanguagesChanged: {audioLanguageList: TrackList};
  beginOfContent: {url: string};
  buffering: {url?: string};
  buffered: {url?: string};
  endOfContent: {url: string};
  error: {error: number | string; message?: string | undefined; extra?: unknown};
  positionChanged: {position?: number; beginPosition?: number; endPosition?: number};
  ready: {url: string};
  stopped: {url: string};
  subtitlesChanged: {subtitleLanguageList: TrackList};
  videoResolutionsChanged: unknown;
  visualSeekSupported: {supported?: boolean};
  /** Bits per second. */
  bitrateChanged: {bitrate: number};
}

/** The payload of "playbackEvent". */
export interface NativePlaybackEvent extends Partial<NativeEventPayloads> {
  playerType: string;
  streamId: number;
  eventType: string;
}
