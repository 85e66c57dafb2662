/*
 * Fills the strip behind the status bar with the background colour found in the header's style, on
 * iOS mobiles alone.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {useStatusBarHeight} from '@/components/kit/animation/useStatusBarHeight';
import {isIOS, isMobile} from '@/foundation/platform';
import {topHorizontalContainerStyle} from '@/foundation/ui/constants';

/** Continues the header's colour behind the status bar of Apple's phones. */
export function NotchBackground({style}: {style?: StyleProp<ViewStyle>}) {
  // Read before the platform check, since hooks must run in the same order on every render.
  const height = useStatusBarHeight();
  if (!isIOS || !isMobile) return null;
  // The style may be a nested array; flattening lets the last background colour win.
  const backgroundColor = StyleSheet.flatten(style)?.backgroundColor ?? 'transparent';
  return <View style={[topHorizontalContainerStyle, {height, backgroundColor}]} />;
}
