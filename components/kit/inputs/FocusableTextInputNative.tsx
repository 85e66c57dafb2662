import {useImperativeHandle, useRef, useState, type ReactNode} from 'react';
import {ScrollView, View, type BlurEvent, type FocusEvent, type ViewProps} from 'react-native';
import {Interactive, type FocusEventOptions, type InteractiveHandle} from '@/components/kit/focus';
import {defaultStyles, useStyles} from '@/components/kit/styling';
import {TextType, useTextStyle} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {getActiveElement, toNativeElement} from '@/foundation/focus';
import {useBackPressCapture, useFunction, useTestID, useTimer} from '@/foundation/hooks';
import {
  isBigScreen,
  isDesktopBrowser,
  isMobile,
  isMobileBrowser,
  isTizen,
  isTVOS,
  isVidaa,
  isWeb,
} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {FocusableTextInputIcons} from './FocusableTextInputIcons';
import {focusableTextInputStylesUpdater, getFocusableTextInputStyles} from './focusableTextInputStyles';
import {TextInputField, type TextInputFieldHandle} from './TextInputField';
import type {FocusableTextInputProps} from './textInputProps';

const TAG = 'FocusableTextInputNative';

// Neither a dictionary nor a spelling service is to learn what is hidden on the screen.
const secretProps = {
  autoComplete: 'off',
  autoCorrect: false,
  autoCapitalize: 'none',
  spellCheck: false,
} as const;

type Draw = ((isActive: boolean) => ReactNode) | undefined;

interface Props extends Omit<
  FocusableTextInputProps,
  'onFocus' | 'delaySubmitEditing' | 'searchIcon' | 'displayMobileBackButton'
> {
  onAreaFocus?: (() => void) | undefined;
  onAreaPress?: (() => void) | undefined;
  /** In place of the end of the editing, which it is given. */
  onFieldBlur?: ((endEditing: () => void) => void) | undefined;
  onTextShown?: ((text: string) => void) | undefined;
  onInputClear?: (() => void) | undefined;
  /** Before the field, at the start of it and over its text. */
  drawBefore?: Draw;
  drawInside?: Draw;
  drawOver?: Draw;
}

