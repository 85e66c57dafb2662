/*
 * Reads subscriptions, their plans and the customer's own subscriptions from the back office
 * through `boProxy.bo`. Single subscriptions pass through `reducePlans`, which narrows their plans
 * by the inherited `payment` state, whereas `getSubscriptions` hands over the list as it arrives.
 * Lookups of a user subscription by id fetch a whole list and search it here, so a missing entry
 * becomes an error of this class. Nothing is cached here: a second call asks again.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import type {SubscriptionPaymentStatus, SubscriptionStatus} from '@/foundation/domain';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {
  getSupportedSubscriptionPlanOffers,
  getSupportedSubscriptionPlans,
} from '@/mw/commerce/subscriptionPlans';
import {MainSubscriptionMonitor} from './MainSubscriptionMonitor';

/** The plans on offer and the customer's subscriptions to them. */
export class SubscriptionsReader extends MainSubscriptionMonitor {
  getSubscriptions(): Promise<SubscriptionObject[]> {
    return boProxy.bo.getSubscriptions();
  }

  async getSubscriptionById(id: string): Promise<SubscriptionObject> {
    return this.reducePlans(await boProxy.bo.getSubscriptionById(id));
  }

  async getMainSubscription(): Promise<SubscriptionObject> {
    return this.reducePlans(await boProxy.bo.getMainSubscription());
  }

  /**
   * The detour by the user subscriptions is what carries `allProducts`: the result is the
   * subscription nested in the matching one, not an answer of `getSubscriptionById`. An unknown
   * `userSubscriptionId` rejects before any plan is reduced.
   */
  async getSubscriptionWithAllProducts(
    subscriptionId: string,
    userSubscriptionId: string,
  ): Promise<SubscriptionObject> {
    const userSubscriptions = await boProxy.bo.getUserSubscriptionsBySubscriptionId(subscriptionId, {
      allProducts: true,
    });
    return this.reducePlans(
      this.findUserSubscriptionWithId(userSubscriptions, userSubscriptionId).subscription,
    );
  }

  /** Leaves the plans that the payment methods can pay. */
  private reducePlans(subscription: SubscriptionObject): SubscriptionObject {
    // Changes the given object and returns that same object. With payments disabled, or with
    // `products` missing or empty, the plans stay as they came.
    const {paymentsEnabled, paymentMethods} = this.payment;
    if (paymentsEnabled && subscription.products?.length) {
      subscription.products = getSupportedSubscriptionPlans(subscription.products, paymentMethods);
    }
    return subscription;
  }

  async getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
    const {products} = await boProxy.bo.getSubscriptionById(subscriptionId);
    const plan = products.find(({id}) => id === planId);
    if (!plan) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Subscription plan ${planId} not found in subscription ${subscriptionId}`,
      );
    }
    const {paymentsEnabled, paymentMethods} = this.payment;
    // Offers are narrowed before their number is checked, so a plan with two offers that no method
    // can pay ends with none and is refused. With payments disabled the offers stay untouched, and
    // the check then fails only for a plan that came without offers.
    if (paymentsEnabled) plan.offers = getSupportedSubscriptionPlanOffers(plan, paymentMethods);
    if (!plan.offers.length) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Subscription plan ${planId} does not support any available payment method`,
      );
    }
    return plan;
  }

  getUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getUserSubscriptions();
  }

  getUserSubscriptionsWithPaymentInfo(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getUserSubscriptionsWithPaymentInfo();
  }

  async getUserSubscriptionById(id: string): Promise<UserSubscriptionObject> {
    return this.findUserSubscriptionWithId(await this.getUserSubscriptions(), id);
  }

  async getUserSubscriptionsWithPaymentInfoById(id: string): Promise<UserSubscriptionObject> {
    return this.findUserSubscriptionWithId(await this.getUserSubscriptionsWithPaymentInfo(), id);
  }

  /**
   * Throws rather than returning undefined, so callers can read `.subscription` from the result
   * without a check.
   */
  findUserSubscriptionWithId(
    userSubscriptions: UserSubscriptionObject[],
    id: string,
  ): UserSubscriptionObject {
    const found = userSubscriptions.find(userSubscription => userSubscription.id === id);
    if (!found) throw new Error(ErrorType.UnknownError, `User subscription with id ${id} not found`);
    return found;
  }

  getMainUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getCurrentMainUserSubscriptions();
  }

  /**
   * Resolves to undefined when none is active, unlike the lookups by id, which throw. Of several
   * active ones the first in the given order wins.
   */
  async getActiveMainUserSubscription(): Promise<UserSubscriptionObject | undefined> {
    const userSubscriptions = await this.getMainUserSubscriptions();
    return userSubscriptions.find(userSubscription => userSubscription.isActive());
  }

  async getSubscriptionStatus(
    userSubscriptionId: string,
    customerPaymentMethodId: number,
  ): Promise<SubscriptionStatus> {
    const paymentInfos = await boProxy.bo.getSubscriptionsPaymentInfo();
    // Both ids have to match: an entry of the same user subscription with another payment method
    // does not count.
    const paymentInfo = paymentInfos.find(
      info =>
        info.userSubscriptionId === userSubscriptionId &&
        info.customerPaymentMethodId === customerPaymentMethodId,
    );
    if (!paymentInfo) throw new Error(ErrorType.UnknownError, 'No payment information for subscription');
    return paymentInfo.status;
  }

  getUserSubscriptionPaymentStatus(userSubscriptionId: string): Promise<SubscriptionPaymentStatus> {
    return boProxy.bo.getUserSubscriptionPaymentStatus(userSubscriptionId);
  }
}
