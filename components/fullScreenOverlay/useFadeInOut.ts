/*
 * Fades one opacity value with the Animated library and reports the end of each fade. The value
 * starts at 0, so its owner is invisible until fadeIn runs.
 */
import {Animated} from 'react-native';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {FadeOptions} from './FadeOptions';

export function useFadeInOut({duration = 600, onFadeIn, onFadeOut}: FadeOptions = {}) {
  const fadeStyle = useLazyValue(() => ({opacity: new Animated.Value(0)}));
  // The target tells the direction: 1 calls onFadeIn and 0 calls onFadeOut.
  const onEnd = useFunction((opacity: number) => (opacity ? onFadeIn : onFadeOut)?.());
  const fade = (toValue: number, time: number) =>
    Animated.timing(fadeStyle.opacity, {toValue, duration: time, useNativeDriver: !isWeb}).start(() =>
      onEnd(toValue),
    );

  return {
    fadeStyle,
    fadeIn: useFunction(() => fade(1, duration)),
    fadeOut: useFunction(() => fade(0, Math.round(duration / 2))),
  };
}
