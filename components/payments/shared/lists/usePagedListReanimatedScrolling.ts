/*
 * Keeps the index of the first visible tile in state and a shared scroll position equal to minus
 * that index times the step. Two paths change both together: a new selection or count, which goes
 * through bringIntoView, and moveBy, which shifts the window by a number of tiles.
 */
import {useState} from 'react';
import {useSharedValue} from 'react-native-reanimated';
import {useReanimatedScrollTo} from '@/components/kit/lists/finite';
import {useChangeEffect} from '@/foundation/hooks';

interface Options {
  count: number;
  visibleItems: number;
  /** Negative: none. */
  selectedIndex: number;
  step: number;
}

function bringIntoView(first: number, {count, visibleItems, selectedIndex}: Options): number {
  if (selectedIndex < 0) return 0;
  const isVisible = selectedIndex >= first && selectedIndex < first + visibleItems;
  // A visible selection leaves the window alone; otherwise it is centred. With 3 visible,
  // selecting 2 from a window at 4 gives 2 - 1 = 1.
  const wanted = isVisible ? first : selectedIndex - Math.floor(visibleItems / 2);
  // The bound of 0 is applied last, so a list shorter than the window, such as 2 items for 3
  // places, starts at 0 and not at -1.
  return Math.max(Math.min(wanted, count - visibleItems), 0);
}

/** The window of a paged list, and the position that follows it. */
export function usePagedListReanimatedScrolling(options: Options) {
  const {count, visibleItems, selectedIndex, step} = options;
  // The first render already starts at the selected tile, and the position below is derived from
  // the same index.
  const [first, setFirst] = useState(() => bringIntoView(0, options));
  const position = useSharedValue(-first * step);
  const {scrollTo, setPosition} = useReanimatedScrollTo(position);

  useChangeEffect(() => {
    const index = bringIntoView(first, options);
    if (index === first) return;
    setFirst(index);
    setPosition(-index * step);
  }, [selectedIndex, count]);

  const moveBy = (tiles: number) => {
    const index = first + tiles;
    // A move past either end is refused as a whole, not shortened: from 3 of 7 with 3 visible,
    // moving by 2 does nothing.
    if (index < 0 || index + visibleItems > count) return;
    setFirst(index);
    scrollTo(-index * step);
  };
  return {firstVisibleItemIndex: first, position, moveBy};
}
