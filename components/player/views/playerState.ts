/*
 * Turns the events of the main player and of the tune requests into flags for the spinner. Tuning
 * mirrors the notifier, and disconnection is worked out at each render. Buffering keeps its own
 * memory of the stream, because a first filling shows at once while a later stall has to last. The
 * combined hook subscribes to all of these, so a change in one renders its user again.
 */
import {useRef, useState} from 'react';
import {useNetworkConnected} from '@/components/kit/mwHooks';
import {PlayerManagerNotifier} from '@/components/player/manager/PlayerManagerNotifier';
import {TuneRequestState, type TuneRequest} from '@/components/player/manager/TuneRequest';
import {useEffectOnce, useEventListener, useTimer} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

/** A stall that is shorter shows no spinner. */
const rebufferDelayMs = 2000;

/** From the acceptance of the last tune request to its end. */
export function usePlayerTuning(): boolean {
  const [tuning, setTuning] = useState(PlayerManagerNotifier.tuning);
  const follow = () => setTuning(PlayerManagerNotifier.tuning);
  useEventListener(TuneRequestState.Accepted, follow, PlayerManagerNotifier);
  useEventListener(TuneRequestState.Completed, follow, PlayerManagerNotifier);
  useEventListener(TuneRequestState.UnavailableByPolicy, follow, PlayerManagerNotifier);
  // Reads once more after mounting, for a request that moved on between the first render and the
  // subscription.
  useEffectOnce(follow);
  return tuning;
}

export function usePlayerBuffering(): boolean {
  const {main} = mw.players;
  const [buffering, setBuffering] = useState(false);
  // A ref, since these marks steer the next event and need no render of their own.
  const stream = useRef({hasBuffered: false, isStalled: false});
  const lastMedia = useRef(PlayerManagerNotifier.lastRequest?.media);
  const {setTimer, clearTimer} = useTimer();

  // Ends a running delay too, or a stall already over would still bring up the spinner. Only
  // Buffered passes true; after a stop, an end or an error the next filling counts as a first one.
  const reset = (hasBuffered = false) => {
    stream.current = {hasBuffered, isStalled: false};
    clearTimer();
    setBuffering(false);
  };
  const onBuffering = () => {
    const {hasBuffered, isStalled} = stream.current;
    // A repeated Buffering in the same stall leaves the timer alone, so the delay counts from the
    // first.
    if (!hasBuffered) setBuffering(true);
    else if (!isStalled) setTimer(() => setBuffering(true), rebufferDelayMs);
    stream.current.isStalled = true;
  };
  const onAccepted = ({media}: TuneRequest) => {
    // A request for the same media keeps the state, while other media start as a new stream
    // without the old one's timer.
    if (!media.equals(lastMedia.current)) reset();
    lastMedia.current = media;
  };

  useEventListener(PlayerEvent.Initialize, () => setBuffering(true), main);
  useEventListener(PlayerEvent.Buffering, onBuffering, main);
  useEventListener(PlayerEvent.Buffered, () => reset(true), main);
  useEventListener(PlayerEvent.StopRequested, () => reset(), main);
  useEventListener(PlayerEvent.EndOfContent, () => reset(), main);
  useEventListener(PlayerEvent.Error, () => reset(), main);
  useEventListener(TuneRequestState.Accepted, onAccepted, PlayerManagerNotifier);
  return buffering;
}

export function usePlayerDisconnected(): boolean {
  // Being offline is not enough: while the player is active, this stays false.
  return !useNetworkConnected() && !mw.players.main.isPlayerActive();
}

export const usePlayerState = () => ({
  buffering: usePlayerBuffering(),
  disconnected: usePlayerDisconnected(),
  tuning: usePlayerTuning(),
});
