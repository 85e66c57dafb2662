/*
 * Draws a pressable control from the props that controls share, dropping those for focus and mouse
 * before the rest goes to the touchable. The `ref` receives a small handle instead of the view,
 * with focus methods that do nothing. In a browser an extra child widens the area that can be
 * pressed.
 */
import {useImperativeHandle, useRef} from 'react';
import {TouchableOpacity, View, type GestureResponderEvent, type Insets} from 'react-native';
import {doNothing} from '@/foundation/core/functions';
import {toNativeElement} from '@/foundation/focus';
import {useFunction} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {InteractiveProps} from './interactiveProps';

/** Further than this it would cover what stands beside it. */
const furthestReach = 12;

/** Browsers ignore a touchable's `hitSlop`: this unseen child reaches beyond its edges. */
function Reach({hitSlop}: {hitSlop: Insets | number}) {
  // Negative offsets push the edges outwards: a `hitSlop` of 8 gives -8, and 20 is cut to -12. A
  // side missing from the insets stays at the edge.
  const beyond = (side: keyof Insets) =>
    -Math.min(furthestReach, typeof hitSlop === 'number' ? hitSlop : (hitSlop[side] ?? 0));
  const [top, right, bottom, left] = [beyond('top'), beyond('right'), beyond('bottom'), beyond('left')];
  return <View style={{position: 'absolute', top, right, bottom, left}} />;
}

/** The interactive element of phones and tablets: it is pressed and knows no focus. */
export const TouchInteractive = ({
  ref,
  debugName,
  testID,
  disabled = false,
  onPress,
  onNativePress,
  hitSlop,
  activeOpacity,
  children,
  // Of the remote control and the mouse.
  mouseOnly: _mouseOnly,
  onFocus: _onFocus,
  onBlur: _onBlur,
  onFocusStateChanged: _onFocusStateChanged,
  focusPriority: _focusPriority,
  scrollOnFocus: _scrollOnFocus,
  hasTVPreferredFocus: _hasTVPreferredFocus,
  freezeFocus: _freezeFocus,
  exitEdges: _exitEdges,
  nativeFocusOnHover: _nativeFocusOnHover,
  ignoreMouseEvents: _ignoreMouseEvents,
  focusOnPress: _focusOnPress,
  styleFocused: _styleFocused,
  ...viewProps
}: InteractiveProps) => {
  const view = useRef<View>(null);
  useImperativeHandle(
    ref,
    () => ({
      debugName: debugName || testID || '',
      // Looked up at each read, since the handle can outlive the element that was there when it
      // was made.
      get nativeElement() {
        return toNativeElement(view.current);
      },
      highlightAsNext: doNothing,
      // Resolves instead of rejecting, so a caller that awaits it needs no case for touch devices.
      forceFocus: () => Promise.resolve({success: false}),
    }),
    [debugName, testID],
  );
  // `onPress` goes first and gets no event; if it throws, `onNativePress` is not called.
  const handlePress = useFunction((event: GestureResponderEvent) => {
    onPress?.();
    onNativePress?.(event);
  });
  // `activeOpacity` is passed only when given, so that the touchable's own default holds
  // otherwise.
  return (
    <TouchableOpacity
      {...viewProps}
      {...(activeOpacity !== undefined && {activeOpacity})}
      {...{testID, disabled, hitSlop}}
      ref={view}
      onPress={handlePress}
    >
      {isWeb && hitSlop !== undefined && <Reach hitSlop={hitSlop} />}
      {children}
    </TouchableOpacity>
  );
};
TouchInteractive.displayName = 'TouchInteractive';
