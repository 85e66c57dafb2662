import type {Ref, RefObject} from 'react';
import type {
  BlurEvent,
  FocusEvent,
  StyleProp,
  TextInput,
  TextInputProps,
  TextStyle,
  ViewStyle,
} from 'react-native';
import type {InteractiveHandle, InteractiveProps} from '@/components/kit/focus';
import type {ChangeTextEventEmitter} from './ChangeTextEvents';
import type {InputSize} from './focusableTextInputStyles';

/** On phones and tablets `nativeElement` is the text field itself, elsewhere the area around it. */
export interface FocusableTextInputHandle extends Pick<InteractiveHandle, 'debugName' | 'forceFocus'> {
  readonly nativeElement: {focus: () => void; blur: () => void} | undefined;
  readonly inputRef: TextInput | null;
  readonly inputText: RefObject<string>;
  /** Ends the editing as the loss of the focus does. */
  onInputBlur: (event?: BlurEvent) => void;
  setNativeText: (text: string) => void;
}

type AreaProps = Omit<
  InteractiveProps,
  'ref' | 'onPress' | 'onFocus' | 'onBlur' | 'onFocusStateChanged' | 'style' | 'styleFocused' | 'children'
>;

export interface FocusableTextInputProps extends AreaProps {
  ref?: Ref<FocusableTextInputHandle | null> | undefined;
  /** "search" gives the keyboard a key of that name. */
  type?: string | undefined;
  initialValue?: string | undefined;
  placeholder?: string | undefined;
  maxLength?: number | undefined;
  autoFocus?: boolean | undefined;
  secureTextEntry?: boolean | undefined;
  /** Hides the characters without making a password of them that browsers offer to save. */
  fakeSecureTextEntry?: boolean | undefined;
  validationError?: unknown;
  success?: unknown;
  /** For the text field of the host; they come before all others. */
  inputProps?: TextInputProps | undefined;
  onChangeText?: ((text: string) => void) | undefined;
  onSubmitEditing?: ((text: string) => void) | undefined;
  /** The field can be typed into from now on. */
  onInput?: ((event: FocusEvent) => void) | undefined;
  /** On big screens the field has the focus; under the finger it has been pressed. */
  onFocus?: (() => void) | undefined;
  /** The editing has ended. */
  onBlur?: (() => void) | undefined;
  /** Puts the text in order once it has been typed. */
  onBlurTextProcessor?: ((text: string) => string) | undefined;
  /** Answers true when it has itself decided where the focus goes after the editing. */
  onInputBlurCapture?: ((event?: BlurEvent) => boolean | undefined | void) | undefined;
  changeTextEventEmitter?: ChangeTextEventEmitter | undefined;
  editIndicatorIcon?: boolean | undefined;
  /** Of the pencil, and of the whole field when that cannot be typed into. */
  editIconAction?: (() => void) | undefined;
  textAlign?: TextStyle['textAlign'];
  touchableContainerStyle?: StyleProp<ViewStyle>;
  /** For a field of another height. */
  customDimensions?: InputSize | undefined;

  /** On big screens: the focus alone starts the editing. */
  enterEditModeOnFocus?: boolean | undefined;
  /** On big screens: submit only when the keyboard has gone and the field has the focus again. */
  delaySubmitEditing?: boolean | undefined;
  /** On big screens. */
  searchIcon?: boolean | undefined;

  /** All that follows is for phones and tablets. */
  clearIcon?: boolean | undefined;
  clearIconAction?: (() => void) | undefined;
  /** An arrow before the field that ends the editing. */
  displayMobileBackButton?: boolean | undefined;
}
