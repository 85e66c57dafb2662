/*
 * Shows a modal for typing a PIN of up to four digits and hands the entry over when it is
 * confirmed. The keys of the pad and those of the remote control end in the same two functions,
 * which change one synchronized state, and the header draws a dot for each digit. Confirming and
 * cancelling both empty the entry before they call the owner. The state and the key handler belong
 * to an inner component that is mounted only while the keyboard is visible.
 */
import {useEffect, useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {GradientFill} from '@/components/kit/images';
import {Modal, popupGradientUpdater} from '@/components/kit/popups';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useNativeActionHandler, useScreenInfo, useSynchronizedState} from '@/foundation/hooks';
import {KeyState, NativeActionEvent, NativeActions} from '@/foundation/nativeActions';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {keepKeysSecret} from '@/mw/reporting/secretKeys';
import {PinPad} from './PinPad';

/**
 * Digits beyond this are dropped, not shifted in: after 1234 a 5 changes nothing.
 */
const maxLength = 4;
/**
 * Also the fixed height of the row of dots, so the header does not grow with the first digit. Half
 * of it as the radius makes a circle.
 */
const dotSize = isBigScreen ? 12 : 8;
const {medium, large} = dimensions.margins;

/**
 * `lowHeader` and `lowKeys` divide the fixed height of a phone in landscape, 20% and 80%, and have
 * to add up to the whole. The header must drop its minimum for that: at a height of 360 its share
 * is 72, less than the usual 100.
 */
const stylesUpdater = new StylesUpdater(({pinKeyboard, popup}) =>
  createStyles({
    overlay: {alignItems: isPhone ? 'flex-end' : 'center'},
    content: {...defaultStyles.popup, alignSelf: 'stretch', overflow: 'hidden'},
    header: {
      minHeight: isBigScreen ? 150 : 100,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: large,
      backgroundColor: pinKeyboard.headerBackground,
    },
    lowHeader: {minHeight: 0, height: '20%'},
    title: {color: popup.text, textAlign: 'center'},
    message: {color: pinKeyboard.message, textAlign: 'center', minHeight: 26},
    dots: {flexDirection: 'row', height: dotSize, marginTop: medium},
    dot: {
      width: dotSize,
      height: dotSize,
      borderRadius: dotSize / 2,
      marginHorizontal: 2,
      backgroundColor: popup.text,
    },
    keys: {
      alignItems: 'center',
      ...(isBigScreen
        ? {
            paddingHorizontal: 53,
            paddingTop: 38,
            paddingBottom: 41,
            backgroundColor: pinKeyboard.pinPadBackground,
          }
        : {paddingHorizontal: 24, paddingVertical: 32}),
    },
    lowKeys: {height: '80%', paddingVertical: 0},
    cancel: {height: 41, justifyContent: 'center', paddingHorizontal: large},
    cancelText: {color: pinKeyboard.cancel.text},
  }),
);

/**
 * Draws a full button on a big screen and bare text elsewhere, under the same `testID`.
 */
function CancelButton({onPress}: {onPress: () => void}) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const styles = useStyles(stylesUpdater);
  const text = toUpperCase(t('common.cancel'));
  if (isBigScreen) return <ZelvoButton text={text} onPress={onPress} testID="button_cancel" />;
  return (
    <Interactive style={styles.cancel} onPress={onPress} testID="button_cancel">
      <ZelvoText textType={TextType.PinPad} style={styles.cancelText}>
        {text}
      </ZelvoText>
    </Interactive>
  );
}

export interface PinKeyboardProps {
  title: string;
  /**
   * Without a text no line is drawn for it.
   */
  message?: string | undefined;
  visible: boolean;
  /**
   * Called by the cancel button and by the closing of the modal itself, after the entry has been
   * emptied.
   */
  onClose: () => void;
  /** Gets what was entered, however short. */
  onSubmit: (pin: string) => void;
}

