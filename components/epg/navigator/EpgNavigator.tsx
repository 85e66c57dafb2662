/*
 * Draws a pad in the corner of the guide, which starts as a single button and opens into four
 * arrows, a button for the present and one to close it. The arrows and the present button only
 * call the two scroll functions passed in; the pad keeps no position of its own, just whether it
 * is open.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {assets} from '@/components/brand/assets';
import {ScrollDirection} from '@/components/kit/animation';
import {createStyles} from '@/components/kit/styling';
import {useRtlSign} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import type {EpgGridHandle} from '../shared/EpgGridHandle';
import {ImageButton} from './ImageButton';

const side = 155;
/**
 * Centres a box in the square pad. The arrow of 100 by 50 gets a start of 27.5 and a top of 52.5;
 * all four arrows begin there and are then moved outwards.
 */
const centred = (width: number, height: number) => ({
  width,
  height,
  start: (side - width) / 2,
  top: (side - height) / 2,
});
/**
 * Also enters the outward shift of (50 - 155) / 2 = -52.5, which brings the outer edge of an arrow
 * exactly to the edge of the pad.
 */
const arrowHeight = 50;

const styles = createStyles({
  navigator: {
    position: 'absolute',
    end: 50,
    bottom: 50,
    width: side,
    height: side,
    pointerEvents: 'box-none',
  },
  open: centred(60, 60),
  now: centred(56, 56),
  arrow: centred(100, arrowHeight),
  close: {width: 35, height: 35, top: -12, end: -12},
});

/**
 * Each arrow is turned first and then shifted along its own turned axis, so one shift serves all
 * four sides; the other order would push them all upwards. Negative pages go back, towards earlier
 * times or the channels above.
 */
const arrows = [
  {direction: Direction.Up, turn: 0, along: ScrollDirection.Vertical, pages: -1},
  {direction: Direction.Right, turn: 90, along: ScrollDirection.Horizontal, pages: 1},
  {direction: Direction.Down, turn: 180, along: ScrollDirection.Vertical, pages: 1},
  {direction: Direction.Left, turn: 270, along: ScrollDirection.Horizontal, pages: -1},
] as const;

/** A pad with which the mouse turns the pages of the guide. */
export function EpgNavigator({
  scrollByPage,
  scrollToNow,
}: Pick<EpgGridHandle, 'scrollByPage' | 'scrollToNow'>) {
  const [isExpanded, setExpanded] = useState(false);
  // A sign of -1 mirrors the turns: the arrow of 90 degrees then lies on the left but still goes
  // one page forward. Up and down look the same either way.
  const sign = useRtlSign();
  const {pad, hover, now, close, collapsed} = assets.web.dpad;
  return (
    <View style={styles.navigator} testID="navigator">
      {isExpanded ? (
        <>
          {arrows.map(({direction, turn, along, pages}) => (
            <ImageButton
              key={direction}
              source={pad}
              hoverSource={hover}
              onPress={() => scrollByPage(along, pages)}
              testID={`button_arrow_${direction}`}
              style={[
                styles.arrow,
                {transform: [{rotate: `${sign * turn}deg`}, {translateY: (arrowHeight - side) / 2}]},
              ]}
            />
          ))}
          <ImageButton source={now} style={styles.now} onPress={scrollToNow} testID="button_now" />
          <ImageButton
            source={close}
            style={styles.close}
            onPress={() => setExpanded(false)}
            testID="button_close"
          />
        </>
      ) : (
        <ImageButton
          source={collapsed}
          style={styles.open}
          onPress={() => setExpanded(true)}
          testID="button_open"
        />
      )}
    </View>
  );
}
