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

/** Also while nobody can be asked. */
const read = async (kit: StripeKit, clientSecret: string) =>
  (await kit.retrievePaymentIntent(clientSecret).catch(() => undefined))?.paymentIntent;

/**
 * Rejects with a `StripeError` when the bank has refused this very payment, and with `TransactionNotFinalized` when
 * nobody can tell.
 */
export async function confirmCardPayment(
  kit: StripeKit,
  clientSecret: string,
  card: NonNullable<ConfirmCardPaymentData['payment_method']>,
): Promise<void> {
  // What an earlier try was refused for says nothing of this one.
  const earlier = read(kit, clientSecret);
  const {error} = await kit.confirmCardPayment(clientSecret, {payment_method: card});
  if (!error) return;
  const isAnswerLost = error.type === 'api_connection_error' || error.type === 'api_error';
  if (!isAnswerLost && error.code !== 'payment_intent_unexpected_state') throw toStripeError(error);
  const payment = await read(kit, clientSecret);
  if (payment?.status === 'succeeded' || payment?.status === 'requires_capture') return;
  if (payment?.status === 'canceled') throw toStripeError({type: 'invalid_request_error'});
  const refusal = payment?.last_payment_error;
  const before = await earlier;
  const isNew = before && JSON.stringify(refusal) !== JSON.stringify(before.last_payment_error);
  throw refusal && isNew
    ? toStripeError(refusal)
    : new Error(ErrorType.TransactionNotFinalized, 'The bank has not decided on the payment');
}

export async function retrieveLastPaymentError(
  kit: StripeKit,
  clientSecret: string,
): Promise<StripeError | undefined> {
  const {error, paymentIntent} = await kit.retrievePaymentIntent(clientSecret);
  if (error) throw toStripeError(error);
  return paymentIntent.last_payment_error ? toStripeError(paymentIntent.last_payment_error) : undefined;
}
