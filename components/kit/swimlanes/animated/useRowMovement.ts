import {useState} from 'react';
import {Animated} from 'react-native';
import {commonAnimationConfig} from '@/components/kit/animation';
import {useFunction, useLazyValue, useSynchronizedState} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {scrollAnimationDuration} from '@/foundation/ui/constants';
import {getScrollTarget, type RowGeometry, type RowPlace} from './rowGeometry';

/** Keeps the focused tile and the offset of a row together: neither changes without the other. */
export const useRowMovement = (geometry: RowGeometry, initialIndex: number) => {
  const initialOffset = initialIndex * geometry.itemWidth;
  const [{state: place, getStateSync: getPlace}, setPlace] = useSynchronizedState<RowPlace>({
    focusedIndex: initialIndex,
    offset: initialOffset,
  });
  const [isAnimated, setAnimated] = useState(false);
  const offsetX = useLazyValue(() => new Animated.Value(initialOffset));

  const moveTo = useFunction((focusedIndex: number, animated: boolean): void => {
    const from = getPlace().offset;
    const offset = getScrollTarget(geometry, from, focusedIndex);
    setPlace({focusedIndex, offset});
    if (offset === from) return;
    setAnimated(animated);
    if (animated && !isWeb) Animated.timing(offsetX, {...commonAnimationConfig, toValue: offset}).start();
    else offsetX.setValue(offset);
  });

  return {
    place,
    getPlace,
    moveTo,
    /** For the container that moves the tiles. */
    movement: {offsetX, webTransitionDuration: isAnimated ? scrollAnimationDuration : 0},
  };
};
