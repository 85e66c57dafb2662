import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

export const personalDataStyles = new StylesUpdater(({input}) =>
  createStyles({
    content: {
      alignItems: 'center',
      paddingHorizontal: isPhone ? margins.xxLarge : 0,
      paddingBottom: margins.xxLarge,
    },
    form: {width: isPhone ? '100%' : isBigScreen ? 710 : 322},
    fieldError: {color: input.required},
    buttons: {
      alignSelf: 'stretch',
      justifyContent: 'center',
      gap: margins.large,
      paddingTop: margins.xxLarge,
      ...(!isPhone && {flexDirection: 'row', flexWrap: 'wrap'}),
    },
    button: {width: isPhone ? '100%' : isBigScreen ? 345 : 251},
  }),
);