function ShownPinKeyboard({title, message, onClose, onSubmit}: PinKeyboardProps) {
  const styles = useStyles(stylesUpdater);
  const gradient = useStyles(popupGradientUpdater);
  const {size, orientation} = useScreenInfo();
  // On a slow device digits and the press that confirms them may come before the next render.
  const [{state: pin, getStateSync: getPin}, setPin] = useSynchronizedState('');

  // Works on the latest entry instead of the rendered one, so two quick presses after 12 give 1234
  // and not 124.
  const addDigit = (digit: number) =>
    setPin(entered => (entered.length < maxLength ? `${entered}${digit}` : entered));
  // On an empty entry this changes nothing.
  const removeDigit = () => setPin(entered => entered.slice(0, -1));
  // The entry is read synchronously and before it is cleared; the other way round the owner would
  // get nothing. Clearing it also lets the viewer start afresh if the keyboard stays open after a
  // wrong PIN.
  const submit = () => {
    const entered = getPin();
    setPin('');
    onSubmit(entered);
  };
  const cancel = () => {
    setPin('');
    onClose();
  };
  // The key that is down at present. A ref, because the next key event may come before a render.
  const heldKey = useRef<NativeActions>(undefined);
  useEffect(keepKeysSecret, []);
  useNativeActionHandler({
    actionType: NativeActionEvent,
    // A held 5 sends several presses: the first finds no held key and adds the digit, the later
    // ones find 5 and add none, and the release clears it, so that 55 can be typed with two
    // presses. Long presses are left out before they touch the held key.
    handler: ({action, keyState}) => {
      // Compared before `heldKey` is set below, or else the first press would count as repeated
      // too.
      if (keyState === KeyState.KeyLongPress) return;
      // A held key comes again and again, but a digit that is held a little long is one digit.
      const isRepeated = heldKey.current === action;
      // The release of another key leaves this alone: with 1 down, then 2 down, letting go of 1
      // still keeps 2 as held.
      if (keyState === KeyState.KeyDown) heldKey.current = action;
      else if (isRepeated) heldKey.current = undefined;
      if (keyState === KeyState.KeyUp) return;
      // Repeats are let through here, so holding the key empties the entry digit by digit.
      if (action === NativeActions.Backspace) removeDigit();
      // The codes of the digits are the digits.
      else if (!isRepeated && action >= NativeActions.Num0 && action <= NativeActions.Num9) addDigit(action);
    },
  });

  // Must agree with the same condition in the pad, whose keys then take their height from this
  // layout.
  const isLow = isPhone && orientation.isLandscape;
  // On a phone the modal takes the full width of the screen.
  const width = isBigScreen ? 560 : isTablet ? 375 : size.width;
  return (
    <Modal
      visible
      onClose={cancel}
      focusEnterStrategy="byPriority"
      style={styles.overlay}
      contentStyle={{width}}
      testID="modal_pinpad"
    >
      <FocusParent enterStrategy="byPriority" style={[styles.content, isLow && {height: size.height}]}>
        <View style={[styles.header, isLow && styles.lowHeader]}>
          <ZelvoText
            textType={isBigScreen ? TextType.LabelMedium : TextType.PinPad}
            style={styles.title}
            testID="pinpad_title"
          >
            {title}
          </ZelvoText>
          {message ? (
            <ZelvoText textType={TextType.PinPadMessage} style={styles.message}>
              {message}
            </ZelvoText>
          ) : null}
          <View style={styles.dots} testID="pinpad_dots">
            {Array.from(pin, (_digit, index) => (
              <View key={index} style={styles.dot} />
            ))}
          </View>
        </View>
        <View style={[styles.keys, isLow && styles.lowKeys]}>
          {!isBigScreen && <GradientFill colors={gradient} />}
          <PinPad focusPriority={1} onNumberPress={addDigit} onBackspace={removeDigit} onSubmit={submit} />
          <CancelButton onPress={cancel} />
        </View>
      </FocusParent>
    </Modal>
  );
}

/** Asks for a PIN, on the screen and by the digits of the remote control. Hidden, it forgets what was entered. */
export const PinKeyboard = (props: PinKeyboardProps) => props.visible && <ShownPinKeyboard {...props} />;
PinKeyboard.displayName = 'PinKeyboard';
