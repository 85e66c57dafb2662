export {ButtonSize, IconPosition, ZelvoButtonTheme, type ButtonIcon, type ButtonImage} from './buttonTheme';
export {
  defaultButtonSize,
  getButtonSizeStyle,
  getCornerMargin,
  getIconSize,
  isCornerIconSupported,
} from './buttonSizes';
export {buttonStylesUpdater, getButtonStyle, styles} from './buttonStyles';
export {getIconColor, getTextIconPairStyle, getTextStyle} from './buttonTextStyles';
export {Checkbox} from './Checkbox';
export {FilterButton} from './FilterButton';
export {QuaternaryGradient, type ButtonGradient} from './QuaternaryGradient';
export {ZelvoButton, type ZelvoButtonProps} from './ZelvoButton';
