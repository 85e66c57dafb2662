/*
 * Shows a large activity indicator in the theme's colour, stretched over the room its parent
 * gives.
 */
import {ActivityIndicator} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';

/**
 * Yields a bare colour, since the indicator takes it as a property.
 */
const colorUpdater = new StylesUpdater(({defaultColors}) => defaultColors.spinner.default);
const styles = createStyles({spinner: {flex: 1, alignSelf: 'stretch'}});

export const PageSpinner = () => (
  <ActivityIndicator
    size="large"
    color={useStyles(colorUpdater)}
    style={styles.spinner}
    testID="activity_indicator"
  />
);
