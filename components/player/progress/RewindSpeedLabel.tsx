/*
 * Shows how fast the main player is winding, and in which direction. Player events keep the latest
 * delta in state, a shared helper turns it into translated text and visibility for both
 * directions, and the label renders the visible one.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {getRewindProps} from '@/foundation/dates';
import {useEventListener} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerTimeLabel} from './PlayerTimeLabel';

const box = {
  position: 'absolute',
  width: 200,
  height: '100%',
  justifyContent: 'center',
  paddingHorizontal: dimensions.margins.xsmall,
} as const;

/**
 * An offset of 100% from the right places the box just outside the parent's left edge, and the
 * other way round. The text is aligned to the side next to the parent.
 */
const styles = createStyles({
  backwards: {...box, right: '100%', alignItems: 'flex-end'},
  forwards: {...box, left: '100%', alignItems: 'flex-start'},
});

/**
 * A delta of 0 stands for no winding, both at first and after RewindStopped. Each caller
 * subscribes and keeps its own copy.
 */
export function useRewindProps() {
  const {t} = useTranslation();
  const [delta, setDelta] = useState(0);
  useEventListener(PlayerEvent.Rewinding, change => setDelta(change.delta), mw.players.main);
  useEventListener(PlayerEvent.RewindStopped, () => setDelta(0), mw.players.main);
  return {rewindProps: getRewindProps(t, delta)};
}

/** The speed of winding, on the side of its parent towards which it goes. */
export function RewindSpeedLabel() {
  const {fastForward, fastBackwards} = useRewindProps().rewindProps;
  if (!fastForward.visible && !fastBackwards.visible) return null;
  return (
    <View style={fastForward.visible ? styles.forwards : styles.backwards}>
      <PlayerTimeLabel textType={TextType.Title2} forceLTR testID="rewind_speed">
        {(fastForward.visible ? fastForward : fastBackwards).text}
      </PlayerTimeLabel>
    </View>
  );
}
