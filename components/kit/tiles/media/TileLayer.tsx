/*
 * Draws one part of a tile either as a plain view or as an animated one that follows the
 * enlargement value. The kind selects start and end figures from getLayerGrowth, which become
 * interpolated styles laid over the caller's.
 */
import {useMemo, type ReactNode} from 'react';
import {View, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import type {EnlargementValue} from '@/components/kit/focus';
import {useRtlSign} from '@/foundation/hooks';
import {getLayerGrowth, type GrowingLayerKind, type LayerGrowth} from './tileGrowth';

interface Props {
  kind: GrowingLayerKind;
  /** None where the tile never grows: the layer is a plain view then. */
  value: EnlargementValue | undefined;
  vertical?: boolean | undefined;
  pointerEvents?: ViewProps['pointerEvents'];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The value counts from 0 at rest to 100 when enlarged and is clamped beyond that: at 50, a range
 * of [1, 0] gives 0.5.
 */
function createGrowingStyle(value: EnlargementValue, growth: LayerGrowth, sign: 1 | -1) {
  const follow = ([atRest, enlarged]: [number, number]) =>
    value.interpolate({inputRange: [0, 100], outputRange: [atRest, enlarged], extrapolate: 'clamp'});
  const {opacity, width, scaleX, scaleY, translateX, translateY} = growth;
  // The scales stand before the shifts, which are therefore scaled too: at scaleX 1.5, a
  // translateX of 10 moves the layer by 15.
  return {
    ...(opacity && {opacity: follow(opacity)}),
    ...(width && {width: follow(width)}),
    transform: [
      ...(scaleX ? [{scaleX: follow(scaleX)}] : []),
      ...(scaleY ? [{scaleY: follow(scaleY)}] : []),
      ...(translateX ? [{translateX: follow([sign * translateX[0], sign * translateX[1]])}] : []),
      ...(translateY ? [{translateY: follow(translateY)}] : []),
    ],
  };
}

const GrowingLayer = ({kind, value, vertical, style, ...props}: Props & {value: EnlargementValue}) => {
  const sign = useRtlSign();
  const growth = useMemo(
    () => createGrowingStyle(value, getLayerGrowth(kind, vertical), sign),
    [value, kind, vertical, sign],
  );
  return <ZelvoAnimated.View {...props} style={[style, growth]} />;
};

/** A part of a tile that moves or fades while the tile grows. */
export const TileLayer = ({value, ...props}: Props) => {
  // The hooks live in GrowingLayer so that this branch is allowed. If a value appears or goes
  // later, the component type changes and the children mount anew.
  if (value) return <GrowingLayer {...props} value={value} />;
  const {kind: _kind, vertical: _vertical, ...viewProps} = props;
  return <View {...viewProps} />;
};
