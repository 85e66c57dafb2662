/*
 * Draws the inside of a button from the look its parent has settled: gradient, icon, image,
 * spinner, text and trailing arrow. The text style is worked out first, the icon colour is taken
 * from it, and that one colour then serves icon, spinner and arrow. Ordinary contents share a row
 * in the middle, while a corner icon, the gradient and the arrow are siblings of that row and so
 * are laid out against the button's own box.
 */
import type {ReactNode} from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {ZelvoImage} from '@/components/kit/images';
import {createStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useRtl} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getCornerMargin, getIconSize, isCornerIconSupported} from './buttonSizes';
import {getButtonStyle, styles, type ButtonLook} from './buttonStyles';
import {getIconColor, getTextIconPairStyle, getTextStyle} from './buttonTextStyles';
import {ButtonSize, IconPosition, ZelvoButtonTheme, type ButtonIcon, type ButtonImage} from './buttonTheme';
import {QuaternaryGradient, type ButtonGradient} from './QuaternaryGradient';

const {LEFT, RIGHT} = IconPosition;

/**
 * In `accented` the padding of 4 and the margin of -4 cancel out, so the text gains room to draw
 * in but takes no more height in the row.
 */
const {accented, trailingArrow, unspaced} = createStyles({
  // A line is as high as plain capitals; what stands out of it, such as the dots of "Ö", would be cut off.
  accented: {paddingVertical: 4, marginVertical: -4},
  trailingArrow: {alignSelf: 'center', marginEnd: getCornerMargin(ZelvoButtonTheme.Tertiary)},
  // Only capitals want room between them, and Hebrew has none.
  unspaced: {letterSpacing: 0},
});

export interface ButtonContentProps {
  /** Drawn in capitals. */
  text?: string | undefined;
  textType?: TextType | undefined;
  textStyle?: StyleProp<TextStyle>;
  textFullWidth?: boolean | undefined;
  icon?: ButtonIcon | undefined;
  /** Places the icon in a corner, where the theme knows one. */
  isCornerIcon?: boolean | undefined;
  image?: ButtonImage | undefined;
  /** An arrow at the end of a tertiary button. */
  specialIcon?: boolean | undefined;
  gradient?: ButtonGradient | undefined;
  children?: ReactNode;
}

interface Props extends ButtonContentProps {
  look: ButtonLook;
}

/**
 * A filled icon in the Icon theme is as high as the button itself. Elsewhere the icon's own size
 * counts only together with `overrideSize`; a missing size, or 0, falls back to that of the theme.
 */
function getDrawnIconSize(look: ButtonLook, icon: ButtonIcon): number {
  if (icon.filled && look.theme === ZelvoButtonTheme.Icon) return getButtonStyle(look).height;
  return (icon.overrideSize && icon.size) || getIconSize(look.theme, look.size);
}

/** The margin counts from the outer edge, an absolute place from inside the border. */
function getCornerPlace(look: ButtonLook, position: IconPosition): ViewStyle {
  // With a corner margin of 12 and a border of 2 the icon is placed at 10. The sides are `start`
  // and `end`, so LEFT means the side where a line of text begins.
  const {borderWidth = 0} = StyleSheet.flatten<ViewStyle>(getButtonStyle(look).buttonStyle);
  return {[position === LEFT ? 'start' : 'end']: getCornerMargin(look.theme) - borderWidth};
}

/** What a button holds, the same whether it takes the focus or not. */
export function ButtonContent({
  look,
  text,
  textType = TextType.Buttons,
  textStyle,
  textFullWidth,
  icon,
  isCornerIcon = false,
  image,
  specialIcon = false,
  gradient,
  children,
}: Props) {
  const {theme, size, focused = false, isSelected = false, loading} = look;
  const isRtl = useRtl();
  const iconPosition = icon?.position ?? LEFT;
  // A corner icon under a theme that knows no corner falls back into the row. For this reason the
  // code below asks `isInCorner`, not the prop.
  const isInCorner = isCornerIcon && isCornerIconSupported(theme);
  const textStyles = getTextStyle({
    ...look,
    withIcon: icon !== undefined,
    isCornerIcon: isInCorner,
    iconPosition,
    textFullWidth,
  });
  const color = getIconColor(theme, focused, textStyles);

  // Built once and shown in at most one of four spots: in the corner or in the row, before or
  // after the text.
  const drawnIcon = icon && <Icon type={icon.type} size={getDrawnIconSize(look, icon)} color={color} />;
  const drawnImage = image && (
    <ZelvoImage source={image.src} style={{width: image.width, height: image.height}} />
  );
  // Independent of the icon's position. Where both are on the same side, the icon comes before the
  // image.
  const imagePosition = image?.position ?? LEFT;
  const cornerIcon = isInCorner && icon && (
    <View style={[styles.cornerIcon, getCornerPlace(look, iconPosition)]}>{drawnIcon}</View>
  );

  // The gradient comes first, so that the rest is painted over it. In the text's style list
  // `unspaced` has to follow the computed styles to replace their letter spacing, and the caller's
  // `textStyle` comes last and wins. The Icon theme draws no text, even if one is given.
  return (
    <>
      {theme === ZelvoButtonTheme.Quaternary && (focused || isMobile) && (
        <QuaternaryGradient gradient={gradient} />
      )}
      {iconPosition === LEFT && cornerIcon}
      <View
        style={[
          styles.textIconPairContainerBase,
          getTextIconPairStyle(theme, focused, isSelected, textFullWidth),
        ]}
      >
        {!isInCorner && iconPosition === LEFT && drawnIcon}
        {imagePosition === LEFT && drawnImage}
        {loading && (
          <ActivityIndicator
            color={color}
            size={size === ButtonSize.S ? 'small' : dimensions.icon.small}
            style={styles.activityIndicator}
          />
        )}
        {text && theme !== ZelvoButtonTheme.Icon ? (
          <ZelvoText
            upperCase
            numberOfLines={1}
            textType={textType}
            style={[accented, textStyles, isRtl && unspaced, textStyle]}
          >
            {text}
          </ZelvoText>
        ) : null}
        {children}
        {!isInCorner && iconPosition === RIGHT && drawnIcon}
        {imagePosition === RIGHT && drawnImage}
      </View>
      {iconPosition === RIGHT && cornerIcon}
      {theme === ZelvoButtonTheme.Tertiary && specialIcon && (
        <View style={trailingArrow}>
          <Icon type={IconType.ArrowRightThin} size={dimensions.icon.xxsmall} color={color} />
        </View>
      )}
    </>
  );
}
