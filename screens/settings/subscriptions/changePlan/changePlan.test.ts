/*
 * Tests the change of plan below its screens: when a proration is requested, how an update treats
 * a voucher, and how confirmations, failures and restores are worded. The back end is replaced by
 * three mock functions installed before each test, while the texts come from the real
 * translations. A change to those wordings can therefore break the tests.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {UserSubscriptionStatus} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, owned, paying, plan, subscription, voucherInfo} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {
  getChangePlanConfirmation,
  getChangePlanErrorMessage,
  getRestoreTexts,
  type ChangePlanFailure,
} from './changePlanTexts';
import {ChangePlanErrorType, UpgradeType} from './changePlanTypes';
import {getImmediateUpgradeParams} from './getImmediateUpgradeParams';
import {updateUserSubscription} from './updateUserSubscription';

const {t} = i18n;
/**
 * The tests treat "start" as a step down and "premium" as a step up from the plan that owned()
 * gives.
 */
const plans = subscription('main', [
  plan('start', 1, offer(7.99)),
  plan('family', 2, offer(11.99)),
  plan('premium', 3, offer(15.99)),
]);
const change = {subscription: plans, userSubscription: owned()};

const updateSubscription = vi.fn();
const redeemUserSubscriptionVoucher = vi.fn();
const getProration = vi.fn();

// The reset also drops queued one-time answers, so none leaks into the next test. It has to come
// before installMw, which hands out the same mocks again.
beforeEach(() => {
  vi.resetAllMocks();
  installMw({
    payment: paying(PaymentMethodId.Stripe),
    subscriptions: {updateSubscription, redeemUserSubscriptionVoucher, getProration},
  });
});

// One call in total after both requests proves that the downgrade made none. The mock answers
// undefined, so only the arguments of the upgrade are checked, not its result.
it('asks for a price only on the way up', async () => {
  expect(await getImmediateUpgradeParams({...change, selectedProductId: 'start'})).toBeUndefined();
  await getImmediateUpgradeParams({...change, selectedProductId: 'premium', voucherCode: 'CODE'});
  expect(getProration).toHaveBeenCalledExactlyOnceWith({
    productId: 'premium',
    userSubscriptionId: 'us-1',
    amount: 15.99,
    currency: 'EUR',
    code: 'CODE',
  });
});

it('redeems the voucher of a downgrade afterwards, and tells of the change even if that fails', async () => {
  const downgrade = {
    ...change,
    selectedProductId: 'start',
    vouchers: [voucherInfo('start')],
    onUpdated: vi.fn(),
  };
  // The answers are used in this order: the first run redeems the voucher, the second is refused.
  // A discounted price of 0 must count as a price and not as a missing one. After the refusal the
  // plan costs its regular 7.99 and the error is passed on, while the status stays "Pending".
  redeemUserSubscriptionVoucher
    .mockResolvedValueOnce({discountedPrice: 0})
    .mockRejectedValueOnce(new Error(ErrorType.VoucherBanned));
  expect(await updateUserSubscription(downgrade)).toMatchObject({
    status: 'Pending',
    planPrice: {amount: 0},
    regularPrice: undefined,
  });
  expect(await updateUserSubscription(downgrade)).toMatchObject({
    status: 'Pending',
    planPrice: {amount: 7.99},
    voucherError: {type: ErrorType.VoucherBanned},
  });
  // Once for each run, so the refused voucher did not hold back the news of the change.
  expect(downgrade.onUpdated).toHaveBeenCalledTimes(2);
});

// The name is shown as HTML, so its angle brackets must arrive as character references, while the
// bold tags around it stay real.
it("puts no markup of a plan's name into its question", () => {
  expect(getChangePlanConfirmation({upgradeType: UpgradeType.Immediate, newPlanName: '<a href=x>', t})).toBe(
    'Do you want to upgrade to <b>&#60;a href=x&#62;</b> plan?',
  );
});

// The cases cover each way to a text: the status in lower case, an error code taken from the place
// in the enum, a mapped key, and the fallback for an unmapped error.
it.each<[ChangePlanFailure, RegExp]>([
  [
    ChangePlanErrorType.UnsupportedStatus,
    /^you cannot change the plan for a subscription in suspended state$/,
  ],
  [ChangePlanErrorType.InsufficentData, /Error code: 0$/],
  [ErrorType.SubscriptionTimeout, /no longer valid/],
  [ErrorType.UnknownError, /^An unexpected error occurred, please/],
])('words the failure %s', (error, text) =>
  expect(getChangePlanErrorMessage(error, UserSubscriptionStatus.Suspended, t)).toMatch(text),
);

it.each([
  {isRestored: true, hasFailed: false, text: /successfully restored!$/},
  {isRestored: true, hasFailed: true, text: /restored, but we were unable/},
  {isRestored: false, hasFailed: true, text: /could not be restored/},
])('says "restored" only of what is: $isRestored, $hasFailed', ({isRestored, hasFailed, text}) =>
  expect(getRestoreTexts(isRestored, hasFailed, t).message).toMatch(text),
);
