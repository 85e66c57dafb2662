/*
 * Holds one number, the main-axis shift of a list's content, from 0 at the start down to minus the
 * last item's position. Both ways of moving end in `setPosition`, which stores the number and
 * whether to glide. Going to an index asks the layout for the target, while moving by a distance
 * clamps first.
 */
import {useState} from 'react';
import {useFunction, useSynchronizedState} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils';
import type {ListLayout} from './ListLayout';
import type {ScrollMode} from './listModes';

interface Options<Item> {
  layout: ListLayout<Item>;
  /** Along the list. */
  viewLength: number;
  scrollMode: ScrollMode;
  fixedFocusPosition: number;
}

/** How far the content of a list is moved. */
export const useListPosition = <Item>(options: Options<Item>) => {
  const {layout, viewLength, scrollMode, fixedFocusPosition} = options;
  const [{state: position, getStateSync: getPosition}, remember] = useSynchronizedState(0);
  const [isAnimated, setAnimated] = useState(false);
  /** There the last item stands at the start. */
  const getLeast = (): number => 0 - (layout.get(layout.lastIndex)?.mainAxisPosition ?? 0);

  const setPosition = (target: number | undefined, animated: boolean): void => {
    // A target out of range is dropped, not clamped. With the last item at 900, -950 is ignored
    // here, but scrolling by -150 from -800 was already clamped to -900.
    if (target === undefined || target === getPosition() || target > 0 || target < getLeast()) return;
    remember(target);
    setAnimated(animated);
  };

  return {
    position,
    /** Whether the content glides there. */
    isAnimated,
    scrollToIndex: useFunction((index: number, animated: boolean): void =>
      setPosition(
        layout.getTargetPosition(index, {scrollMode, length: viewLength, fixedFocusPosition}),
        animated,
      ),
    ),
    scrollByDistance: useFunction((distance: number): void =>
      setPosition(withinBoundaries(getLeast(), 0, getPosition() + distance), false),
    ),
    isBeyondEnd: (): boolean => getPosition() < getLeast(),
  };
};
