import {useImperativeHandle, useRef} from 'react';
import {TouchableOpacity, type GestureResponderEvent, type View} from 'react-native';
import {doNothing} from '@/foundation/core/functions';
import {toNativeElement} from '@/foundation/focus';
import {useFunction} from '@/foundation/hooks';
import type {InteractiveProps} from './interactiveProps';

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
      get nativeElement() {
        return toNativeElement(view.current);
      },
      highlightAsNext: doNothing,
      forceFocus: () => Promise.resolve({success: false}),
    }),
    [debugName, testID],
  );
  const handlePress = useFunction((event: GestureResponderEvent) => {
    onPress?.();
    onNativePress?.(event);
  });
  return (
    <TouchableOpacity
      {...viewProps}
      {...(activeOpacity !== undefined && {activeOpacity})}
      {...{testID, disabled, hitSlop}}
      ref={view}
      onPress={handlePress}
    />
  );
};
TouchInteractive.displayName = 'TouchInteractive';
