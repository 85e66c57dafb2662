import type {ReactNode, Ref} from 'react';
import type {
  BlurEvent,
  FocusEvent,
  GestureResponderEvent,
  Insets,
  LayoutChangeEvent,
  StyleProp,
  ViewProps,
  ViewStyle,
} from 'react-native';
import type {ForceFocusResult, NativeElement} from '@/foundation/focus';
import type {Direction} from '@/foundation/ui/constants';

/** What a reference to an interactive element receives. */
export type InteractiveHandle = {
  readonly debugName: string;
  /** Shows the element as the next one to have the focus, while focus is being debugged. */
  highlightAsNext: (direction: Direction) => void;
  readonly nativeElement: NativeElement | undefined;
  forceFocus: () => Promise<ForceFocusResult>;
};

/** Present when the mouse has brought the focus. */
export type FocusEventOptions = {preventScroll: true};

export type InteractiveProps = Omit<ViewProps, 'onFocus' | 'onBlur' | 'hitSlop' | 'ref'> & {
  ref?: Ref<InteractiveHandle | null> | undefined;
  debugName?: string | undefined;
  /** Out of reach for the arrows of the remote control. */
  mouseOnly?: boolean | undefined;
  disabled?: boolean | undefined;
  onPress?: (() => void) | undefined;
  onNativePress?: ((event: GestureResponderEvent) => void) | undefined;
  onFocus?: ((event?: FocusEvent, options?: FocusEventOptions) => void) | undefined;
  onBlur?: ((event?: BlurEvent) => void) | undefined;
  onFocusStateChanged?: ((focused: boolean) => void) | undefined;
  onLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  focusPriority?: number | undefined;
  scrollOnFocus?: boolean | undefined;
  /** Asks for the first focus; decided at the first render. */
  hasTVPreferredFocus?: boolean | undefined;
  hitSlop?: Insets | number | undefined;
  /** Arrows leave the element only over its exit edges. */
  freezeFocus?: boolean | undefined;
  exitEdges?: readonly Direction[] | undefined;
  /** The mouse brings the host's own focus; else the element only looks focused. */
  nativeFocusOnHover?: boolean | undefined;
  ignoreMouseEvents?: boolean | undefined;
  focusOnPress?: boolean | undefined;
  activeOpacity?: number | undefined;
  style?: StyleProp<ViewStyle>;
  styleFocused?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  children?: ReactNode;
};
