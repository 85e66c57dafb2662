/*
 * Fills the button's box with a diagonal gradient, in the caller's colours or else the theme's.
 */
import {memo, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {GradientFill, GradientFillDirection} from '@/components/kit/images';
import {createStyles, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {buttonStylesUpdater} from './buttonStyles';

/**
 * The clipping is what gives the gradient the round ends of its container.
 */
const {fill} = createStyles({
  fill: {...StyleSheet.absoluteFill, borderRadius: dimensions.maxRadius, overflow: 'hidden'},
});

export interface ButtonGradient {
  start: string;
  stop: string;
}

export const QuaternaryGradient = memo(function QuaternaryGradient({
  gradient,
}: {
  gradient?: ButtonGradient | undefined;
}) {
  const {gradientStart, gradientStop} = useStyles(buttonStylesUpdater);
  // Each colour falls back on its own.
  const {start = gradientStart, stop = gradientStop} = gradient ?? {};
  // Keeps the same array while both colours stay equal, even if the caller passes a new `gradient`
  // object on each render.
  const colors = useMemo(() => [start, stop], [start, stop]);
  return (
    <View style={fill}>
      <GradientFill colors={colors} direction={GradientFillDirection.DiagonalLeft} />
    </View>
  );
});
QuaternaryGradient.displayName = 'QuaternaryGradient';
