import type {Ref} from 'react';
import type {NativeSyntheticEvent, View, ViewProps} from 'react-native';

/** The system's search keyboard; the children are the results. */
export interface SearchViewProps extends ViewProps {
  ref?: Ref<View> | undefined;
  suggestions: readonly string[];
  placeholder: string;
  shouldFocusKeyboard: boolean;
  onTextChange: (event: NativeSyntheticEvent<{text: string}>) => void;
  /** Of the room for the results. */
  onHeightChange: (event: NativeSyntheticEvent<{height: number}>) => void;
  onFocusEnterKeyboard?: (() => void) | undefined;
  onFocusEscapeKeyboard?: (() => void) | undefined;
  onBack?: (() => void) | undefined;
}
