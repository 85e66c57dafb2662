/*
 * Works out which subscription plans and offers can be sold with the given payment methods, and
 * answers small questions about plans and user subscriptions. Plans are first cut down and their
 * offers sorted; the offer lookups then take the first or the first matching offer, so they depend
 * on that order.
 */
import {SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {isPrimaryPaymentMethod, type PaymentMethod} from '@/mw/payment/PaymentMethod';
import {addBillingPeriods} from './durations';

export const getSupportedSubscriptionPlanOffers = (
  plan: ProductObject,
  paymentMethods: readonly PaymentMethod[],
): OfferObject[] =>
  plan.offers.filter(offer => paymentMethods.some(({id}) => offer.isPaymentMethodSupported(id)));

const isPrimaryOffer = ({paymentMethodId}: OfferObject) =>
  !paymentMethodId || isPrimaryPaymentMethod(paymentMethodId);

/** Prices compare only within a currency: the places that a currency holds in the list stay its own. */
const sortByPrice = (offers: readonly OfferObject[]): OfferObject[] => {
  // Works on a sorted copy from which each step removes the cheapest remaining offer of the
  // currency at that place. EUR 9, USD 5, EUR 3 becomes EUR 3, USD 5, EUR 9. Both lists hold the
  // same offers, so the search finds one at every step.
  const byPrice = [...offers].sort((a, b) => a.price - b.price);
  return offers.flatMap(({currency}) =>
    byPrice.splice(
      byPrice.findIndex(offer => offer.currency === currency),
      1,
    ),
  );
};

/**
 * Primary offers stay ahead of the others whatever they cost; an offer without a payment method
 * counts as primary.
 */
const sortOffers = (offers: readonly OfferObject[]): OfferObject[] => [
  ...sortByPrice(offers.filter(isPrimaryOffer)),
  ...sortByPrice(offers.filter(offer => !isPrimaryOffer(offer))),
];

/** Reduces the plans themselves to what the payment methods can pay. */
export const getSupportedSubscriptionPlans = (
  plans: readonly ProductObject[],
  paymentMethods: readonly PaymentMethod[],
): ProductObject[] =>
  paymentMethods.length
    ? plans.filter(plan => {
        // Overwrites the offers of the caller's plan, so a later call with more payment methods
        // cannot bring back what this one dropped. With no payment methods at all the filter is
        // skipped and the plans keep their offers.
        plan.offers = sortOffers(getSupportedSubscriptionPlanOffers(plan, paymentMethods));
        return plan.offers.length > 0;
      })
    : [];

/**
 * Without a currency the first offer wins. After the sorting above, that is the cheapest primary
 * offer in its currency, if the plan has a primary one.
 */
export const getUserSubscriptionOffer = (plan: ProductObject, currency?: string): OfferObject | undefined =>
  currency ? plan.offers.find(offer => offer.isCurrencySupported(currency)) : plan.offers[0];

export const getSubscriptionProductOffer = (
  subscription: SubscriptionObject,
  productId: string,
  currency?: string,
): OfferObject | undefined => {
  const plan = subscription.products.find(({id}) => id === productId);
  return plan && getUserSubscriptionOffer(plan, currency);
};

/**
 * Only the first offer counts, and a plan without offers is not free, as undefined is not 0.
 */
export const isFreeSubscriptionPlan = (plan: ProductObject): boolean => plan.offers[0]?.price === 0;

export const getBillingPeriodEndTime = (startTime: Date | string, billingPeriod: string): Date =>
  addBillingPeriods(new Date(startTime), billingPeriod);

/** Tells the payment details of a subscription from the subscription itself. */
export const isUserSubscriptionPaymentDetails = <Details extends {customerPaymentMethod: unknown}>(
  userSubscription: UserSubscriptionObject | Details,
): userSubscription is Details =>
  'customerPaymentMethod' in userSubscription && Boolean(userSubscription.customerPaymentMethod);

export const isUserSubscriptionWithoutPaymentInfo = (userSubscription: UserSubscriptionObject): boolean =>
  userSubscription.isExternal() || userSubscription.isFree() || userSubscription.isGift();

/**
 * Being a Record over the whole enum, the table stops compiling when a status is added without a
 * mapping.
 */
const subscriptionStatuses: Record<UserSubscriptionStatus, SubscriptionStatus> = {
  [UserSubscriptionStatus.Active]: SubscriptionStatus.Started,
  [UserSubscriptionStatus.GracePeriod]: SubscriptionStatus.Started,
  [UserSubscriptionStatus.Delayed]: SubscriptionStatus.Started,
  [UserSubscriptionStatus.ActivationSoon]: SubscriptionStatus.Started,
  [UserSubscriptionStatus.Cancelled]: SubscriptionStatus.Cancelled,
  [UserSubscriptionStatus.Suspended]: SubscriptionStatus.Unpaid,
  [UserSubscriptionStatus.Paused]: SubscriptionStatus.Unpaid,
};

export const mapUserSubscriptionStatusToSubscriptionStatus = (
  status: UserSubscriptionStatus,
): SubscriptionStatus => subscriptionStatuses[status];
