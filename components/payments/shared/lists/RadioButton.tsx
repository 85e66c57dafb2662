/*
 * Draws a ring with a dot inside when selected, and exposes that state to accessibility tools as a
 * radio button.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({payments: {product}}) =>
  createStyles({
    outer: {alignItems: 'center', justifyContent: 'center', backgroundColor: product.radio.outerBackground},
    inner: {backgroundColor: product.radio.innerBackground},
  }),
);

/**
 * A radius of half the width turns the square into a circle.
 */
const circle = (width: number) => ({width, height: width, borderRadius: width / 2});

interface Props {
  selected: boolean;
  outerWidth?: number | undefined;
  /**
   * Defaults to half the outer width, rounded down: 20 gives 10, and 25 gives 12. Styles passed in
   * come after the circle and can override its size.
   */
  innerWidth?: number | undefined;
  style?: StyleProp<ViewStyle>;
  styleInner?: StyleProp<ViewStyle>;
}

/** Only the mark: what holds it takes the press. */
export function RadioButton({
  selected,
  outerWidth = 20,
  innerWidth = Math.floor(outerWidth / 2),
  style,
  styleInner,
}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.outer, circle(outerWidth), style]} role="radio" aria-checked={selected}>
      {selected && <View style={[styles.inner, circle(innerWidth), styleInner]} />}
    </View>
  );
}
