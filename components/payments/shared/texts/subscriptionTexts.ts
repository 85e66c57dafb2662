/*
 * Words the facts of a user's subscription: its billing period, its price and how it is paid. Free
 * plans are dealt with first in each function, since they get fixed texts whatever dates, price or
 * payment method come with them.
 */
import type {TFunction} from 'i18next';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {formatCurrency} from './formatCurrency';
import {getPaymentMethodTypeDescriptionKey} from './paymentMethods';

interface Subject {
  userSubscription: UserSubscriptionObject;
  t: TFunction;
}

/** Nothing for a plan that tells no dates. */
export function getBillingPeriodDescription({
  userSubscription,
  formatDate,
  t,
}: Subject & {formatDate: (date: string) => string}): string | undefined {
  if (userSubscription.isFree()) return t('subscription.unlimitedBillingPeriod');
  const {startTime, endTime} = userSubscription;
  // Both ends are needed for the sentence, and an empty string counts as missing just as undefined
  // does.
  if (!startTime || !endTime) return undefined;
  return t('subscription.billingPeriod', {start: formatDate(startTime), end: formatDate(endTime)});
}

export function getFormattedPrice({userSubscription, t}: Subject): string | undefined {
  if (userSubscription.isFree()) return t('subscription.tile.free');
  const price = userSubscription.getPrice();
  // A price of 0 on a plan that is not free gives undefined, not a formatted zero.
  return price ? formatCurrency(price, userSubscription.order.currency) : undefined;
}

export function getPaymentTypeDescription({
  freePlan,
  paymentMethodType,
  t,
}: {
  freePlan?: boolean | undefined;
  paymentMethodType?: PaymentMethodType | undefined;
  t: TFunction;
}): string {
  if (freePlan) return t('subscription.result.paymentTypes.none');
  // A missing type and a type without a description both end in '', so the caller can always
  // render the result.
  const key = paymentMethodType && getPaymentMethodTypeDescriptionKey(paymentMethodType);
  return key ? t(key) : '';
}
