import {ActivityIndicator, StyleSheet} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    cover: {...StyleSheet.absoluteFill, justifyContent: 'center'},
    color: defaultColors.spinner.default,
  }),
);

/** Lies over a form, which stays as it is below. */
export function CoveringIndicator({visible, color}: {visible: boolean; color?: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    visible && (
      <ActivityIndicator
        size="large"
        color={color ?? styles.color}
        style={styles.cover}
        testID="payment_indicator"
      />
    )
  );
}
