export {AnimatedScrollContainer} from './AnimatedScrollContainer';
export {
  fakeUseTVOSPanGesture,
  useTVOSPanActionHandler,
  useTVOSSwipeActionHandler,
  type PanHandler,
} from './appleTV';
export {commonAnimationConfig, commonOpacityAnimationConfig, type AnimationConfig} from './config';
export {FadingView, FadingView as default} from './FadingView';
export {
  useAnimatedTiming,
  useAnimatedValue,
  useAnimateValue,
  useAnimation,
  useAnimationInterpolation,
  useAnimationStyle,
  useImageFadeAnimation,
  useParallelAnimate,
} from './hooks';
export {isLimitedAsyncIterableIterator, type LimitedFetcher} from './isLimitedAsyncIterableIterator';
export {ReanimatedScrollContainer} from './ReanimatedScrollContainer';
export {SuspendingElement} from './SuspendingElement';
export {useOmniScroll} from './useOmniScroll';
export {useStatusBarHeight} from './useStatusBarHeight';
export {ZelvoAnimated} from './ZelvoAnimated';
export {ZelvoReanimated} from './ZelvoReanimated';
export {
  ScrollDirection,
  ZelvoScrollView,
  type ScrollViewCell,
  type ScrollViewRect,
  type ZelvoScrollViewHandle,
} from './ZelvoScrollView';
