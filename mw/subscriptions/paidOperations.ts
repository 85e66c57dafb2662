import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {
  OrderStatus,
  PaymentStatus,
  PaymentUpdateStatus,
  SubscriptionStatus,
  TransactionReferenceType,
} from '@/foundation/domain';
import type {BillingPaymentRequest, SubscriptionUpdate} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {prepareSubscriptionStartExtraParameters} from '@/mw/commerce/paymentMethods';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BillingPayment} from '@/mw/model/commerce/subscriptionAnswers';
import type {UserSubscriptionVoucher} from '@/mw/model/commerce/UserSubscriptionObject';
import {AdyenPaymentResultCode} from '@/mw/payment/adyenTypes';
import {openPurchases, type Purchase} from '@/mw/payment/openPurchases';
import {areCustomerPaymentMethodsSupported, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {conclude, readStanding} from '@/mw/payment/purchaseStandings';
import {isPaidAtOnce, requirePlanForSale} from '@/mw/payment/requirePlanForSale';
import {readBeforePayment} from '@/mw/payment/sendPayment';
import type {SubscriptionStartRequest, SubscriptionStartResult} from './Subscriptions';

// What moves money for subscriptions. It is loaded with the first of these operations, and each is sent through the
// record of open purchases.

const TAG = 'Subscriptions';

const customerPaymentTypes = new Set([
  PaymentMethodType.BoletoBancario,
  PaymentMethodType.Card,
  PaymentMethodType.Maestro,
  PaymentMethodType.PayPal,
]);

/** To another tab or device, and after a reload, an order that a refusal has left unpaid would look like one under way. */
async function withdrawUnpaid(purchase: Purchase): Promise<void> {
  const standing = await readStanding(purchase).catch(() => undefined);
  if (standing === 'open') await conclude(purchase, standing);
}

export async function startSubscription({
  order,
  customerPaymentMethod,
  voucherCode,
}: SubscriptionStartRequest): Promise<SubscriptionStartResult | undefined> {
  const {type} = customerPaymentMethod;
  const ownId = order.userSubscriptionId && {userSubscriptionId: order.userSubscriptionId};
  const startRequest = {
    amount: order.price,
    currency: order.currency,
    referenceType: TransactionReferenceType.Order,
    referenceId: order.id,
    productId: order.productId,
    paymentMethodId: order.paymentMethodId,
    ...(areCustomerPaymentMethodsSupported(order.paymentMethodId) && {
      customerPaymentMethodId: customerPaymentMethod.id,
    }),
    ...ownId,
    extraParameters: prepareSubscriptionStartExtraParameters(customerPaymentMethod),
    ...(voucherCode && {code: voucherCode}),
  };
  const purchase = {
    kind: 'plan',
    id: order.productId,
    orderId: order.id,
    wasRefused: order.orderStatus === OrderStatus.PaymentFailed,
  } as const;
  const answer = await openPurchases
    .send(purchase, () => boProxy.bo.startSubscription(startRequest))
    .catch(async (error: unknown) => {
      if (isPaidAtOnce(order) && !isBeingPaid(error)) await withdrawUnpaid(purchase);
      throw error;
    });
  const started: Omit<SubscriptionStartResult, 'customerPaymentMethodType'> = answer ?? {
    ...ownId,
    subscriptionStatus: SubscriptionStatus.Started,
  };
  if (type === PaymentMethodType.Oxxo && !started.oxxoPaymentInfo) {
    // It has started all the same: its receipt comes with the subscriptions.
    Log.error(TAG, 'Missing Oxxo payment info');
    return {
      ...started,
      subscriptionStatus: SubscriptionStatus.CreationInProgress,
      customerPaymentMethodType: type,
    };
  }
  const isKnownType = type === PaymentMethodType.Oxxo || customerPaymentTypes.has(type);
  return isKnownType ? {...started, customerPaymentMethodType: type} : undefined;
}

/** The code is spent with its purchase: what cannot be read afterwards is only missing in the result. */
export async function startSubscriptionUsingVoucher(code: string): Promise<SubscriptionStartResult> {
  const voucher = await readBeforePayment(boProxy.bo.getVoucher(code));
  if (!('productId' in voucher))
    throw new Error(ErrorType.VoucherNotApplicableForProduct, 'The code gives no subscription');
  const {productId} = voucher;
  // Beside a plan that was bought meanwhile, as on another device, it would run out unused. It does extend a gift.
  if ((await readBeforePayment(readStanding({kind: 'gift', id: productId}))) !== 'paid')
    await readBeforePayment(requirePlanForSale(productId, () => false));
  await openPurchases.send(
    {kind: 'gift', id: productId},
    () => boProxy.bo.purchase(PurchaseMethod.Voucher, {voucher: code}),
    () =>
      boProxy.bo.getVoucher(code).then(
        () => 'open',
        (error: unknown) => {
          if (error instanceof Error && error.type === ErrorType.VoucherAlreadyRedeemed) return 'paid';
          throw error;
        },
      ),
  );
  const userSubscriptions = await boProxy.bo.getUserSubscriptions().catch(() => []);
  const started = userSubscriptions.find(
    own => own.productId === productId && own.isActive() && own.isGift(),
  );
  return {
    ...(started && {userSubscriptionId: started.id}),
    subscriptionStatus: SubscriptionStatus.Started,
    customerPaymentMethodType: PaymentMethodType.Voucher,
  };
}

export async function updateSubscription({
  prorationPreviewToken,
  ...update
}: SubscriptionUpdate): Promise<unknown> {
  Log.debug(TAG, 'updateSubscription:', update);
  const {userSubscriptionId: id, productId: target} = update;
  const purchase = {kind: 'change', id, target} as const;
  // Each change is charged, also one that another tab or device has made meanwhile.
  if ((await readBeforePayment(readStanding(purchase))) === 'paid') return undefined;
  return openPurchases.send(purchase, () =>
    boProxy.bo.updateSubscription({...update, ...(prorationPreviewToken && {prorationPreviewToken})}),
  );
}

export async function updateSubscriptionPaymentMethod(id: string, paymentMethodId: number): Promise<string> {
  const answer = await openPurchases.send({kind: 'card', id, target: String(paymentMethodId)}, () =>
    boProxy.bo.updateSubscriptionPaymentMethod(id, paymentMethodId),
  );
  return answer ?? PaymentUpdateStatus.Succeeded;
}

export async function redeemUserSubscriptionVoucher(request: {
  userSubscriptionId: string;
  voucherCode: string;
}): Promise<UserSubscriptionVoucher> {
  const {userSubscriptionId: id, voucherCode} = request;
  let found: UserSubscriptionVoucher | undefined;
  const answer = await openPurchases.send(
    {kind: 'discount', id},
    () => boProxy.bo.redeemUserSubscriptionVoucher(request),
    async () => {
      const own = (await boProxy.bo.getUserSubscriptions()).find(each => each.id === id);
      const isApplied = own?.voucher?.code.toUpperCase() === voucherCode.toUpperCase();
      found = isApplied ? own?.voucher : undefined;
      return isApplied ? 'paid' : 'open';
    },
  );
  return answer ?? found ?? {code: voucherCode};
}

export async function payForBilling(request: BillingPaymentRequest): Promise<Partial<BillingPayment>> {
  const {paymentId: id} = request;
  const payments = await readBeforePayment(boProxy.bo.getSubscriptionPayments({}));
  const wasRefused = payments.find(payment => payment.id === id)?.status === PaymentStatus.Error;
  const answer = await openPurchases.send({kind: 'bill', id, wasRefused}, () =>
    boProxy.bo.payForSubscriptionBilling(request),
  );
  return answer ?? {adyenResponse: {resultCode: AdyenPaymentResultCode.Authorised}};
}
