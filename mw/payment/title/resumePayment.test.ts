/*
 * Runs payments of title orders against a mocked back office and checks when an order is
 * delivered, cancelled or left open. Before each test, payment of order 5 by Adyen is started and
 * remembered under the media id `film`. The test then changes what the mocks answer and finishes,
 * resumes, settles or pays again. Results are read from the returned step, from the calls to
 * `purchase` and `cancelOrder`, and from whether `openPayments` still holds the entry. A device
 * change comes before each fresh beginning.
 */
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {OrderStatus, PaymentStatus} from '@/foundation/domain';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {OperatorSession} from '@/testing/OperatorSession';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AdyenPaymentResultCode, AdyenResponseError} from '../adyenTypes';
import {openPurchases} from '../openPurchases';
import {PaymentMethodId, PurchaseMethod} from '../PaymentMethod';
import {NeverSentError} from '../paymentOutcome';
import {order} from '../testing/commerce';
import {film, payment} from '../testing/titles';
import {finalizePayment} from './finalizePayment';
import {openPayments} from './openPayments';
import {payTitleOrder} from './payTitleOrder';
import {PaymentWizardStep as Step} from './PaymentWizardStep';
import {resumePayment} from './resumePayment';

const {Adyen} = PaymentMethodId;
const open = {id: '1', orderId: '5', paymentMethodId: Adyen, product: {name: 'Rental'}};
/**
 * Refused and Pending both arrive as a rejected call, so only the result code inside tells them
 * apart.
 */
const answered = (resultCode: AdyenPaymentResultCode) => new AdyenResponseError('', {resultCode});
const [purchase, cancelOrder, confirmAdyenPayment] = [vi.fn(), vi.fn(), vi.fn()];
const [getOrderById, getPaymentStatus, startRepayment] = [vi.fn(), vi.fn(), vi.fn()];
/**
 * The entry is kept under the media id, not the order id; undefined means that nothing is left to
 * resume.
 */
const isRemembered = async () => (await openPayments.get('film')) !== undefined;
const unpaid = order({mediaId: 'film', paymentMethodId: Adyen, orderStatus: OrderStatus.Unpaid});

/** The bank asks its customer about it. */
async function begin(orderStatus = OrderStatus.Unpaid) {
  // The order has the given status only while its payment starts. From the end of `begin` on it
  // reads as unpaid, whatever it began as.
  getOrderById.mockResolvedValue(order({...unpaid, orderStatus}));
  await payTitleOrder(order({...unpaid, orderStatus}), {});
  await openPayments.remember('film', open);
  getOrderById.mockResolvedValue(unpaid);
}

beforeEach(async () => {
  // Drops the answers along with the recorded calls, so each default has to be set again below; a
  // mock left out would answer undefined.
  vi.resetAllMocks();
  await OperatorSession.changeDevice();
  purchase.mockResolvedValue({});
  cancelOrder.mockResolvedValue({});
  getOrderById.mockResolvedValue(unpaid);
  getPaymentStatus.mockResolvedValue(PaymentStatus.InProgress);
  const response = {resultCode: AdyenPaymentResultCode.RedirectShopper};
  startRepayment.mockResolvedValue(payment(Adyen, {adyen: {response}}));
  const getOrderList = vi.fn().mockResolvedValue({content: []});
  const reads = {getOrderById, getOrderList, getPaymentStatus};
  const bo = {startRepayment, purchase, cancelOrder, confirmAdyenPayment, ...reads};
  setBoProxy(fake<BOProxy>({bo, sso: {getIdentity: () => new CustomerIdentity('A1')}}));
  installMw({
    catalog: {purchase: openPurchases.deliver},
    payment: {
      // The mock runs inside `openPurchases.confirm`, so a verdict or a failure passes through the
      // purchase before `resumePayment` gets to see it.
      async confirmAdyenPayment({orderId}) {
        await openPurchases.confirm(orderId, confirmAdyenPayment, () => ({outcome: 'paid'}));
        return {resultCode: AdyenPaymentResultCode.Authorised};
      },
    },
  });
  // Resolves at once, so that no watch runs beside the steps of a test.
  vi.spyOn(openPurchases, 'watch').mockResolvedValue();
  // Has to come last, because it already pays through the mocks and the middleware installed
  // above.
  await begin();
});

// The first three errors end the payment and its entry is forgotten. The other three leave the
// outcome open, so the step stays in progress and the entry remains for another try.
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
});

