import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

const TAG = 'PaymentStageCleanupUtils';
const logAs = (message: string) => (error: unknown) => Log.error(TAG, message, describeError(error));

async function deleteRemovableCards(): Promise<void> {
  const cards = await mw.payment.getRemovableCards();
  if (cards.length === 0) return;
  const result = await mw.payment.deleteCustomerPaymentMethods(cards.map(({id}) => id));
  for (const entry of result?.failedPaymentMethods ?? [])
    Log.error(TAG, 'deleteAllCustomerPaymentMethods: error deleting customer payment method', entry);
}

async function withdraw(userSubscription: UserSubscriptionObject): Promise<void> {
  const {orderStatus} = userSubscription.order;
  if (orderStatus === OrderStatus.Unpaid)
    await mw.subscriptions.cancelUnpaidUserSubscription(userSubscription);
  else if (orderStatus === OrderStatus.Canceled && !userSubscription.revoked)
    await mw.subscriptions.revokeSubscription(userSubscription);
}

export const cleanupCustomerPaymentMethods = (): Promise<void> =>
  deleteRemovableCards().catch(logAs('cleanupCustomerPaymentMethods: error deleting unused payment methods'));

/** Withdraws what a failed or abandoned purchase has left behind. Never rejects. */
export async function cleanupMainUserSubscriptions(): Promise<void> {
  await mw.subscriptions
    .getMainUserSubscriptions()
    .then(all =>
      Promise.all(
        all.map(each =>
          withdraw(each).catch(
            logAs(`cancelUserSubscription: error cancelling user subscription ${each.id}`),
          ),
        ),
      ),
    )
    .catch(logAs('cleanupMainUserSubscriptions: error canceling user subscriptions'));
  await deleteRemovableCards().catch(
    logAs('cleanupMainUserSubscriptions: error deleting unused payment methods'),
  );
}
