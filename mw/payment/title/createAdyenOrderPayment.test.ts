import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentMethodType, AdyenPaymentResultCode, AdyenResponseError} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {order} from '../testing/commerce';
import {payment} from '../testing/titles';
import {createAdyenOrderPayment} from './createAdyenOrderPayment';
import {PaymentError} from './paymentErrors';

const {Adyen} = PaymentMethodId;
const {Pending, Refused} = AdyenPaymentResultCode;
const entered = {paymentMethod: {type: AdyenPaymentMethodType.Card}};
const ordered = {orderId: '5', paymentMethodId: Adyen};
const undecided = {type: ErrorType.TransactionNotFinalized};
const [createOrder, startRepayment] = [vi.fn(), vi.fn()];
const props = {
  order: {productId: 'rental', mediaId: 'film', amount: {amount: 2.99, currency: 'EUR'}},
  onPaymentStarted: vi.fn(),
  onPaymentSuccess: vi.fn(),
  onPaymentError: vi.fn(),
};

beforeEach(() => {
  vi.resetAllMocks();
  createOrder.mockResolvedValue(order({paymentMethodId: Adyen}));
  startRepayment.mockResolvedValue(payment(Adyen, {adyen: {response: {resultCode: Pending}}}));
  installMw({payment: {createOrder, startRepayment}});
});

async function pay() {
  const form = createAdyenOrderPayment(() => props);
  await form.makePayment(entered).catch(form.onFailure);
  return form;
}

it('is recorded before any money can move', async () => {
  startRepayment.mockImplementation(() => {
    expect(props.onPaymentStarted).toHaveBeenCalledExactlyOnceWith(ordered);
    throw new Error(ErrorType.BOBadResponse);
  });
  await pay();
  expect(startRepayment).toHaveBeenCalledOnce();
});

it('lets the order tell after a lost answer, and waits for what takes too long', async () => {
  startRepayment.mockRejectedValueOnce(new Error(ErrorType.NetworkRequestFailed));
  await pay();
  expect(props.onPaymentSuccess).toHaveBeenCalledExactlyOnceWith(ordered);
  startRepayment.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout));
  await pay();
  expect(props.onPaymentError.mock.calls).toMatchObject([[undecided]]);
});

it.each([
  ['an order that cannot be made', createOrder, ErrorType.HttpTimeout, ErrorType.UnknownError],
  ['a title that another tab pays', props.onPaymentStarted, undecided.type, undecided.type],
])('takes no money for %s', async (_, step, failure, told) => {
  step.mockRejectedValue(new Error(failure));
  await pay();
  expect(startRepayment).not.toHaveBeenCalled();
  expect(props.onPaymentError.mock.calls).toMatchObject([[{type: told}]]);
});

it('tells a pending payment from a refused one', async () => {
  const form = await pay();
  form.onSuccess(Pending);
  await form.makePayment(entered);
  form.onFailure(new AdyenResponseError('', {resultCode: Refused}));
  expect(props.onPaymentError.mock.calls).toEqual([
    [expect.objectContaining(undecided)],
    [expect.any(PaymentError)],
  ]);
  expect(props.onPaymentSuccess).not.toHaveBeenCalled();
});
