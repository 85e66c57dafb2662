import {createStyles, StylesUpdater} from '@/components/styling';
import {RADIUS} from '@/foundation/ui/constants';

export const firstPageStyles = new StylesUpdater(({backgroundGradient, button, defaultColors}) =>
  createStyles({
    frame: {flex: 1, backgroundColor: backgroundGradient.end},
    page: {flex: 1, padding: 40, gap: 12},
    form: {width: 480, gap: 12, alignSelf: 'center', marginVertical: 'auto'},
    columns: {flex: 1, flexDirection: 'row', gap: 40},
    column: {flex: 1, gap: 12},
    wide: {flex: 2, gap: 12},
    row: {flexDirection: 'row', flexWrap: 'wrap', gap: 12},
    text: {color: defaultColors.text},
    button: {
      padding: 12,
      borderRadius: RADIUS,
      borderWidth: 2,
      borderColor: 'transparent',
      backgroundColor: button.primary.background.unfocused,
    },
    focused: {borderColor: defaultColors.text, backgroundColor: button.primary.background.focused},
    picture: {width: '100%', aspectRatio: 16 / 9, backgroundColor: 'black'},
  }),
);
