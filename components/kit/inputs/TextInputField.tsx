import {useImperativeHandle, useLayoutEffect, useRef, useState, type Ref, type RefObject} from 'react';
import {TextInput, type BlurEvent, type FocusEvent, type TextInputProps} from 'react-native';
import {useEventListener, useFunction, useUnmountEffect} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {ChangeTextEvents, type ChangeTextEventEmitter} from './ChangeTextEvents';
import {getReturnKeyType} from './getReturnKeyType';

export interface TextInputFieldHandle {
  /** The field of the host: `focus`, `blur`, `isFocused`. */
  readonly inputRef: TextInput | null;
  /** The text as it is shown, ahead of any drawing. */
  readonly inputText: RefObject<string>;
  setNativeText: (text: string) => void;
}

interface Props extends Omit<TextInputProps, 'defaultValue'> {
  ref?: Ref<TextInputFieldHandle> | undefined;
  type?: string | undefined;
  initialValue?: string | undefined;
  changeTextEventEmitter?: ChangeTextEventEmitter | undefined;
  onInputClear?: (() => void) | undefined;
  /** Hears of every text shown, whoever has changed it. */
  onTextShown?: ((text: string) => void) | undefined;
}

/** The text being edited. A given `value` rules what is shown. */
export function TextInputField({
  ref,
  type,
  initialValue = '',
  changeTextEventEmitter,
  onInputClear,
  onTextShown,
  value,
  onChangeText,
  onFocus,
  onBlur,
  ...fieldProps
}: Props) {
  const field = useRef<TextInput>(null);
  const [ownText, setOwnText] = useState(initialValue);
  const text = value ?? ownText;
  const inputText = useRef(text);
  const isFocused = useRef(false);

  const setNativeText = useFunction((next: string) => {
    inputText.current = next;
    setOwnText(next);
  });
  useImperativeHandle(
    ref,
    () => ({
      get inputRef() {
        return field.current;
      },
      inputText,
      setNativeText,
    }),
    [setNativeText],
  );
  // Also after a change that the owner of the value has not taken over.
  useLayoutEffect(() => {
    inputText.current = text;
  });
  const reportShown = useFunction(() => onTextShown?.(text));
  useLayoutEffect(() => reportShown(), [text, reportShown]);

  useEventListener(ChangeTextEvents.Change, setNativeText, changeTextEventEmitter);
  useEventListener(ChangeTextEvents.Blur, () => field.current?.blur(), changeTextEventEmitter);
  const clear = () => {
    setNativeText('');
    onInputClear?.();
  };
  useEventListener(ChangeTextEvents.Clear, clear, changeTextEventEmitter);

  // The Back key of some screens depends on it.
  const reportFocus = (focused: boolean) => {
    if (isFocused.current === focused) return;
    isFocused.current = focused;
    mw.system.setInputFocused(focused);
  };
  useUnmountEffect(() => reportFocus(false));

  return (
    <TextInput
      ref={field}
      allowFontScaling={false}
      returnKeyType={getReturnKeyType(type)}
      {...fieldProps}
      value={text}
      onChangeText={next => {
        setNativeText(next);
        onChangeText?.(next);
      }}
      onFocus={(event: FocusEvent) => {
        reportFocus(true);
        onFocus?.(event);
      }}
      onBlur={(event: BlurEvent) => {
        reportFocus(false);
        onBlur?.(event);
      }}
    />
  );
}
TextInputField.displayName = 'TextInputField';
