/*
 * Derives the first page's shared styles from the palette, so that a new styling from the
 * middleware can rebuild them.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {RADIUS} from '@/foundation/ui/constants';

/** With the gap below it. */
export const rowHeight = 56;
/**
 * A button is 48 high with a margin of 8 below, which makes the 56 that the channel list
 * multiplies by. Keep the sum equal to rowHeight, or the drawn rows drift away from their scroll
 * position.
 */
const rowGap = 8;

export const firstPageStyles = new StylesUpdater(({backgroundGradient, button, defaultColors, tile}) =>
  createStyles({
    page: {flex: 1, padding: 40, gap: 12, backgroundColor: backgroundGradient.end},
    form: {width: 480, gap: 12, alignSelf: 'center', marginVertical: 'auto'},
    columns: {flex: 1, flexDirection: 'row', gap: 40},
    column: {flex: 1},
    wide: {flex: 2, gap: 12},
    row: {flexDirection: 'row', flexWrap: 'wrap', gap: 12},
    text: {color: defaultColors.text},
    textFocused: {color: button.primary.text.focused},
    button: {
      height: rowHeight - rowGap,
      justifyContent: 'center',
      paddingHorizontal: 12,
      marginBottom: rowGap,
      borderRadius: RADIUS,
      backgroundColor: tile.poster.placeholder.background,
    },
    buttonFocused: {backgroundColor: button.primary.background.focused},
    picture: {width: '100%', aspectRatio: 16 / 9, backgroundColor: 'black'},
  }),
);
