/*
 * Draws a voucher code as plain text in a box that borrows the look of the focusable inputs. The
 * static styles set the size and a transparent border, and the themed styles are laid over them,
 * so a result can colour the box. Error wins where both flags are set: its style comes later in
 * the array and it picks the icon.
 */
import {View} from 'react-native';
import {
  focusableTextInputStylesUpdater,
  getFocusableTextInputStyles,
  InputIcon,
  InputIconType,
} from '@/components/kit/inputs';
import {createStyles, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '../../shared/PaymentText';
import {voucherInputDimensions} from './voucherInputDimensions';

const {touchable} = getFocusableTextInputStyles(voucherInputDimensions);

/**
 * The border settings follow the spread, so they override any that `touchable` brings.
 */
const styles = createStyles({
  box: {...touchable, borderWidth: voucherInputDimensions.statusBorder, borderColor: 'transparent'},
  code: {flex: 1},
});

/** Looks like the field of a code, but takes none. */
export function VoucherCodeBox({
  code,
  success = false,
  error = false,
}: {
  code: string;
  success?: boolean;
  error?: boolean;
}) {
  const input = useStyles(focusableTextInputStylesUpdater);
  return (
    <View
      style={[
        styles.box,
        input.unfocusedTouchable,
        success && input.inputStatusSuccess,
        error && input.inputStatusError,
      ]}
    >
      <PaymentText
        centered
        textType={TextType.Input}
        numberOfLines={1}
        style={[styles.code, error && input.focusedInput]}
      >
        {code}
      </PaymentText>
      {(success || error) && (
        <InputIcon type={error ? InputIconType.ValidationError : InputIconType.Success} />
      )}
    </View>
  );
}
