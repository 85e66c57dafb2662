/*
 * Decides which plans of a subscription may be offered to a customer. A free subscription has no
 * currency to match, so there the recurrence alone decides.
 */
import {isFreeSubscriptionPlan} from '@/mw/commerce/subscriptionPlans';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

/**
 * One offer in the currency is enough. A plan without offers is refused, as some() is false for an
 * empty list.
 */
export const isChangeToPlanAllowed = (plan: ProductObject, currency: string): boolean =>
  !isFreeSubscriptionPlan(plan) && plan.offers.some(offer => offer.isCurrencySupported(currency));

/** The plans of its subscription that a customer can have, his own among them. */
export const getOfferedPlans = (
  {products}: SubscriptionObject,
  userSubscription: UserSubscriptionObject,
): ProductObject[] =>
  products.filter(
    plan =>
      plan.nonRecurring === userSubscription.nonRecurring &&
      (userSubscription.isFree() || isChangeToPlanAllowed(plan, userSubscription.order.currency)),
  );
