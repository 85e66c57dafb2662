import {EventEmitter} from '@/foundation/events';
import type {PlaybackParameters} from '../PlaybackParameters';
import type {RewindDirection} from './RewindDirection';

export enum PlaybackRewinderEvent {
  Rewinding = 'Rewinding',
  PositionChanged = 'PositionChanged',
  Stopped = 'Stopped',
}

interface PlaybackRewinderEvents {
  /** Seconds, and signed seconds for each step. */
  [PlaybackRewinderEvent.Rewinding]: {position: number; delta: number};
  [PlaybackRewinderEvent.PositionChanged]: {position: number};
  [PlaybackRewinderEvent.Stopped]: undefined;
}

/** Trick play: fast forward and rewind. */
export abstract class PlaybackRewinder extends EventEmitter<PlaybackRewinderEvents> {
  abstract isRewinding(): boolean;
  abstract getRewindDirection(): RewindDirection | undefined;
  /** Starts trick play or steps to its next speed. */
  abstract start(direction: RewindDirection): Promise<void>;
  /** Ends at the position that trick play has reached. */
  abstract stop(): Promise<void>;
  /** Ends where the player is. */
  abstract stopImmediately(): Promise<void>;
  /** Settles trick play with a change from outside, before that change reaches the player. */
  abstract updateParameters(parameters: PlaybackParameters): Promise<void>;
}
