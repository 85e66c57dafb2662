/*
 * Turns an order and its product into the texts of the details views. The formatters answer with
 * an empty string when a value is missing, and getPaymentRows relies on that to leave out the
 * date. Its rows carry either a ready text or an order status, which the view has to render
 * itself.
 */
import type {TFunction} from 'i18next';
import {formatSubscriptionDuration} from '@/components/payments/shared/texts/durations';
import {formatCurrency} from '@/components/payments/shared/texts/formatCurrency';
import {mapPaymentMethodIdToPaymentMethodType} from '@/components/payments/shared/texts/paymentMethods';
import {getPaymentTypeDescription} from '@/components/payments/shared/texts/subscriptionTexts';
import {DateUtils} from '@/foundation/core/dates';
import type {OrderStatus} from '@/foundation/domain';
import {getLongestSynopsis} from '@/foundation/media/subtypes';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {mw} from '@/mw/mw';
import type {OrderedProduct} from './useOrderDetails';

export interface PaymentRow {
  description: string;
  value?: string | undefined;
  orderStatus?: OrderStatus | undefined;
}

/**
 * Price and currency must both be there for currency formatting. A price of 12 without a currency
 * gives "12", a price of 0 gives "0" and no price gives an empty text.
 */
export const formatOrderPrice = ({price, currency}: OrderListItem): string =>
  price && currency ? formatCurrency(price, currency) : String(price ?? '');

export const formatOrderDate = ({creationDate}: OrderListItem): string =>
  creationDate ? DateUtils.formatDate(creationDate, mw.configuration.dateFormat) : '';

export function getDescription({contentsTitles, description, events}: OrderedProduct): string {
  // The first title wins even when it has no synopsis: the text is then empty, and the product's
  // own description is not consulted. Without titles, an empty description falls through to the
  // first event.
  const title = contentsTitles?.[0];
  if (title) return title.metadata?.longSynopsis ?? '';
  return description || getLongestSynopsis(events?.[0]?.title?.metadata);
}

/** What the details of a plan's order say of its payment. */
export function getPaymentRows(
  item: OrderListItem,
  billingPeriod: string | undefined,
  t: TFunction,
): PaymentRow[] {
  const {order} = item;
  // Strictly zero: an order without a price does not count as free.
  const freePlan = item.price === 0;
  const period = billingPeriod ? ` / ${formatSubscriptionDuration(billingPeriod, t)}` : '';
  const date = formatOrderDate(item);
  const paymentType =
    order?.paymentMethodId &&
    getPaymentTypeDescription({
      freePlan,
      paymentMethodType: mapPaymentMethodIdToPaymentMethodType(order.paymentMethodId),
      t,
    });
  // The row for price and billing period is always present; the others appear only when the order
  // has something to say.
  return [
    ...(order ? [{description: t('payments.orderDetails.status'), orderStatus: order.orderStatus}] : []),
    {
      description: t('payments.orderDetails.priceAndBillingPeriod'),
      value: freePlan ? t('subscription.tile.free') : formatOrderPrice(item) + period,
    },
    ...(date ? [{description: t('payments.orderDetails.date'), value: date}] : []),
    ...(paymentType ? [{description: t('common.payment'), value: paymentType}] : []),
  ];
}
