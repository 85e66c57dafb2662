/*
 * Shows the one-line outcome of applying a code, in the success colour of the input's border or in
 * the error colour.
 */
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {errorTextColor} from '../../shared/PaymentText';

/**
 * `text` already carries the success colour, so `error` has to come after it in the style array to
 * replace it.
 */
const stylesUpdater = new StylesUpdater(({focusableTextInput: {border}}) =>
  createStyles({
    text: {textAlign: 'center', marginTop: dimensions.margins.xsmall, color: border.success},
    error: {color: errorTextColor},
  }),
);

export function VoucherInputResultDescription({message, error = false}: {message: string; error?: boolean}) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoText
      textType={isBigScreen ? TextType.Validation : TextType.Callout}
      style={[styles.text, error && styles.error]}
      testID="text_voucher_result"
    >
      {message}
    </ZelvoText>
  );
}
