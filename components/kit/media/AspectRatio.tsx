import type {ReactNode} from 'react';
import {StyleSheet, View, type LayoutChangeEvent, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {isWeb} from '@/foundation/platform';

interface Props {
  /** Width / height. */
  ratio: number;
  style?: StyleProp<ViewStyle>;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  children?: ReactNode;
}

const styles = createStyles({
  clipped: {overflow: 'hidden'},
  fill: {...StyleSheet.absoluteFill},
  fullWidth: {width: '100%'},
});

/** Browsers of older televisions know no aspect ratio; a padding in percent goes by the width. */
const WebAspectRatio = ({ratio, style, onLayout, children}: Props) => (
  <View style={[styles.clipped, style]} {...(onLayout && {onLayout})}>
    <View style={[styles.fullWidth, {paddingTop: `${100 / ratio}%`}]} />
    <View style={styles.fill}>{children}</View>
  </View>
);

const GenericAspectRatio = ({ratio, style, onLayout, children}: Props) => (
  // oxlint-disable-next-line house/old-televisions-draw-it -- not in a browser
  <View style={[styles.fullWidth, {aspectRatio: ratio}, style]} {...(onLayout && {onLayout})}>
    {children}
  </View>
);

/** A box as high as its width and the ratio make it. */
export const AspectRatio = isWeb ? WebAspectRatio : GenericAspectRatio;
