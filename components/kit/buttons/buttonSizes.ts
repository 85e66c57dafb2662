/*
 * Gives the measures of a button: the size that a theme takes by default, the height and side
 * padding of a size, the size of its icon and the margin of a corner icon. The answers come from
 * tables keyed by theme or by size. Where mobile and big screens differ, the platform decides, for
 * the size styles as the module loads and for the rest on the call. The styles of the box and of
 * the text both read from here, so one changed number can move both.
 */
import {getFontSize, TextType} from '@/components/kit/text';
import {createStyles} from '@/components/kit/styling';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {ButtonSize, ZelvoButtonTheme} from './buttonTheme';

const {L, M, S} = ButtonSize;
const {Primary, Secondary, Tertiary, Quaternary, Quinary, Icon, Destructive} = ZelvoButtonTheme;
const {large, medium, xxLarge} = dimensions.margins;

const defaultSizes: Record<ZelvoButtonTheme, {mobile: ButtonSize; bigScreen: ButtonSize}> = {
  [Primary]: {mobile: L, bigScreen: M},
  [Secondary]: {mobile: M, bigScreen: S},
  [Tertiary]: {mobile: L, bigScreen: M},
  [Quaternary]: {mobile: L, bigScreen: L},
  [Quinary]: {mobile: L, bigScreen: M},
  [Icon]: {mobile: L, bigScreen: M},
  [Destructive]: {mobile: L, bigScreen: S},
};

export const defaultButtonSize = (theme: ZelvoButtonTheme): ButtonSize =>
  defaultSizes[theme][isMobile ? 'mobile' : 'bigScreen'];

interface SizeStyle {
  height: number;
  paddingHorizontal?: number;
}

/**
 * Big-screen sizes set a height alone; the side padding there goes by theme and is added in
 * buttonStyles.
 */
const sizeStyles: Record<ButtonSize, SizeStyle> = createStyles(
  isMobile
    ? {
        [L]: {height: 50, paddingHorizontal: xxLarge},
        [M]: {height: 40, paddingHorizontal: large},
        [S]: {height: 30, paddingHorizontal: medium},
      }
    : {[L]: {height: 100}, [M]: {height: 60}, [S]: {height: 40}},
);

export const getButtonSizeStyle = (size: ButtonSize): SizeStyle => sizeStyles[size];

const cornerMargins: Record<ZelvoButtonTheme, number> = {
  [Primary]: 11,
  [Quinary]: 11,
  [Secondary]: 7,
  [Destructive]: 7,
  [Tertiary]: 25,
  [Quaternary]: 16,
  [Icon]: -1,
};

/** Between the edge of the button and the icon in its corner. */
export const getCornerMargin = (theme: ZelvoButtonTheme): number => cornerMargins[theme];

export const isCornerIconSupported = (theme: ZelvoButtonTheme): boolean =>
  theme !== Tertiary && theme !== Icon;

/** The texts of phones and tablets go by size, those of big screens by theme. */
export const textTypes: Record<ButtonSize, TextType> = {
  [L]: TextType.LargeButton,
  [M]: TextType.MediumButton,
  [S]: TextType.SmallButton,
};

const mobileIconSizes: Record<ButtonSize, number> = {[L]: 26, [M]: 20, [S]: 16};

/**
 * On big screens neither `size` nor `filled` has an effect. On mobile an icon beside text is as
 * large as that text's font, and a filled icon button takes the whole button height: for M that is
 * 40 in place of 20.
 */
export function getIconSize(theme: ZelvoButtonTheme, size: ButtonSize, filled = false): number {
  if (!isMobile) {
    if (theme === Tertiary) return 20;
    return theme === Icon ? 22 : 24;
  }
  if (theme !== Icon) return getFontSize({textType: textTypes[size]});
  return filled ? getButtonSizeStyle(size).height : mobileIconSizes[size];
}
