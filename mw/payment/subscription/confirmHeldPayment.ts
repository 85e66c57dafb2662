import {mw} from '@/mw/mw';
import {openPurchases} from '../openPurchases';
import type {StripeWithoutUiHandle} from './StripeWithoutUiHandle';

/**
 * Lets the card holder confirm what is owed for a subscription: with whichever card, that is one purchase. Rejects with
 * `TransactionNotFinalized` while nobody knows whether his bank has paid.
 */
export async function confirmHeldPayment(
  stripe: Pick<StripeWithoutUiHandle, 'confirmCardPayment'>,
  userSubscriptionId: string,
  card: {id: number; externalId: string},
): Promise<void> {
  const clientSecret = await mw.payment.getStripeClientSecret(userSubscriptionId);
  await openPurchases.send(
    {kind: 'card', id: userSubscriptionId, target: String(card.id), told: 'open'},
    () => stripe.confirmCardPayment({clientSecret, paymentMethodId: card.externalId}),
    // The bank may have the money before the back office hears of it.
    () => ({outcome: 'processing'}),
  );
}
