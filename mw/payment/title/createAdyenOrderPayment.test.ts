/*
 * Checks which callback hears of the end of an Adyen attempt, and with what error. A mocked
 * startPayment stands in for the payment module and answers with a pending payment unless a test
 * overrides it.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentMethodType, AdyenPaymentResultCode, AdyenResponseError} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {payment} from '../testing/titles';
import {createAdyenOrderPayment} from './createAdyenOrderPayment';
import {PaymentError} from './paymentErrors';

const {Adyen} = PaymentMethodId;
const {Pending, Refused} = AdyenPaymentResultCode;
const entered = {paymentMethod: {type: AdyenPaymentMethodType.Card}};
const undecided = {type: ErrorType.TransactionNotFinalized};
const startPayment = vi.fn();
const props = {
  order: {productId: 'rental', mediaId: 'film', amount: {amount: 2.99, currency: 'EUR'}},
  onPaymentStarted: vi.fn(),
  onPaymentSuccess: vi.fn(),
  onPaymentError: vi.fn(),
};

beforeEach(() => {
  // Has to come before the default answer is set, because it drops mocked results as well as
  // recorded calls.
  vi.resetAllMocks();
  startPayment.mockResolvedValue(payment(Adyen, {adyen: {response: {resultCode: Pending}}}));
  installMw({payment: {startPayment}});
});

async function pay() {
  const form = createAdyenOrderPayment(() => props);
  // Hands a rejected start to onFailure, so a test sees it through onPaymentError.
  await form.makePayment(entered).catch(form.onFailure);
  return form;
}

it('passes on that nobody knows whether it was paid', async () => {
  startPayment.mockRejectedValueOnce(new Error(ErrorType.TransactionNotFinalized));
  await pay();
  expect(props.onPaymentError.mock.calls).toMatchObject([[undecided]]);
});

it('tells a pending payment from a refused one', async () => {
  const form = await pay();
  form.onSuccess(Pending);
  // The pending result ended the first attempt. Without a second one, onFailure would have no
  // payment and would pass on the bare refusal.
  await form.makePayment(entered);
  form.onFailure(new AdyenResponseError('', {resultCode: Refused}));
  expect(props.onPaymentError.mock.calls).toEqual([
    [expect.objectContaining(undecided)],
    [expect.any(PaymentError)],
  ]);
  expect(props.onPaymentSuccess).not.toHaveBeenCalled();
});
