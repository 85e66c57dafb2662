/*
 * Gives a screen the message for the main player's error and reports each error that it shows.
 * While the screen is focused, updates from the notifier set or clear its state; on return to
 * focus, the state is compared with the notifier once more.
 */
import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useChangeEffect, useEventListener, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import type {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerUIEvent} from '@/mw/playback/PlayerUIEvent';
import {reportingManagers} from '@/mw/reporting/reportingManagers';
import {describePlayerError, type PlayerErrorMessage} from './playerErrorMessages';
import {PlayerErrorNotifier, PlayerErrorNotifierEvent} from './PlayerErrorNotifier';

interface ShownError {
  playbackError?: PlayerError | undefined;
  errorMessage?: PlayerErrorMessage | undefined;
}

/**
 * One shared object, so clearing twice sets the same state and changes nothing.
 */
const none: ShownError = {};

/** The main player's error as one screen knows it. One from before the screen's time has no message. */
export function usePlayerErrorHandling() {
  const {isScreenFocused} = useIsScreenFocused();
  const [{playbackError, errorMessage}, setShown] = useState<ShownError>(() => ({
    playbackError: PlayerErrorNotifier.getError() ?? undefined,
  }));
  const clearPlaybackError = useFunction(() => setShown(none));

  const handlePlayerError = (error: PlayerError | null) => {
    if (!error) return clearPlaybackError();
    Log.error('usePlayerErrorHandling', 'handlePlayerError: player error', error);
    const description = describePlayerError(error.type);
    // An error without a description is not reported either, and a message already on show stays.
    if (!description) return;
    const {errorCode} = description;
    reportingManagers()?.handleUIEvent(PlayerUIEvent.PlayerError, {errorType: error.type, errorCode});
    setShown({playbackError: error, errorMessage: description.errorMessage});
  };
  useEventListener(PlayerErrorNotifierEvent.Update, handlePlayerError, PlayerErrorNotifier, isScreenFocused);

  // The player may have recovered while another screen was in front.
  useChangeEffect(() => {
    // Only the absence of an error is acted on; one that arose meanwhile gets no message here.
    if (isScreenFocused && !PlayerErrorNotifier.getError()) clearPlaybackError();
  }, [isScreenFocused]);

  return {errorMessage, playbackError, clearPlaybackError};
}
