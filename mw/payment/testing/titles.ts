/*
 * Builds a film, a product that sells it and a payment for it, for tests of buying single titles.
 * Products passed to the film land in one content entry; without any, its contents stay empty. The
 * product's offer and the payment both default to 2.99 EUR, so they fit together.
 */
import {EntitlementState, PaymentStatus, ProductType} from '@/foundation/domain';
import {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import type {OfferInit} from '@/mw/model/commerce/OfferObject';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer} from './commerce';

/** One that nobody has paid for. */
export const film = (...sold: ProductObject[]) =>
  Object.assign(new TitleObject('film', 'Film'), {
    entitlementState: EntitlementState.NotEntitled,
    contents: sold.length > 0 ? [new ContentObject('film', sold)] : [],
  });

/**
 * The type sets both availability flags: the default is for rent only, and a type that is neither
 * buy nor rent leaves both false.
 */
export const titleProduct = (
  type = ProductType.TransactionRent,
  paymentMethodId = PaymentMethodId.Stripe,
  more: Partial<OfferInit> = {},
) =>
  Object.assign(new ProductObject('product'), {
    type,
    isAvailableToBuy: type === ProductType.TransactionBuy,
    isAvailableToRent: type === ProductType.TransactionRent,
    offers: [offer(2.99, {id: 'offer', paymentMethodId, ...more})],
  });

/** Of order 5. */
export const payment = (method: PaymentMethodId, customProperties: PaymentObject['customProperties'] = {}) =>
  Object.assign(new PaymentObject('1', '5', method, PaymentStatus.Pending, undefined, 'ORDER', 2.99, 'EUR'), {
    customProperties,
  });
