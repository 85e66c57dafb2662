import {useImperativeHandle, useRef, useState} from 'react';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {useStyles} from '@/components/kit/styling';
import {deviceInfo} from '@/foundation/device';
import {useFunction, useNativeActionHandler, useRtl} from '@/foundation/hooks';
import {KeyState, NativeActions} from '@/foundation/nativeActions';
import {isTizen, isTVOS, isVidaa} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {FocusableTextInputNative} from './FocusableTextInputNative';
import {focusableTextInputStylesUpdater} from './focusableTextInputStyles';
import type {FocusableTextInputHandle, FocusableTextInputProps} from './textInputProps';
import {TVOSFakeInput} from './TVOSFakeInput';

/** Until then the keyboard takes the focus away for a moment when it opens. */
const firstSteadyVidaa = 6;

/** The text input for the remote control. */
export function FocusableTextInputGrosso({
  ref,
  onFocus,
  onChangeText,
  onSubmitEditing,
  delaySubmitEditing = false,
  searchIcon = false,
  displayMobileBackButton: _back,
  textAlign: givenAlign,
  ...props
}: FocusableTextInputProps) {
  const styles = useStyles(focusableTextInputStylesUpdater);
  const isRtl = useRtl();
  const textAlign = givenAlign ?? (isRtl ? 'right' : 'left');
  const input = useRef<FocusableTextInputHandle>(null);
  useImperativeHandle<FocusableTextInputHandle | null, FocusableTextInputHandle | null>(
    ref,
    () => input.current,
    [],
  );
  const pendingText = useRef<string | undefined>(undefined);
  const isOpening = useRef(false);
  const [shownText, setShownText] = useState('');

  const handleFocus = useFunction(() => {
    onFocus?.();
    const text = pendingText.current;
    pendingText.current = undefined;
    if (text !== undefined) onSubmitEditing?.(text);
  });
  const handleSubmit = useFunction((text: string) => {
    if (delaySubmitEditing) pendingText.current = text;
    else onSubmitEditing?.(text);
  });
  // That keyboard tells of nothing but its result.
  const handleResult = useFunction((text: string) => {
    onChangeText?.(text);
    input.current?.onInputBlur();
    onSubmitEditing?.(text);
  });
  const handleVidaaBlur = useFunction((endEditing: () => void) => {
    const isIgnored = isOpening.current && deviceInfo.getSystemVersionNumber() < firstSteadyVidaa;
    if (isIgnored) isOpening.current = false;
    else endEditing();
  });
  useNativeActionHandler({
    actionType: NativeActions.CloseKeyboard,
    requestedKeyState: KeyState.KeyUp,
    handler: () => {
      const field = input.current?.inputRef;
      if (field?.isFocused()) field.blur();
    },
    active: isTizen,
  });

  const {placeholder, secureTextEntry} = props;
  return (
    <FocusableTextInputNative
      {...props}
      {...(isVidaa && {
        onAreaPress: () => {
          isOpening.current = true;
        },
        onFieldBlur: handleVidaaBlur,
      })}
      {...(isTVOS && {
        onTextShown: setShownText,
        drawOver: isFocused => (
          <TVOSFakeInput
            {...{placeholder, secureTextEntry, isFocused}}
            inputValue={shownText}
            textAlignStyle={{textAlign}}
          />
        ),
      })}
      {...(searchIcon && {
        drawInside: isActive => (
          <View style={styles.searchIconContainer}>
            <Icon
              type={IconType.Search}
              size={dimensions.inputs.searchIcon}
              color={isActive ? styles.focusedInput.color : styles.unfocusedInput.color}
            />
          </View>
        ),
      })}
      ref={input}
      onAreaFocus={handleFocus}
      onChangeText={isVidaa ? handleResult : onChangeText}
      onSubmitEditing={handleSubmit}
      textAlign={textAlign}
    />
  );
}
FocusableTextInputGrosso.displayName = 'FocusableTextInputGrosso';
