/*
 * Draws a radial gradient from the start and end colours of the current styling, sized by the
 * shared dimensions.
 */
import {RadialGradientView} from '@/components/kit/images/RadialGradientView';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * The order counts: the start colour comes first.
 */
const colorsUpdater = new StylesUpdater(({backgroundGradient: {start, end}}) => [
  {color: start},
  {color: end},
]);

export const AppBackground = () => (
  <RadialGradientView colors={useStyles(colorsUpdater)} {...dimensions.gradientBackground} />
);
