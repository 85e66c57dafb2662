/*
 * Describes the prices that a voucher can be tried on, in one shape for products and orders. For a
 * product, each paid offer is combined with each given payment method it supports, so one product
 * may yield several references or none. An order already has its price and method and yields
 * exactly one. ProductVoucherInfo then ties a reference to the details that a voucher gave for it.
 */
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {VoucherDetails} from './Voucher';

export enum VoucherReferenceType {
  Order = 'order',
  Product = 'product',
}

/** What a voucher is applied to: one price of a product, or an order. */
export interface VoucherReference {
  name: string;
  price: number;
  currency: string;
  paymentMethodId: PaymentMethodId;
  /**
   * Holds a product id or an order id; referenceType tells which, so the two must be read
   * together.
   */
  referenceId: string;
  referenceType: VoucherReferenceType;
  /** An ISO 8601 duration. */
  billingPeriod?: string | undefined;
  nonRecurring: boolean;
}

/** One applied voucher. */
export interface ProductVoucherInfo {
  code: string;
  details: VoucherDetails;
  reference: VoucherReference;
}

/** One reference for each way to pay for the product that costs something. */
export const getVoucherReferences = (
  product: ProductObject,
  paymentMethodIds: readonly PaymentMethodId[],
): VoucherReference[] =>
  product.offers
    .filter(offer => !offer.isFree())
    .flatMap(offer =>
      paymentMethodIds
        .filter(id => offer.isPaymentMethodSupported(id))
        .map(paymentMethodId => ({
          name: product.name,
          price: offer.price,
          currency: offer.currency,
          paymentMethodId,
          referenceId: product.id,
          referenceType: VoucherReferenceType.Product,
          billingPeriod: product.billingPeriod,
          nonRecurring: product.nonRecurring ?? false,
        })),
    );

/**
 * What is to be paid comes from the order, while the billing terms come from the product, which
 * therefore has to be the one ordered. A product that does not state nonRecurring counts as
 * recurring.
 */
export const getVoucherReferenceForOrder = (
  order: OrderObject,
  product: ProductObject,
): VoucherReference => ({
  name: order.productName,
  price: order.price,
  currency: order.currency,
  paymentMethodId: order.paymentMethodId,
  referenceId: order.id,
  referenceType: VoucherReferenceType.Order,
  billingPeriod: product.billingPeriod,
  nonRecurring: product.nonRecurring ?? false,
});
