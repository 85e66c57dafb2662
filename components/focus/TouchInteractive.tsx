/*
 * Wraps a TouchableOpacity in the props and the ref handle of an interactive element. Callers can
 * use the handle as usual, though its focus methods have no effect here.
 */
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
  onLayout,
  hitSlop,
  activeOpacity,
  style,
  children,
  accessibilityLabel,
}: InteractiveProps) => {
  const view = useRef<View>(null);
  useImperativeHandle(
    ref,
    () => ({
      debugName: debugName || testID || '',
      // Read at the time of asking, so the handle need not be rebuilt when the view comes or goes.
      get nativeElement() {
        return toNativeElement(view.current);
      },
      highlightAsNext: doNothing,
      // A resolved failure, no rejection: whoever awaits it can simply go on.
      forceFocus: () => Promise.resolve({success: false}),
    }),
    [debugName, testID],
  );
  // Both callbacks hang on the one press, the plain one first.
  const handlePress = useFunction((event: GestureResponderEvent) => {
    onPress?.();
    onNativePress?.(event);
  });
  return (
    <TouchableOpacity
      ref={view}
      {...(activeOpacity !== undefined && {activeOpacity})}
      {...{testID, disabled, onLayout, hitSlop, style, accessibilityLabel}}
      onPress={handlePress}
    >
      {children}
    </TouchableOpacity>
  );
};
TouchInteractive.displayName = 'TouchInteractive';
