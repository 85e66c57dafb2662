import {shallowEqual} from '@/foundation/core/functions';
import type {TitleProduct} from '@/mw/payment/title/TitleProduct';
import {getBestOffer} from './texts/bestOffers';

function termsOf({id, duration, offers}: TitleProduct) {
  const {price, currency, rentalPeriod = duration} = getBestOffer(offers) ?? {};
  return {id, price, currency, rentalPeriod};
}

/**
 * The product as it is sold now. Nothing where it costs another price than the customer has confirmed, or lasts another
 * time, or is not sold any more: then he is asked again.
 */
export const findAsConfirmed = (
  sold: readonly TitleProduct[],
  confirmed: TitleProduct,
): TitleProduct | undefined => sold.find(product => shallowEqual(termsOf(product), termsOf(confirmed)));
