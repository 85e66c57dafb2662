/*
 * Works out the prices shown for buying or renting a media item and the button labels that carry
 * them. An empty string stands for "no price to show", and the label functions then fall back to a
 * text without one.
 */
import type {TFunction} from 'i18next';
import {isEvent, isTitle} from '@/foundation/domain';
import {getBuyProducts, getRentProducts} from '@/foundation/media/purchase';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import {formatCurrency} from './formatCurrency';

const formatOffer = (offer: OfferObject | undefined) =>
  offer ? formatCurrency(offer.price, offer.currency) : '';

/** Where there is a choice, no single price would be true. */
const getOnlyPrice = ([product, ...others]: readonly Product[]) =>
  product?.offers.length === 1 && others.length === 0 ? formatOffer(product.offers[0]) : '';

export function getBuyPrice(media: MediaObject): string {
  // A title gets a price only if it has exactly one product with exactly one offer; two offers of
  // 5 and 7 give ''.
  if (isTitle(media)) return getOnlyPrice(getBuyProducts(media));
  if (!isEvent(media)) return '';
  // An event shows its cheapest offer instead, counting only products that are allowed.
  const offers = getBuyProducts(media)
    .filter(product => product.isAllowed())
    .flatMap(product => product.offers);
  // Sorting in place is harmless to the media object because flatMap has just built this array. An
  // offer without a price counts as 0 and comes first; with no offers at all, index 0 is undefined
  // and the result is ''.
  return formatOffer(offers.sort((a, b) => (a.price || 0) - (b.price || 0))[0]);
}

export const getRentPrice = (media: MediaObject): string =>
  isTitle(media) ? getOnlyPrice(getRentProducts(media)) : '';

export function getBuyButtonText(t: TFunction, _i18n: unknown, media: MediaObject): string {
  const price = getBuyPrice(media);
  return price ? t('payments.buyWithPrice', {price}) : t('mediaDetails.buy');
}

export function getRentButtonText(t: TFunction, _i18n: unknown, media: MediaObject): string {
  const price = getRentPrice(media);
  return price ? t('payments.rentWithPrice', {price}) : t('mediaDetails.rent');
}
