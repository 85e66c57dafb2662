/*
 * Draws twelve keys in rows of three: 1 to 9, then backspace, 0 and confirm. It keeps no digits
 * itself; each press goes straight to a callback, and the owner holds the entry. Each key knows
 * whether it is focused and passes that to the function that draws its content, so that the label
 * or icon changes colour with the background.
 */
import {useState, type ReactNode} from 'react';
import {View} from 'react-native';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLtrRowStyle, useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * Three keys of 30% leave 10% of a row, too little for a fourth, so the wrapping alone makes the
 * rows. In the low layout four rows of 22% take 88% of the height. `icon` and `focused` are plain
 * colours, not styles.
 */
const stylesUpdater = new StylesUpdater(({pinKeyboard, popup}) =>
  createStyles({
    pad: {alignSelf: 'stretch', flexWrap: 'wrap', justifyContent: 'space-between'},
    /** Shares the height that is left. */
    lowPad: {flex: 1},
    key: {
      width: '30%',
      height: isBigScreen ? 85 : 65,
      alignItems: 'center',
      ...(isBigScreen && {marginBottom: 15}),
    },
    lowKey: {height: '22%', flexShrink: 1},
    button: {
      width: isBigScreen ? 100 : '100%',
      height: '100%',
      borderRadius: 8,
      alignItems: 'center',
      justifyContent: 'center',
    },
    focusedButton: {backgroundColor: pinKeyboard.button.focused.background},
    digit: {color: popup.text, textAlign: 'center'},
    icon: pinKeyboard.button.text,
    focused: pinKeyboard.button.focused.text,
  }),
);

interface KeyProps {
  testID: string;
  onPress: () => void;
  /**
   * Decides which key gets the focus when it enters the pad by priority.
   */
  focusPriority?: number;
  isLow: boolean;
  /**
   * A function, since only the key itself knows its focus.
   */
  children: (focused: boolean) => ReactNode;
}

/**
 * On a big screen a press does not dim the key, as the opacity stays at 1; there the background
 * shows where the focus is.
 */
function PinPadKey({testID, onPress, focusPriority, isLow, children}: KeyProps) {
  const styles = useStyles(stylesUpdater);
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.key, isLow && styles.lowKey]}>
      <Interactive
        activeOpacity={isBigScreen ? 1 : undefined}
        focusPriority={focusPriority}
        onFocusStateChanged={setFocused}
        onPress={onPress}
        style={[defaultStyles.noOutline, styles.button, focused && styles.focusedButton]}
        testID={testID}
      >
        {children(focused)}
      </Interactive>
    </View>
  );
}

const iconSize = isBigScreen ? dimensions.icon.small : dimensions.icon.xxsmall;
/**
 * Drawn in this order. 0 is left out because it stands between the two icons of the last row.
 */
const digits = [1, 2, 3, 4, 5, 6, 7, 8, 9];

export interface PinPadProps {
  /**
   * Gets a number from 0 to 9.
   */
  onNumberPress: (digit: number) => void;
  onBackspace: () => void;
  /**
   * Carries no PIN; the owner reads its own entry.
   */
  onSubmit: () => void;
  focusPriority?: number | undefined;
}

/** The keys of a telephone, with one to take back and one to confirm. */
export function PinPad({onNumberPress, onBackspace, onSubmit, focusPriority}: PinPadProps) {
  const styles = useStyles(stylesUpdater);
  // Together with `ignoreRtl` on the icons this keeps the keys in the order of a telephone in
  // languages written from right to left.
  const rowStyle = useLtrRowStyle();
  const {orientation} = useScreenInfo();
  // `lowPad` fills the height that its parent has fixed under the same condition.
  const isLow = isPhone && orientation.isLandscape;

  // Only 1 has the higher priority, so the focus first enters there.
  const drawDigit = (digit: number) => (
    <PinPadKey
      key={digit}
      testID={`button_${digit}`}
      isLow={isLow}
      focusPriority={digit === 1 ? 1 : 0}
      onPress={() => onNumberPress(digit)}
    >
      {focused => (
        <ZelvoText
          textType={TextType.PinPadNumberButton}
          style={[styles.digit, focused && {color: styles.focused}]}
        >
          {String(digit)}
        </ZelvoText>
      )}
    </PinPadKey>
  );
  // Gives no priority, so the icons do not compete with 1 for the first focus.
  const drawIcon = (type: IconType, onPress: () => void) => (
    <PinPadKey testID={`button_${type}`} isLow={isLow} onPress={onPress}>
      {focused => (
        <Icon ignoreRtl type={type} size={iconSize} color={focused ? styles.focused : styles.icon} />
      )}
    </PinPadKey>
  );
  return (
    <FocusParent
      rememberLastFocused
      enterStrategy="byPriority"
      focusPriority={focusPriority}
      style={[styles.pad, rowStyle, isLow && styles.lowPad]}
    >
      {digits.map(drawDigit)}
      {drawIcon(IconType.Backspace, onBackspace)}
      {drawDigit(0)}
      {drawIcon(IconType.ArrowRight, onSubmit)}
    </FocusParent>
  );
}
PinPad.displayName = 'PinPad';
