/*
 * Finds the product that a user subscription is on, and from it builds what is needed to resume
 * its payment. The plans are loaded through the middleware first, and the product is then looked
 * up by id among them.
 */
import {getUserSubscriptionOffer} from '@/mw/commerce/subscriptionPlans';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';

export const getCurrentProduct = (
  {productId}: UserSubscriptionObject,
  {products}: SubscriptionObject,
): ProductObject | undefined => products.find(({id}) => id === productId);

export const readCurrentProduct = async (
  userSubscription: UserSubscriptionObject,
): Promise<ProductObject | undefined> => {
  const {id, subscription} = userSubscription;
  // Without a subscription id there is nothing to load, so no request is made.
  if (!subscription.id) return undefined;
  const withPlans = await mw.subscriptions.getSubscriptionWithAllProducts(subscription.id, id);
  return getCurrentProduct(userSubscription, withPlans);
};

/** Nothing when the plan is no longer sold in the currency of its order. */
export async function getUserSubscriptionToResumePayment(userSubscription: UserSubscriptionObject) {
  const {order} = userSubscription;
  const product = await readCurrentProduct(userSubscription);
  // The offer is needed even when a voucher sets the price, because the currency comes from it. A
  // discounted price of 0 is kept, since ?? falls back only on null or undefined.
  const offer = product && getUserSubscriptionOffer(product, order.currency);
  return (
    product &&
    offer && {
      userSubscription,
      productId: product.id,
      price: userSubscription.voucher?.discountedPrice ?? offer.price,
      currency: offer.currency,
    }
  );
}
