import {useMemo, useState} from 'react';
import {Animated, type ImageSourcePropType, type StyleProp, type ViewStyle} from 'react-native';
import {useChangeEffect, useFunction, useLazyValue} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {commonOpacityAnimationConfig, type AnimationConfig} from './config';

export const useAnimatedValue = (start: number): Animated.Value =>
  useLazyValue(() => new Animated.Value(start));

/** A value that runs to each new target; a flag counts as 1 and 0. While not active it stays where it is. */
export const useAnimation = (
  target: number | boolean,
  config: AnimationConfig,
  active = true,
): Animated.Value => {
  const toValue = Number(target);
  const value = useAnimatedValue(toValue);
  useChangeEffect(() => {
    if (!active) return;
    if (config.duration === 0) value.setValue(toValue);
    else Animated.timing(value, {...config, toValue}).start();
  }, [toValue, active]);
  return value;
};

type AnimatedStyle = Animated.WithAnimatedObject<ViewStyle>;

const isAnimated = (value: unknown): boolean =>
  typeof value === 'object' &&
  value !== null &&
  ('interpolate' in value || Object.values(value).some(part => isAnimated(part)));

const hyphenate = (name: string): string => name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);

/** The style of an animated view. Values that do not move by themselves pass over to new ones in browsers. */
export const useAnimationStyle = (
  {duration}: AnimationConfig,
  values: AnimatedStyle,
  ...styles: StyleProp<ViewStyle>[]
): Animated.WithAnimatedValue<StyleProp<ViewStyle>>[] => {
  const transition = isWeb &&
    !isAnimated(values) && {
      transitionProperty: Object.keys(values).map(hyphenate).join(', '),
      transitionDuration: `${duration}ms`,
    };
  return [...styles, {...values, ...transition}];
};

type OutputRange = number[] | string[];

export const useAnimationInterpolation = (
  inputRange: number[],
  value: Animated.Value | Animated.AnimatedInterpolation<string | number>,
  outputRange: OutputRange,
): Animated.AnimatedInterpolation<string | number> => {
  const ranges = [inputRange, outputRange].join(' ');
  return useMemo(
    () => value.interpolate({inputRange, outputRange, extrapolate: 'clamp'}),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- ranges are compared by what they hold
    [value, ranges],
  );
};

/** Prepares an animation of the value to a target: start it, stop it or run it beside others. */
export const useAnimatedTiming = (
  value: Animated.Value,
  config: AnimationConfig,
): ((target: number) => Animated.CompositeAnimation) =>
  useFunction((toValue: number) => Animated.timing(value, {...config, toValue}));

const run = (animation: Animated.CompositeAnimation): Promise<void> =>
  new Promise(resolve => animation.start(() => resolve()));

export const useAnimateValue = (start: number, config: AnimationConfig) => {
  const animatedValue = useAnimatedValue(start);
  const [value, setValue] = useState(start);
  const startAnimation = useFunction((toValue: number, duration: number = config.duration): Promise<void> => {
    setValue(toValue);
    return run(Animated.timing(animatedValue, {...config, duration, toValue}));
  });
  return {value, animatedValue, startAnimation};
};

/** Several values under names, all 0 at first, that move together. */
export const useParallelAnimate = <Name extends string>(configs: Record<Name, AnimationConfig>) => {
  const animatedValues = useLazyValue(() => {
    const values = Object.keys(configs).map(name => [name, new Animated.Value(0)]);
    return Object.fromEntries(values) as Record<Name, Animated.Value>;
  });
  const startAnimation = useFunction((targets: Partial<Record<Name, number>>): Promise<void> => {
    const names = (Object.keys(configs) as Name[]).filter(name => targets[name] !== undefined);
    return run(
      Animated.parallel(
        names.map(name =>
          Animated.timing(animatedValues[name], {...configs[name], toValue: targets[name] ?? 0}),
        ),
      ),
    );
  });
  return {startAnimation, animatedValues};
};

/** An image that fades in once it is loaded, and again for each new address. */
export const useImageFadeAnimation = (address: string | undefined) => {
  const animatedImageOpacity = useAnimatedValue(0);
  const fadeTo = useAnimatedTiming(animatedImageOpacity, commonOpacityAnimationConfig);
  useChangeEffect(() => animatedImageOpacity.setValue(0), [address]);
  const imageSource = useMemo<ImageSourcePropType | undefined>(
    () => (address ? {uri: address} : undefined),
    [address],
  );
  const onImageReady = useFunction(() => fadeTo(1).start());
  return {imageSource, onImageReady, animatedImageOpacity};
};
