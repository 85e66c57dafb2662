import {useImperativeHandle, useRef} from 'react';
import {Interactive} from '@/components/kit/focus';
import {reverseTextAlign} from '@/components/kit/fonts';
import {Icon, IconType} from '@/components/kit/icons';
import {useStyles} from '@/components/kit/styling';
import {useEffectOnce, useEventListener, useFunction, useRtl} from '@/foundation/hooks';
import {isAndroid} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {NativeNotificationEvent} from '@/mw/system/System';
import {FocusableTextInputNative} from './FocusableTextInputNative';
import {focusableTextInputStylesUpdater} from './focusableTextInputStyles';
import type {FocusableTextInputHandle, FocusableTextInputProps} from './textInputProps';

const keyboardHidden = 'virtualKeyboardHidden' as NativeNotificationEvent.virtualKeyboardHidden;

/** The text input for the finger. */
export function FocusableTextInputPiccolo({
  ref,
  onFocus,
  displayMobileBackButton = false,
  textAlign = 'left',
  delaySubmitEditing: _delay,
  searchIcon: _searchIcon,
  enterEditModeOnFocus: _enter,
  ...props
}: FocusableTextInputProps) {
  const styles = useStyles(focusableTextInputStylesUpdater);
  const isRtl = useRtl();
  const input = useRef<FocusableTextInputHandle>(null);
  useImperativeHandle<FocusableTextInputHandle | null, FocusableTextInputHandle | null>(
    ref,
    () => input.current,
    [],
  );
  const endEditing = useFunction(() => {
    const field = input.current?.inputRef;
    if (field?.isFocused()) field.blur();
  });
  useEventListener(keyboardHidden, endEditing, isAndroid ? mw.system : undefined);
  // The owner learns of what the field starts with.
  useEffectOnce(() => props.onChangeText?.(input.current?.inputText.current ?? ''));

  return (
    <FocusableTextInputNative
      {...props}
      {...(displayMobileBackButton && {
        drawBefore: isActive =>
          isActive && (
            <Interactive onPress={endEditing} style={styles.backArrow} testID="button_back">
              <Icon
                type={IconType.BackMobile}
                size={dimensions.backButton.size}
                color={styles.backArrowColor}
              />
            </Interactive>
          ),
      })}
      ref={input}
      onAreaPress={onFocus}
      textAlign={isRtl ? reverseTextAlign(textAlign) : textAlign}
    />
  );
}
FocusableTextInputPiccolo.displayName = 'FocusableTextInputPiccolo';
