/*
 * Scrolls a text by arrow keys, for contents without focusable parts. Scroll events keep the
 * current offset in a ref, and `scrollOn` counts the next target from it.
 */
import {useRef} from 'react';
import type {NativeScrollEvent, NativeSyntheticEvent, ScrollView} from 'react-native';
import {useFunction} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {getScreenInfo} from '@/foundation/ui/screen';

/** Texts have nothing to focus: an arrow that leads nowhere scrolls them instead. */
export function useScrollingByArrows() {
  const ref = useRef<ScrollView>(null);
  const offset = useRef(0);
  const onScroll = useFunction(({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = nativeEvent.contentOffset.y;
  });
  const scrollOn = useFunction((direction: Direction) => {
    if (direction !== Direction.Up && direction !== Direction.Down) return;
    const step = 0.4 * getScreenInfo().size.height;
    // On a screen 1080 high the step is 432: down from 300 leads to 732, while up would give -132
    // and stops at 0.
    ref.current?.scrollTo({y: Math.max(0, offset.current + (direction === Direction.Down ? step : -step))});
  });
  return {scrollProps: {ref, onScroll, scrollEventThrottle: 16}, scrollOn};
}
