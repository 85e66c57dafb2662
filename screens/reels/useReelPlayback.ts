import {useRef, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useAppState, useChangeEffect, useEventListener, useFunction, useLazyEffect} from '@/foundation/hooks';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {getReelPlayerViewId} from './reelLayout';

const TAG = 'ReelsList';

/** Plays the reel in the view of its item, over and over, for as long as it is active. */
export function useReelPlayback(reel: ReelObject | undefined, index: number, isActive: boolean) {
  const player = mw.players.main;
  const viewId = getReelPlayerViewId(index);
  const [isPaused, setPaused] = useState(false);
  const [readyId, setReadyId] = useState<string | undefined>(undefined);
  /** A start that the browser has refused may leave its media in the player. */
  const lastStart = useRef({hasFailed: false});

  const start = () => {
    if (!reel || !isActive) return;
    const attempt = {hasFailed: false};
    lastStart.current = attempt;
    setPaused(false);
    player.start(viewId, reel.preview, {playRate: 1}).catch((error: unknown) => {
      attempt.hasFailed = true;
      Log.error(TAG, 'Failed to start reel playback, error: ', error);
    });
  };
  const hasMedia = () => player.getCurrentMedia() !== undefined && !lastStart.current.hasFailed;
  const setPlaying = useFunction((shouldPlay: boolean) => {
    setPaused(!shouldPlay);
    if (hasMedia())
      player
        .changeParameters({playRate: Number(shouldPlay)})
        .catch((error: unknown) => Log.error(TAG, 'Failed to change the play rate, error: ', error));
    else if (shouldPlay) start();
  });

  useLazyEffect(start, [reel, isActive]);
  // The background stops every playback.
  const isInForeground = useAppState() === 'active';
  useChangeEffect(() => {
    if (isInForeground && !isPaused) start();
  }, [isInForeground]);
  const stop = useFunction(() => {
    Log.debug('ReelScreen', 'onScreenVisibilityChange: stop playback');
    // By the view, since the next screen may already play something else.
    player
      .stop(undefined, viewId)
      .catch((error: unknown) => Log.error(TAG, 'Failed to stop, error: ', error));
  });
  useLazyEffect(() => (isActive ? stop : undefined), [isActive]);

  const onReady = () => {
    // The viewer may have paused it while it was being opened.
    setPaused(player.wish?.playRate === 0);
    setReadyId(player.getCurrentMedia()?.id);
  };
  const loop = () =>
    player
      .changeParameters({position: 0, playRate: 1})
      .catch((error: unknown) => Log.error(TAG, 'Failed to restart reel playback, error: ', error));
  useEventListener(PlayerEvent.Ready, onReady, player, isActive);
  useEventListener(PlayerEvent.StopRequested, () => setReadyId(undefined), player);
  useEventListener(PlayerEvent.EndOfContent, () => void loop(), player, isActive);

  return {
    isPaused,
    /** The player has a picture of this reel. */
    isReady: readyId !== undefined && readyId === reel?.preview.id,
    setPlaying,
    toggle: useFunction(() => setPlaying(!hasMedia() || !((player.getParameters().playRate ?? 0) > 0))),
  };
}
