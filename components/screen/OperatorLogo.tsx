/*
 * Draws the operator's picture over the lower end corner of a screen, taking its address from the
 * route's parameters and its distance to the edges from the screen class.
 */
import {View} from 'react-native';
import {ZelvoLogo} from '@/components/brand/ZelvoLogo';
import {createStyles} from '@/components/kit/styling';
import type {MenuScreenParams} from '@/components/navigation/routeParams';
import {useRouteParams} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, logo} = dimensions;
/**
 * Touches pass through to what lies beneath, and `end` puts the logo on the left in right-to-left
 * layouts.
 */
const styles = createStyles({
  corner: {
    position: 'absolute',
    end: isBigScreen ? margins.xxxLarge : margins.xxLarge,
    bottom: isBigScreen ? margins.xxxLarge : margins.large,
    pointerEvents: 'none',
  },
});

/** The logo that the route carries, in the lower corner. */
export function OperatorLogo() {
  const {operatorLogoUrl} = useRouteParams<MenuScreenParams>();
  // A missing or empty address leaves no view at all.
  if (!operatorLogoUrl) return null;
  return (
    <View style={styles.corner} testID="operator_logo">
      <ZelvoLogo pictureUrl={operatorLogoUrl} style={logo.default} />
    </View>
  );
}
