/*
 * Builds the themed styles that the popup and its sections share. On big screens the info text
 * keeps its default alignment and a small gap; on others it is centred with a larger one.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {large, small, xLarge, xxLarge, xxxLarge} = dimensions.margins;

/**
 * The waiting style uses opacity because transparent buttons are still laid out and can be
 * measured. indicatorColor is a bare colour, for a prop and not for a style.
 */
export const selectionPopupStylesUpdater = new StylesUpdater(({defaultColors, popup}) =>
  createStyles({
    waiting: {opacity: 0},
    info: {
      color: popup.text,
      textAlign: isBigScreen ? undefined : 'center',
      marginBottom: isBigScreen ? small : large,
    },
    title: {color: popup.text},
    mediaIcons: {alignSelf: 'center', justifyContent: 'center', marginBottom: xLarge},
    centered: {justifyContent: 'center'},
    separator: {backgroundColor: popup.buttonSeparator, marginBottom: xxLarge},
    indicator: {marginBottom: isBigScreen ? xxxLarge : large},
    indicatorColor: defaultColors.spinner.default,
  }),
);
