/*
 * Shows five text inputs at once, one for each state of interest, under the same shared arguments.
 * The controls and variants change those shared arguments, so their effect can be compared across
 * the states.
 */
import type {ComponentProps} from 'react';
import {View} from 'react-native';
import {FocusableTextInput} from '@/components/kit/inputs';
import {defineStory} from './defineStory';

type Args = ComponentProps<typeof FocusableTextInput>;

/**
 * The initial value is also the key of the row, so each must be different.
 */
const inputs: Args[] = [
  {initialValue: 'default'},
  {initialValue: 'Type search', type: 'search'},
  {initialValue: 'success', success: true},
  {initialValue: 'validation error', validationError: true},
  {initialValue: 'disabled', disabled: true},
];

export const focusableTextInputStory = defineStory<Args>({
  title: 'FocusableTextInput',
  // A row's own arguments come last and win over the shared ones. Text alignment and placeholder
  // are set by no row, so their controls reach all five.
  Component: ({args}) => (
    <View style={{gap: 20, padding: 20}}>
      {inputs.map(own => (
        <FocusableTextInput key={own.initialValue} {...args} {...own} />
      ))}
    </View>
  ),
  controls: {
    textAlign: {kind: 'radio', options: ['center', 'left', 'right', 'justify']},
    placeholder: {kind: 'text'},
  },
  getBase: () => ({
    clearIcon: false,
    delaySubmitEditing: false,
    displayMobileBackButton: false,
    editIndicatorIcon: false,
    enterEditModeOnFocus: false,
    fakeSecureTextEntry: false,
    searchIcon: false,
    secureTextEntry: false,
    placeholder: 'Quote Quote',
    textAlign: 'center',
  }),
  variants: {
    Default: {},
    'Display mobile back button': {displayMobileBackButton: true},
    'Secure text entry': {secureTextEntry: true},
    'Fake secure text entry': {fakeSecureTextEntry: true},
    'Clear icon': {clearIcon: true},
    'Edit indicator icon': {editIndicatorIcon: true},
  },
});
