/*
 * Turns a button's theme, size and state into the styles of its box. Colours and borders come from
 * a sheet built out of the theme colours, while heights and paddings come from fixed sheets made
 * as the module loads. getButtonStyle joins the two, theme first and size after it, so a size
 * style wins wherever both set the same property. The size part takes one of two paths: on mobile
 * the size decides height and padding, on big screens the size gives the height and the theme the
 * padding.
 */
import type {ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, transparent} from '@/components/kit/styling';
import {isBigScreen, isMobile, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getButtonSizeStyle, getIconSize} from './buttonSizes';
import {ButtonSize, ZelvoButtonTheme} from './buttonTheme';

const {Primary, Secondary, Tertiary, Quaternary, Quinary, Icon, Destructive} = ZelvoButtonTheme;
const {buttons, margins, maxRadius, opacity} = dimensions;

const border = {small: 3, base: 4, selected: 6};
/**
 * A large quaternary button shrinks by 10 at rest and makes up for it with margins. On big screens
 * that is 90 high with 5 above and 5 below, 100 in all, so its neighbours stay put when it grows
 * on focus.
 */
const fullHeight = getButtonSizeStyle(ButtonSize.L).height;
const restingHeight = fullHeight - 10;

export const styles = createStyles({
  cornerIcon: {position: 'absolute'},
  disabled: {opacity: opacity.xlow},
  textIconPairContainerBase: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 1,
    ...(isWeb && {width: '100%'}),
  },
  activityIndicator: {marginHorizontal: margins.small},
});

const shapes = createStyles({
  round: {borderRadius: maxRadius},
  padded: {paddingHorizontal: margins.xxLarge},
  // The text stays where it is when the border grows.
  paddedSelected: {paddingHorizontal: margins.xxLarge - (border.selected - border.base)},
  paddedLittle: {paddingHorizontal: margins.large},
  notPadded: {paddingHorizontal: 0},
  icon: {height: buttons.icon},
  quaternaryAtRest: {height: restingHeight, marginVertical: (fullHeight - restingHeight) / 2},
});

const iconHeights = createStyles({
  [ButtonSize.L]: {height: getIconSize(Icon, ButtonSize.L)},
  [ButtonSize.M]: {height: getIconSize(Icon, ButtonSize.M)},
  [ButtonSize.S]: {height: getIconSize(Icon, ButtonSize.S)},
});

/**
 * The sheet holds two plain colours, gradientStart and gradientStop, beside its styles, so not
 * every entry can go into a style list.
 */
export const buttonStylesUpdater = new StylesUpdater(({button}) => {
  const {primary, secondary, tertiary, quaternary, destructive} = button;
  const bordered = (color: string, borderWidth = border.base): ViewStyle => ({
    borderWidth,
    borderColor: color,
  });
  // The border takes the colour of the fill instead of being left out. The box thus keeps the
  // border width of 4 that it has at rest, and its content does not shift on focus.
  const filled = (color: string): ViewStyle => ({...bordered(color), backgroundColor: color});
  const centred = {alignItems: 'center', justifyContent: 'center'} as const;
  const icon: ViewStyle = {
    ...centred,
    width: buttons.icon,
    height: buttons.icon,
    backgroundColor: 'transparent',
    ...bordered(primary.background.unfocused),
    borderRadius: 30,
  };
  return createStyles({
    base: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: maxRadius,
      padding: 0,
    },
    tertiary: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      ...(isBigScreen && {alignItems: 'center'}),
      borderWidth: 2,
      borderColor: 'transparent',
      borderRadius: 30,
      paddingStart: 33,
    },
    icon: isMobile ? centred : icon,

    primaryFocused: filled(primary.background.focused),
    primarySelected: bordered(primary.background.selected, border.selected),
    primary: {...bordered(primary.background.unfocused), backgroundColor: 'transparent'},
    primarySpecial: filled(primary.background.special),
    thinBorder: {borderWidth: border.small},
    secondaryFocused: {backgroundColor: secondary.background.focused},
    secondary: {backgroundColor: transparent(secondary.background.unfocused, opacity.xxxxlow)},
    destructiveFocused: {backgroundColor: destructive.background.focused},
    destructive: {backgroundColor: destructive.background.unfocused},
    tertiaryFocused: {backgroundColor: tertiary.background.focused},
    tertiarySelected: bordered(tertiary.background.unfocused, 2),
    quaternary: {backgroundColor: transparent(quaternary.background.unfocused, opacity.xxxxlow)},
    quaternarySelected: {
      ...bordered(quaternary.background.focused.start, 8),
      backgroundColor: 'transparent',
    },
    iconFocused: {backgroundColor: primary.background.focused},
    iconLoading: {width: 110},

    gradientStart: quaternary.background.focused.start,
    gradientStop: quaternary.background.focused.stop,
  });
});

