import {useMemo, type ReactNode} from 'react';
import {Animated, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import type {Size} from '@/foundation/ui/screen';
import {movingLayer} from './layers';

type Props = {
  /** Of the frame through which the content is seen. */
  size: Size;
  /** The content point at the frame's origin, counted from where a line of text starts. */
  offsetX?: Animated.Value | undefined;
  offsetY?: Animated.Value | undefined;
  style?: StyleProp<ViewStyle>;
  /** In browsers, the milliseconds in which the content follows an offset that jumps, without any work of ours. */
  webTransitionDuration?: number | undefined;
  children?: ReactNode;
};

const styles = StyleSheet.create({frame: {overflow: 'hidden'}});

/** Moves its content by one transform; nothing is laid out again. */
export const AnimatedScrollContainer = ({
  size: {width, height},
  offsetX,
  offsetY,
  style,
  webTransitionDuration = 0,
  children,
}: Props) => {
  const isRtl = useRtl();
  const transform = useMemo(
    () => [
      ...(offsetX ? [{translateX: isRtl ? offsetX : Animated.multiply(offsetX, -1)}] : []),
      ...(offsetY ? [{translateY: Animated.multiply(offsetY, -1)}] : []),
    ],
    [offsetX, offsetY, isRtl],
  );
  const transition = isWeb && {
    transitionProperty: webTransitionDuration > 0 ? 'transform' : 'none',
    transitionDuration: `${webTransitionDuration}ms`,
    transitionTimingFunction: 'ease-out',
  };
  return (
    <View style={[styles.frame, {width, height}, style]}>
      <Animated.View style={[movingLayer, {width, height}, {...transition, transform}]}>
        {children}
      </Animated.View>
    </View>
  );
};
