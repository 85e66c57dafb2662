/*
 * Builds the shared styles of dialog contents from the popup colours that `StylesUpdater` passes
 * in, together with fixed dimensions and platform flags. The flags choose the layout: buttons
 * stand in a column on a phone and in a wrapping row elsewhere.
 */
import {createStyles, defaultStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen, isDesktopBrowser, isPhone, isTV} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/** The look that everything in a dialog shares. */
export const popupContentStylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    container: {
      ...defaultStyles.popup,
      backgroundColor: popup.background,
      ...(isBigScreen && {paddingBottom: dimensions.popup.padding}),
    },
    content: {...defaultStyles.popupContent, ...(!isBigScreen && {width: '100%'})},
    title: {color: popup.text, marginBottom: dimensions.margins.small, textAlign: 'center'},
    subtitle: {color: popup.subtitle, textAlign: 'center'},
    menu: {
      ...(isBigScreen && {alignItems: 'center'}),
      backgroundColor: isTV || isDesktopBrowser ? popup.backgroundBottom : popup.menuBackground,
    },
    menuFlexParams: {
      flexDirection: isPhone ? 'column' : 'row',
      flexWrap: 'wrap',
      justifyContent: isBigScreen ? 'space-between' : 'center',
      alignItems: 'center',
    },
    menuCentered: {justifyContent: 'center'},
  }),
);

/**
 * Hands the gradient on as it is, outside `createStyles`, so it is not a key of the styles above.
 */
export const popupGradientUpdater = new StylesUpdater(({popup}) => popup.gradient);
