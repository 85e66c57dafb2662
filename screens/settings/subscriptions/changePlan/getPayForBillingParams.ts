/*
 * Finds the pending payment that an immediate upgrade has left behind and turns it into the
 * parameters of the payment popup. The upgrade result is packed into the return URL parameters, so
 * that the summary can still be shown after a redirect.
 */
import {
  getBillToPay,
  type PayForBillingParams,
} from '@/components/payments/subscription/methods/adyen/PayForBillingPopup';
import type {SubscriptionSummary} from '@/components/payments/subscription/result/SubscriptionSummaryTile';
import {encodeObject} from '@/foundation/core/encoding';
import {PaymentStatus} from '@/foundation/domain';
import {roundAmount} from '@/mw/commerce/voucherAmounts';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {ResumeType} from '@/mw/payment/return/resumeTypes';

interface Upgrade {
  userSubscriptionId: string;
  price: number;
  currency: string;
  subscriptionUpgradeResult: Omit<SubscriptionSummary, 'userSubscription'>;
  restoreSubscription: boolean;
}

/** The bill that an upgrade has left to be paid by hand, if there is one. */
export async function getPayForBillingParams({
  userSubscriptionId,
  price,
  currency,
  subscriptionUpgradeResult,
  restoreSubscription,
}: Upgrade): Promise<PayForBillingParams | undefined> {
  const payments = await mw.subscriptions.getPayments({userSubscriptionId});
  // Both amounts are rounded, so a floating point remainder cannot hide the bill. Status, upgrade
  // flag and currency must match as well, and the first payment that fits is taken.
  const bill = payments.find(
    payment =>
      payment.status === PaymentStatus.Pending &&
      payment.immediateUpgrade &&
      roundAmount(payment.amount) === roundAmount(price) &&
      payment.currency === currency,
  );
  if (!bill) return undefined;
  const {
    paymentMethodType = PaymentMethodType.Card,
    billingPeriod,
    planPrice,
    footnote,
  } = subscriptionUpgradeResult;
  // Price and currency come after the spread and so win over values of the same name from
  // getBillToPay.
  return {
    ...getBillToPay(bill.id, bill.userSubscription),
    price,
    currency,
    resumeType: ResumeType.Upgrade,
    returnUrlParams: {
      userSubscriptionId,
      orderId: bill.referenceId,
      restoreSubscription: String(restoreSubscription),
      upgradeResult: encodeObject({paymentMethodType, billingPeriod, planPrice, footnote}),
    },
  };
}
