import {useState} from 'react';
import {useInactivityListener} from '@/components/inactivity/useInactivityListener';
import {isCancelResponse, makeCancelable} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {useEventListener, useFunction, useLazyEffect, useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';
import type {PlayerSource} from './PlayerSource';

const TAG = 'MediaPlayer';
const errorsWithoutWayOn = [ErrorType.PlaybackChannelNotAvailable, ErrorType.PlaybackNoChannelsAvailable];

interface Options {
  source: PlayerSource;
  getStartPosition: () => StartPlace;
  contentLocation: ContentLocation | undefined;
  beforeStart: () => void;
  /** The player has changed its play rate without telling. */
  refreshPaused: () => void;
}

/** Starts each new source, past the tune queue, and leaves the screen when nothing is left to watch. */
export function useMediaPlayback({
  source,
  getStartPosition,
  contentLocation,
  beforeStart,
  refreshPaused,
}: Options) {
  const {main} = mw.players;
  const navigation = useNavigation();
  const [isViewReady, setViewReady] = useState(false);
  const [hasEnded, setEnded] = useState(false);

  useLazyEffect(() => {
    const parameters = {playRate: 1, position: getStartPosition(), contentLocation};
    beforeStart();
    const start = makeCancelable(main.start(PlayerViews.Fullscreen, source, parameters));
    start.then(refreshPaused, (error: unknown) => {
      if (!isCancelResponse(error)) Log.error(TAG, 'Cannot start player', error);
    });
    return () => start.cancel();
  }, [source]);

  const onViewReady = useFunction(() => {
    Log.info(TAG, 'Player ready');
    setViewReady(true);
    if (!main.isPlayerActive()) return;
    main
      .switchPlayerView(PlayerViews.Fullscreen)
      .catch((error: unknown) => Log.error(TAG, 'Failed to switch player view:', error));
  });

  const onEnd = () => {
    refreshPaused();
    setEnded(true);
  };
  const goHome = () => navigation?.navigate(AppRoutes.Home, {});
  useEventListener(PlayerEvent.EndOfContent, onEnd, main);
  useEventListener(PlayerEvent.Ready, () => setEnded(false), main);
  // Restarting or seeking within the stream that has ended reports no new readiness.
  useEventListener(PlayerEvent.Seek, () => setEnded(false), main);
  useEventListener(PlayerEvent.MediaNotFound, goHome, main);
  useEventListener(PlayerEvent.StayedLocked, () => navigation?.goBack(), main);
  useEventListener(
    PlayerEvent.Error,
    error => error && errorsWithoutWayOn.includes(error.type) && goHome(),
    main,
  );
  useInactivityListener(() => {
    Log.info(TAG, 'User inactive, navigating back...');
    navigation?.goBack();
  });

  return {isViewReady, onViewReady, hasEnded};
}
