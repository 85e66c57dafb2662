import {createStyles, StylesUpdater} from '@/components/kit/styling';

/** The icon's own mark of a selection is a darker black, which a dark screen hides. */
export const selectedChannelRing = new StylesUpdater(({defaultColors}) =>
  createStyles({ring: {borderWidth: 2, borderColor: defaultColors.text}}),
);
