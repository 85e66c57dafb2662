import type {ConfirmCardPaymentData, Stripe as StripeKit} from '@stripe/stripe-js';
import {Error, ErrorType} from '@/foundation/core/errors';
import {toMember} from '@/foundation/utils/json';
import {StripeError} from '@/mw/model/commerce/StripeError';

interface KitError {
  type: string;
  code?: string | undefined;
  decline_code?: string | undefined;
  message?: string | undefined;
}

/** The kit has more codes than the application names; the texts know them all the same. */
export const toStripeError = ({type, code, decline_code, message = ''}: KitError): StripeError =>
  new StripeError(message, toMember(code), toMember(type), decline_code);

const undecided = () =>
  new Error(ErrorType.TransactionNotFinalized, 'The bank has not decided on the payment');

/**
 * Rejects with a `StripeError` when the bank has taken nothing, and with `TransactionNotFinalized` when nobody
 * can tell.
 */
export async function confirmCardPayment(
  kit: StripeKit,
  clientSecret: string,
  card: NonNullable<ConfirmCardPaymentData['payment_method']>,
): Promise<void> {
  const {error} = await kit.confirmCardPayment(clientSecret, {payment_method: card});
  if (!error) return;
  const isAnswerLost = error.type === 'api_connection_error' || error.type === 'api_error';
  const isRepeated = error.code === 'payment_intent_unexpected_state';
  if (isAnswerLost || isRepeated) {
    const status = (await kit.retrievePaymentIntent(clientSecret).catch(() => undefined))?.paymentIntent
      ?.status;
    if (status === 'succeeded' || status === 'requires_capture') return;
    if (status === 'processing' || !status) throw undecided();
  }
  throw toStripeError(error);
}

export async function retrieveLastPaymentError(
  kit: StripeKit,
  clientSecret: string,
): Promise<StripeError | undefined> {
  const {error, paymentIntent} = await kit.retrievePaymentIntent(clientSecret);
  if (error) throw toStripeError(error);
  return paymentIntent.last_payment_error ? toStripeError(paymentIntent.last_payment_error) : undefined;
}
