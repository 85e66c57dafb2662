/*
 * A check box that keeps its own state, so a press shows at once, and then reports the new state
 * to the caller. A change of `selected` from outside replaces that state. Without `onPress` it is
 * a plain view that can't be toggled.
 */
import {memo} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useChangeEffect, useDebounce, useFunction, useSynchronizedState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const {padding} = dimensions.checkbox;

/**
 * `border` and `check` are bare colours, not styles: one becomes a border colour, the other goes
 * to the icon.
 */
export const stylesUpdater = new StylesUpdater(({button, checkbox}) =>
  createStyles({
    box: {
      ...defaultStyles.noOutline,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 3,
      borderWidth: 1,
      padding,
    },
    filled: {backgroundColor: checkbox.background},
    disabled: {opacity: dimensions.opacity.xlow},
    focused: {borderWidth: 4, borderColor: button.primary.background.selected},
    border: checkbox.icon.unfocused,
    check: checkbox.icon.focused,
  }),
);

interface Props {
  selected?: boolean | undefined;
  /** Hears the new state; without it the box only shows its own. */
  onPress?: ((checked: boolean) => void) | undefined;
  disabled?: boolean | undefined;
  borderColor?: string | undefined;
  /** Of the check mark. */
  size?: number | undefined;
  fill?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

export const Checkbox = memo(function Checkbox({
  selected = false,
  onPress,
  disabled = false,
  borderColor,
  size = dimensions.icon.xxsmall,
  fill = false,
  style,
  testID,
}: Props) {
  const styles = useStyles(stylesUpdater);
  const [{state: checked, getStateSync}, setChecked] = useSynchronizedState(selected);
  // Runs only when `selected` changes. A caller that answers a press by leaving `selected` as it
  // was does not undo the toggle.
  useChangeEffect(() => setChecked(selected), [selected]);
  const report = useDebounce((value: boolean) => onPress?.(value), 0);
  // Both reads go through `getStateSync`, since `checked` still holds the value of the last
  // render: the second one must already see the state set just before.
  const toggle = useFunction(() => {
    setChecked(!getStateSync());
    void report(getStateSync());
  });

  // With a size of 16 and a padding of 4 the side is 24. As it is fixed and includes the border,
  // the thicker border under focus does not push the neighbours away.
  const side = size + 2 * padding;
  // `fill` colours the box even while unchecked; the mark still depends on `checked` alone. The
  // caller's style comes last and may replace the size.
  const boxStyle = [
    styles.box,
    {width: side, height: side, borderColor: borderColor ?? styles.border},
    (fill || checked) && styles.filled,
    disabled && styles.disabled,
    style,
  ];
  const mark = checked && <Icon type={IconType.Check} size={size} color={styles.check} />;
  return onPress ? (
    <Interactive
      disabled={disabled}
      onPress={toggle}
      style={boxStyle}
      styleFocused={styles.focused}
      testID={testID}
    >
      {mark}
    </Interactive>
  ) : (
    <View style={boxStyle} testID={testID}>
      {mark}
    </View>
  );
});
Checkbox.displayName = 'Checkbox';
