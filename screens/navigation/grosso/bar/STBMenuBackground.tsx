import {StyleSheet, View} from 'react-native';
import {useScrollReporter} from '@/components/kit/contexts/scrollReporter';
import {STBMenuState} from '@/components/kit/contexts/stbMenu';
import {GradientFill} from '@/components/kit/images/GradientFill';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {isWeb} from '@/foundation/platform';

const locations = [0, 0.6, 1];
const colorsUpdater = new StylesUpdater(({mainMenu: {gradientColor}}) => [
  transparent(gradientColor, 0),
  transparent(gradientColor, 0.9),
  gradientColor,
]);
const styles = createStyles({fill: {...StyleSheet.absoluteFill, pointerEvents: 'none'}});

/** Darkens as the page scrolls under it. */
function SemiTransparentMenuBackground() {
  const alpha = Math.min(0.005 * useScrollReporter().scrollOffset, 0.75);
  return <View style={[styles.fill, {backgroundColor: `rgba(0, 0, 0, ${Math.max(alpha, 0)})`}]} />;
}

export function STBMenuBackground({menuState}: {menuState: STBMenuState}) {
  const colors = useStyles(colorsUpdater);
  if (menuState === STBMenuState.Above || menuState === STBMenuState.Hidden) return null;
  if (menuState === STBMenuState.Transparent) return isWeb ? <SemiTransparentMenuBackground /> : null;
  return (
    <View style={styles.fill}>
      <GradientFill {...{colors, locations}} />
    </View>
  );
}
