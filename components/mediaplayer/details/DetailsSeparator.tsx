/*
 * Draws a horizontal line in the theme's separator colour for details over the player, with the
 * same large margin above and below it.
 */
import {Separator} from '@/components/kit/images/Separator';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({overlayMediaDetails}) =>
  createStyles({
    line: {marginVertical: dimensions.margins.large, backgroundColor: overlayMediaDetails.separator},
  }),
);

/** Between the details of an item and its buttons. */
export const DetailsSeparator = () => <Separator horizontal style={useStyles(stylesUpdater).line} />;
