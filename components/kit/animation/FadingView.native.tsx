/*
 * Fades its children by an animated value that runs to each new opacity, where the browser variant
 * relies on a CSS transition.
 */
import {Animated} from 'react-native';
import {commonOpacityAnimationConfig} from './config';
import type {FadingViewProps} from './FadingView';
import {useAnimation} from './hooks';

/** Fades to each new opacity. */
export const FadingView = ({opacity, duration, style, children}: FadingViewProps) => {
  // The caller's duration comes last and overrides a common one.
  const animatedOpacity = useAnimation(opacity, {...commonOpacityAnimationConfig, duration});
  return <Animated.View style={[style, {opacity: animatedOpacity}]}>{children}</Animated.View>;
};
