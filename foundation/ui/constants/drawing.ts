import type {Animated} from 'react-native';
import {withinBoundaries} from '@/foundation/utils';
import {withOpacity} from '../colors';
import type {Size} from '../screen';

/** The colour at each opacity, in order. */
export const calculateGradientColors = (color: string, opacities: readonly number[]): string[] =>
  opacities.map(opacity => withOpacity(color, opacity));

interface LinearMapping {
  inputRange: readonly [number, number];
  outputRange: readonly [number, number];
}

/** Maps one range onto the other; values outside the first stop at the ends of the second. */
export function interpolate(value: number, {inputRange: [a, b], outputRange: [c, d]}: LinearMapping): number {
  const share = a === b ? Number(value >= b) : withinBoundaries(0, 1, (value - a) / (b - a));
  return c + share * (d - c);
}

export const interpolateToPercentage = (share: Animated.Value) =>
  share.interpolate({inputRange: [0, 1], outputRange: ['0%', '100%'], extrapolate: 'clamp'});

/** Scales down to fit the limit; a size that fits stays. */
export function limitSizeSavingApectRatio({width, height}: Size, limit: Size): Size {
  const scale = Math.min(1, limit.width / width, limit.height / height);
  return {width: width * scale, height: height * scale};
}
