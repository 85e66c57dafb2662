/*
 * Sets up the shared text input for voucher codes: centred, in capitals, without autocorrection,
 * its text held by the caller through `code`.
 */
import {FocusableTextInput, type FocusableTextInputProps} from '@/components/kit/inputs';
import {isBigScreen} from '@/foundation/platform';
import {clearVoucherCode} from '../../shared/texts/voucherTexts';
import {voucherInputDimensions} from './voucherInputDimensions';

/**
 * `inputProps` is withheld because a caller's object, spread last, would replace the whole one
 * below and lose the controlled value.
 */
type Props = Omit<FocusableTextInputProps, 'initialValue' | 'inputProps'> & {code: string};

/** The field into which a code is typed. */
export const VoucherCodeField = ({code, ...props}: Props) => (
  <FocusableTextInput
    textAlign="center"
    onBlurTextProcessor={clearVoucherCode}
    customDimensions={isBigScreen ? voucherInputDimensions : undefined}
    inputProps={{value: code, autoCapitalize: 'characters', autoCorrect: false}}
    testID="input_voucher_code"
    {...props}
  />
);
