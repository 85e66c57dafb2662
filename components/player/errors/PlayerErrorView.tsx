import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {
  PlaybackRestoreSchedulerEvent,
  PlaybackRestoreState,
} from '@/components/player/manager/PlaybackRestoreScheduler';
import {usePlayerStateManager} from '@/components/player/manager/PlayerManagerContext';
import {useEventListener, useForceUpdate} from '@/foundation/hooks';
import {PlayerErrorBanner} from './PlayerErrorBanner';
import type {PlayerErrorMessage} from './playerErrorMessages';

const restoreLines: Partial<Record<PlaybackRestoreState, string>> = {
  [PlaybackRestoreState.Waiting]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Restoring]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Finished]: 'playbackRestore.playbackWillNotBeRestored',
};

/** The error banner, with a line on whether playback is tried again. */
export const PlayerErrorView = memo(function PlayerErrorView({error}: {error: PlayerErrorMessage}) {
  const {t} = useTranslation();
  const {playbackRestoreScheduler: scheduler} = usePlayerStateManager();
  const {forceUpdate} = useForceUpdate();
  useEventListener(PlaybackRestoreSchedulerEvent.StateChange, forceUpdate, scheduler);

  // The wait has begun before the banner is there.
  const line = restoreLines[scheduler.getState()];
  return <PlayerErrorBanner error={error} additionalInfo={line && t(line)} />;
});
PlayerErrorView.displayName = 'PlayerErrorView';