// Of these four methods only Adyen is purchased under its own name; the other three all go out as
// Stripe.
it.each([
  [Adyen, PurchaseMethod.Adyen],
  [PaymentMethodId.Stripe, PurchaseMethod.Stripe],
  [PaymentMethodId.Billing, PurchaseMethod.Stripe],
  [PaymentMethodId.SpinPro, PurchaseMethod.Stripe],
])('delivers an order that is paid by %s, and buys nothing anew', async (paymentMethodId, method) => {
  await finalizePayment(film(), {...open, paymentMethodId});
  expect(purchase).toHaveBeenCalledExactlyOnceWith(method, expect.objectContaining({orderId: '5'}));
});

// The bank's answer is the same in both rows. Only the status at the start of the payment differs:
// Unpaid leads to one cancelling call with '5', PaymentFailed to none.
it.each([
  {of: 'a new order cancels it', orderStatus: OrderStatus.Unpaid, cancelled: [['5']]},
  {of: 'a repaid order keeps it', orderStatus: OrderStatus.PaymentFailed, cancelled: []},
])("the bank's refusal of $of", async ({orderStatus, cancelled}) => {
  // Order 5 was already begun as unpaid before the test, so the device changes before it is begun
  // again with the status of the row.
  await OperatorSession.changeDevice();
  await begin(orderStatus);
  confirmAdyenPayment.mockRejectedValue(answered(AdyenPaymentResultCode.Refused));
  expect(await resumePayment(film(), open, 'back')).toMatchObject({step: Step.Error});
  expect(cancelOrder.mock.calls).toEqual(cancelled);
  expect(purchase).not.toHaveBeenCalled();
});

// A timeout says nothing about the verdict, and Pending says that there is none yet; neither may
// deliver or cancel.
it.each([new Error(ErrorType.HttpTimeout), answered(AdyenPaymentResultCode.Pending)])(
  'tells the order nothing before its bank has given a verdict (%#)',
  async failure => {
    confirmAdyenPayment.mockRejectedValue(failure);
    expect(await resumePayment(film(), open, 'back')).toEqual({step: Step.PaymentInProgress});
    // Joins the calls of both mocks, so one empty list shows that neither was used.
    expect([purchase, cancelOrder].flatMap(({mock}) => mock.calls)).toEqual([]);
    expect(await isRemembered()).toBe(true);
  },
);

it('passes over a payment that was begun and never made, and sees that nobody confirms it later', async () => {
  // Without a redirect result and with the payment still in progress, the purchase is released: no
  // result, no entry, and order 5 cancelled once.
  expect(await resumePayment(film(), open)).toBeUndefined();
  expect(await isRemembered()).toBe(false);
  expect(cancelOrder).toHaveBeenCalledExactlyOnceWith('5');
});

it('keeps the order that the bank is still at work on when its form has closed', async () => {
  await OperatorSession.changeDevice();
  const response = {resultCode: AdyenPaymentResultCode.Pending};
  startRepayment.mockResolvedValue(payment(Adyen, {adyen: {response}}));
  await begin();
  await openPurchases.release('5', new Error(ErrorType.TransactionNotFinalized));
  // Only `Date` is faked, and set 200 seconds ahead; timers and promises run as usual, so `settle`
  // can be awaited. The real clock returns even if an expectation fails.
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 200_000});
  onTestFinished(() => void vi.useRealTimers());
  await openPurchases.settle();
  expect(cancelOrder).not.toHaveBeenCalled();
  expect(await isRemembered()).toBe(true);
});

it('delivers what was paid just before a reload', async () => {
  // The status alone proves the payment here, as no redirect result is passed.
  getPaymentStatus.mockResolvedValue(PaymentStatus.Success);
  expect(await resumePayment(film(), open)).toMatchObject({step: Step.PaymentConfirmed});
  expect(await isRemembered()).toBe(false);
});

it('sells a package once, from whichever of its titles', async () => {
  await OperatorSession.changeDevice();
  const response = {resultCode: AdyenPaymentResultCode.Pending};
  startRepayment.mockResolvedValue(payment(Adyen, {adyen: {response}}));
  // The orders name a product and no media. Order 6 differs from order 5 in its id alone, so it is
  // turned away while the bank still has the first one pending.
  const ofPackage = {productId: 'package', mediaId: undefined, paymentMethodId: Adyen};
  const pay = (id: string) => payTitleOrder(order({...ofPackage, id, orderStatus: OrderStatus.Unpaid}), {});
  await pay('5');
  await expect(pay('6')).rejects.toBeInstanceOf(NeverSentError);
});
