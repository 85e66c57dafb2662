import {useSharedValue} from 'react-native-reanimated';
import {useChangeEffect, useFunction, useSynchronizedState} from '@/foundation/hooks';
import {withinBoundaries} from '@/foundation/utils';
import type {ListLayout} from './ListLayout';
import type {ScrollAnimationType, ScrollMode} from './listModes';
import {useReanimatedScrollTo} from './useReanimatedScrollTo';

interface Options<Item> {
  layout: ListLayout<Item>;
  /** Along the list. */
  viewLength: number;
  scrollMode: ScrollMode;
  scrollAnimationType: ScrollAnimationType | undefined;
  fixedFocusPosition: number;
}

/** How far the content of a list is moved. */
export const useListPosition = <Item>(options: Options<Item>) => {
  const {layout, viewLength, scrollMode, scrollAnimationType, fixedFocusPosition} = options;
  const [{state: position, getStateSync: getPosition}, remember] = useSynchronizedState(0);
  const drawnPosition = useSharedValue(fixedFocusPosition);
  const {scrollTo, setPosition: jumpTo} = useReanimatedScrollTo(drawnPosition, scrollAnimationType);
  /** There the last item stands at the start. */
  const getLeast = (): number => 0 - (layout.get(layout.lastIndex)?.mainAxisPosition ?? 0);

  const setPosition = (target: number | undefined, animated: boolean): void => {
    if (target === undefined || target === getPosition() || target > 0 || target < getLeast()) return;
    remember(target);
    if (animated) scrollTo(target + fixedFocusPosition);
    else jumpTo(target + fixedFocusPosition);
  };
  useChangeEffect(() => jumpTo(getPosition() + fixedFocusPosition), [fixedFocusPosition]);

  return {
    position,
    /** For the container that moves the content. */
    drawnPosition,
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
