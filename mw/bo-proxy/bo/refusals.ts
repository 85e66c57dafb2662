import {Error, ErrorType} from '@/foundation/core/errors';
import {fromEntries} from '@/foundation/core/functions';

export type Refusal = (...parameters: unknown[]) => Promise<never>;

/** Operations that a back office does not offer: each rejects with that type, without a request. */
export const refuse = <Name extends string>(type: ErrorType, names: readonly Name[]): Record<Name, Refusal> =>
  fromEntries(names.map(name => [name, () => Promise.reject(new Error(type))]));

/** What only a back office with a shop of its own can do. */
export const shopRefusals = refuse(ErrorType.NotSupported, [
  'createOrder',
  'getOrderById',
  'cancelOrder',
  'startRepayment',
  'getPaymentStatus',
  'getCustomerPaymentMethodById',
  'getCustomerPaymentMethods',
  'getRemovableCards',
  'getAddCustomerPaymentMethodUrl',
  'addCustomerPaymentMethod',
  'deleteCustomerPaymentMethods',
  'getStripePublicKey',
  'getStripeClientSecret',
  'getAdyenConfiguration',
  'confirmAdyenPayment',
  'getSubscriptions',
  'getSubscriptionById',
  'getMainSubscription',
  'getUserSubscriptions',
  'getUserSubscriptionsWithPaymentInfo',
  'getCurrentMainUserSubscriptions',
  'getUserSubscriptionsBySubscriptionId',
  'getUserSubscriptionPaymentStatus',
  'startSubscription',
  'updateSubscription',
  'getProration',
  'updateSubscriptionPaymentMethod',
  'revokeSubscription',
  'unrevokeSubscription',
  'getUnsubscribePreview',
  'unsubscribeSubscription',
  'payForSubscriptionBilling',
  'getSubscriptionPayments',
  'getSubscriptionsPaymentInfo',
  'redeemUserSubscriptionVoucher',
  'getVoucher',
  'getVoucherDetails',
]);
