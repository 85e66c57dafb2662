import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {mw} from '@/mw/mw';
import type {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';

// The commands that both players give the main player. A refusal is no matter for the viewer.

const TAG = 'MediaPlayer';

export async function attempt(name: string, command: Promise<unknown>): Promise<void> {
  try {
    await command;
  } catch (error) {
    Log.warn(TAG, `${name}: promise reject:`, error);
  }
}

export const setPlayRate = (playRate: number): Promise<void> =>
  attempt('playPauseHelper', mw.players.main.changeParameters({playRate}));

/** Out of winding it returns to normal speed. */
export function togglePause(): Promise<void> {
  const {main} = mw.players;
  return setPlayRate(main.getParameters().playRate !== 0 && !main.isRewinding() ? 0 : 1);
}

export const wind = (direction: RewindDirection): Promise<void> =>
  attempt(
    direction > 0 ? 'fastForwardHandler' : 'fastBackwardsHandler',
    mw.players.main.startRewind(direction),
  );

export const skip = (seconds: number): Promise<void> =>
  attempt(
    seconds > 0 ? 'skipForwardHandler' : 'skipBackHandler',
    mw.players.main.changeParameters({skip: seconds}),
  );

/** From a channel's buffer back to its live picture. Answers whether playback was there. */
export function leaveBuffer(): boolean {
  const {main} = mw.players;
  if (main.contentType !== ContentType.NPLTV) return false;
  const position = main.getParameters().endPosition;
  void attempt('goToLiveHandler', main.changeParameters({position, playRate: 1}));
  return true;
}

export const stopWinding = (): Promise<void> => attempt('stopRewind', mw.players.main.stopRewind());
