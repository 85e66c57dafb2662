/*
 * Lays out a selector as a row: an arrow button, the value in a bordered box, and another arrow
 * button. It keeps no state; the text, the disabled flags and the step actions all come in as
 * props, and the presses go straight back through them.
 */
import {View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {ArrowButtonGrosso} from './ArrowButtonGrosso';
import {arrowSelector, ArrowButtonType} from './arrowSelector';
import type {ArrowSelectorViewProps} from './ArrowSelectorProps';

const {buttons, margins, maxRadius, opacity} = dimensions;
/**
 * The box has this width unless the owner gives another. It does not depend on the text, so
 * stepping from a short value to a long one leaves the box as it is, and the text stays on one
 * line.
 */
const defaultWidth = 280;

/**
 * The styles are made inside the updater because the colours of the text and of the box's border
 * come from the theme.
 */
const stylesUpdater = new StylesUpdater(({arrowSelector: {text}, button}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: arrowSelector.height,
      borderRadius: RADIUS,
      overflow: 'hidden',
    },
    value: {
      height: arrowSelector.height,
      marginHorizontal: margins.large,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: maxRadius,
      borderWidth: buttons.selectedBorderWidth,
      borderColor: button.primary.text.unfocused,
    },
    text: {color: text, textAlign: 'center'},
    disabled: {opacity: opacity.low},
  }),
);

/** For the remote control: only the arrows take the focus. */
export function ArrowSelectorGrosso({
  text,
  disabled,
  leftDisabled,
  rightDisabled,
  onLeftPress,
  onRightPress,
  textFieldWidth: width = defaultWidth,
  displayOnlyArrows = false,
  style,
}: ArrowSelectorViewProps) {
  // The disabled style below dims the value box only. Each arrow dims itself by its own flag, so
  // at the first value the left arrow fades while the text keeps its full strength.
  const styles = useStyles(stylesUpdater);
  return (
    <FocusParent style={style}>
      <View style={styles.row}>
        <ArrowButtonGrosso type={ArrowButtonType.Left} disabled={leftDisabled} onPress={onLeftPress} />
        {!displayOnlyArrows && (
          <View style={[styles.value, {width}, disabled && styles.disabled]}>
            <ZelvoText numberOfLines={1} textType={TextType.GuardTime} style={styles.text}>
              {text}
            </ZelvoText>
          </View>
        )}
        <ArrowButtonGrosso type={ArrowButtonType.Right} disabled={rightDisabled} onPress={onRightPress} />
      </View>
    </FocusParent>
  );
}
