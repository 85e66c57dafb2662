/*
 * Loads what the receipt needs and then shows either the receipt or a general error popup. The
 * account supplies the email and the unpaid payment the rest. A failure is logged in loadReceipt
 * and passed on, leaving the component without data.
 */
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {OxxoReceiptPopup} from './OxxoReceiptPopup';
import {UnexpectedErrorPopup} from './UnexpectedErrorPopup';

async function loadReceipt(userSubscriptionId: string) {
  try {
    // Both requests run at once, and the failure of either fails the whole load.
    const [account, {id, oxxo, amount, currency}] = await Promise.all([
      mw.customer.getAccount(),
      mw.subscriptions.getOxxoUnpaidPayment(userSubscriptionId),
    ]);
    // Thrown inside the try block, so a payment without OXXO details is logged like a failed
    // request.
    if (!oxxo) throw new globalThis.Error(`No OXXO payment info in subscription payment ${id}`);
    return {
      code: oxxo.reference,
      expirationDate: oxxo.expirationDate,
      userEmail: account.email ?? '',
      price: amount,
      currency,
    };
  } catch (error) {
    Log.error(
      'SubscriptionOxxoReceiptPopup',
      `Error loading data for user subscription ${userSubscriptionId}`,
      describeError(error),
    );
    // Rethrown because swallowing it would make the request look successful.
    throw error;
  }
}

/** The receipt for the unpaid payment of a subscription. */
export function SubscriptionOxxoReceiptPopup({
  userSubscriptionId,
  onClose,
}: {
  userSubscriptionId: string;
  onClose: () => void;
}) {
  // A different subscription id starts a new load.
  const {data, isLoading} = useAsyncRequest(() => loadReceipt(userSubscriptionId), [userSubscriptionId]);
  if (isLoading) return <FullscreenActivityIndicator visible />;
  return data ? <OxxoReceiptPopup {...data} onClose={onClose} /> : <UnexpectedErrorPopup onClose={onClose} />;
}
