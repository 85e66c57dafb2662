import {eventTime} from '../eventTime';
import type {ViewershipError} from './ViewershipError';
import {
  type EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode as Mode,
  SessionRunLogStopReason,
} from './vocabulary';

/** One thing that the viewer did or met during a viewing. */
export interface SessionRunLogItem {
  /** Of the media, or of the ad. */
  assetId: string;
  assetPlayed: SessionRunLogAssetPlayed;
  adSessionId?: string | undefined;
  /** The ad's place in its break. */
  vastAdIndex?: string | undefined;
  /** Seconds waited before it began. */
  bufferingTime?: number | undefined;
  playbackMode: Mode;
  /** Seconds, in a live programme from its start. */
  startIndex: number;
  stopIndex: number;
  speed: number;
  stopReason: SessionRunLogStopReason | EventType;
  /** ISO 8601. */
  startTime: string;
  endTime: string;
  errorCode?: ViewershipError;
}

export type NewItem = Pick<SessionRunLogItem, 'assetId' | 'playbackMode' | 'startIndex' | 'speed'> &
  Partial<SessionRunLogItem>;

export const time = (secondsAgo = 0): string => new Date(eventTime() - secondsAgo * 1000).toISOString();

/** Of the main content and going on, where nothing else is said. */
export const createItem = (item: NewItem): SessionRunLogItem => {
  const now = time();
  return {
    assetPlayed: SessionRunLogAssetPlayed.MAIN,
    stopIndex: item.startIndex,
    stopReason: SessionRunLogStopReason.END_OF_SESSION,
    startTime: now,
    endTime: now,
    ...item,
  };
};

export const endItem = (
  item: SessionRunLogItem,
  stopReason: SessionRunLogStopReason,
  endTime = time(),
): void => {
  item.stopReason = stopReason;
  item.endTime = endTime;
};

export const isTrickPlay = ({playbackMode}: SessionRunLogItem): boolean =>
  playbackMode === Mode.FAST_FORWARD || playbackMode === Mode.REWIND;
export const isPlayOrPause = ({playbackMode}: SessionRunLogItem): boolean =>
  playbackMode === Mode.PLAY || playbackMode === Mode.PAUSE;
