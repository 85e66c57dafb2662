import {TopLevelPortalManager, TopLevelPortalType, useFloatingPortalVisible} from '@/components/kit/portals';
import {Log} from '@/foundation/core/log';
import {
  useAppState,
  useChangeEffect,
  useEventListener,
  useIsScreenFocused,
  useLazyEffect,
} from '@/foundation/hooks';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerManager} from './PlayerManager';
import {usePlayerStateManager} from './PlayerManagerContext';
import {PlayRateOverrideMode} from './PlayerPlaybackState';
import {useRestorePlayerStateOnError, useRestorePlayerStateOnNetworkLoss} from './restoreTriggers';
import {useStopOnLeavingPage} from './useStopOnLeavingPage';

const TAG = 'PlayerManagerComponent';

export interface PlayerManagerComponentProps {
  stopPlaybackOnAppear?: boolean | undefined;
  /** Hears what the stop on appear has ended. */
  onPlaybackStopped?: ((media: MediaObject | undefined) => void) | undefined;
  closeFloaterOnAppear?: boolean | undefined;
  /** After a lost network, a player error and a renewed login session. */
  enablePlayerStateRestoring?: boolean | undefined;
  debugName?: string | undefined;
}

/** Decides, while its screen is in front, when the main player is stopped, saved and restored. */
export function PlayerManagerComponent({
  stopPlaybackOnAppear,
  onPlaybackStopped,
  closeFloaterOnAppear = false,
  enablePlayerStateRestoring = false,
  debugName,
}: PlayerManagerComponentProps) {
  const {playerStateManager, playbackRestoreScheduler} = usePlayerStateManager();
  const appState = useAppState();
  const {isScreenFocused} = useIsScreenFocused();
  const isFloaterShown = useFloatingPortalVisible();
  const portals = TopLevelPortalManager.getInstance();
  const isFloaterCurrent = portals.getCurrentPortal() === TopLevelPortalType.Floating;
  const active = appState === 'active' && isScreenFocused && (enablePlayerStateRestoring || isFloaterCurrent);
  const prefix = debugName ? `[${debugName}] ` : '';
  const report = (message: string) => (error: unknown) => Log.error(TAG, prefix + message, error);

  const restore = useRestorePlayerStateOnNetworkLoss({
    active,
    playerStateManager,
    networkConnectionStateProvider: mw.networkConnectionManager,
    debugName: prefix,
  });
  useRestorePlayerStateOnError({playbackRestoreScheduler, active});

  useLazyEffect(() => {
    if (!isScreenFocused || (isFloaterShown && !closeFloaterOnAppear)) return;
    if (stopPlaybackOnAppear) {
      PlayerManager.stop(prefix, onPlaybackStopped).catch(report('Error stopping playback on appear'));
    }
    if (closeFloaterOnAppear) {
      Log.debug(TAG, `${prefix}Hiding top level portal used from the floater`);
      portals.hideTopLevelPortal();
    }
  }, [isScreenFocused, stopPlaybackOnAppear, closeFloaterOnAppear, isFloaterShown]);

  const stopInBackground = () => {
    playerStateManager.stopPlayer().catch(report('Error stopping player on application state change'));
  };
  useStopOnLeavingPage(stopInBackground, isScreenFocused);
  useChangeEffect(() => {
    if (!isScreenFocused) return;
    if (appState !== 'active') {
      stopInBackground();
    } else if (isFloaterCurrent && !mw.configuration.isLoginSessionRenewEnabled) {
      restore(PlayRateOverrideMode.PauseIfAllowed);
    }
  }, [appState]);

  const restart = () =>
    playerStateManager
      .restartPlayer()
      .catch(report('onLoginSessionRenewed: error restarting player after login session renewed'));
  useEventListener(BackOfficeEvent.loginSessionRenewed, restart, mw.bo, active);

  return null;
}
