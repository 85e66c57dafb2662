import {useRef, type ReactNode} from 'react';
import {View, type GestureResponderEvent, type StyleProp, type ViewStyle} from 'react-native';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {returnTrue} from '@/foundation/core/functions/values';
import {useTimer} from '@/foundation/hooks';

const doublePressMs = 250;

interface Props {
  disabled?: boolean | undefined;
  onPress?: (() => void) | undefined;
  /** Hears the mouse move. */
  onMouseMove?: (() => void) | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  children?: ReactNode;
}

/** Takes the presses that nothing in it wants. Where the browser can go full screen, a double press toggles that. */
export function FullScreenTouchableView({disabled = false, onPress, ...viewProps}: Props) {
  const {enabled, toggleFullScreenMode} = useFullScreenControl();
  const {setTimer, clearTimer} = useTimer();
  const isWaiting = useRef(false);

  const press = () => {
    isWaiting.current = false;
    clearTimer();
    onPress?.();
  };
  const release = (event: GestureResponderEvent) => {
    // Else a browser sends a click after the touch, to the control that has just appeared under the finger.
    event.preventDefault();
    if (enabled && !isWaiting.current) {
      isWaiting.current = true;
      setTimer(press, doublePressMs);
      return;
    }
    if (enabled) toggleFullScreenMode();
    press();
  };

  return (
    <View
      {...viewProps}
      {...(!disabled && {onStartShouldSetResponder: returnTrue, onResponderRelease: release})}
    />
  );
}
