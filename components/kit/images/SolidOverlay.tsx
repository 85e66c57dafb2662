/*
 * Covers the parent with the overlay colour of the current look. The caller's style comes last in
 * the list, so it can override both the colour and the position.
 */
import {memo} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({newMediaDetails}) =>
  createStyles({
    overlay: {...StyleSheet.absoluteFill, backgroundColor: newMediaDetails.overlay.backgroundColor},
  }),
);

/** Darkens what lies below it in its parent. */
export const SolidOverlay = memo(function SolidOverlay({style}: {style?: StyleProp<ViewStyle>}) {
  return <View style={[useStyles(stylesUpdater).overlay, style]} />;
});
SolidOverlay.displayName = 'SolidOverlay';
