import {mw} from '@/mw/mw';
import {isOutcomeUnknown} from '@/mw/payment/paymentOutcome';
import type {StripeWithoutUiHandle} from '@/mw/payment/subscription/StripeWithoutUiHandle';

/**
 * Lets the card holder confirm a payment that his bank holds back. Answers false while the bank has said neither yes
 * nor no; whatever fails before it is asked is a failure.
 */
export async function confirmHeldPayment(
  stripe: Pick<StripeWithoutUiHandle, 'confirmCardPayment'>,
  userSubscriptionId: string,
  cardExternalId: string | Promise<string>,
): Promise<boolean> {
  const [paymentMethodId, clientSecret] = await Promise.all([
    cardExternalId,
    mw.payment.getStripeClientSecret(userSubscriptionId),
  ]);
  try {
    await stripe.confirmCardPayment({clientSecret, paymentMethodId});
    return true;
  } catch (error) {
    if (isOutcomeUnknown(error)) return false;
    throw error;
  }
}
