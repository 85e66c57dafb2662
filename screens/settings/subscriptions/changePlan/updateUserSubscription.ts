/*
 * Carries out a change of plan in the back office and prepares what the result screen tells about
 * it. The change is sent first; after that an immediate one is described from its proration, while
 * one for the next period may still have a voucher redeemed against it. Errors before or during
 * the update reject the promise, whereas a failed voucher is handed back inside the result.
 * getUpgradeSummary then turns that result into formatted texts.
 */
import type {TFunction} from 'i18next';
import {formatCurrency} from '@/components/payments/shared/texts/formatCurrency';
import type {SubscriptionSummary} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {
  UserSubscriptionInternalStatus,
  type ShownSubscriptionStatus,
} from '@/components/payments/subscription/tiles/subscriptionStatus';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import {getBillingPeriodEndTime, getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import {roundAmount} from '@/mw/commerce/voucherAmounts';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {findProductVoucherInfo} from '@/mw/commerce/vouchers';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeVoucherError} from '@/mw/payment/describeError';
import type {ImmediateUpgradeParams} from './changePlanTypes';

interface PlanUpdate {
  subscription: SubscriptionObject;
  userSubscription: UserSubscriptionObject;
  selectedProductId: string;
  immediateUpgradeParams?: ImmediateUpgradeParams | undefined;
  vouchers?: readonly ProductVoucherInfo[] | undefined;
  /** The back office has the change: whatever fails from now on, it must not be asked for again. */
  onUpdated?: (() => void) | undefined;
}

/**
 * The raw outcome, with amounts and dates still unformatted. A missing billingPeriod or
 * regularPrice makes getUpgradeSummary leave out the text that belongs to it.
 */
interface PlanUpdateResult {
  paymentMethodType: PaymentMethodType;
  product: ProductObject;
  status: ShownSubscriptionStatus;
  planPrice: Money;
  billingPeriod?: {start: Date; end: Date} | undefined;
  regularPrice?: Money | undefined;
  /** The plan is changed, but the code was not applied. */
  voucherError?: unknown;
}

export async function updateUserSubscription(update: PlanUpdate): Promise<PlanUpdateResult> {
  const {
    subscription,
    userSubscription,
    selectedProductId: productId,
    immediateUpgradeParams,
    vouchers,
  } = update;
  const {id: userSubscriptionId, order, endTime, paymentInfo} = userSubscription;
  const product = subscription.products.find(({id}) => id === productId);
  if (!product)
    throw new Error(ErrorType.InvalidParameter, `No product ${productId} in subscription ${subscription.id}`);
  const offer = getUserSubscriptionOffer(product, order.currency);
  if (!offer)
    throw new Error(
      ErrorType.InvalidParameter,
      `No offer for product ${productId} in subscription ${subscription.id}`,
    );
  const {price, currency} = offer;
  // The presence of a proration decides, not its amount: the {prorationAmount: 0} of a free
  // subscription still sends immediateUpgrade as true.
  const proration = immediateUpgradeParams?.proration;

  await mw.subscriptions.updateSubscription({
    productId,
    userSubscriptionId,
    offeredPrice: price,
    currency,
    immediateUpgrade: proration !== undefined,
    prorationPreviewToken: proration?.prorationPreviewToken,
  });
  // Must stay directly behind the awaited update. If the update rejects, the callback is not
  // called and the caller may ask again; once it has been called, a later failure must not lead to
  // a second change.
  update.onUpdated?.();

  const paymentMethodType = paymentInfo?.customerPaymentMethodType ?? PaymentMethodType.Card;
  const regularPrice = {amount: price, currency};
  if (proration) {
    // A bank slip is paid later, so an upgrade with something to pay stays pending and shows no
    // billing period. With an amount that rounds to 0 there is no slip to wait for, and the plan
    // counts as active like with other methods.
    const isBankSlipOpen =
      paymentMethodType === PaymentMethodType.BoletoBancario && roundAmount(proration.prorationAmount) !== 0;
    const period = isBankSlipOpen ? undefined : proration.prorationBillingPeriod;
    return {
      paymentMethodType,
      product,
      status: isBankSlipOpen ? UserSubscriptionInternalStatus.Pending : UserSubscriptionStatus.Active,
      planPrice: {amount: proration.prorationAmount, currency},
      billingPeriod: period && {
        start: new Date(period.targetBillingPeriodStart),
        end: new Date(period.targetBillingPeriodEnd),
      },
      regularPrice,
    };
  }

  // With an immediate change the code has gone with the proration.
  const voucher = findProductVoucherInfo(vouchers, productId, currency);
  // Filled by the catch below. The plan has already been changed at that point, so a rejected code
  // must not reject the whole call; it leaves redeemed undefined and the full price in place.
  let voucherError: unknown;
  const redeemed =
    voucher &&
    (await mw.subscriptions
      .redeemUserSubscriptionVoucher({voucherCode: voucher.code, userSubscriptionId})
      .catch((error: unknown) => {
        Log.error('updateUserSubscription', 'The code was not applied:', describeVoucherError(error));
        voucherError = error;
        return undefined;
      }));
  // With a price of 20 and a discounted price of 15, planPrice becomes 15 and regularPrice 20.
  // Without a discount planPrice is 20 and regularPrice stays undefined, so no footnote about a
  // regular price appears.
  const discountedPrice = redeemed?.discountedPrice;
  // The new plan waits for the running period to end, hence the pending status and a billing
  // period that starts at the present endTime.
  return {
    paymentMethodType,
    product,
    status: UserSubscriptionInternalStatus.Pending,
    planPrice: {amount: discountedPrice ?? price, currency},
    billingPeriod: product.billingPeriod
      ? {start: new Date(endTime), end: getBillingPeriodEndTime(endTime, product.billingPeriod)}
      : undefined,
    regularPrice: discountedPrice ? regularPrice : undefined,
    voucherError,
  };
}

/**
 * voucherError is taken out by name so that it does not slip into the summary with the rest, which
 * passes paymentMethodType, product and status on unchanged.
 */
export function getUpgradeSummary(
  userSubscription: UserSubscriptionObject,
  {planPrice, billingPeriod, regularPrice, voucherError: _voucherError, ...result}: PlanUpdateResult,
  formatDate: (date: Date) => string,
  t: TFunction,
): SubscriptionSummary {
  const format = ({amount, currency}: Money) => formatCurrency(amount, currency);
  return {
    ...result,
    userSubscription,
    planPrice: format(planPrice),
    billingPeriod:
      billingPeriod &&
      t('subscription.billingPeriod', {
        start: formatDate(billingPeriod.start),
        end: formatDate(billingPeriod.end),
      }),
    footnote:
      regularPrice &&
      t('subscription.changePlan.subscriptionResult.regularPriceNote', {newPlanPrice: format(regularPrice)}),
  };
}
