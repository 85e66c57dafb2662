import {extendedMoment} from '@/foundation/core/dates';
import {EntitlementState, ProductType} from '@/foundation/domain';
import {
  isJsonObject,
  toArray,
  toMember,
  toNumber,
  toObject,
  toOptionalBoolean,
  toOptionalNumber,
  toOptionalText,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {OfferDiscountObject} from '@/mw/model/commerce/OfferDiscountObject';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {OfferMapper} from './OfferMapper';

function typeOf({subscription, vodDeliverable}: JsonObject): ProductType {
  if (subscription) return ProductType.Subscription;
  switch (toObject(vodDeliverable)['est']) {
    case true:
      return ProductType.TransactionBuy;
    case false:
      return ProductType.TransactionRent;
    default:
      return ProductType.Free;
  }
}

const toMilliseconds = (duration: unknown): number =>
  extendedMoment.duration(toOptionalNumber(duration) ?? toText(duration)).asMilliseconds();

export const ProductMapper = {
  productFromJson(json: unknown): ProductObject {
    const answer = toObject(json);
    const {vodDeliverable, subscription, prices, price, parkingLot} = answer;
    const deliverable = toObject(vodDeliverable);
    const product = new ProductObject(toText(answer['id']));
    product.name = toText(answer['title']);
    product.description = toOptionalText(answer['description']);
    product.isSingle = toOptionalBoolean(deliverable['singleAsset']);
    product.type = typeOf(answer);
    product.duration = deliverable['est'] === true ? 0 : toMilliseconds(deliverable['duration']);
    product.filterId = toOptionalText(deliverable['filterId']);
    product.entitlementState = EntitlementState.EntitlementNotSupported;
    product.isAvailableToBuy = product.duration === 0;
    product.isAvailableToRent = product.duration !== 0;
    product.billingPeriod = toOptionalText(answer['billingPeriod']) || undefined;
    product.offers = OfferMapper.offersFromPrices(prices, parkingLot);
    const offer = price ? ProductMapper.createOffer(price, answer['discountedPrice'], parkingLot) : undefined;
    if (offer) product.offers.push(offer);
    const {subscriptionId, level} = toObject(subscription);
    if (subscriptionId !== undefined && subscriptionId !== null) {
      product.parent = {id: toText(subscriptionId), relation: {level: toNumber(level)}};
    }
    product.nonRecurring = toOptionalBoolean(answer['nonRecurring']);
    return product;
  },

  /** Only products that deliver something to watch. */
  productsFromJson: (json: unknown): ProductObject[] =>
    toArray(json)
      .filter(product => !!toObject(product)['vodDeliverable'])
      .map(ProductMapper.productFromJson),

  /** The same products, offered at one asset's prices. */
  productsWithOffersFromJson: (assetPrices: unknown, products: readonly ProductObject[]): ProductObject[] =>
    products.map(product => {
      product.offers = OfferMapper.productOffersFromAssetPrices(assetPrices, product.id);
      return product;
    }),

  createOffer(price: unknown, discountedPrice?: unknown, parkingLot?: unknown): OfferObject | undefined {
    const [offer] = OfferMapper.offersFromPrices([price], parkingLot);
    const discountedAmount = toOptionalNumber(toObject(discountedPrice)['amount']);
    if (
      offer &&
      isJsonObject(discountedPrice) &&
      discountedAmount !== undefined &&
      discountedAmount !== offer.price
    ) {
      const {currency, lostAmount, paymentMethod} = discountedPrice;
      offer.discount = new OfferDiscountObject(
        discountedAmount,
        toText(currency),
        toOptionalNumber(lostAmount),
        paymentMethod ? toMember<PaymentMethodId>(paymentMethod) : undefined,
      );
    }
    return offer;
  },
};
