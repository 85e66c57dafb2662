/*
 * Supplies the layout and the theme-dependent colours for an editor of configuration entries.
 * Spacing and widths depend on whether the screen is big, while colours come from the theme handed
 * to the updater.
 */
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

export const configEntryViewMaxHeight = 140;
export const overrideTexts = 'settings.zvfdOverride';

const {margins, opacity} = dimensions;
/**
 * Without `as const` the direction would widen to a plain string, which a style does not accept
 * once the object is spread into it.
 */
const besideOnBigScreens = {flexDirection: isBigScreen ? 'row' : 'column', gap: margins.medium} as const;

export const overrideStyles = new StylesUpdater(({settingsScreen, input}) =>
  createStyles({
    editor: {
      paddingHorizontal: isBigScreen ? 0 : dimensions.settings.container.padding,
      paddingBottom: margins.xxxxLarge,
    },
    pending: {alignItems: 'center', gap: margins.medium},
    reload: {width: isBigScreen ? 385 : 200},
    list: {height: 350},
    entry: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: margins.medium,
      maxHeight: configEntryViewMaxHeight,
      paddingVertical: margins.small,
    },
    lines: {flex: 1},
    text: {color: settingsScreen.contentText},
    caption: {color: settingsScreen.contentText, opacity: opacity.high},
    warning: {color: input.required},
    buttons: {...besideOnBigScreens, alignItems: 'flex-end'},
    input: {alignSelf: 'stretch'},
    toggle: {...besideOnBigScreens, alignItems: 'center', justifyContent: 'center'},
  }),
);
