/*
 * Works out what the customer can buy or rent. The product checks start from one list, an item's
 * products with at least one offer that a supported payment method covers, and then test type and
 * availability. `getPurchaseStatus` joins these checks with the customer's and the configuration's
 * state, which the smaller checks leave aside.
 */
import {EntitlementState, isEvent, isTitle, ProductType} from '@/foundation/domain';
import {isOfferPaymentMethodSupported} from '@/foundation/domain/isOfferPaymentMethodSupported';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

export interface PurchaseStatus {
  buyable: boolean;
  rentable: boolean;
  purchaseInProgress: boolean;
}

type MediaWithProducts = MediaObject & Partial<Pick<EventObject | ChannelObject, 'products'>>;

/** Those that a payment method at hand can pay for. */
function getPayableProducts(media: MediaWithProducts): Product[] {
  // A title's products are gathered from all its contents, so a product listed under two contents
  // comes out twice.
  const products = isTitle(media) ? media.contents.flatMap(content => content.products) : media.products;
  // One payable offer keeps a product; one without offers drops out. Media without products give
  // an empty list.
  return (products ?? []).filter(({offers}) => offers.some(isOfferPaymentMethodSupported));
}

const isForSale = ({type, isAvailableToBuy}: Product) =>
  type === ProductType.TransactionBuy && isAvailableToBuy;
const isForRent = ({type, isAvailableToRent}: Product) =>
  type === ProductType.TransactionRent && isAvailableToRent;

export const getBuyProducts = (media: MediaWithProducts): Product[] =>
  getPayableProducts(media).filter(isForSale);

export const getRentProducts = (media: MediaWithProducts): Product[] =>
  getPayableProducts(media).filter(isForRent);

/**
 * Ownership is not looked at here: a title already bought still passes while it has such a
 * product.
 */
export const canBePurchasedOrRented = (media: MediaWithProducts): boolean =>
  getPayableProducts(media).some(product => isForSale(product) || isForRent(product));

/**
 * One bought content is enough for a title. An event counts only when it is both pay-per-view and
 * entitled.
 */
function isAlreadyBought(media: MediaObject): boolean {
  if (isTitle(media)) return media.contents.some(content => content.isBought());
  return isEvent(media) && media.isPPV && media.isEntitled;
}

export const isBuyable = (media: MediaWithProducts): boolean =>
  !isAlreadyBought(media) && getBuyProducts(media).length > 0;

/**
 * A running rental blocks renting again but not buying: `isBuyable` asks only about purchases.
 */
export const isRentable = (title: TitleObject): boolean =>
  !title.contents.some(content => content.isRented() || content.isBought()) &&
  getRentProducts(title).length > 0;

export function getPurchaseStatus(media: MediaWithProducts): PurchaseStatus {
  const status = {buyable: false, rentable: false, purchaseInProgress: false};
  if (mw.customer.isAnonymous) return status;
  if (isTitle(media)) {
    // Tested before the purchase switch, so progress shows even where purchases are not allowed;
    // both offers stay false meanwhile.
    if (media.entitlementState === EntitlementState.EntitlementInProgress) {
      return {...status, purchaseInProgress: true};
    }
    return mw.configuration.isPurchaseAllowed
      ? {...status, buyable: isBuyable(media), rentable: isRentable(media)}
      : status;
  }
  // Pay-per-view events are sold whatever the switch for titles says.
  return isEvent(media) ? {...status, buyable: isBuyable(media)} : status;
}
