import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import type {ButtonSize} from '@/components/kit/buttons';
import type {PopupProps} from '@/components/kit/popups';
import type {MediaIcons} from '@/components/kit/tiles';
import type {RowButton} from './ButtonsRow';

export interface SelectionOption extends RowButton {
  /** The current choice. */
  selected?: boolean | undefined;
}

export interface OptionSection {
  type?: undefined;
  options: readonly SelectionOption[];
  title?: string | undefined;
  /** A line below the buttons. */
  separator?: boolean | undefined;
  center?: boolean | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  buttonSize?: ButtonSize | undefined;
}

export interface CustomSection {
  type: 'custom';
  renderSection: (index: number) => ReactNode;
}

export interface SelectionPopupProps {
  visible: boolean;
  title?: string | undefined;
  /** Above the sections. */
  info?: string | undefined;
  sections: readonly (OptionSection | CustomSection)[];
  onClose?: (() => void) | undefined;
  /** For the popup below; they come before what this one sets. */
  popupProps?: Partial<PopupProps> | undefined;
  columnCount?: number | undefined;
  buttonWidth?: number | undefined;
  buttonHeight?: number | undefined;
  buttonMargin?: number | undefined;
  columnStyle?: StyleProp<ViewStyle>;
  centerFirstRow?: boolean | undefined;
  /** Nothing is seen until the buttons of a section have their final width. */
  shouldWaitForButtons?: boolean | undefined;
  loading?: boolean | undefined;
  activityIndicatorStyle?: StyleProp<ViewStyle>;
  /** On phones and tablets. */
  mediaIcons?: MediaIcons | undefined;
  children?: ReactNode;
}
