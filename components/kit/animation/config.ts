/*
 * Timing settings for animations to spread into their own: the opacity one copies the common one
 * and replaces only its duration, so a new easing or driver reaches both.
 */
import {Easing, type Animated} from 'react-native';
import {isWeb} from '@/foundation/platform';
import {opacityAnimationDuration, scrollAnimationDuration} from '@/foundation/ui/constants';

export type AnimationConfig = Omit<Animated.TimingAnimationConfig, 'toValue' | 'duration'> & {
  duration: number;
};

export const commonAnimationConfig: AnimationConfig = {
  duration: scrollAnimationDuration,
  easing: Easing.out(Easing.quad),
  useNativeDriver: !isWeb,
};

export const commonOpacityAnimationConfig: AnimationConfig = {
  ...commonAnimationConfig,
  duration: opacityAnimationDuration,
};
