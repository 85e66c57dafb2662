import {
  toAmount,
  toArray,
  toMember,
  toNumber,
  toObject,
  toOptionalNumber,
  toText,
} from '@/foundation/utils/json';
import {
  AmountDiscountVoucher,
  GiftVoucher,
  PercentageDiscountVoucher,
  type DiscountVoucherInit,
  type Voucher,
} from '@/mw/commerce/Voucher';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {badResponse} from './badResponse';

export const VoucherMapper = {
  voucherFromJson(code: string, json: unknown): Voucher {
    const {discountType} = toObject(json);
    switch (discountType) {
      case 'amount':
        return VoucherMapper.amountDiscountVoucherFromJson(code, json);
      case 'percentage':
        return VoucherMapper.percentageDiscountVoucherFromJson(code, json);
      case 'product_gift_code':
        return VoucherMapper.giftVoucherFromJson(code, json);
      default:
        throw badResponse(`Unsupported discount type ${String(discountType)}`);
    }
  },

  amountDiscountVoucherFromJson(code: string, json: unknown): AmountDiscountVoucher {
    const discountCurrency = toText(toObject(json)['discountCurrency']);
    if (!discountCurrency) throw badResponse('Missing currency for amount discount type');
    return new AmountDiscountVoucher({
      ...VoucherMapper.discountVoucherInitParamsFromJson(code, json),
      discountCurrency,
    });
  },

  percentageDiscountVoucherFromJson: (code: string, json: unknown): PercentageDiscountVoucher =>
    new PercentageDiscountVoucher(VoucherMapper.discountVoucherInitParamsFromJson(code, json)),

  discountVoucherInitParamsFromJson(code: string, json: unknown): DiscountVoucherInit {
    const voucher = toObject(json);
    return {
      code,
      productIds: toArray(voucher['productIds']).map(toText),
      paymentMethodsIds: toArray(voucher['paymentMethodIds']).map(toMember<PaymentMethodId>),
      discountValue: toAmount(voucher['discountValue']),
      recurring: voucher['recurring'] === true,
      discountedBillings: toOptionalNumber(voucher['discountedBillings']),
      freeTrialDays: toNumber(voucher['freeTrialDays']),
    };
  },

  giftVoucherFromJson(code: string, json: unknown): GiftVoucher {
    const {productIds, discountedBillings: billings} = toObject(json);
    const [productId, ...others] = toArray(productIds).map(toText);
    const discountedBillings = toNumber(billings);
    if (!productId || others.length > 0) throw badResponse('One product ID was expected for gift voucher');
    if (discountedBillings < 1) {
      throw badResponse('Discounted billings must be greater than or equal 1 for gift voucher');
    }
    return new GiftVoucher({code, productId, discountedBillings});
  },
};
