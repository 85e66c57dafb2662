/*
 * Draws the platform's activity indicator centred over the parent, in the spinner colour of the
 * current styling. The cover is laid out absolutely, so it takes no room from its siblings, and a
 * caller's style comes last and can override the cover's own.
 */
import {ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    cover: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    color: defaultColors.spinner.default,
  }),
);

/** Turns in the middle of a list or grid, and lets touches through. */
export function ListSpinner({style}: {style?: StyleProp<ViewStyle>}) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[styles.cover, style]}>
      <ActivityIndicator color={styles.color} size={dimensions.icon.medium} />
    </View>
  );
}
