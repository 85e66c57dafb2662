/*
 * Shows a single row of dates for a subscription, and the first case that applies wins. An unpaid
 * Oxxo order shows when its receipt expires, then a scheduled cancellation shows the end date, and
 * otherwise the start and end of the billing period are shown.
 */
import {useTranslation} from 'react-i18next';
import {useDateFormatter} from '@/foundation/hooks';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {isOxxoUnpaidOrder} from '../../shared/oxxo/isOxxoUnpaidOrder';
import {TextRow} from './rows';

/** The date that matters most for a subscription. */
export function UserSubscriptionBillingDetails({
  userSubscription,
  scheduledToCancel,
}: {
  userSubscription: UserSubscriptionObject;
  scheduledToCancel: boolean;
}) {
  const {t} = useTranslation();
  const {formatDate} = useDateFormatter();
  const {order, paymentInfo, startTime, endTime} = userSubscription;
  // An unpaid Oxxo order whose payment info or receipt is absent leaves this undefined, so the
  // subscription's own dates are used instead.
  const receipt = isOxxoUnpaidOrder(order) ? paymentInfo?.oxxoPaymentInfo : undefined;
  if (receipt)
    return (
      <TextRow label={t('subscription.tile.expirationDate')} value={formatDate(receipt.expirationDate)} />
    );
  if (scheduledToCancel)
    return <TextRow label={t('subscription.tile.scheduledToCancelOn')} value={formatDate(endTime)} />;
  // A plan without an end has no period.
  if (!startTime || !endTime) return null;
  return (
    <TextRow
      label={t('subscription.tile.billingPeriod')}
      value={t('subscription.billingPeriod', {start: formatDate(startTime), end: formatDate(endTime)})}
    />
  );
}
