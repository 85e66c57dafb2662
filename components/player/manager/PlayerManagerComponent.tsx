/*
 * Draws nothing and turns the focus of its screen into orders for the shared `PlayerManager`.
 * While it is mounted on a focused screen it can keep the keeper watching, and it hands the
 * keeper's interrupt to the hook for leaving the page. When the screen appears it can also stop
 * the playback and hide the floater.
 */
import {useEffect} from 'react';
import {TopLevelPortalManager, TopLevelPortalType, useFloatingPortalVisible} from '@/components/kit/portals';
import {PlayerErrorNotifier} from '@/components/player/errors/PlayerErrorNotifier';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {PlayerManager} from './PlayerManager';
import {useStopOnLeavingPage} from './useStopOnLeavingPage';

const TAG = 'PlayerManagerComponent';

export interface PlayerManagerComponentProps {
  stopPlaybackOnAppear?: boolean | undefined;
  /** Hears what the stop on appear has ended. */
  onPlaybackStopped?: ((media: MediaObject | undefined) => void) | undefined;
  closeFloaterOnAppear?: boolean | undefined;
  /** What is interrupted here, or fails, is started again. */
  enablePlayerStateRestoring?: boolean | undefined;
  debugName?: string | undefined;
}

/** Says, while its screen is in front, what is to become of the main playback. */
export function PlayerManagerComponent({
  stopPlaybackOnAppear,
  onPlaybackStopped,
  closeFloaterOnAppear = false,
  enablePlayerStateRestoring = false,
  debugName,
}: PlayerManagerComponentProps) {
  const {isScreenFocused} = useIsScreenFocused();
  const isFloaterShown = useFloatingPortalVisible();
  const portals = TopLevelPortalManager.getInstance();
  const isFloaterCurrent = portals.getCurrentPortal() === TopLevelPortalType.Floating;
  // A current floater is watched even where restoring is off, but without focus nothing is watched
  // from here.
  const isWatching = isScreenFocused && (enablePlayerStateRestoring || isFloaterCurrent);
  const prefix = debugName ? `[${debugName}] ` : '';

  useEffectOnce(() => {
    PlayerManager.observe();
    PlayerManager.keeper.observe();
    PlayerErrorNotifier.observe();
  });
  // Whatever `watch()` returns becomes the cleanup of the effect, which React runs when
  // `isWatching` changes and on unmount.
  useEffect(() => (isWatching ? PlayerManager.keeper.watch() : undefined), [isWatching]);
  useStopOnLeavingPage(() => PlayerManager.keeper.interrupt(), isScreenFocused);

  useLazyEffect(() => {
    // With a floater on show, `stopPlaybackOnAppear` alone does nothing: the stop, too, needs
    // `closeFloaterOnAppear`.
    if (!isScreenFocused || (isFloaterShown && !closeFloaterOnAppear)) return;
    if (stopPlaybackOnAppear) {
      // Not awaited, so the floater is hidden below without waiting for the stop, and a failed
      // stop ends in the log.
      PlayerManager.stop(prefix, onPlaybackStopped).catch((error: unknown) =>
        Log.error(TAG, `${prefix}Error stopping playback on appear`, error),
      );
    }
    if (closeFloaterOnAppear) {
      Log.debug(TAG, `${prefix}Hiding top level portal used from the floater`);
      portals.hideTopLevelPortal();
    }
  }, [isScreenFocused, stopPlaybackOnAppear, closeFloaterOnAppear, isFloaterShown]);

  return null;
}
