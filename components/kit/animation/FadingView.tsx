import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';

export type FadingViewProps = {
  opacity: number;
  /** Milliseconds that a change of the opacity takes. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Fades to each new opacity. The browser does it alone, without a line of ours per frame. */
export const FadingView = ({opacity, duration, style, children}: FadingViewProps) => {
  const transition = {transitionProperty: 'opacity', transitionDuration: `${duration}ms`};
  return <View style={[style, {opacity, ...transition}]}>{children}</View>;
};
