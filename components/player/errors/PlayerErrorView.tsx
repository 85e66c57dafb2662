/*
 * Joins an error's texts with the state of the playback keeper and hands both to the banner. The
 * additional line is worked out on each render.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {PlaybackRestoreEvent, PlaybackRestoreState} from '@/components/player/manager/PlaybackKeeper';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {useEventListener, useForceUpdate} from '@/foundation/hooks';
import {PlayerErrorBanner} from './PlayerErrorBanner';
import type {PlayerErrorMessage} from './playerErrorMessages';

/**
 * A state without a row yields no line at all.
 */
const restoreLines: Partial<Record<PlaybackRestoreState, string>> = {
  [PlaybackRestoreState.Waiting]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Restoring]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Finished]: 'playbackRestore.playbackWillNotBeRestored',
};

/** The error banner, with a line on whether playback is tried again. */
export const PlayerErrorView = memo(function PlayerErrorView({error}: {error: PlayerErrorMessage}) {
  const {t} = useTranslation();
  const {forceUpdate} = useForceUpdate();
  // The event only causes a redraw; the state itself is read from the keeper below. Without it,
  // memo would leave an old line standing while the error prop stays the same.
  useEventListener(PlaybackRestoreEvent.StateChange, forceUpdate, PlayerManager.keeper);

  // The wait has begun before the banner is there.
  const line = restoreLines[PlayerManager.keeper.getState()];
  return <PlayerErrorBanner error={error} additionalInfo={line && t(line)} />;
});
PlayerErrorView.displayName = 'PlayerErrorView';