/**
 * getTextStyle takes the same fields, so passing one look to both keeps box and text in the same
 * state.
 */
export interface ButtonLook {
  theme: ZelvoButtonTheme;
  size: ButtonSize;
  focused?: boolean | undefined;
  isSelected?: boolean | undefined;
  loading?: boolean | undefined;
  useSpecialPrimaryStyling?: boolean | undefined;
  filled?: boolean | undefined;
}

/**
 * React Native skips false and undefined in a style list, which lets conditions stand in it as
 * `condition && style`.
 */
type Styles = (ViewStyle | false | undefined)[];

/**
 * For Primary the order of the checks is the rule: focus beats selection, and selection beats the
 * special look. The sheet is fetched on each call rather than kept in a constant of the module.
 */
function getThemeStyle(look: ButtonLook): Styles {
  const {theme, size, focused, isSelected, loading, useSpecialPrimaryStyling} = look;
  const sheet = buttonStylesUpdater.getStyles();
  switch (theme) {
    case Primary:
      if (focused) return [sheet.base, sheet.primaryFocused];
      if (isSelected) return [sheet.base, sheet.primarySelected];
      if (useSpecialPrimaryStyling) return [sheet.base, sheet.primarySpecial];
      // thinBorder has to follow primary, as its width of 3 replaces the 4 set there.
      return [sheet.base, sheet.primary, isMobile && size === ButtonSize.S && sheet.thinBorder];
    case Quinary:
      return [sheet.base, sheet.primaryFocused];
    case Secondary:
      return [sheet.base, focused ? sheet.secondaryFocused : sheet.secondary];
    case Destructive:
      // Mobile shows the focused colours at all times; getColorStyle in buttonTextStyles makes the
      // same choice for the text, and the two must agree.
      return [sheet.base, focused || isMobile ? sheet.destructiveFocused : sheet.destructive];
    case Tertiary:
      if (focused) return [sheet.tertiary, sheet.tertiaryFocused];
      // The tertiary style already has a transparent border 2 wide, so selection just colours it
      // and the box keeps its size.
      return [sheet.tertiary, isSelected && sheet.tertiarySelected];
    case Quaternary:
      return [sheet.base, isSelected && !focused ? sheet.quaternarySelected : sheet.quaternary];
    case Icon:
      // iconLoading comes last so that its width of 110 wins over the width of a resting icon.
      return [sheet.icon, focused && sheet.iconFocused, loading && sheet.iconLoading];
  }
}

function getMobileSizeStyle({theme, size, filled}: ButtonLook): Styles {
  // Just the height is set here: an M icon gets 20, or 40 when filled.
  if (theme === Icon) return [filled ? {height: getIconSize(Icon, size, true)} : iconHeights[size]];
  // notPadded must come second to cancel the padding of the size. The row inside a quaternary
  // button brings its own, from getTextIconPairStyle.
  return [getButtonSizeStyle(size), theme === Quaternary && shapes.notPadded];
}

function getBigScreenSizeStyle({theme, size, focused, isSelected}: ButtonLook): Styles {
  const height = getButtonSizeStyle(size);
  switch (theme) {
    case Primary:
      // Focus outranks selection here as in getThemeStyle. The smaller padding belongs with the
      // wide selected border, so both must switch together.
      return [height, isSelected && !focused ? shapes.paddedSelected : shapes.padded];
    case Quinary:
      return [height, shapes.padded];
    case Secondary:
    case Destructive:
      return [height, shapes.paddedLittle];
    case Tertiary:
      return [height];
    case Quaternary:
      // Only L has a resting height. A quaternary button of another size is equally high with and
      // without the focus.
      return [!focused && size === ButtonSize.L ? shapes.quaternaryAtRest : height];
    case Icon:
      return [shapes.icon];
  }
}

/** The look of the button's own box. */
export function getButtonStyle(look: ButtonLook): {buttonStyle: Styles; height: number} {
  // On big screens shapes.round follows the theme's style, so maxRadius replaces the tertiary
  // radius of 30, which holds on mobile.
  const sizeStyle: Styles = isMobile
    ? getMobileSizeStyle(look)
    : [shapes.round, ...getBigScreenSizeStyle(look)];
  // The last usable height wins. A style without one gives NaN, which is falsy, so the height
  // known so far stays; with none at all the result is 0. A large quaternary button at rest yields
  // 90, without its margins.
  const height = sizeStyle.reduce((known, style) => (style && Number(style.height)) || known, 0);
  return {buttonStyle: [...getThemeStyle(look), ...sizeStyle], height};
}
