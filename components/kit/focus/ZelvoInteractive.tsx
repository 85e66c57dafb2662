/*
 * Joins a native touchable to the focus engine. A leaf node gives the engine functions to measure,
 * focus and blur the view, while native events come back through `handleFocus`, `handleBlur` and
 * `handlePress` to the caller's callbacks. The layer's gate decides whether the focus may be taken
 * at all. An element that is disabled and not focused is drawn as a plain `View` under the same
 * ref, and its callers then hold null instead of a handle.
 */
import {
  useContext,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  type ComponentProps,
  type ComponentType,
} from 'react';
import {
  Pressable,
  TouchableOpacity,
  View,
  type GestureResponderEvent,
  type LayoutChangeEvent,
} from 'react-native';
import {Log} from '@/foundation/core/log';
import {returnTrue} from '@/foundation/core/functions';
import {debugFeatures} from '@/foundation/environment';
import {FocusLeafNode, FocusManager, FocusParentContext, toNativeElement} from '@/foundation/focus';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {KeyState, NativeActions, nativeActionEmitter} from '@/foundation/nativeActions';
import {isATV, isDesktopBrowser, isVidaa, isWeb, usingZelvoFocusEngine} from '@/foundation/platform';
import {isMousePressEvent} from '@/foundation/ui/constants';
import {useDebugInfo} from './debugInfo';
import {DebugWrapper} from './DebugWrapper';
import {Geometry, getFocusableElementDebugDescription} from './Geometry';
import type {FocusEventOptions, InteractiveHandle, InteractiveProps} from './interactiveProps';
import {useFocusability, useForceFocus} from './layerContexts';
import {PlatformFocus} from './PlatformFocus';
import {useFocused, useReportDisabled} from './useFocused';
import {useMouseFocus} from './useMouseFocus';
import {useNavigationBlurReader} from './useNavigationBlurReader';
import {ZelvoInteractiveControllerContext} from './ZelvoInteractiveController';

const TAG = 'ZelvoInteractive';

// Elsewhere every opening layer would draw every control anew.
const useIsInReachOfMouse = isDesktopBrowser ? useFocusability : returnTrue;

// On devices a touchable tells nobody of its focus.
const Control: ComponentType<ComponentProps<typeof TouchableOpacity>> = isWeb ? TouchableOpacity : Pressable;

/** Style: a mouse that is drawn over it marks no texts and pictures. */
export const unmarked: object = isDesktopBrowser ? {userSelect: 'none'} : {};

/**
 * Kept outside the component so that each render passes the same object.
 */
const noParallax = {enabled: false};
const platformFocus = PlatformFocus.instance;

