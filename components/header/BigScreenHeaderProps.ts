import type {StyleProp, ViewStyle} from 'react-native';

export enum BigScreenTitlePosition {
  Left = 0,
  Center = 1,
}

export enum BigScreenBackButtonPosition {
  /** In line with the screen's content. */
  Default = 0,
  /** At the very edge. */
  Left = 1,
}

export interface BigScreenHeaderProps {
  title?: string | undefined;
  /** In the centre by default. */
  titlePosition?: BigScreenTitlePosition | undefined;
  showBackButton?: boolean | undefined;
  backButtonPosition?: BigScreenBackButtonPosition | undefined;
  /** Without it the button goes back. */
  onBackButtonPress?: (() => void) | undefined;
  /** On by default, but not in an embedded screen. */
  focusBackButtonOnAppear?: boolean | undefined;
  /** The Back key first moves the focus to the button. */
  handleBackToFocusBackButton?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}
