import {isOfferPaymentMethodSupported} from '@/foundation/domain/isOfferPaymentMethodSupported';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';

/** The cheapest that can be paid; of equal ones the last. */
export const getBestOffer = (offers: readonly OfferObject[]): OfferObject | undefined =>
  offers
    .filter(isOfferPaymentMethodSupported)
    .reduce<OfferObject | undefined>(
      (best, offer) => (best && best.price < offer.price ? best : offer),
      undefined,
    );

export const getBestOfferInCurrency = (
  offers: readonly OfferObject[],
  currency: string,
): OfferObject | undefined => getBestOffer(offers.filter(offer => offer.isCurrencySupported(currency)));

/** In the order in which the currencies first occur; of equal offers the first. */
export function getBestOffersForEachCurrency(offers: readonly OfferObject[]): OfferObject[] {
  const best = new Map<string, OfferObject>();
  for (const offer of offers.filter(isOfferPaymentMethodSupported)) {
    const known = best.get(offer.currency);
    if (!known || offer.price < known.price) best.set(offer.currency, offer);
  }
  return [...best.values()];
}
