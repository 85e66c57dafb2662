/*
 * The rotation is driven by an animation, not by a timer: progress runs from 0 to 1 over the
 * rotation time, and its completion moves the index on, which changes the effect's dependencies
 * and starts the next run. The index is stored with the data object it belongs to.
 */
import {useEffect, useState} from 'react';
import {Animated} from 'react-native';
import {useAnimatedValue} from '@/components/kit/animation';
import {DateUtils} from '@/foundation/core/dates';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {PromotionalBannerData} from '../PromotionalBannerData';

/** A rotation that also fills the current segment of the page indicator. */
export const usePromotionalBannerAnimation = (
  data: Pick<PromotionalBannerData, 'media' | 'rotationTimeout'>,
) => {
  const [currentIndex, setCurrentIndex] = usePropsDependentIndex(data);
  const progress = useAnimatedValue(0);
  const {inFocusedNavigationContext: isShown} = useIsScreenFocused();
  useEffect(() => {
    const count = data.media.length;
    if (!isShown || count < 2 || data.rotationTimeout <= 0) return undefined;
    const duration = data.rotationTimeout * DateUtils.msInSec;
    const animation = Animated.timing(progress, {toValue: 1, duration, useNativeDriver: !isWeb});
    animation.start(({finished}) => {
      progress.setValue(0);
      // Stopping the animation also ends up here, with finished false, so losing focus empties the
      // segment without turning the page. With three items, index 2 leads to (2 + 1) % 3 = 0.
      if (finished) setCurrentIndex({data, index: (currentIndex + 1) % count});
    });
    return () => animation.stop();
  }, [data, isShown, currentIndex, progress, setCurrentIndex]);
  return {currentIndex, progress};
};

function usePropsDependentIndex(data: object) {
  const [page, setPage] = useState({data, index: 0});
  // Data is compared by identity: another object, even with equal contents, starts again at 0.
  return [page.data === data ? page.index : 0, setPage] as const;
}
