import {
  toArray,
  toMember,
  toObject,
  toOptionalNumber,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {OfferObject, type ReturnPolicy} from '@/mw/model/commerce/OfferObject';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';

/** What an asset's price may depend on. */
export enum AssetPriceDimensionName {
  PaymentMethod = 'paymentMethod',
  Devices = 'devices',
}

const hasAmount = (price: unknown): boolean => toOptionalNumber(toObject(price)['amount']) !== undefined;

const toPaymentMethodId = (value: unknown): PaymentMethodId | undefined =>
  value ? toMember<PaymentMethodId>(value) : undefined;

export const OfferMapper = {
  /** A price without an amount is no offer. */
  offersFromPrices: (prices: unknown, parkingLot?: unknown): OfferObject[] =>
    toArray(prices)
      .filter(hasAmount)
      .map(price =>
        OfferMapper.offerFromPrice(price, OfferMapper.returnPolicyFromParkingLot(price, parkingLot)),
      ),

  /** The first rate in the price's currency that its payment method admits. */
  returnPolicyFromParkingLot(json: unknown, parkingLot: unknown): ReturnPolicy | undefined {
    const price = toObject(json);
    const matches = (rate: JsonObject): boolean =>
      rate['currency'] === price['currency'] &&
      (!price['paymentMethod'] || rate['paymentMethod'] === price['paymentMethod']);
    for (const {unit, prices} of toArray(parkingLot).map(toObject)) {
      const rate = toArray(prices).filter(hasAmount).map(toObject).find(matches);
      if (rate) return {period: toText(unit), price: Number(rate['amount'])};
    }
    return undefined;
  },

  offerFromPrice(json: unknown, returnPolicy?: ReturnPolicy): OfferObject {
    const {amount, currency, paymentMethod} = toObject(json);
    return new OfferObject({
      price: Number(amount),
      currency: toText(currency),
      paymentMethodId: toPaymentMethodId(paymentMethod),
      returnPolicy,
    });
  },

  productOffersFromAssetPrices: (assetPrices: unknown, productId: string): OfferObject[] =>
    toArray(assetPrices)
      .filter(price => toText(toObject(price)['productId']) === productId && hasAmount(price))
      .map(OfferMapper.offerFromAssetPrice),

  offerFromAssetPrice(json: unknown): OfferObject {
    const {amount, currency, dimensions} = toObject(json);
    const byPaymentMethod = toArray(dimensions)
      .map(toObject)
      .find(({name}) => name === AssetPriceDimensionName.PaymentMethod);
    return new OfferObject({
      price: Number(amount),
      currency: toText(currency),
      paymentMethodId: toPaymentMethodId(byPaymentMethod?.['term']),
    });
  },
};
