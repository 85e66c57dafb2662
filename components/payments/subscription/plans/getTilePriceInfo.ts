/*
 * Computes the texts that a tile shows for a price. It sorts the voucher into a gift or a rebate,
 * chooses the discount that applies, finds when that discount ends, and formats the results in the
 * offer's currency. It draws nothing and takes the translator and the current date as arguments,
 * so its result follows from its input.
 */
import type {TFunction} from 'i18next';
import {getVoucherDiscountEndDate} from '@/mw/commerce/durations';
import {isDiscountVoucherDetails, isGiftVoucherDetails} from '@/mw/commerce/Voucher';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {OfferDiscountObject} from '@/mw/model/commerce/OfferDiscountObject';
import type {OfferObject, ReturnPolicy} from '@/mw/model/commerce/OfferObject';
import {formatDiscountDuration, formatSubscriptionDuration} from '../../shared/texts/durations';
import {formatCurrency} from '../../shared/texts/formatCurrency';
import {getFormattedVoucherDiscount} from '../../shared/texts/voucherTexts';

export interface PlanPrice {
  offer: OfferObject;
  billingPeriod?: string | undefined;
  voucher?: ProductVoucherInfo | undefined;
  /** The offer's own. */
  discount?: OfferDiscountObject | undefined;
  discountedUntil?: string | Date | undefined;
  returnPolicy?: ReturnPolicy | undefined;
}

/** The texts of a plan's price, with whatever lowers it. */
export function getTilePriceInfo(
  {offer, billingPeriod, voucher, returnPolicy, ...plan}: PlanPrice,
  t: TFunction,
  now = new Date(),
) {
  const format = (amount: number) => formatCurrency(amount, offer.currency);
  // A voucher's details can serve as a gift or as a discount, and each check leaves the other case
  // undefined.
  const gift = voucher && isGiftVoucherDetails(voucher.details) ? voucher.details : undefined;
  const discountDetails = voucher && isDiscountVoucherDetails(voucher.details) ? voucher.details : undefined;
  // Some codes only give free days.
  const rebate = discountDetails?.amount === offer.price ? undefined : discountDetails;
  // Judged by the list price, not the discounted one. A gift voucher has an amount of its own to
  // show, so it is never labelled free.
  const isFree = !gift && offer.price === 0;
  // A voucher rebate takes precedence over the offer's own discount. With a price of 10, a rebate
  // amount of 6 shows 6 beside a struck 10; an amount of 10 lowers nothing, so the offer's
  // discount is used if there is one.
  const discount = rebate ? {price: rebate.amount, lostAmount: rebate.lostAmount} : plan.discount;

  const voucherPeriod = voucher?.reference.billingPeriod;
  // The end date is counted from now over the voucher's billing period; without a rebate or that
  // period, the plan's own date is taken.
  const discountEnd =
    rebate && voucherPeriod
      ? getVoucherDiscountEndDate({voucher: rebate, billingPeriod: voucherPeriod, date: now})
      : plan.discountedUntil;
  // An end date without a discount gives no text.
  const endText = !isFree && discount && discountEnd ? formatDiscountDuration(t, discountEnd) : '';
  const periodText = !isFree && billingPeriod ? formatSubscriptionDuration(billingPeriod, t) : '';
  // The sign is dropped, so -3 and 3 both warn of 3, while 0 gives no warning.
  const lostAmount = Math.abs(discount?.lostAmount ?? 0);

  return {
    base: format(offer.price),
    discounted: discount?.price,
    formatted: isFree ? t('subscription.tile.free') : format(gift?.amount ?? discount?.price ?? offer.price),
    billingInfo: [periodText, endText].filter(Boolean).join(' '),
    discountInfo: Boolean(endText),
    lostAmountWarning: lostAmount
      ? t('subscription.voucher.lostAmountWarning', {lostAmount: format(lostAmount)})
      : undefined,
    formattedDiscount: rebate && getFormattedVoucherDiscount(rebate),
    returnPolicyPrice: returnPolicy && format(returnPolicy.price),
    returnPolicyPeriod: returnPolicy && formatSubscriptionDuration(returnPolicy.period, t),
  };
}
