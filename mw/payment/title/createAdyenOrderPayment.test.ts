import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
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
const lost = new Error(ErrorType.NetworkRequestFailed);
const undecided = expect.objectContaining({type: ErrorType.TransactionNotFinalized});
const [startPayment, getOrderList] = [vi.fn(), vi.fn()];
const props = {
  order: {productId: 'rental', mediaId: 'film', amount: {amount: 2.99, currency: 'EUR'}},
  onPaymentStarted: vi.fn(),
  onPaymentSuccess: vi.fn(),
  onPaymentError: vi.fn(),
};

beforeEach(() => {
  vi.resetAllMocks();
  startPayment.mockResolvedValue(payment(Adyen, {adyen: {response: {resultCode: Pending}}}));
  installMw({payment: {startPayment}, catalog: {getOrderList}});
});

async function loseAnswer() {
  const form = createAdyenOrderPayment(() => props);
  startPayment.mockRejectedValue(lost);
  await form.makePayment(entered).catch(form.onFailure);
}

const latest = (more = {}) => ({
  content: [{order: order({paymentMethodId: Adyen, productId: 'rental', mediaId: 'film', ...more})}],
});

it('finds the order that a lost answer was about', async () => {
  getOrderList.mockResolvedValue(latest());
  await loseAnswer();
  await expect
    .poll(() => props.onPaymentSuccess.mock.calls)
    .toEqual([[{orderId: '5', paymentMethodId: Adyen}]]);
  expect(props.onPaymentError).not.toHaveBeenCalled();
});

it.each([{mediaId: 'other'}, {productId: 'other'}, {orderStatus: OrderStatus.Canceled}])(
  'takes no other order for it: %o',
  async difference => {
    getOrderList.mockResolvedValue(latest(difference));
    await loseAnswer();
    await expect.poll(() => props.onPaymentError.mock.calls).toEqual([[lost]]);
  },
);

it('offers no second try while the orders cannot be read', async () => {
  getOrderList.mockRejectedValue(lost);
  await loseAnswer();
  await expect.poll(() => props.onPaymentError.mock.calls).toEqual([[undecided]]);
});

it('tells a pending payment from a refused one', async () => {
  const form = createAdyenOrderPayment(() => props);
  await form.makePayment(entered);
  form.onSuccess(Pending);
  await form.makePayment(entered);
  form.onFailure(new AdyenResponseError('', {resultCode: Refused}));
  expect(props.onPaymentError.mock.calls).toEqual([[undecided], [expect.any(PaymentError)]]);
  expect(props.onPaymentSuccess).not.toHaveBeenCalled();
});
