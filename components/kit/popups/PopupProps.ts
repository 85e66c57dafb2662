import type {ReactNode, Ref} from 'react';
import type {LayoutChangeEvent, ScrollView, StyleProp, TextStyle, ViewStyle} from 'react-native';
import type {ZelvoButtonTheme} from '@/components/kit/buttons';
import type {InteractiveHandle, PortalLayerPriority} from '@/components/kit/focus';
import type {IconType} from '@/components/kit/icons';
import type {TextType} from '@/components/kit/text';
import type {PopupAction} from './PopupAction';

type Handler = (() => void) | undefined;
type Flags = readonly (boolean | undefined)[] | undefined;

export interface PopupProps {
  visible: boolean;
  title?: string | undefined;
  /** Only under a title. */
  subtitle?: string | undefined;
  titleType?: TextType | undefined;
  subtitleType?: TextType | undefined;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  icon?: IconType | undefined;
  children?: ReactNode;

  /** In the order of display, or what draws the whole area. */
  actions?: readonly PopupAction[] | (() => ReactNode) | undefined;
  negativeLabel?: string | undefined;
  positiveLabel?: string | undefined;
  neutralLabel?: string | undefined;
  /** Called first, whatever ends the popup. */
  onClose?: Handler;
  /** Closed without a choice. */
  onModalClose?: Handler;
  onNegative?: Handler;
  onPositive?: Handler;
  onNeutral?: Handler;
  /** By the place of the button among those shown. */
  menuButtonDisabled?: Flags;
  menuButtonLoading?: Flags;
  menuStyle?: StyleProp<ViewStyle>;
  menuButtonStyle?: StyleProp<ViewStyle>;

  width?: number | undefined;
  containerStyle?: StyleProp<ViewStyle>;
  childrenContainerStyle?: StyleProp<ViewStyle>;
  scrollable?: boolean | undefined;
  layerPriority?: PortalLayerPriority | undefined;

  /** On big screens: the first focus on the positive button. */
  focusPositiveAction?: boolean | undefined;
  /** On big screens: the first focus on the buttons, not in the content. */
  menuHasPreferredFocus?: boolean | undefined;
  /** Of the button that has the focus, or is to have it. */
  menuRef?: Ref<InteractiveHandle | null> | undefined;

  /** All that follows is for phones and tablets. */
  highlightedAction?: PopupAction | undefined;
  notHighlightedActionTheme?: ZelvoButtonTheme | undefined;
  contentStyle?: StyleProp<ViewStyle>;
  scrollViewRef?: Ref<ScrollView> | undefined;
  footer?: ReactNode;
  actionsSeparator?: boolean | undefined;
  fullScreen?: boolean | undefined;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
}
