/*
 * Builds the option picker's styles; the label colour follows the theme, while the margins depend
 * on the platform and are settled at load.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {medium, small, xxxLarge} = dimensions.margins;

export const optionPickerStylesUpdater = new StylesUpdater(({vodScreen}) =>
  createStyles({
    container: {flexDirection: 'row', alignItems: 'center'},
    label: {color: vodScreen.label},
    margin: {marginStart: isMobile ? small : medium},
    bigScreen: {marginVertical: xxxLarge},
  }),
);
