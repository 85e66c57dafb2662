/*
 * On iOS gives its content an animated bottom margin, computed from the window, the keyboard and a
 * measured bottom edge; elsewhere it returns the children as they are. The platform decides once,
 * when the module loads.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react';
import {Animated, useWindowDimensions, View} from 'react-native';
import {useKeyboardHeight} from '@/foundation/hooks';
import {isIOS} from '@/foundation/platform';

type Props = {children?: ReactNode};

function IOSKeyboardPositionerView({children}: Props) {
  const frame = useRef<View>(null);
  const [bottomEdge, setBottomEdge] = useState(0);
  // The initialiser creates a single `Animated.Value` that keeps its identity across renders.
  const [spacing] = useState(() => new Animated.Value(0));
  const keyboardHeight = useKeyboardHeight();
  const {height} = useWindowDimensions();
  // In a window 800 high a keyboard of 300 starts at 500: a bottom edge at 560 overlaps by 60, one
  // at 450 by 0 rather than a negative margin.
  const overlap = keyboardHeight > 0 ? Math.max(0, bottomEdge - (height - keyboardHeight)) : 0;

  useEffect(() => {
    // The native driver cannot animate layout properties such as a margin.
    Animated.timing(spacing, {toValue: overlap, duration: 100, useNativeDriver: false}).start();
  }, [spacing, overlap]);

  const measure = () =>
    frame.current?.measure((_x, _y, _width, own, _pageX, pageY) => setBottomEdge(pageY + own));
  return (
    <View ref={frame} onLayout={measure}>
      <Animated.View style={{marginBottom: spacing}}>{children}</Animated.View>
    </View>
  );
}

/** Keeps its content above the keyboard where the system does not. */
export const KeyboardPositionerView = isIOS ? IOSKeyboardPositionerView : ({children}: Props) => children;
