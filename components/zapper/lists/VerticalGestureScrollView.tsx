/*
 * Scrolls a column by one shared value, `position`, which is 0 with the first item in the middle
 * and falls by `itemHeight` for each item further down. Both the drag gesture and the glide to a
 * new selection write to it. The scroll container moves by it, useVirtualization derives from it
 * which items to draw, and a reaction reports its changes to the JS thread.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {GestureDetector} from 'react-native-gesture-handler';
import {useAnimatedReaction, useSharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {keepTouchMoves} from '@/components/epg/shared/keepTouchMoves';
import {ReanimatedScrollContainer, useOmniScroll} from '@/components/kit/animation';
import {createStyles} from '@/components/kit/styling';
import {useChangeEffect, useThrottle, useViewSize} from '@/foundation/hooks';
import {useInteractionHandle} from '@/foundation/hooks/interactions';
import {Axis} from '@/foundation/ui/constants';
import {useVirtualization} from './useVirtualization';

const glideDuration = 250;
const noticeInterval = 250;
/**
 * Four times `noticeInterval`, so that several notices fit into one rest time while the list keeps
 * moving.
 */
const restTime = 1000;

const styles = createStyles({
  fill: {flex: 1},
  slot: {position: 'absolute', alignItems: 'center', justifyContent: 'center'},
});

interface Props<Item> {
  data: readonly Item[];
  renderItem: (entry: {index: number; item: Item}) => ReactNode;
  itemHeight: number;
  itemWidth: number;
  selectedIndex?: number | undefined;
  style?: StyleProp<ViewStyle>;
  /** While a finger drags the list. */
  onScroll?: (() => void) | undefined;
}

/** A list that glides to keep the selected item in its middle, and draws only what is near. */
export function VerticalGestureScrollView<Item>({
  data,
  renderItem,
  itemHeight,
  itemWidth,
  selectedIndex = 0,
  style,
  onScroll,
}: Props<Item>) {
  const [{height}, onLayout] = useViewSize();
  // Starts at the selected item without a glide: index 3 with a height of 60 gives -180. The
  // initial value counts only on mount, so later selections go through the effect below.
  const position = useSharedValue(-selectedIndex * itemHeight);
  const isGestureActive = useSharedValue(false);
  // The lower bound puts the last item in the middle: ten items of 60 give -540.
  const gesture = useOmniScroll({
    positionY: position,
    minY: -(data.length - 1) * itemHeight,
    axis: Axis.Y,
    snapToIntervalX: itemHeight,
    isGestureActive,
  });
  useChangeEffect(
    () => position.set(withTiming(-selectedIndex * itemHeight, {duration: glideDuration})),
    [selectedIndex, itemHeight],
  );

  const {createTemporary} = useInteractionHandle(restTime);
  // Runs for glides as well as drags, since both move the list; only a drag reaches `onScroll`.
  const notice = useThrottle((isDragged: boolean) => {
    createTemporary();
    if (isDragged) onScroll?.();
  }, noticeInterval);
  useAnimatedReaction(
    () => {
      'worklet';
      return position.get();
    },
    (current, previous) => {
      'worklet';
      // `previous` is null on the first run, so mounting is not taken for a movement. The worklet
      // runs on the UI thread and has to schedule `notice` on the JS thread; the drag flag is read
      // at the moment of the change.
      if (previous !== null && current !== previous) scheduleOnRN(notice, isGestureActive.get());
    },
    [position, isGestureActive, notice],
  );

  const {
    startIndex: first,
    endIndex,
    ready,
  } = useVirtualization({containerHeight: height, dataLength: data.length, itemHeight, position});
  // `endIndex` is inclusive, hence the 1: from 4 to 9 this takes six items. Nothing is drawn until
  // the window is ready.
  const drawn = ready ? data.slice(first, endIndex + 1) : [];
  // The top of item 0 when `position` is 0: a height of 600 with items of 60 gives 270. Item 3
  // lies at 450 and is brought back to 270 by a position of -180.
  const middle = Math.floor((height - itemHeight) / 2);

  // The content is one viewport taller than its items, which leaves the room above the first and
  // below the last that centring them needs. Slots are keyed by index, so those still in the
  // window stay mounted as it moves.
  return (
    <GestureDetector gesture={gesture}>
      <View ref={keepTouchMoves} style={[styles.fill, style]} onLayout={onLayout}>
        <ReanimatedScrollContainer
          positionY={position}
          size={{width: itemWidth, height: data.length * itemHeight + height}}
          style={styles.fill}
        >
          {drawn.map((item, offset) => (
            <View
              key={first + offset}
              style={[
                styles.slot,
                {top: middle + (first + offset) * itemHeight, width: itemWidth, height: itemHeight},
              ]}
            >
              {renderItem({index: first + offset, item})}
            </View>
          ))}
        </ReanimatedScrollContainer>
      </View>
    </GestureDetector>
  );
}
