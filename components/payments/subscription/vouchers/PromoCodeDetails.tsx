/*
 * Shows a voucher code with its outcome and, below it, the description of the voucher. A single
 * refusal text drives everything: when it is empty the code counts as accepted, otherwise the box
 * and the message turn into an error.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {VoucherCodeBox} from './VoucherCodeBox';
import {VoucherDescription} from './VoucherDescription';
import {VoucherInputResultDescription} from './VoucherInputResultDescription';

const styles = createStyles({
  details: {gap: dimensions.margins.small},
  code: isBigScreen ? {width: 460, alignSelf: 'center'} : {},
});

/** The voucher of an order, or why it was refused. */
export function PromoCodeDetails({
  voucher,
  refusal = '',
  style,
}: {
  voucher: ProductVoucherInfo;
  /**
   * Leaving it out and passing an empty string mean the same: accepted.
   */
  refusal?: string | undefined;
  style?: StyleProp<ViewStyle>;
}) {
  const {t} = useTranslation();
  // On a small screen an accepted code gets no message, only the box in its success state. A
  // refusal is spelled out on every screen.
  return (
    <View style={[styles.details, style]}>
      <View style={styles.code}>
        <VoucherCodeBox success={!refusal} error={refusal !== ''} code={voucher.code} />
        {(isBigScreen || refusal !== '') && (
          <VoucherInputResultDescription
            message={refusal || t('payments.vouchers.promoCodeActivated')}
            error={refusal !== ''}
          />
        )}
      </View>
      <VoucherDescription voucher={voucher.details} voucherReference={voucher.reference} />
    </View>
  );
}
