/*
 * Turns the begin, end and cancel of a drag into commands to the player. The pause at the
 * beginning stores the play rate, and either ending gives it back, after a seek or without one.
 * The state lives in a ref, so it causes no render, and steps that waited for the player can see
 * whether another drag has begun meanwhile. A rejected player call is logged and the steps after
 * it still run.
 */
import {useRef} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction, useUnmountEffect} from '@/foundation/hooks';
import {isDesktopBrowser, isIOS} from '@/foundation/platform';
import type {Player} from '@/mw/playback/Player';
import {PlayerUIEvent} from '@/mw/playback/PlayerUIEvent';
import {reportingManagers} from '@/mw/reporting/reportingManagers';

export type OnDragChange = (dragging: boolean, details?: {canceled: boolean; focused?: boolean}) => void;

const report = (message: string) => (error: unknown) => Log.error('PlayerProgressBarSmart', message, error);

/** Pauses the player while the knob is dragged, and seeks once at the end. */
export function useSeekDrag(player: Player, onDragChange: OnDragChange | undefined) {
  // playRate is set from a pause made here until it is restored. With isActive false, a stored
  // rate means that an ending is still under way.
  const drag = useRef<{isActive: boolean; playRate?: number | undefined}>({isActive: false});

  const restoreRate = async (isWanted: boolean) => {
    // The next drag has begun during the seek: the rate is its to restore.
    if (drag.current.isActive) return;
    // Taken and cleared before the call, so that one pause is answered by one restored rate at
    // most.
    const {playRate} = drag.current;
    drag.current.playRate = undefined;
    if (playRate && isWanted)
      await player.changeParameters({playRate}).catch(report('Could not restore the play rate:'));
  };

  const begin = useFunction(() => {
    drag.current.isActive = true;
    if (isIOS) player.startNativeSeekGesture().catch(report('onDragBegin: error in startNativeSeekGesture'));
    const {playRate} = player.getParameters();
    // At rate 0 nothing is stored, so a player paused beforehand stays paused. A drag that begins
    // while the last one is still seeking also meets rate 0, and so keeps the rate stored by that
    // one.
    if (playRate !== 0 && !isDesktopBrowser) {
      drag.current.playRate = playRate;
      player
        .changeParameters({playRate: 0, ignoreBookmark: true})
        .catch(report('onDragBegin: could not pause:'));
    }
    onDragChange?.(true);
  });

  const end = useFunction(async (position: number) => {
    // Cleared before the first await: a drag that begins during the seek sets it again, and
    // restoreRate then leaves the rate alone.
    drag.current.isActive = false;
    reportingManagers()?.handleUIEvent(PlayerUIEvent.Skip, {position});
    onDragChange?.(false, {canceled: false});
    // Awaited ahead of restoreRate, so that playback is not set going again before the seek has
    // finished or failed.
    await player.changeParameters({position}).catch(report('onDragEnd: changing playback position error:'));
    if (isIOS) await player.endNativeSeekGesture().catch(report('onDragEnd: error in endNativeSeekGesture:'));
    await restoreRate(!player.isRewinding());
  });

  const cancel = useFunction(async ({focused}: {focused: boolean}) => {
    drag.current.isActive = false;
    onDragChange?.(false, {canceled: true, focused});
    if (isIOS)
      await player
        .cancelNativeSeekGesture()
        .catch(report('onDragCanceled: error in cancelNativeSeekGesture:'));
    // Winding takes the bar out of the viewer's hand, and a play rate would end it.
    await restoreRate(!player.isRewinding());
  });

  // Without this, leaving the screen in the middle of a drag would keep the player paused.
  useUnmountEffect(() => {
    if (drag.current.isActive) void cancel({focused: false});
  });

  return {begin, end, cancel};
}
