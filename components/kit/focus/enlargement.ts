/*
 * Turns the wish to enlarge a tile into an animated value between 0 and 100, and lets the list
 * around the tiles know which one to draw in front. The wish must outlast a delay before the state
 * flips; the animation then follows that state. The tile passes its value up through a callback,
 * and the list keeps it together with the tile's index.
 */
import {useState} from 'react';
import type {Animated, StyleProp, ViewStyle} from 'react-native';
import {
  commonAnimationConfig,
  useAnimation,
  useAnimationInterpolation,
  useAnimationStyle,
} from '@/components/kit/animation';
import {useFunction, useLazyEffect, useTimer} from '@/foundation/hooks';

/** From 0, the normal size, to 100. */
export type EnlargementValue = Animated.Value;

/**
 * Must match the two ends that useEnlargementAnimation aims at, or interpolated styles would not
 * reach their last output.
 */
const range = [0, 100];
const config = {...commonAnimationConfig, duration: 100};

export const useEnlargementAnimation = (enlarged: boolean, active?: boolean): EnlargementValue =>
  useAnimation(enlarged ? 100 : 0, config, active);

type Options = {
  shouldEnlarge: boolean;
  /** Milliseconds that the wish to enlarge must last. */
  delay?: number | undefined;
  active?: boolean | undefined;
  onEnlargementChange?: ((value: EnlargementValue) => void) | undefined;
  onEnlargeStateChange?: ((enlarged: boolean) => void) | undefined;
};

/** Enlarges a tile on which the focus rests. */
export const useEnlargement = ({
  shouldEnlarge,
  delay = 200,
  active,
  onEnlargementChange,
  onEnlargeStateChange,
}: Options): EnlargementValue => {
  const [enlarged, setEnlarged] = useState(false);
  const value = useEnlargementAnimation(enlarged, active);
  const {setTimer, clearTimer} = useTimer();
  const enlarge = useFunction(() => {
    onEnlargeStateChange?.(true);
    onEnlargementChange?.(value);
    setEnlarged(true);
  });
  useLazyEffect(() => {
    // Comes before the branch, so a tile that loses the focus after 150 of 200 ms does not enlarge
    // later.
    clearTimer();
    if (shouldEnlarge) {
      setTimer(enlarge, delay);
    } else {
      // Also called when the tile never grew, so a listener can hear false without a true before
      // it.
      onEnlargeStateChange?.(false);
      setEnlarged(false);
    }
  }, [shouldEnlarge]);
  return value;
};

const inFront = {zIndex: 1};
const behind = {zIndex: 0};

/** For the list that holds the tiles: the enlarged one is drawn above its neighbours. */
export const useEnlargementChange = () => {
  // Shrinking is not reported here: the last enlarged tile stays in front until another one takes
  // its place.
  const [{enlargedIndex, enlargementValue}, setEnlarged] = useState<{
    enlargedIndex?: number;
    enlargementValue?: EnlargementValue;
  }>({});
  const onEnlargementChange = useFunction((index: number, value: EnlargementValue) =>
    setEnlarged({enlargedIndex: index, enlargementValue: value}),
  );
  const getEnlargedComponentStyle = (index: number): {zIndex: number} =>
    index === enlargedIndex ? inFront : behind;
  return {onEnlargementChange, getEnlargedComponentStyle, enlargementValue, enlargedIndex};
};

export const useEnlargementInterpolation = (value: EnlargementValue, outputRange: number[] | string[]) =>
  useAnimationInterpolation(range, value, outputRange);

export const useEnlargementStyle = (
  values: Parameters<typeof useAnimationStyle>[1],
  ...styles: StyleProp<ViewStyle>[]
) => useAnimationStyle(config, values, ...styles);
