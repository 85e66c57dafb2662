/*
 * Stacks a row with the label, and a mark for required entries, on top of a `FocusableTextInput`.
 * Props that it does not use itself go on to that input, so the state of the text and the editing
 * stay there.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {FocusableTextInput} from './FocusableTextInput';
import type {FocusableTextInputProps} from './textInputProps';

const {inputs, margins} = dimensions;

/**
 * The row is inset by `focusBorder`, the same amount as the padding of `container` in
 * `focusableTextInputStyles`, which keeps the label level with the edge of the field.
 */
const stylesUpdater = new StylesUpdater(({input}) =>
  createStyles({
    block: {marginVertical: getValue({mobile: margins.large, defaultValue: margins.xLarge})},
    row: {
      flexDirection: 'row',
      marginHorizontal: inputs.focusBorder,
      marginBottom: getValue({mobile: margins.medium, defaultValue: margins.large}),
    },
    label: {color: input.label},
    mark: {color: input.required},
  }),
);

interface Props extends FocusableTextInputProps {
  label: string;
  style?: StyleProp<ViewStyle>;
  textType?: TextType | undefined;
  /**
   * Only shows the mark; the entry itself is not checked here.
   */
  required?: boolean | undefined;
  requiredMark?: string | undefined;
}

/** A text input under its name. */
export function LabeledTextInput({
  label,
  style,
  textType = TextType.InputLabel,
  required = false,
  requiredMark = '*',
  inputProps,
  ...others
}: Props) {
  const styles = useStyles(stylesUpdater);
  // `style` goes to the outer block, not to the field. The label is also passed as `aria-label`,
  // because nothing else ties the text above to the field; one given in `inputProps` is spread
  // later and wins.
  return (
    <View style={[styles.block, style]}>
      <View style={styles.row}>
        <ZelvoText textType={textType} style={styles.label}>
          {label}
        </ZelvoText>
        {required && (
          <ZelvoText textType={textType} style={styles.mark}>
            {requiredMark}
          </ZelvoText>
        )}
      </View>
      <FocusableTextInput {...others} inputProps={{'aria-label': label, ...inputProps}} />
    </View>
  );
}
LabeledTextInput.displayName = 'LabeledTextInput';
