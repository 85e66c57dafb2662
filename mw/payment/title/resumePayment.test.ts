import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentResultCode, AdyenResponseError} from '../adyenTypes';
import {PaymentMethodId} from '../PaymentMethod';
import {openPurchases} from '../openPurchases';
import {film} from '../testing/titles';
import {finalizePayment} from './finalizePayment';
import {openPayments} from './openPayments';
import {PaymentWizardStep as Step} from './PaymentWizardStep';
import {resumePayment} from './resumePayment';

const open = {id: '1', orderId: '5', paymentMethodId: PaymentMethodId.Adyen, product: {name: 'Rental'}};
const answered = (resultCode: AdyenPaymentResultCode) => new AdyenResponseError('', {resultCode});
const [purchase, cancelOrder, confirmAdyenPayment] = [vi.fn(), vi.fn(), vi.fn()];
const isRemembered = async () => (await openPayments.get('film')) !== undefined;

beforeEach(async () => {
  vi.resetAllMocks();
  purchase.mockResolvedValue({});
  installMw({catalog: {purchase, cancelOrder}, payment: {confirmAdyenPayment}});
  vi.spyOn(openPurchases, 'watch').mockResolvedValue();
  await openPayments.forget('film');
  await openPayments.remember('film', open);
});

it('confirms a payment whose answer names no title', async () => {
  expect(await finalizePayment(film(), open)).toMatchObject({step: Step.PaymentConfirmed});
  expect(await isRemembered()).toBe(false);
});

it.each([
  [ErrorType.TransactionFailed, Step.Error],
  [ErrorType.OrderNotFound, Step.Error],
  [ErrorType.OrderInvalidState, Step.Error],
  [ErrorType.TransactionNotFinalized, Step.PaymentInProgress],
  [ErrorType.NetworkRequestFailed, Step.PaymentInProgress],
  [ErrorType.BOBadResponse, Step.PaymentInProgress],
])('lets only a clear refusal fail a paid order: %s', async (type, step) => {
  purchase.mockRejectedValue(new Error(type));
  expect(await finalizePayment(film(), open)).toMatchObject({step});
  expect(await isRemembered()).toBe(step === Step.PaymentInProgress);
  expect(cancelOrder).not.toHaveBeenCalled();
});

it.each([
  {of: 'a new order cancels it', orderStatus: undefined, cancelled: [['5']]},
  {of: 'a repaid order keeps it', orderStatus: OrderStatus.PaymentFailed, cancelled: []},
])("the bank's refusal of $of", async ({orderStatus, cancelled}) => {
  confirmAdyenPayment.mockRejectedValue(answered(AdyenPaymentResultCode.Refused));
  expect(await resumePayment(film(), {...open, orderStatus}, 'back')).toMatchObject({step: Step.Error});
  expect(cancelOrder.mock.calls).toEqual(cancelled);
  expect(purchase).not.toHaveBeenCalled();
});

it.each([new Error(ErrorType.HttpTimeout), answered(AdyenPaymentResultCode.Pending)])(
  'lets the order tell when the bank gives no verdict (%#)',
  async failure => {
    confirmAdyenPayment.mockRejectedValue(failure);
    expect(await resumePayment(film(), open, 'back')).toMatchObject({step: Step.PaymentConfirmed});
    expect(cancelOrder).not.toHaveBeenCalled();
  },
);

it('passes over a payment that was begun and never made, and sees that nobody confirms it later', async () => {
  purchase.mockRejectedValue(new Error(ErrorType.TransactionFailed));
  expect(await resumePayment(film(), open)).toBeUndefined();
  expect(await isRemembered()).toBe(false);
  expect(cancelOrder).toHaveBeenCalledExactlyOnceWith('5');
});

it('leaves alone what the back office has not answered yet', async () => {
  expect(await resumePayment(film(), {...open, id: undefined})).toEqual({step: Step.PaymentInProgress});
  expect(purchase).not.toHaveBeenCalled();
});
