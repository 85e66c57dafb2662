/*
 * Shows the code field of the voucher popup, with a remove button beside it on big screens and the
 * reason for a failure beneath. It holds no state: typing and removing both report through the
 * same callback, and the popup decides what a new code means.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../../shared/PaymentText';
import {getVoucherApplicationErrorMessage} from '../../../shared/texts/voucherTexts';
import {VoucherCodeField} from '../VoucherCodeField';

const {margins} = dimensions;

/**
 * The field may shrink below its set width, which leaves room for the remove button in a narrow
 * row.
 */
const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: margins.medium},
  field: {width: isBigScreen ? 600 : 320, flexShrink: 1},
});

interface Props {
  voucherCode: string;
  disabled: boolean;
  /**
   * Means that a voucher is held, which can be true together with an error: a failed activation
   * keeps the voucher.
   */
  success: boolean;
  error: globalThis.Error | undefined;
  onVoucherCodeChange: (code: string) => void;
}

/**
 * An error overrides the success look of the field, but the remove button goes by `success` alone
 * and so stays after a failed activation. Removing sends an empty code, which VoucherPopup treats
 * like any other change of code: the voucher and the error go. On other devices the user gets the
 * same by editing the text.
 */
export function VoucherPopupField({voucherCode, disabled, success, error, onVoucherCodeChange}: Props) {
  const {t} = useTranslation();
  return (
    <>
      <View style={styles.row}>
        <View style={styles.field}>
          <VoucherCodeField
            code={voucherCode}
            disabled={disabled}
            success={success && !error}
            validationError={error}
            onChangeText={onVoucherCodeChange}
          />
        </View>
        {isBigScreen && success && (
          <ZelvoButton
            text={t('payments.vouchers.remove')}
            theme={ZelvoButtonTheme.Destructive}
            size={ButtonSize.M}
            disabled={disabled}
            onPress={() => onVoucherCodeChange('')}
          />
        )}
      </View>
      {error && (
        <PaymentText centered error textType={TextType.Body} testID="text_voucher_result">
          {getVoucherApplicationErrorMessage(error, t)}
        </PaymentText>
      )}
    </>
  );
}
