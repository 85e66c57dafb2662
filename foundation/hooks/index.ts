export {
  useAppCloseListener,
  useAppState,
  useContentWidth,
  useIsPutAway,
  useKeyboardHeight,
  useSafeAreaInsetsFixed,
} from './application';
export {useAsyncState, useAsyncUpdater, useUpdater} from './asyncState';
export {invalidInterval, useCurrentTime, useDateFormatter, useDateTimeFormatter, useNowDate} from './clocks';
export {useDebounceByInteractions, useDebouncedRender, useDebouncedRendering} from './deferredRendering';
export {useAwaitFirstLayout, usePendingItems, usePromiseDelegate, usePromisesDelegates} from './delegates';
export {useDirection, useLtrPositionLeft, useLtrRowStyle, useRtl, useRtlSign} from './direction';
export {
  useAwaitLeadingPromise,
  useCancelable,
  useDisposable,
  useDisposableCallback,
  useDisposableState,
  useSafeAwait,
} from './disposal';
export {useChangeEffect, useEffectOnce, useLazyEffect, useMounted, useUnmountEffect} from './effects';
export {
  useComparedMemo,
  useForceUpdate,
  useIntId,
  useLateBinding,
  useLazyRef,
  useLazyValue,
  usePropsDependentRef,
  useUniqueId,
} from './identity';
export {getImageAspectRatio, useFixedHeightImage, useImageAspectRatio} from './images';
export {
  useBackPressCapture,
  useKeyEventHandler,
  useMagicRemote,
  useMouseState,
  useNativeActionHandler,
} from './keys';
export {useContentSize, useMaxWidth, useViewLayout, useViewSize} from './layout';
export {getLiveEventProps, useLiveEventUpdater} from './liveEvents';
export {useIsNavigationGoBackTriggered, useNavigation, useRoute, useRouteParams} from './navigation';
export {
  useLazyProperty,
  useLazySynchronizedState,
  useNotifier,
  useObservableRef,
  usePreviousValue,
  useProperty,
  usePropertyObserver,
  useSynchronizedState,
} from './properties';
export {useDebounce, useLeadingPassDebounce, useLodashDebounce, useThrottle} from './rateLimits';
export {extractRouteName, useFilteredRoutes, useFilteredScreens} from './recordingsVisibility';
export {
  useFocusOnAppear,
  useIsScreenFocused,
  useNavigationFocusState,
  useOnAppear,
  useOnDisappear,
  useOnNavigationDidFocus,
} from './screenFocus';
export {useScrollHandler, useScrollViewPaging} from './scrolling';
export {
  useAdaptedState,
  useOneTimeToggle,
  usePropsDependentState,
  useShallowComparedState,
  useToggle,
} from './state';
export {useAwaitableState, useWaitForStateChange} from './stateWaiting';
export {useCountdown, useDelayedLoading, useInterval, useTimeLeft, useTimer, useTimestamp} from './timers';
export {useButtonTestID} from './useButtonTestID';
export {useDelayedFocus} from './useDelayedFocus';
export {useEventListener} from './useEventListener';
export {useFunction} from './useFunction';
export {defaultImageRetryPeriod, defaultMaxImageRetries, useImageRetry} from './useImageRetry';
export {useItems} from './useItems';
export {usePlaceholdersData} from './usePlaceholdersData';
export {useRenderItemElements} from './useRenderItemElements';
export {useScrollViewChunksLayout} from './useScrollViewChunksLayout';
export {useStaticallyFocused} from './useStaticallyFocused';
export {defaultVerticalScrollStaleTimeout, useVerticalScrollStale} from './useVerticalScrollStale';
export {useWhyDidYouUpdate} from './useWhyDidYouUpdate';
export {useScreenInfo} from '@/foundation/ui/screen';
export {useTestID} from '@/foundation/ui/testID';
export {useAsyncCallback} from './useAsyncCallback';
export {useAsyncRequest} from './useAsyncRequest';
export * from './useAnyMouseEventListener';
export * from './useIsStackScreen';
