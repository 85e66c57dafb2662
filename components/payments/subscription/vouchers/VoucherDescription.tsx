/*
 * Turns a voucher into up to three centred lines: its main effect, the amount that would be lost,
 * and the extra free days. The main line comes from getVoucherDescription, which may give an empty
 * string, as the other two do when they don't apply.
 */
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {TextType} from '@/components/kit/text';
import {VoucherDiscountType} from '@/foundation/domain';
import {useDateFormatter} from '@/foundation/hooks';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import type {VoucherReference} from '@/mw/commerce/VoucherReference';
import {PaymentText} from '../../shared/PaymentText';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {getVoucherDescription} from './voucherDescriptions';

interface Props {
  voucher: VoucherDetails | undefined;
  voucherReference: VoucherReference;
  currentSubscriptionEndDate?: Date | undefined;
  style?: StyleProp<ViewStyle>;
}

/** What a voucher will do. */
export function VoucherDescription({voucher, voucherReference, currentSubscriptionEndDate, style}: Props) {
  const {t} = useTranslation();
  const {formatDate} = useDateFormatter();
  if (!voucher) return null;
  // The voucher's own currency comes first; the reference's is used only when that is undefined.
  const {discountType, lostAmount, currency = voucherReference.currency, freeTrialDays} = voucher;
  // A lost amount of zero adds no line, and the sign is dropped, so -5 is shown as 5.
  const texts = [
    getVoucherDescription({voucher, voucherReference, currentSubscriptionEndDate, formatDate, t}),
    discountType === VoucherDiscountType.Amount && lostAmount
      ? t('payments.vouchers.lostAmountMessage', {lostAmount: formatCurrency(Math.abs(lostAmount), currency)})
      : '',
    freeTrialDays ? t('payments.vouchers.extraFreeDaysMessage', {freeTrialDays}) : '',
  ];
  // Empty texts are filtered out here, so a line that doesn't apply leaves no blank element
  // behind.
  return (
    <View style={style}>
      {texts.filter(Boolean).map(text => (
        <PaymentText key={text} centered textType={TextType.SubscriptionChangeInfo}>
          {text}
        </PaymentText>
      ))}
    </View>
  );
}
