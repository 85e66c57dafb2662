/*
 * Builds the sentence that tells what a voucher does to a plan. getVoucherDescription picks the
 * gift or the discount text by the voucher's details; both take the plan's name and billing period
 * from the reference.
 */
import type {TFunction} from 'i18next';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import {getVoucherDiscountEndDate} from '@/mw/commerce/durations';
import {isGiftVoucherDetails} from '@/mw/commerce/Voucher';
import type {VoucherReference} from '@/mw/commerce/VoucherReference';
import {formatCurrency} from '../../shared/texts/formatCurrency';

interface DiscountSubject {
  voucher: VoucherDetails;
  voucherReference: VoucherReference;
  t: TFunction;
}

interface GiftSubject extends DiscountSubject {
  /** Given, the gift extends a subscription. */
  currentSubscriptionEndDate?: Date | undefined;
  formatDate: (date: Date) => string;
}

export function getDiscountVoucherDescription({voucher, voucherReference, t}: DiscountSubject): string {
  const {name: planName, price, currency, nonRecurring, billingPeriod} = voucherReference;
  const prefix = 'payments.vouchers.discountDescription';
  // The voucher's amount is shown as the price to pay, not as a sum taken off.
  const values = {
    planName,
    originalPrice: formatCurrency(price, currency),
    discountedPrice: formatCurrency(voucher.amount, currency),
  };
  if (nonRecurring || !billingPeriod) return t(`${prefix}.nonRecurringSubscription`, values);
  // A voucher that doesn't recur covers one billing. A recurring one with 3 discounted billings
  // gives the limited text with a count of 3; with 0 or no number it gives the unlimited text.
  const billings = voucher.recurring ? voucher.discountedBillings : 1;
  return billings
    ? t(`${prefix}.recurringSubscription.limitedBillingPeriods`, {...values, count: billings, billings})
    : t(`${prefix}.recurringSubscription.unlimitedBillingPeriods`, values);
}

export function getGiftVoucherDescription({
  voucher,
  voucherReference,
  currentSubscriptionEndDate,
  formatDate,
  t,
}: GiftSubject): string {
  const {name: planName, billingPeriod} = voucherReference;
  // An extension is counted from the end of the current subscription, a new plan from now. Without
  // a billing period no end can be worked out, and the empty string returned makes
  // VoucherDescription leave the line out.
  const end =
    billingPeriod &&
    getVoucherDiscountEndDate({voucher, billingPeriod, date: currentSubscriptionEndDate ?? new Date()});
  if (!end) return '';
  const key = currentSubscriptionEndDate ? 'extendSubscription' : 'acquireSubscription';
  return t(`payments.vouchers.giftDescription.${key}`, {planName, endDate: formatDate(end)});
}

export const getVoucherDescription = (subject: GiftSubject): string =>
  isGiftVoucherDetails(subject.voucher)
    ? getGiftVoucherDescription(subject)
    : getDiscountVoucherDescription(subject);
