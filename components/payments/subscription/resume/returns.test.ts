/*
 * Tests the way out to a payment page and back: the address to return to, and what is made of the
 * parameters found there for an upgrade, a change of payment method and a recurring bill. Adyen is
 * installed with mocked calls, so no request leaves the test and each outcome can be set by hand.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {encodeObject} from '@/foundation/core/encoding';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PaymentStatus} from '@/foundation/domain';
import {AdyenPaymentResultCode, AdyenResponseError} from '@/mw/payment/adyenTypes';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {
  readUpgradeReturn,
  resumeChangePaymentMethod,
  resumeRecurringPayment,
} from '@/mw/payment/return/readReturn';
import {card, paying} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {buildReturnUrl} from './buildReturnUrl';

/**
 * Created outside the hook because the last test has to make this call fail.
 */
const confirmAdyenPayment = vi.fn();
const getPayments = vi.fn();

beforeEach(() => {
  // The bill that the last test resumes: its id matches the paymentId '7' passed there.
  getPayments.mockResolvedValue([
    {id: '7', status: PaymentStatus.Pending, userSubscription: {referenceId: '5'}},
  ]);
  installMw({
    payment: {
      ...paying(PaymentMethodId.Adyen),
      confirmAdyenPayment,
      addAdyenCustomerPaymentMethod: async () => card,
    },
    subscriptions: {getPayments},
  });
});

// The screen's own query (x=1) and a trailing slash are dropped, a folder gets its slash before
// the hash, and the euro sign is percent-encoded. An empty parameter is kept as "orderId=".
it.each([
  ['https://tv/app#/settings?x=1', 'https://tv/app/#/settings?orderId=&price=%E2%82%AC'],
  ['https://tv/index.html#settings/', 'https://tv/index.html#/settings?orderId=&price=%E2%82%AC'],
  ['', ''],
])('returns to "%s"', (address, returnUrl) =>
  expect(buildReturnUrl({orderId: '', price: '€'}, address)).toBe(returnUrl),
);

// The summary may arrive as an object or in encoded form, and both must read the same.
it.each([{planPrice: '€4.00'}, encodeObject({planPrice: '€4.00'})])(
  'reads the summary of an upgrade from %o',
  upgradeResult => {
    expect(
      readUpgradeReturn({redirectResult: 'r', userSubscriptionId: 'us-501', orderId: '5', upgradeResult}),
    ).toMatchObject({
      params: {
        userSubscriptionId: 'us-501',
        restoreSubscription: false,
        subscriptionUpgradeResult: {planPrice: '€4.00', paymentMethodType: 'card', footnote: ''},
      },
    });
  },
);

// Without an order the new method is added at once and the card comes back; with one, the order
// and redirect result are passed on to be finished later.
it.each([
  ['', {customerPaymentMethod: card}],
  ['5', {orderId: '5', redirectResult: 'r'}],
])('goes on with a change of method whose order is "%s"', async (orderId, params) => {
  expect(
    await resumeChangePaymentMethod({
      currency: 'EUR',
      redirectResult: 'r',
      subscriptionId: 'us-501',
      orderId,
    }),
  ).toEqual({
    type: 'redirected',
    params: {userSubscriptionId: 'us-501', ...params},
  });
});

// A pending result, or a transaction not yet final, may still be paid, so both lead to a
// confirmation in progress.
it.each([
  [
    new AdyenResponseError('', {resultCode: AdyenPaymentResultCode.Refused}),
    {type: 'error', error: {type: ErrorType.PaymentAdyenError}},
  ],
  [
    new AdyenResponseError('', {resultCode: AdyenPaymentResultCode.Pending}),
    {type: 'confirmation', inProgress: true},
  ],
  [new Error(ErrorType.TransactionNotFinalized), {type: 'confirmation', inProgress: true}],
])('takes only a refusal of a bill for a failure (case %#)', async (failure, resumed) => {
  confirmAdyenPayment.mockRejectedValue(failure);
  expect(
    await resumeRecurringPayment({paymentId: '7', subscriptionId: 'us-501', redirectResult: 'r'}),
  ).toMatchObject(resumed);
});
