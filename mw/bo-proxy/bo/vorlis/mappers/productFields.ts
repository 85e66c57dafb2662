/*
 * Reads a product's own fields from its JSON into a new ProductObject, including its type, its
 * offers and whether it can be bought or rented. Nested media are left to the caller, which adds
 * them to the returned object. The helpers for type and offers read the same JSON and change
 * nothing in it.
 */
import {convertScormToSeconds, DateUtils} from '@/foundation/core/dates';
import {ProductType} from '@/foundation/domain';
import {toDate, toOptionalBoolean, toOptionalText, toText, type JsonObject} from '@/foundation/utils/json';
import {OfferObject} from '@/mw/model/commerce/OfferObject';
import {ProductObject} from '@/mw/model/media/ProductObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {checkEntitlement, entriesOf, isPresent, listOf, textOf, toNumeric} from '../language/answerHelpers';

/**
 * Free and Subscription pass through unchanged. A Transaction is split by the rental flag: a true
 * flag makes it TransactionBuy, a false or absent one TransactionRent. Whatever else arrives
 * becomes Unknown.
 */
function typeOf({Type, IsRentalPeriodIndefinite}: JsonObject): ProductType {
  if (Type === ProductType.Free || Type === ProductType.Subscription) return Type;
  if (Type !== ProductType.Transaction) return ProductType.Unknown;
  return IsRentalPeriodIndefinite ? ProductType.TransactionBuy : ProductType.TransactionRent;
}

const offersOf = (product: JsonObject): OfferObject[] =>
  listOf(product, 'OfferPrice', 'Offer').map(({id, Value, rentalPeriod}) => {
    // The offer's own period wins over the product's. With neither, rentalPeriod stays undefined
    // and nothing is converted.
    const period = toText(rentalPeriod) || toText(product['RentalPeriod']);
    return new OfferObject({
      // A missing price must never read as free.
      price: toNumeric(Value) ?? Number.NaN,
      currency: toText(product['Currency']),
      paymentMethodId: PaymentMethodId.Billing,
      id: toOptionalText(id),
      rentalPeriod: period ? convertScormToSeconds(period) * DateUtils.msInSec : undefined,
    });
  });

/** The product without the titles, channels and events that it opens. */
export function productFields(json: JsonObject): ProductObject {
  const product = new ProductObject(toText(json['id']));
  product.name = toText(json['Name']);
  product.type = typeOf(json);
  product.isAvailable = !!json['IsAvailable'];
  product.isPPV = !!json['IsPpv'];
  // Checked only when sent, so a product without the field keeps the state its constructor gave
  // it.
  if (json['EntitlementState']) product.entitlementState = checkEntitlement(json['EntitlementState']);
  product.entitlementStart = toDate(json['EntitlementStart']);
  product.relationStart = toDate(json['RelationAvailabilityStart']);
  product.relationEnd = toDate(json['RelationAvailabilityEnd']);
  product.availabilityStart = toDate(json['AvailabilityStart']);
  product.availabilityEnd = toDate(json['AvailabilityEnd']);
  product.offers = offersOf(json);
  // Buying and renting exclude each other here, but both stay untouched when the flag is absent. A
  // Transaction without it is therefore typed as TransactionRent while isAvailableToRent is not
  // set. ContentObject relies on these two flags, not on the type, to tell bought from rented.
  if (isPresent(json['IsRentalPeriodIndefinite'])) {
    product.isAvailableToBuy = !!json['IsRentalPeriodIndefinite'];
    product.isAvailableToRent = !product.isAvailableToBuy;
  }
  product.aliasId = textOf(entriesOf(json, 'Aliases', 'Alias')[0]) || undefined;
  product.currency = toOptionalText(json['Currency']);
  product.purchasedPrice = toNumeric(json['PurchasedPrice']);
  const [long, medium, short] = [json['LongSynopsis'], json['MediumSynopsis'], json['ShortSynopsis']].map(
    toOptionalText,
  );
  // Each text falls back towards the other length. With only medium "M" and short "S", the
  // description is "M" and the short one "S"; with only a long "L", both are "L".
  if (isPresent(long ?? medium ?? short)) {
    product.description = long || medium || short || '';
    product.shortDescription = short || medium || long || '';
  }
  product.unsubscriptionPending = toOptionalBoolean(json['IsUnsubscriptionPending']);
  // An absent flag counts as allowed; only an explicit refusal turns this off.
  product.onlineUnsubscriptionAllowed = toOptionalBoolean(json['OnlineUnsubscriptionAllowed']) ?? true;
  return product;
}
