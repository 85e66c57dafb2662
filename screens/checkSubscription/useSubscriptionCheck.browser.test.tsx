/*
 * Drives useSubscriptionCheck through the functions it returns, against an installed fake of the
 * service, and checks the step, overlay, notice and result that come out. The open helper renders
 * the hook for an inactive or an active customer, and buy goes on from there to a reported
 * purchase. In the last group the tests feed the list of open purchases by hand through tell, so
 * the hook has to be rendered before tell is called.
 */
import {act} from 'react';
import {beforeEach, describe, expect, it, onTestFinished, vi} from 'vitest';
import {PurchaseStatus} from '@/components/payments/subscription/result/purchaseResult';
import {createPromise, delay} from '@/foundation/core/async';
import {SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {owned, paying, paymentInfo, plan, subscription} from '@/mw/payment/testing/commerce';
import {SubscriptionEvent, type SubscriptionEvents} from '@/mw/subscriptions/SubscriptionEvent';
import {installMw} from '@/testing/installMw';
import {CheckSubscriptionStep as Step, useSubscriptionCheck} from './useSubscriptionCheck';

const {BoletoBancario, Card, Oxxo} = PaymentMethodType;
const {CreationIncomplete, Started} = SubscriptionStatus;
/**
 * The zero id is falsy, so the hook would look up no stored payment method for it.
 */
const unpaid = Object.assign(owned({status: UserSubscriptionStatus.Suspended}), {
  paymentInfo: paymentInfo({customerPaymentMethodId: 0}),
});

/** A customer without a plan, unless the back office has heard otherwise. */
function open(isActive = false) {
  const events = new EventEmitter<SubscriptionEvents>();
  installMw({
    payment: paying(PaymentMethodId.Stripe),
    subscriptions: {
      on: events.on.bind(events),
      off: events.off.bind(events),
      // An inactive customer is announced by the event, before the promise resolves. For an active
      // one the promise resolves and no event comes, which is how the hook tells them apart.
      checkSubscriptionStatus: async () =>
        void (isActive || events.notify(SubscriptionEvent.RenewSubscriptionRequired)),
      getUserSubscriptionsWithPaymentInfo: async () => [unpaid],
      getSubscriptions: async () => [subscription('sport', [plan('goals', 1)])],
    },
  });
  const hook = renderHook(useSubscriptionCheck, undefined);
  onTestFinished(hook.unmount);
  return hook;
}

async function buy(
  subscriptionStatus: SubscriptionStatus,
  customerPaymentMethodType: PaymentMethodType,
  userSubscriptionId?: string,
  isActive?: boolean,
) {
  const hook = open(isActive);
  // Without a main subscription proceed opens the purchase overlay, from which a result is then
  // reported.
  act(() => hook.current.proceed());
  expect(hook.current.overlay).toBe('purchase');
  await act(async () =>
    hook.current.onPurchased({subscriptionStatus, customerPaymentMethodType, userSubscriptionId}),
  );
  return hook;
}

// An incomplete creation is a failure by card, but an open bill by Oxxo or boleto. The failure by
// card is shown after the service has been asked and has answered that the customer is inactive.
it.each([
  [Started, Card, Step.AwaitActive, PurchaseStatus.Success],
  [CreationIncomplete, Card, Step.Result, PurchaseStatus.Error],
  [CreationIncomplete, Oxxo, Step.Result, PurchaseStatus.InProgress],
  [CreationIncomplete, BoletoBancario, Step.Result, PurchaseStatus.InProgress],
])('goes on from a purchase that is %s, by %s', async (status, type, step, purchaseStatus) => {
  expect((await buy(status, type, 'us-1')).current).toMatchObject({
    step,
    overlay: undefined,
    result: {purchaseStatus},
  });
});

// The id of the purchase decides: us-1 can be read and is managed, no id leads back to the sale,
// and an id that cannot be read opens nothing.
it.each([
  ['pays the plan that was ordered', 'us-1', 'manage'],
  ['sells anew when nothing was ordered', undefined, 'purchase'],
  ['sells no second plan when the first cannot be read', 'unknown', undefined],
])('"Try again" %s', async (_, id, overlay) => {
  const hook = await buy(CreationIncomplete, Card, id);
  await act(() => hook.current.tryAgain());
  expect(hook.current).toMatchObject({step: Step.Restore, overlay});
});

it('lets in who has bought in another tab what he could not buy here', async () => {
  // The failed purchase leads to a check, no event follows, and so the step stays at Loading.
  expect((await buy(SubscriptionStatus.Error, Card, undefined, true)).current.step).toBe(Step.Loading);
});

it.each([
  ['goes on as soon as it is known how he can pay', true, {overlay: 'purchase', notice: undefined}],
  ['says that it cannot be known', false, {overlay: undefined, notice: 'common.unexpectedError'}],
])('"Continue" %s', async (_, isAnswered, expected) => {
  const hook = open();
  const {promise, resolve} = createPromise<void>();
  // The promise is held open so that Loading can be seen while the methods are being asked for.
  Object.assign(mw.payment, {methodsKnown: false, loadMethods: () => promise});
  act(() => hook.current.proceed());
  expect(hook.current.step).toBe(Step.Loading);
  // If the methods are still unknown, the hook checks the subscription instead, and the inactive
  // answer brings up the notice.
  Object.assign(mw.payment, {methodsKnown: isAnswered});
  await act(async () => resolve());
  expect(hook.current).toMatchObject({step: Step.Restore, ...expected});
});

it('tells how a purchase went although what came of it cannot be read', async () => {
  const hook = open();
  act(() => hook.current.proceed());
  // The check rejects, and the handler given for that case shows the result of the purchase in
  // place of the usual notice.
  mw.subscriptions.checkSubscriptionStatus = () => Promise.reject(new TypeError('offline'));
  await act(async () =>
    hook.current.onPurchased({subscriptionStatus: SubscriptionStatus.Error, customerPaymentMethodType: Card}),
  );
  expect(hook.current).toMatchObject({
    step: Step.Result,
    notice: undefined,
    result: {purchaseStatus: PurchaseStatus.Error},
  });
});

describe('what is being paid for', () => {
  const family = {kind: 'plan', id: 'family', since: 0, details: {}} as const;
  let tell: (open: OpenPurchase[]) => void;
  beforeEach(
    () =>
      void vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
        // Keeps the listener, so that a test can say what is being paid for.
        tell = listener;
        return vi.fn();
      }),
  );

  it('is named after a reload, and lets its buyer in when it is paid', async () => {
    const hook = open(true);
    await act(async () => tell([family]));
    expect(hook.current).toMatchObject({
      step: Step.Result,
      result: {purchaseStatus: PurchaseStatus.InProgress},
    });
    // Once off the list, the purchase is looked into; no event comes for an active customer, so
    // the step goes to Loading.
    await act(async () => tell([]));
    expect(hook.current.step).toBe(Step.Loading);
  });

  it('is asked about again while nobody can be told how it has ended', async () => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const hook = open(true);
    await act(async () => tell([family]));
    const check = mw.subscriptions.checkSubscriptionStatus;
    // A failed look leaves the step and the notice alone, and the question is put again within
    // five seconds.
    mw.subscriptions.checkSubscriptionStatus = () => Promise.reject(new TypeError('offline'));
    await act(async () => tell([]));
    expect(hook.current).toMatchObject({step: Step.Result, notice: undefined});
    mw.subscriptions.checkSubscriptionStatus = check;
    await act(() => vi.advanceTimersByTimeAsync(5000));
    expect(hook.current.step).toBe(Step.Loading);
  });

  it.each([
    ['', [family]],
    [', too quickly to be named', []],
  ])('is not for sale again when it is paid%s, and only its activation takes long', async (_, named) => {
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const hook = open();
    act(() => hook.current.proceed());
    await act(async () => tell(named));
    const card = {subscriptionStatus: Started, customerPaymentMethodType: Card, userSubscriptionId: 'us-1'};
    await act(async () => hook.current.onPurchased(card));
    await act(async () => tell([]));
    expect(hook.current.step).toBe(Step.AwaitActive);
    // Concluding from AwaitActive marks the purchase as paid, so an inactive answer leaves the
    // result standing and opens no sale.
    await act(async () => hook.current.conclude(PurchaseStatus.InProgress));
    await act(() => vi.advanceTimersByTimeAsync(5000));
    expect(hook.current).toMatchObject({step: Step.Result, overlay: undefined});
    // From now on no event comes, so a later look ends in Loading.
    mw.subscriptions.checkSubscriptionStatus = async () => {};
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    expect(hook.current.step).toBe(Step.Loading);
  });

  it('is looked into also when "Refresh" was pressed meanwhile', async () => {
    const hook = open();
    await act(async () => tell([family]));
    const {promise, resolve} = createPromise<void>();
    const check = mw.subscriptions.checkSubscriptionStatus;
    // Both checks hang on one promise. Refresh has replaced the callback of the look, so the first
    // answer runs and clears the one of refresh, and the second finds none. The look must then not
    // take the missing callback for an active customer and stay at Loading.
    mw.subscriptions.checkSubscriptionStatus = async reason => {
      await promise;
      return check(reason);
    };
    await act(async () => tell([]));
    act(() => hook.current.refresh());
    // Both answers come before the page is drawn again.
    await act(async () => {
      resolve();
      await delay(1);
    });
    expect(hook.current.step).toBe(Step.Restore);
  });

  it('is no main plan when it is an add-on', async () => {
    const hook = open();
    // This id is a plan inside the subscription sport, so it does not count as the main plan being
    // paid for.
    await act(async () => tell([{...family, id: 'goals'}]));
    expect(hook.current.step).toBe(Step.Restore);
    act(() => hook.current.proceed());
    expect(hook.current.overlay).toBe('purchase');
  });

  it('leaves a receipt where it is once that has come', async () => {
    const hook = open();
    act(() => hook.current.proceed());
    await act(async () => tell([family]));
    await act(async () =>
      hook.current.onPurchased({
        subscriptionStatus: CreationIncomplete,
        customerPaymentMethodType: Oxxo,
        userSubscriptionId: 'us-1',
      }),
    );
    // A bill still to pay is not looked into when the list empties, so its receipt stays.
    await act(async () => tell([]));
    expect(hook.current).toMatchObject({step: Step.Result, overlay: undefined});
  });
});
