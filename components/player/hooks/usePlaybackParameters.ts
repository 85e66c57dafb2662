/*
 * Keeps two facts about the main player in React state: each is read once from the player at mount
 * and then follows its events. refreshPaused reads the rate again on demand, for moments at which
 * the caller expects no event.
 */
import {useState} from 'react';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';

const {FastForward, FastBackwards} = RewindDirection;

/** Whether the main player pauses or winds. */
export function usePlaybackParameters() {
  const {main} = mw.players;
  const isPaused = () => main.getParameters().playRate === 0;
  const [paused, setPaused] = useState(isPaused);
  const [rewindDirection, setRewindDirection] = useState(() => main.getRewindDirection());

  // A change that leaves out playRate says nothing about pausing, so the state stays as it was.
  useEventListener(
    PlayerEvent.ParametersChanged,
    ({playRate}) => playRate !== undefined && setPaused(playRate === 0),
    main,
  );
  useEventListener(
    PlayerEvent.Rewinding,
    ({delta}) => setRewindDirection(delta > 0 ? FastForward : FastBackwards),
    main,
  );
  useEventListener(PlayerEvent.RewindStopped, () => setRewindDirection(undefined), main);

  return {paused, rewindDirection, refreshPaused: useFunction(() => setPaused(isPaused()))};
}
