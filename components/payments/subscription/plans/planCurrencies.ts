import {isOfferPaymentMethodSupported} from '@/foundation/domain/isOfferPaymentMethodSupported';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';

/** In the order in which they first occur. Plans that are all free have the currency of the first. */
export function getPlanCurrencies(plans: readonly ProductObject[]): string[] {
  const offers = plans.flatMap(plan => plan.offers);
  const priced = offers.filter(offer => !offer.isFree() && isOfferPaymentMethodSupported(offer));
  return [...new Set((priced.length > 0 ? priced : offers.slice(0, 1)).map(({currency}) => currency))];
}

export const filterPlansByCurrency = (plans: readonly ProductObject[], currency: string): ProductObject[] =>
  plans.filter(({offers}) =>
    offers.some(offer => offer.isCurrencySupported(currency) && isOfferPaymentMethodSupported(offer)),
  );
