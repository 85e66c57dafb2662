import {joinOperations, operationsOf} from '../composeAdapter';
import {deferred} from '../deferred';
import {Playback} from './areas/Playback';
import type {Profiles} from './areas/Profiles';
import {Purchases} from './areas/Purchases';
import {ShopBrowsing} from './areas/ShopBrowsing';
import type {ViewerLists} from './areas/ViewerLists';
import {catalogOperations} from './catalogOperations';
import type {Connection} from './Connection';

/**
 * The functions exist before their code is there, so their names have to be listed by hand: an
 * operation that is missing here is missing from billing too. The literal types let the compiler
 * check each use.
 */
const billingNames = [
  'getProducts',
  'getProductById',
  'getProductsWithOffersById',
  'purchaseByVoucher',
  'createOrder',
  'getOrderById',
  'getOrderList',
  'getOrdersImpl',
  'cancelOrder',
  'startRepayment',
  'startPaymentForOrder',
  'startPaymentProcess',
  'getPaymentStatus',
  'getPaymentMethods',
  'getCustomerPaymentMethodById',
  'getCustomerPaymentMethods',
  'getAddCustomerPaymentMethodUrl',
  'addCustomerPaymentMethod',
  'deleteCustomerPaymentMethods',
  'getStripePublicKey',
  'getAdyenConfiguration',
  'confirmAdyenPayment',
  'getSubscriptions',
  'getSubscriptionById',
  'getMainSubscription',
  'getUserSubscriptions',
  'getUserSubscriptionsWithPaymentInfo',
  'getCurrentMainUserSubscriptions',
  'getUserSubscriptionsBySubscriptionId',
  'startSubscription',
  'updateSubscription',
  'getProration',
  'updateSubscriptionPaymentMethod',
  'revokeSubscription',
  'unrevokeSubscription',
  'getUnsubscribePreview',
  'unsubscribeSubscription',
  'unsubscribe',
  'payForSubscriptionBilling',
  'getSubscriptionPayments',
  'getLastSubscriptionPayment',
  'getSubscriptionsPaymentInfo',
  'getUserSubscriptionPaymentStatus',
  'getStripeClientSecret',
  'getRemovableCards',
  'redeemUserSubscriptionVoucher',
  'getVoucher',
  'getVoucherDetails',
] as const;

/** The catalogue together with its shop. */
export const shopOperations = (connection: Connection, profiles: Profiles, lists: ViewerLists) => {
  const playback = new Playback(connection);
  // Nothing of it is asked before somebody signs in or up.
  const billing = deferred(
    async () => (await import('./billingOperations')).billingOperations(connection),
    billingNames,
  );
  // One instance serves both the catalogue and the purchases, so whatever it keeps is common to
  // them.
  const browsing = new ShopBrowsing(connection, lists, playback, billing);
  return joinOperations(
    catalogOperations(connection, {profiles, lists, playback, browsing, subscriptions: billing}),
    billing,
    operationsOf(new Purchases(connection, billing, browsing)),
  );
};
