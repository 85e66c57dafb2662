/*
 * Styles what stands inside a button: the text, the row that holds icon and text, and the colour
 * of the icon. getTextStyle layers the measures of the theme, the colour of the state, the type
 * style of mobile and the margins towards the icon. Its result is also the input of getIconColor,
 * which reads the colour back out of it so that icon and text match. The colours come from a sheet
 * built out of the theme colours, the measures from fixed ones.
 */
import type {TextStyle, ViewStyle} from 'react-native';
import {createStyles, StylesUpdater} from '@/components/kit/styling';
import {getTextStyle as getTypeStyle} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getCornerMargin, getIconSize, textTypes} from './buttonSizes';
import type {ButtonLook} from './buttonStyles';
import {IconPosition, ZelvoButtonTheme} from './buttonTheme';

const {Primary, Secondary, Tertiary, Quaternary, Quinary, Icon, Destructive} = ZelvoButtonTheme;
const {margins, opacity} = dimensions;

const stylesUpdater = new StylesUpdater(({button}) => {
  const {primary, secondary, tertiary, quaternary, destructive} = button;
  return createStyles({
    primaryFocused: {color: primary.text.focused},
    primarySelected: {color: primary.text.selected},
    primary: {color: primary.text.unfocused},
    secondaryFocused: {color: secondary.text.focused},
    secondary: {color: secondary.text.unfocused},
    tertiaryFocused: {color: tertiary.text.focused},
    tertiary: {color: tertiary.text.unfocused},
    quaternaryFocused: {color: quaternary.text.focused},
    quaternary: {color: quaternary.text.unfocused},
    destructiveFocused: {color: destructive.text.focused},
    destructive: {color: destructive.text.unfocused},
  });
});

const centred: TextStyle = {alignSelf: 'center', flexShrink: 1};
const large: TextStyle = {...centred, fontSize: 24, lineHeight: 29, letterSpacing: 2};
const small: TextStyle = {...centred, fontSize: 18, lineHeight: 21, letterSpacing: 2};
/**
 * Icon needs an empty entry because the Record type demands one for each theme.
 */
const themeStyles: Record<ZelvoButtonTheme, TextStyle> = createStyles({
  [Primary]: large,
  [Quinary]: large,
  [Secondary]: small,
  [Destructive]: small,
  [Tertiary]: {...centred, fontSize: 26, lineHeight: 56},
  [Quaternary]: {...centred, fontSize: 28, lineHeight: 28, opacity: 1},
  [Icon]: {},
});

const places = createStyles({
  fullWidth: {width: '100%', textAlign: 'center'},
  afterIcon: {marginStart: margins.small},
  beforeIcon: {marginEnd: margins.small},
});

function getColorStyle({theme, focused, isSelected, useSpecialPrimaryStyling}: ButtonLook) {
  const sheet = stylesUpdater.getStyles();
  switch (theme) {
    case Primary:
      if (focused || useSpecialPrimaryStyling) return sheet.primaryFocused;
      return isSelected ? sheet.primarySelected : sheet.primary;
    case Quinary:
      return sheet.primaryFocused;
    case Secondary:
      return focused ? sheet.secondaryFocused : sheet.secondary;
    case Destructive:
      return focused || isMobile ? sheet.destructiveFocused : sheet.destructive;
    case Tertiary:
      return focused ? sheet.tertiaryFocused : sheet.tertiary;
    case Quaternary:
      // On mobile the text has its focused colour at all times, as for Destructive above.
      return focused || isMobile ? sheet.quaternaryFocused : sheet.quaternary;
    case Icon:
      // An icon button gets no text colour, so getIconColor has a branch of its own for it.
      return undefined;
  }
}

interface ButtonTextLook extends ButtonLook {
  withIcon?: boolean | undefined;
  isCornerIcon?: boolean | undefined;
  iconPosition?: IconPosition | undefined;
  textFullWidth?: boolean | undefined;
}

type Styles = (TextStyle | false | undefined)[];

export function getTextStyle(look: ButtonTextLook): Styles {
  const {theme, size, withIcon, isCornerIcon, iconPosition = IconPosition.LEFT, textFullWidth} = look;
  // The margin goes on the side that faces the icon: at the start of the text when the icon is on
  // the left, which is also the default.
  const besideIcon = iconPosition === IconPosition.LEFT ? places.afterIcon : places.beforeIcon;
  // Order matters, since later entries win: on mobile the type style overrides whatever measures
  // it shares with the theme. A corner icon is positioned absolutely and takes no room in the row,
  // so Secondary text makes way by a margin. On a big screen that is 24 for the icon plus 7 for
  // the corner, less margins.small.
  return [
    themeStyles[theme],
    getColorStyle(look),
    theme === Secondary &&
      withIcon &&
      isCornerIcon && {marginStart: getIconSize(theme, size) + getCornerMargin(theme) - margins.small},
    isMobile && getTypeStyle({textType: textTypes[size]}),
    textFullWidth && places.fullWidth,
    withIcon && !isCornerIcon && besideIcon,
  ];
}

const rows = createStyles({
  tertiary: {justifyContent: 'flex-start', paddingEnd: 34},
  faded: {opacity: opacity.medium},
  quaternary: {paddingHorizontal: margins.xxLarge},
  quaternaryFullWidth: {paddingHorizontal: margins.medium},
});

/** What the row of icon and text has beyond the common look. */
export function getTextIconPairStyle(
  theme: ZelvoButtonTheme,
  focused: boolean,
  selected: boolean,
  textFullWidth = false,
): ViewStyle[] | undefined {
  // This padding stands in for that of the box, which mobile sets to 0 for this theme. Text over
  // the full width gets the medium margin instead.
  if (theme === Quaternary) return [textFullWidth ? rows.quaternaryFullWidth : rows.quaternary];
  if (theme !== Tertiary) return undefined;
  // Only a big-screen button with neither focus nor selection is faded.
  return isMobile || focused || selected ? [rows.tertiary] : [rows.tertiary, rows.faded];
}

/**
 * Pass the list that getTextStyle returned for the same button, or icon and text may differ in
 * colour.
 */
export function getIconColor(theme: ZelvoButtonTheme, focused: boolean, textStyles: Styles): string {
  const {primaryFocused, primary} = stylesUpdater.getStyles();
  if (theme === Icon) return focused ? primaryFocused.color : primary.color;
  // Takes the last colour in the list, the one that would win when the styles are applied. Entries
  // that are false or have no colour string are passed over, and a list without any gives a
  // transparent icon.
  return textStyles.reduce(
    (color, style) => (style && typeof style.color === 'string' ? style.color : color),
    'transparent',
  );
}
