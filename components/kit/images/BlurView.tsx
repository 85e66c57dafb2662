/*
 * Shows its children over a blurred backdrop. On Android, content is laid over the backdrop as a
 * sibling, so the backdrop must come first; otherwise the backdrop itself wraps the children.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {isAndroid} from '@/foundation/platform';
import {BlurredBackdrop} from './BlurredBackdrop';

const blurAmount = 10;
/**
 * One strength under two names; the browser's backdrop uses only blurAmount.
 */
const amounts = {blurAmount, blurRadius: blurAmount};

interface Props {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Shows what lies behind it blurred, and its content clearly. */
export const BlurView = ({style, children}: Props) =>
  isAndroid && children ? (
    <View style={style}>
      <BlurredBackdrop {...amounts} style={StyleSheet.absoluteFill} />
      <View>{children}</View>
    </View>
  ) : (
    <BlurredBackdrop {...amounts} style={style}>
      {children}
    </BlurredBackdrop>
  );
