import {VoucherDiscountType} from '@/foundation/domain';
import {
  toAmount,
  toNumber,
  toObject,
  toOptionalNumber,
  toOptionalText,
  toText,
} from '@/foundation/utils/json';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import type {UserSubscriptionVoucher} from '@/mw/model/commerce/UserSubscriptionObject';
import {badResponse} from './badResponse';

const commonDetailsFromJson = (json: unknown): Omit<VoucherDetails, 'discountType' | 'currency'> => {
  const details = toObject(json);
  return {
    amount: toAmount(details['amount']),
    discountValue: toAmount(details['discountValue']),
    freeTrialDays: toNumber(details['freeTrialDays']),
    lostAmount: toNumber(details['lostAmount']),
    recurring: details['recurring'] === true,
    discountedBillings: toOptionalNumber(details['discountedBillings']),
  };
};

export const VoucherDetailsMapper = {
  voucherDetailsFromJson(json: unknown): VoucherDetails {
    const {discountType} = toObject(json);
    switch (discountType) {
      case VoucherDiscountType.Amount:
        return VoucherDetailsMapper.amountVoucherDetailsFromJson(json);
      case VoucherDiscountType.Percentage:
        return VoucherDetailsMapper.percentageVoucherDetailsFromJson(json);
      default:
        throw badResponse(`Unsupported discount type ${String(discountType)}`);
    }
  },

  amountVoucherDetailsFromJson(json: unknown): VoucherDetails {
    const currency = toText(toObject(json)['currency']);
    if (!currency) throw badResponse('Missing currency for amount discount type');
    return {...commonDetailsFromJson(json), discountType: VoucherDiscountType.Amount, currency};
  },

  percentageVoucherDetailsFromJson: (json: unknown): VoucherDetails => ({
    ...commonDetailsFromJson(json),
    discountType: VoucherDiscountType.Percentage,
  }),

  userSubscriptionVoucherFromJson(json: unknown): UserSubscriptionVoucher {
    const {code, discountedPrice, discountedUntil} = toObject(json);
    return {
      code: toText(code),
      discountedPrice: toOptionalNumber(discountedPrice),
      discountedUntil: toOptionalText(discountedUntil),
    };
  },

  userSubscriptionVoucherFromRedeemVoucherResponse: (json: unknown): UserSubscriptionVoucher =>
    VoucherDetailsMapper.userSubscriptionVoucherFromJson(toObject(json)['voucher']),
};
