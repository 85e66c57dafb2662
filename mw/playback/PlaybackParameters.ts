import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import type {Ad} from './ads/Ad';
import type {ContentLocation} from './ContentLocation';

/**
 * What a controller holds about its player, what a caller asks to change, and what the host's player is sent.
 * Positions and durations are seconds.
 */
export interface PlaybackParameters extends NativePlayerParameters {
  beginPosition?: number | undefined;
  endPosition?: number | undefined;
  duration?: number | undefined;
  /** The position held when a change with a position was sent. */
  positionBeforeSeek?: number | undefined;
  /** The held mute state; a change or a start asks with `mute`. */
  audioMuted?: boolean | undefined;

  // Read at a start.
  contentLocation?: ContentLocation | undefined;
  storageTag?: string | undefined;
  /** The viewer has unlocked parental control in advance. */
  forcePCUnlock?: boolean | undefined;
  /** Starts near the end of the programme. */
  reverseBinge?: boolean | undefined;

  /** A pause that is not to count as the viewer's. */
  ignoreBookmark?: boolean | undefined;

  // Only in answers, while an ad plays.
  ad?: Ad | undefined;
  adSessionId?: string | undefined;
}

/** Where a start begins; each player knows what it means for its kind of media. */
export type NamedPlace = 'beginning' | 'bookmark' | 'live';

export interface StartParameters extends Omit<PlaybackParameters, 'position'> {
  /** By name or in seconds; absent for where the stream itself begins. */
  position?: NamedPlace | number | undefined;
}

export type StartPlace = StartParameters['position'];

/** The read-only view of a controller that its helpers and sessions get. */
export interface PlaybackParametersProvider {
  /** 0 while none is known. */
  getPosition(): number;
  getPlaybackParameters(): PlaybackParameters;
}
