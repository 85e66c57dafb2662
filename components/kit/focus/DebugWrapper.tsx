/*
 * Draws a tinted box and, if a `direction` is given, its arrow over an element. It takes no
 * touches, so what lies beneath stays usable.
 */
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Direction} from '@/foundation/ui/constants';
import {DebugWrapperType, type DebugInfo} from './debugInfo';

/**
 * The record type demands an arrow for each `Direction`: a newly added one does not compile
 * without its entry.
 */
const arrows: Record<Direction, string> = {
  [Direction.Left]: '←',
  [Direction.Right]: '→',
  [Direction.Up]: '↑',
  [Direction.Down]: '↓',
};

/**
 * An offset of 2.5% and a size of 95% leave 2.5% on the far side too.
 */
const styles = createStyles({
  box: {
    position: 'absolute',
    top: '2.5%',
    left: '2.5%',
    width: '95%',
    height: '95%',
    justifyContent: 'center',
    alignItems: 'center',
  },
  possibleNext: {
    borderWidth: 1,
    borderColor: 'rgba(255,0,100,0.6)',
    backgroundColor: 'rgba(255,0,100,0.2)',
  },
  arrow: {color: '#FF0000'},
});

/** Drawn over an element while focus is being debugged. */
export const DebugWrapper = ({debugInfo: {type, direction}}: {debugInfo: DebugInfo}) => (
  <View
    style={[styles.box, type === DebugWrapperType.PossibleNext && styles.possibleNext]}
    pointerEvents="none"
  >
    {direction !== undefined && (
      <ZelvoText textType={TextType.Title} style={styles.arrow}>
        {arrows[direction]}
      </ZelvoText>
    )}
  </View>
);
