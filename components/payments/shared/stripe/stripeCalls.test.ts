/*
 * Checks how confirmCardPayment settles when the first answer is an error. Each row gives that
 * error, the payment as read before the attempt, the payment as read afterwards, and the expected
 * rejection, where undefined means success. The fake kit replays the two readings in that order,
 * so the cases depend on the earlier reading being requested first.
 */
import type {PaymentIntent, Stripe as StripeKit} from '@stripe/stripe-js';
import {expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {fake} from '@/testing/fake';
import {confirmCardPayment} from './stripeCalls';

const declined = {type: 'card_error', code: 'card_declined', decline_code: 'lost_card'} as const;
/**
 * The answer got lost, so the payment itself has to be read to learn the outcome.
 */
const lost = {type: 'api_connection_error'};
/**
 * The payment was not in a state to be confirmed, perhaps because an earlier attempt went through,
 * so this too leads to a second reading.
 */
const repeated = {type: 'invalid_request_error', code: 'payment_intent_unexpected_state'};
const undecided = {type: ErrorType.TransactionNotFinalized};
/**
 * The expected error uses declineCode, the application's spelling of Stripe's decline_code.
 */
const refused = {code: 'card_declined', declineCode: 'lost_card'};

type Intent = Partial<Pick<PaymentIntent, 'status' | 'last_payment_error'>>;
const unpaid: Intent = {status: 'requires_payment_method'};
const failed: Intent = {...unpaid, last_payment_error: declined};

it.each<[object, Intent | undefined, Intent | undefined, object | undefined]>([
  [declined, unpaid, failed, refused],
  [lost, unpaid, {status: 'succeeded'}, undefined],
  [lost, unpaid, {status: 'processing'}, undecided],
  [lost, unpaid, undefined, undecided],
  [lost, unpaid, unpaid, undecided],
  [lost, unpaid, {status: 'requires_action'}, undecided],
  [lost, unpaid, failed, refused],
  [lost, unpaid, {status: 'canceled'}, {type: 'invalid_request_error'}],
  // It was refused before.
  [lost, failed, failed, undecided],
  // Nobody could say whether it was.
  [lost, undefined, failed, undecided],
  [repeated, unpaid, {status: 'succeeded'}, undefined],
  [repeated, unpaid, undefined, undecided],
])('after %o with a payment that was %o and is %o', async (error, before, now, rejection) => {
  // An undefined payment stands for a reading that failed as well.
  const answer = (paymentIntent?: Intent) => (paymentIntent ? {paymentIntent} : {error: lost});
  const kit = fake<StripeKit>({
    confirmCardPayment: vi.fn().mockResolvedValue({error}),
    retrievePaymentIntent: vi.fn().mockResolvedValueOnce(answer(before)).mockResolvedValue(answer(now)),
  });
  const confirmation = confirmCardPayment(kit, 'secret', 'pm_42');
  await (rejection
    ? expect(confirmation).rejects.toMatchObject(rejection)
    : expect(confirmation).resolves.toBeUndefined());
});
