import {ActivityIndicator, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    spinner: {flexGrow: 1, padding: dimensions.margins.large},
    color: defaultColors.spinner.default,
  }),
);

/** A large activity indicator in the middle of the room that it is given. */
export function Spinner({style}: {style?: StyleProp<ViewStyle>}) {
  const styles = useStyles(stylesUpdater);
  return <ActivityIndicator size="large" color={styles.color} style={[styles.spinner, style]} />;
}
