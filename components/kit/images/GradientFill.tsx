import {memo, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';
import {useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';

export enum GradientFillDirection {
  Horizontal = 1,
  Vertical = 2,
  DiagonalLeft = 3,
  DiagonalRight = 4,
}

/** Where the last colour lies, for either reading direction. */
const ends: Record<GradientFillDirection, readonly [ltr: string, rtl: string]> = {
  [GradientFillDirection.Horizontal]: ['right', 'left'],
  [GradientFillDirection.Vertical]: ['top', 'top'],
  [GradientFillDirection.DiagonalLeft]: ['bottom right', 'bottom left'],
  [GradientFillDirection.DiagonalRight]: ['top right', 'top left'],
};

const styles = createStyles({fill: {...StyleSheet.absoluteFill, pointerEvents: 'none'}});
const property = isWeb ? 'backgroundImage' : 'experimental_backgroundImage';

interface Props {
  /** The first one at the start. */
  colors: readonly string[];
  direction?: GradientFillDirection;
  /** Where each colour is reached, from 0 to 1; else they are evenly spaced. */
  locations?: readonly number[] | undefined;
}

/** Fills the parent and lets touches through. */
export const GradientFill = memo(function GradientFill({
  colors,
  direction = GradientFillDirection.Vertical,
  locations,
}: Props) {
  const [ltr, rtl] = ends[direction];
  const end = useRtl() ? rtl : ltr;
  const gradient = useMemo(() => {
    const stops = colors.map((color, index) => {
      const location = locations?.[index];
      return location === undefined ? color : `${color} ${100 * location}%`;
    });
    return {[property]: `linear-gradient(to ${end}, ${stops.join(', ')})`};
  }, [colors, end, locations]);
  return <View style={[styles.fill, gradient]} />;
});
GradientFill.displayName = 'GradientFill';
