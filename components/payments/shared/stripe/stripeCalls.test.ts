import type {Stripe as StripeKit} from '@stripe/stripe-js';
import {expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {fake} from '@/testing/fake';
import {confirmCardPayment} from './stripeCalls';

const lost = {type: 'api_connection_error'};
const undecided = {type: ErrorType.TransactionNotFinalized};

it.each<[object, string | undefined, object | undefined]>([
  [
    {type: 'card_error', code: 'card_declined', decline_code: 'lost_card'},
    undefined,
    {code: 'card_declined', declineCode: 'lost_card'},
  ],
  [lost, 'succeeded', undefined],
  [lost, 'requires_payment_method', lost],
  [lost, 'processing', undecided],
  [lost, undefined, undecided],
  [{type: 'invalid_request_error', code: 'payment_intent_unexpected_state'}, 'succeeded', undefined],
  [{type: 'invalid_request_error', code: 'payment_intent_unexpected_state'}, undefined, undecided],
])('after %o with the payment %s', async (error, status, rejection) => {
  const kit = fake<StripeKit>({
    confirmCardPayment: vi.fn().mockResolvedValue({error}),
    retrievePaymentIntent: vi.fn().mockResolvedValue(status ? {paymentIntent: {status}} : {error: lost}),
  });
  const confirmation = confirmCardPayment(kit, 'secret', 'pm_42');
  await (rejection
    ? expect(confirmation).rejects.toMatchObject(rejection)
    : expect(confirmation).resolves.toBeUndefined());
});
