import {useState} from 'react';
import {useSharedValue} from 'react-native-reanimated';
import {useReanimatedScrollTo} from '@/components/kit/lists/finite';
import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import {useInteractionHandle} from '@/foundation/hooks/interactions';
import {isTV, isWeb} from '@/foundation/platform';
import {Direction, scrollAnimationDuration} from '@/foundation/ui/constants';
import type {GridLayout} from './gridLayout';

interface GridPlace {
  focusedIndex: number;
  scrollOffset: number;
  /** In which the content moved last. */
  direction: Direction;
}
const start: GridPlace = {focusedIndex: 0, scrollOffset: 0, direction: Direction.Down};

/** A television's browser moves the tiles by itself, as one layer: from script each frame would paint them all. */
const glidesByStyle = isWeb && isTV;

interface Options {
  layout: GridLayout;
  fixedVerticalFocus: boolean;
}

interface MoveOptions {
  /** Of all tiles. */
  count: number;
  animated?: boolean;
  /** Scroll to the tile though the focus stays in its row. */
  force?: boolean;
}

/** Keeps the focused tile and the offset of a grid together. */
export const useGridMovement = ({layout, fixedVerticalFocus}: Options) => {
  const [{state: place, getStateSync: getPlace}, setPlace] = useSynchronizedState(start);
  const positionY = useSharedValue(0);
  const {scrollTo, setPosition} = useReanimatedScrollTo(positionY);
  const [isGliding, setGliding] = useState(false);
  const interaction = useInteractionHandle(scrollAnimationDuration);

  const setOffset = useFunction((scrollOffset: number): void => {
    const {scrollOffset: before, focusedIndex} = getPlace();
    if (scrollOffset === before) return;
    setPlace({focusedIndex, scrollOffset, direction: scrollOffset > before ? Direction.Down : Direction.Up});
  });

  const moveTo = useFunction((index: number, {count, animated = true, force = false}: MoveOptions): void => {
    if (index < 0 || index >= count) return;
    const {focusedIndex, scrollOffset} = getPlace();
    const {row} = layout.calculateItemPositionForIndex(index);
    if (index !== focusedIndex) setPlace({...getPlace(), focusedIndex: index});
    if (row === layout.calculateItemPositionForIndex(focusedIndex).row && !force) return;
    const target = layout.getScrollTarget(row, {offset: scrollOffset, count, fixed: fixedVerticalFocus});
    if (target === scrollOffset) return;
    setOffset(target);
    setGliding(animated && glidesByStyle);
    // What can wait gives way to the movement.
    if (animated) interaction.createTemporary();
    if (animated && !glidesByStyle) scrollTo(-target);
    else setPosition(-target);
  });

  const reset = useFunction((): void => {
    setPlace(start);
    setGliding(false);
    setPosition(0);
  });
  return {...place, getPlace, positionY, isGliding, setOffset, moveTo, reset};
};
