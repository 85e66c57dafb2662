import type {FunctionComponent} from 'react';
import {isBigScreen} from '@/foundation/platform';
import {FocusableTextInputGrosso} from './FocusableTextInputGrosso';
import {FocusableTextInputPiccolo} from './FocusableTextInputPiccolo';
import type {FocusableTextInputProps} from './textInputProps';

/** The text input of the application. */
export const FocusableTextInput: FunctionComponent<FocusableTextInputProps> = isBigScreen
  ? FocusableTextInputGrosso
  : FocusableTextInputPiccolo;