/** What text inputs of all devices share: an area that takes the focus, and in it the field that is typed into. */
export function FocusableTextInputNative({
  ref,
  type,
  initialValue,
  placeholder,
  maxLength,
  autoFocus,
  secureTextEntry = false,
  fakeSecureTextEntry = false,
  validationError,
  success,
  inputProps,
  onChangeText,
  onSubmitEditing,
  onInput,
  onBlur,
  onBlurTextProcessor,
  onInputBlurCapture,
  enterEditModeOnFocus = false,
  changeTextEventEmitter,
  clearIcon,
  clearIconAction,
  editIndicatorIcon,
  editIconAction,
  textAlign,
  touchableContainerStyle,
  customDimensions,
  disabled = false,
  onLayout,
  testID: givenTestID,
  onAreaFocus,
  onAreaPress,
  onFieldBlur,
  onTextShown,
  onInputClear,
  drawBefore,
  drawInside,
  drawOver,
  ...areaProps
}: Props) {
  const styles = useStyles(focusableTextInputStylesUpdater);
  const textStyle = useTextStyle(TextType.Input);
  const testID = useTestID({testID: givenTestID}, 'FocusableTextInput') || 'input';
  const area = useRef<InteractiveHandle>(null);
  const field = useRef<TextInputFieldHandle>(null);
  /** The focus comes back from the text: that must not start the editing anew. */
  const isReturning = useRef(false);
  const [isAreaFocused, setAreaFocused] = useState(false);
  const [isFieldFocused, setFieldFocused] = useState(false);
  const [isHovered, setHovered] = useState(false);
  const [hasText, setHasText] = useState(false);
  const {setTimer, clearTimer} = useTimer();
  const isActive = !disabled && (isFieldFocused || isAreaFocused || isHovered);

  const startEditing = useFunction(() => {
    const input = field.current?.inputRef;
    if (!input) {
      Log.warn(TAG, 'Input to be focused has a null ref.');
      return;
    }
    input.focus();
    setAreaFocused(true);
    onAreaPress?.();
  });
  const handleAreaFocus = useFunction((_event?: FocusEvent, byMouse?: FocusEventOptions) => {
    setAreaFocused(true);
    onAreaFocus?.();
    if (enterEditModeOnFocus && !isReturning.current && !byMouse) setTimer(startEditing, 0);
    isReturning.current = false;
  });
  const handleAreaBlur = useFunction(() => {
    clearTimer();
    setAreaFocused(false);
  });

  const holdsFocus = () => getActiveElement() === area.current?.nativeElement;
  const returnFocus = useFunction(() => {
    const active = getActiveElement();
    const isFree =
      !isWeb || !active || active === document.body || active === toNativeElement(field.current?.inputRef);
    // An arrow or a click has already taken the user elsewhere.
    if (!isFree || !area.current) {
      setAreaFocused(holdsFocus());
      return;
    }
    isReturning.current = true;
    void area.current.forceFocus().then(({success: isGiven}) => {
      if (isGiven) return;
      isReturning.current = false;
      setAreaFocused(false);
    });
  });
  const endEditing = useFunction((event?: BlurEvent) => {
    setFieldFocused(false);
    if (!field.current) return;
    const {inputText, setNativeText} = field.current;
    const processed = onBlurTextProcessor?.(inputText.current) ?? inputText.current;
    if (processed !== inputText.current) {
      inputText.current = processed;
      onChangeText?.(processed);
    }
    setNativeText(processed);
    onBlur?.();
    if (onInputBlurCapture?.(event) === true) setAreaFocused(holdsFocus());
    else if (isMobile) setAreaFocused(false);
    else if (isWeb) {
      requestAnimationFrame(() => {
        // By then the user may have come back by Tab.
        if (!event || !field.current?.inputRef?.isFocused()) returnFocus();
      });
    } else returnFocus();
  });
  const handleFieldFocus = useFunction((event: FocusEvent) => {
    setFieldFocused(true);
    if (isWeb) setAreaFocused(true);
    if (isWeb || isMobile) onInput?.(event);
    inputProps?.onFocus?.(event);
  });
  const handleFieldBlur = useFunction((event: BlurEvent) => {
    inputProps?.onBlur?.(event);
    if (onFieldBlur) onFieldBlur(() => endEditing(event));
    else endEditing(event);
  });

  useBackPressCapture(() => {
    const input = field.current?.inputRef;
    // The key puts the keyboard of the host away.
    if (!isVidaa && !isTizen && mw.system.isKeyboardFocused()) return false;
    if (!input?.isFocused()) return false;
    input.blur();
    return true;
  }, isActive);

  useImperativeHandle(
    ref,
    () => ({
      get debugName() {
        return area.current?.debugName ?? testID;
      },
      get nativeElement() {
        return isMobile ? (field.current?.inputRef ?? undefined) : area.current?.nativeElement;
      },
      get inputRef() {
        return field.current?.inputRef ?? null;
      },
      get inputText() {
        return field.current?.inputText ?? {current: ''};
      },
      forceFocus: () => area.current?.forceFocus() ?? Promise.resolve({success: false}),
      onInputBlur: endEditing,
      setNativeText: text => field.current?.setNativeText(text),
    }),
    [endEditing, testID],
  );

  const hoverProps: ViewProps =
    isBigScreen && !disabled
      ? {onPointerEnter: () => setHovered(true), onPointerLeave: () => setHovered(false)}
      : {};
  const handleTextShown = useFunction((text: string) => {
    setHasText(text !== '');
    onTextShown?.(text);
  });
  const ownLayout = customDimensions && getFocusableTextInputStyles(customDimensions);
  const hasStatus = Boolean(success || validationError);
  const hasLightBackground = isActive || Boolean(validationError);

  return (
    <ScrollView
      horizontal={false}
      scrollEnabled={isMobileBrowser}
      keyboardDismissMode="none"
      keyboardShouldPersistTaps="handled"
      bounces={false}
      style={styles.scrollView}
    >
      <View style={[styles.container, ownLayout?.container]}>
        {drawBefore?.(isActive)}
        <View {...hoverProps} style={[styles.touchableContainer, touchableContainerStyle]}>
          <Interactive
            {...areaProps}
            ref={area}
            // Tab leads from text to text, so that typing can go on.
            {...(isDesktopBrowser && {tabIndex: -1})}
            activeOpacity={1}
            disabled={disabled}
            onPress={(inputProps?.editable === false && editIconAction) || startEditing}
            onFocus={handleAreaFocus}
            onBlur={handleAreaBlur}
            onLayout={onLayout}
            style={[
              defaultStyles.noOutline,
              styles.touchable,
              ownLayout?.touchable,
              isActive ? styles.focusedTouchable : styles.unfocusedTouchable,
              isActive && ownLayout?.focusedBorder,
              hasStatus && [styles.inputStatus, ownLayout?.inputStatus],
              Boolean(success) && styles.inputStatusSuccess,
              Boolean(validationError) && styles.inputStatusError,
              // Else a field with a status would not show whether it has the focus.
              hasStatus && isActive && styles.focusedBackground,
              disabled && styles.disabled,
            ]}
            testID={testID}
          >
            {drawInside?.(isActive)}
            <View
              // The first touch is for the area, which knows how to start.
              pointerEvents={isActive && !isTVOS ? 'auto' : 'none'}
              style={styles.inputContainer}
            >
              <TextInputField
                ref={field}
                editable={!disabled}
                {...(fakeSecureTextEntry && secretProps)}
                // Only browsers know it.
                {...{'aria-invalid': Boolean(validationError)}}
                {...{type, initialValue, placeholder, maxLength, autoFocus}}
                // Only browsers can hide the characters of a plain field.
                secureTextEntry={secureTextEntry || (fakeSecureTextEntry && !isWeb)}
                placeholderTextColor={
                  (hasLightBackground ? styles.focusedPlaceholder : styles.unfocusedPlaceholder).color
                }
                {...inputProps}
                changeTextEventEmitter={changeTextEventEmitter}
                onInputClear={onInputClear}
                onTextShown={handleTextShown}
                onChangeText={inputProps?.onChangeText ?? onChangeText}
                onSubmitEditing={
                  inputProps?.onSubmitEditing ?? (event => onSubmitEditing?.(event.nativeEvent.text))
                }
                onFocus={handleFieldFocus}
                onBlur={handleFieldBlur}
                style={[
                  textStyle,
                  styles.input,
                  hasLightBackground ? styles.focusedInput : styles.unfocusedInput,
                  isTVOS && styles.inputTVOS,
                  fakeSecureTextEntry && styles.fakePassword,
                  {textAlign},
                  inputProps?.style,
                ]}
              />
              {drawOver?.(isActive)}
            </View>
            <FocusableTextInputIcons
              {...{isActive, hasText, validationError, success, testID}}
              {...{clearIcon, clearIconAction, editIndicatorIcon, editIconAction}}
            />
          </Interactive>
        </View>
      </View>
    </ScrollView>
  );
}
FocusableTextInputNative.displayName = 'FocusableTextInputNative';
