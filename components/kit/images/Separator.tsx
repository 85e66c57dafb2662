/*
 * Draws a line by making a view one hairline thick. The caller's style must supply the length and
 * colour; it is applied last, so it could override the thickness too.
 */
import {memo} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling/createStyles';

const styles = createStyles({
  horizontal: {height: StyleSheet.hairlineWidth},
  vertical: {width: StyleSheet.hairlineWidth},
});

interface Props {
  horizontal?: boolean;
  /** Colour, length and margins. */
  style?: StyleProp<ViewStyle>;
}

/** The thinnest line that the screen can draw. */
export const Separator = memo(function Separator({horizontal, style}: Props) {
  return <View style={[horizontal ? styles.horizontal : styles.vertical, style]} />;
});
Separator.displayName = 'Separator';
