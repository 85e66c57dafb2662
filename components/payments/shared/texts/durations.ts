/*
 * Turns rental periods, billing periods and discount dates into translated labels. Rental labels
 * take their period from the best offer that can be paid.
 */
import type {TFunction} from 'i18next';
import {DateUtils} from '@/foundation/core/dates';
import {parseDuration} from '@/mw/commerce/durations';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import {getBestOffer} from './bestOffers';

/** In the largest unit of which there is a whole one. */
export function formatRentalDuration(period: number, t: TFunction): string {
  // Units are cut off, not rounded: 36 hours read as 1 day and 90 minutes as 1 hour. Less than a
  // minute gives 0 minutes.
  const days = Math.trunc(period / DateUtils.msInDay);
  if (days) return t('payments.dialog.rentalExpiresDays', {count: days});
  const hours = Math.trunc(period / DateUtils.msInHour);
  if (hours) return t('payments.dialog.rentalExpiresHours', {count: hours});
  return t('payments.dialog.rentalExpiresMinutes', {count: Math.trunc(period / DateUtils.msInMin)});
}

export function getRentalDurationLabel(t: TFunction, product?: Pick<Product, 'offers'>): string {
  // No product, no payable offer and a period of 0 all end in an empty label.
  const period = product && getBestOffer(product.offers)?.rentalPeriod;
  return period ? formatRentalDuration(period, t) : '';
}

export function formatSubscriptionDuration(billingPeriod: string, t: TFunction): string {
  const {count, unit} = parseDuration(billingPeriod);
  // The unit becomes part of the translation key, so each unit parseDuration can return needs its
  // own text.
  return t(`payments.dialog.subscriptionExpires${unit}`, {count});
}

export const formatDiscountDuration = (t: TFunction, date: Date | string): string =>
  t('subscription.voucher.discountedUntil', {
    until: DateUtils.formatDate(new Date(date), mw.configuration.dateFormat),
  });