/** One focusable, pressable element of the interface that the remote control drives. */
export const ZelvoInteractive = ({
  ref,
  debugName,
  mouseOnly = false,
  disabled = false,
  onPress,
  onNativePress,
  onFocus,
  onBlur,
  onFocusStateChanged,
  onLayout,
  focusPriority = 0,
  scrollOnFocus,
  hasTVPreferredFocus = false,
  hitSlop,
  freezeFocus,
  exitEdges,
  nativeFocusOnHover = true,
  ignoreMouseEvents = false,
  focusOnPress = false,
  activeOpacity,
  style,
  styleFocused,
  children,
  ...viewProps
}: InteractiveProps) => {
  const view = useRef<View>(null);
  // Options for a focus that is about to come, shared with `useMouseFocus`. While they are set,
  // `focusNatively` doesn't scroll; `handleFocus` takes them out when the event arrives.
  const pendingRef = useRef<FocusEventOptions | undefined>(undefined);
  const gate = useForceFocus();
  const isInBlurredNavigation = useNavigationBlurReader();
  const focusParentId = useContext(FocusParentContext);
  const {omitGeometryCaching} = useContext(ZelvoInteractiveControllerContext);
  const isInReachOfMouse = useIsInReachOfMouse();
  const {debugInfo, highlightAsNext} = useDebugInfo();
  const {testID} = viewProps;

  // A preferred element gives up its claim in a blurred navigation, on desktop browsers and under
  // a layer whose gate is closed.
  const claimsFocus = useLazyValue(
    () => hasTVPreferredFocus && !isInBlurredNavigation() && !isDesktopBrowser && gate.canForceFocus(),
  );

  // `||` lets an empty `debugName` fall back to the test ID as well.
  const getProperties = useFunction(() => ({
    focusParentId,
    geometry: undefined,
    priority: focusPriority,
    freezeFocus,
    exitEdges,
    debugName: debugName || testID,
  }));
  // The view is null before mounting and after unmounting, and then there is nothing to focus.
  const canBecomeFocused = useFunction(() => gate.canForceFocus() && !disabled && view.current !== null);
  // A missing `scrollOnFocus` counts as true; an explicit false or pending options prevent
  // scrolling.
  const focusNatively = useFunction(() =>
    platformFocus.forceFocus(view.current, {
      scrollOnFocus: scrollOnFocus !== false && !pendingRef.current,
    }),
  );
  // The operations read `view.current` when they are called, so one node stays valid while the
  // element behind it changes between the touchable and the plain view.
  const node = useLazyValue(() => {
    const operations = {
      blur: () => platformFocus.forceBlur(view.current),
      focus: focusNatively,
      isNativelyFocused: () => platformFocus.isNativelyFocused(view.current),
      canBecomeFocused,
      highlightAsNext,
      measure: () => Geometry.measure(view.current),
      getDebugDescription: () => getFocusableElementDebugDescription(view.current),
      getNativeElement: () => toNativeElement(view.current),
    };
    return new FocusLeafNode(getProperties, () => operations);
  });

  // In a blurred navigation the answer is a failed result, not a rejection, and the gate isn't
  // asked.
  const forceFocus = useFunction(() =>
    isInBlurredNavigation() ? Promise.resolve({success: false}) : gate.forceFocus(node),
  );
  // Getters keep the handle current: name and element are looked up on access, so the handle
  // needn't be replaced when they change.
  const handle = useLazyValue<InteractiveHandle>(() => ({
    get debugName() {
      return getProperties().debugName ?? '';
    },
    get nativeElement() {
      return toNativeElement(view.current);
    },
    highlightAsNext,
    forceFocus,
  }));

  // `mouseOnly` counts as disabled here, which keeps the element from the remote control, but
  // `handlePress` doesn't look at it, so clicks still work.
  const {focused, reportFocus, reportBlur} = useFocused({
    node,
    disabled: disabled || mouseOnly,
    priority: focusPriority,
    claimsFocus,
    debugName,
    onFocus,
    onBlur,
    onFocusStateChanged,
  });
  useReportDisabled(disabled, focused, onFocusStateChanged);
  const mouseProps = useMouseFocus({
    node,
    focused,
    pendingRef,
    disabled,
    freezeFocus,
    ignoreMouseEvents,
    nativeFocusOnHover,
    forceFocus,
    reportFocus,
    onFocus,
    onBlur,
    onFocusStateChanged,
  });

  // An element disabled while focused keeps its touchable, since replacing it would lose the
  // focus. It becomes plain after the blur.
  const isPlain = disabled && !focused;
  useImperativeHandle<InteractiveHandle | null, InteractiveHandle | null>(
    ref,
    () => (isPlain ? null : handle),
    [isPlain, handle],
  );
  // Runs again when `disabled` changes, so an element that mounts disabled can make its claim once
  // it is enabled.
  useLayoutEffect(() => {
    if (usingZelvoFocusEngine && claimsFocus && !disabled)
      FocusManager.getInstance().claimFirstFocus(forceFocus);
  }, [claimsFocus, disabled, forceFocus]);

  // The order matters. Ignored clicks leave before anything happens, the focus is reported before
  // the callbacks run, and Ok is pushed before the check of `disabled`. So OK on a focused but
  // disabled element reaches the listeners for the key and not `onPress`.
  const handlePress = useFunction((event: GestureResponderEvent): void => {
    const isMouse = isMousePressEvent(event);
    if (isMouse && isVidaa) {
      Log.debug(TAG, 'Ignoring click event');
      return;
    }
    if (isMouse && ignoreMouseEvents) return;
    if (focusOnPress) reportFocus();
    if (!isMouse && isATV) nativeActionEmitter.pushNativeAction(NativeActions.Ok, KeyState.KeyUp);
    if (disabled) return;
    onPress?.();
    onNativePress?.(event);
  });
  // Focus events of what the element holds come by here too.
  const handleFocus = useFunction((event: Parameters<NonNullable<typeof onFocus>>[0]): void => {
    // A text input inside sends its own focus event with itself as the target, which must not
    // count as this element's focus. A call without an event passes, as both sides are undefined.
    if (event?.target !== event?.currentTarget) return;
    // Cleared before reporting, so that the options serve one focus and don't leak into the next.
    const options = pendingRef.current;
    pendingRef.current = undefined;
    reportFocus(event, options);
  });
  const handleBlur = useFunction((event: Parameters<NonNullable<typeof onBlur>>[0]): void => {
    if (event?.target === event?.currentTarget) reportBlur(event);
  });
  // Measuring is skipped where the places change too often to be kept, and for disabled elements.
  const reportsGeometry = usingZelvoFocusEngine && !omitGeometryCaching && !disabled;
  const handleLayout = useFunction((event: LayoutChangeEvent): void => {
    onLayout?.(event);
    if (reportsGeometry) FocusManager.getInstance().updateNodeGeometry(node);
  });

  if (isPlain) {
    // Its place is where the focus looks for the next one.
    return (
      <View {...viewProps} ref={view} aria-disabled onLayout={onLayout} style={style}>
        {children}
      </View>
    );
  }
  // The touchable's own `disabled` follows the mouse's reach and not the prop, because a disabled
  // element that has the focus must keep it; `handlePress` drops its presses. `styleFocused`
  // stands last so that it wins over `style`.
  return (
    <Control
      {...viewProps}
      {...mouseProps}
      {...(activeOpacity !== undefined && {activeOpacity})}
      {...(onLayout || reportsGeometry ? {onLayout: handleLayout} : {})}
      {...{focusPriority, scrollOnFocus, tvParallaxProperties: noParallax}}
      ref={view}
      touchSoundDisabled
      hasTVPreferredFocus={claimsFocus}
      hitSlop={hitSlop}
      disabled={!isInReachOfMouse}
      onPress={handlePress}
      onFocus={handleFocus}
      onBlur={handleBlur}
      style={[unmarked, style, focused && styleFocused]}
    >
      {debugFeatures.focusManager && <DebugWrapper debugInfo={debugInfo} />}
      {children}
    </Control>
  );
};
ZelvoInteractive.displayName = 'ZelvoInteractive';
