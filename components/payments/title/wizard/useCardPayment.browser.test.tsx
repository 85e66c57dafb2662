/*
 * Drives the card payment hook without a real form, back office or analytics. Each test opens the
 * hook with a fake form handle, presses pay and then plays the form's part by calling the
 * callbacks itself. What counts is how often the form is asked to confirm, which events are
 * reported and whether the order is released.
 */
import {act} from 'react';
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import {OrderStatus, UIEvent} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {openPurchases} from '@/mw/payment/openPurchases';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {order} from '@/mw/payment/testing/commerce';
import {film, payment, titleProduct} from '@/mw/payment/testing/titles';
import {RejectedPaymentError} from '@/mw/payment/title/paymentErrors';
import {PaymentWizardStep} from '@/mw/payment/title/PaymentWizardStep';
import type {AnalyticsReportingManager} from '@/mw/reporting/AnalyticsReportingManager';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useCardPayment} from './useCardPayment';

const [purchase, confirmPayment, handleUIEvent] = [vi.fn(), vi.fn(), vi.fn()];
vi.mock(import('@/mw/reporting/reportingManagers'), () => ({
  // vi.mock is hoisted above the constants, so handleUIEvent may be read only inside this
  // function, when it is called, and not by the factory itself.
  reportingManagers: () => fake<AnalyticsReportingManager>({handleUIEvent}),
}));

const started = payment(PaymentMethodId.Stripe, {stripe: {clientSecret: 'secret_1', publicApiKey: 'pk'}});
/**
 * Carries the whole payment, client secret included, which is what makes the check of the reports
 * below meaningful.
 */
const declined = new RejectedPaymentError('Declined', started);
const reported = () => handleUIEvent.mock.calls.map(([event]) => event);

function open(repaid?: OrderObject, onConflict = vi.fn()) {
  const media = film();
  const hook = renderHook(() => useCardPayment(media, repaid, onConflict), undefined);
  onTestFinished(hook.unmount);
  // Without a form handle pay would end in an error instead of reaching confirmPayment.
  act(() => hook.current.formCallbacks.onReady({confirmPayment}));
  // The promise is deliberately not awaited: pay may be waiting for a release that the test
  // settles only later.
  const pay = () => act(async () => void hook.current.pay(titleProduct(), 2.99));
  const decline = () =>
    act(async () => {
      // Makes the order known first, so that the rejection has something to release.
      await hook.current.formCallbacks.onPaymentStarted(started);
      hook.current.formCallbacks.onPaymentError(declined);
    });
  return {hook, pay, decline};
}

beforeEach(() => {
  // The reset also drops the return values, so they are set again for each test.
  vi.resetAllMocks();
  purchase.mockResolvedValue({});
  vi.spyOn(openPurchases, 'describe').mockResolvedValue();
  vi.spyOn(openPurchases, 'release').mockResolvedValue();
  installMw({catalog: {purchase, getTitleById: async () => film()}});
});

it('pays and reports once for two presses', async () => {
  const {hook, pay} = open();
  await pay();
  // The first try is still running, so this press must do nothing.
  await pay();
  await act(async () => hook.current.formCallbacks.onPaymentSuccess(started));
  await expect.poll(() => hook.current.result?.step).toBe(PaymentWizardStep.PaymentConfirmed);
  expect(confirmPayment).toHaveBeenCalledOnce();
  expect(reported()).toEqual([UIEvent.PurchaseStarted, UIEvent.PurchaseFinished]);
});

it('keeps the form after a declined card, and tries again only when that order is withdrawn', async () => {
  const cancellation = createPromise<void>();
  vi.mocked(openPurchases.release).mockReturnValue(cancellation.promise);
  const {hook, pay, decline} = open();
  await pay();
  await decline();
  expect(hook.current).toMatchObject({result: undefined, confirming: false});
  expect(openPurchases.release).toHaveBeenCalledExactlyOnceWith('5', declined);

  // The second try has begun but waits for the release, so the form has still been asked only
  // once; resolving the promise lets it go on.
  await pay();
  expect(confirmPayment).toHaveBeenCalledOnce();
  cancellation.resolve();
  await expect.poll(() => confirmPayment.mock.calls).toHaveLength(2);
});

it('reports the failure of an order that is paid again without the secret', async () => {
  const {pay, decline} = open(order({orderStatus: OrderStatus.PaymentFailed}));
  await pay();
  expect(confirmPayment).toHaveBeenCalledOnce();
  await decline();
  // One failure is reported as two events, the finish and then the failure.
  expect(reported()).toEqual([UIEvent.PurchaseStarted, UIEvent.PurchaseFinished, UIEvent.PurchaseFailed]);
  // Proves that the error does hold the secret, as otherwise the next check would pass for
  // nothing.
  expect(JSON.stringify(declined)).toContain('secret_1');
  expect(JSON.stringify(handleUIEvent.mock.calls)).not.toContain('secret_1');
});

it.each([ErrorType.HttpConflict, ErrorType.HttpBadRequest])(
  'leaves it to its owner to say why the back office has refused the order (%s)',
  async type => {
    const onConflict = vi.fn();
    const {hook, pay} = open(undefined, onConflict);
    await pay();
    const refusal = new MWOrderError(type);
    act(() => hook.current.formCallbacks.onPaymentError(refusal));
    // The owner gets the error untouched and the product that was passed to pay, and no result is
    // set that would cover its own message.
    expect(onConflict).toHaveBeenCalledExactlyOnceWith(refusal, titleProduct());
    expect(hook.current.result).toBeUndefined();
  },
);
