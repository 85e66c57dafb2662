/*
 * Three hooks build on each other: the first measures the screen, the second binds the
 * measurements to the size functions, and the third applies these to one mode and its counts. Each
 * memoizes its result, and the next one depends on that object's identity, so the sizes stay the
 * same object until a measurement or an argument changes.
 */
import {useMemo} from 'react';
import {useExtraBottomHeight} from '@/components/kit/contexts/bottomRoom';
import {useContentWidth, useSafeAreaInsetsFixed, useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {getPromotionalBannerHeight, getPromotionalBannerImageSize, type BannerViewport} from './bannerSizes';
import type {PromotionalBannerMode} from './PromotionalBannerMode';

export const usePromotionalBannerViewportSize = (): BannerViewport => {
  const {size, orientation} = useScreenInfo();
  const {height} = size;
  const width = useContentWidth();
  const {top, bottom} = useSafeAreaInsetsFixed();
  // Only the viewport loses the bars. With a height of 800 and bars of 100, viewportSize is 700
  // high while screenSize stays at 800.
  const bars = top + bottom + useExtraBottomHeight() + dimensions.screen.header.height;
  // Depends on the plain numbers, so a new size object with equal values does not produce a new
  // viewport.
  return useMemo(
    () => ({orientation, screenSize: {width, height}, viewportSize: {width, height: height - bars}}),
    [orientation, width, height, bars],
  );
};

export const useGetPromotionalBannerSize = () => {
  const viewport = usePromotionalBannerViewportSize();
  return useMemo(
    () => ({
      ...viewport,
      // Images are measured against the full screen, component heights against the whole viewport
      // object.
      getImageSize: (mode: PromotionalBannerMode) =>
        getPromotionalBannerImageSize(mode, viewport.screenSize, viewport.orientation),
      getComponentHeight: (mode: PromotionalBannerMode, expanded: boolean, items: number, actions: number) =>
        getPromotionalBannerHeight(mode, viewport, expanded, items, actions),
    }),
    [viewport],
  );
};

export const usePromotionalBannerSize = (
  mode: PromotionalBannerMode,
  items: number,
  actions: number,
  expanded = false,
) => {
  const sizes = useGetPromotionalBannerSize();
  return useMemo(() => {
    const getComponentHeight = (isExpanded: boolean) =>
      sizes.getComponentHeight(mode, isExpanded, items, actions);
    // The order matters: getComponentHeight comes after the spread to replace the four-argument
    // function of the same name with one that needs only the expanded state.
    return {
      ...sizes,
      imageSize: sizes.getImageSize(mode),
      componentHeight: getComponentHeight(expanded),
      getComponentHeight,
    };
  }, [sizes, mode, items, actions, expanded]);
};
