import type {
  OrderListItemType,
  OrderStatus,
  PaymentStatus,
  ProductFilter,
  ProductType,
} from '@/foundation/domain';
import type {Error} from '@/foundation/core/errors';
import type {CustomerPaymentMethod, PaymentExternalData} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import type {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {ProductObject as ShopProductObject} from '@/mw/model/commerce/ProductObject';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {AdyenConfiguration, AdyenResponse} from '@/mw/payment/adyenTypes';
import type {PaymentMethod, PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import type {ContentQuery, Money, PageIterator} from './common';

export interface PurchaseParameters {
  /** The code, for a purchase by voucher. */
  voucher?: string | undefined;
  /** The order, its media and its last known status, for a purchase that a payment form has paid. */
  orderId?: string | undefined;
  media?: MediaObject | undefined;
  orderStatus?: OrderStatus | undefined;
  /** The product and offer, for a purchase by billing. */
  productId?: string | undefined;
  offerId?: string | undefined;
  /** Also return what was bought. */
  load?: boolean | undefined;
  /** Paging of the bought product's contents. */
  queryParameters?: ContentQuery | undefined;
}

export interface PurchaseResult {
  productId: string;
  /** The bought media, refreshed; the contents of the product when only that is known. */
  result?: TitleObject | EventObject | PageIterator | undefined;
  updatedOrder?: OrderObject | undefined;
  needToRefreshChannels?: boolean | undefined;
}

interface FailedPaymentMethodDeletion {
  id: number;
  error: Error;
}

export interface PaymentMethodsDeletionResult {
  failedPaymentMethods: FailedPaymentMethodDeletion[];
  deletedPaymentMethodIds: number[];
}

export interface NewCustomerPaymentMethod {
  paymentSystem: PaymentSystem;
  type: PaymentMethodType;
  /** The card's id at Stripe. */
  externalId?: string | undefined;
  /** What the Adyen component collected. */
  externalData?: PaymentExternalData | undefined;
  createPlaceholder?: boolean | undefined;
}

export interface OrderRequest {
  productId: string;
  paymentMethodId: PaymentMethodId;
  currency: string;
  offeredPrice: number;
  /** The single title that is bought. */
  assetUid?: string | undefined;
  [member: string]: unknown;
}

export type ExtraPaymentParameters = Record<string, unknown>;

export interface PaymentRequest {
  productId: string;
  paymentMethodId: PaymentMethodId;
  currency: string;
  price: number;
  extraParameters: ExtraPaymentParameters;
  assetUid?: string | undefined;
  [member: string]: unknown;
}

export interface OrderListQuery {
  /** Counted from 1. */
  page?: number | undefined;
  size?: number | undefined;
  /** Newest first. */
  sort?: boolean | undefined;
  /** A status as the back office names it. */
  orderStatus?: string | undefined;
}

export interface OrderList {
  content: OrderListItem[];
  totalElements: number;
  type: OrderListItemType;
}

export interface AdyenPaymentConfirmation {
  orderId: string;
  details: Record<string, unknown>;
  paymentData?: string | undefined;
}

export interface ProductsQuery {
  filters?: ProductFilter[] | undefined;
  productType?: ProductType | undefined;
}

export interface PaymentOperations {
  /** Rejects with `TransactionNotFinalized` while the order is still pending or unpaid. */
  purchase(method: PurchaseMethod, parameters: PurchaseParameters): Promise<PurchaseResult>;
  getProducts(query: ProductsQuery): Promise<(ProductObject | ShopProductObject)[]>;

  createOrder(request: OrderRequest): Promise<OrderObject>;
  getOrderById(id: string): Promise<OrderObject>;
  getOrderList(query?: OrderListQuery): Promise<OrderList>;
  cancelOrder(id: string): Promise<unknown>;
  getPaymentStatus(paymentId: string): Promise<PaymentStatus>;
  startRepayment(request: {
    order: OrderObject;
    extraParameters: ExtraPaymentParameters;
  }): Promise<PaymentObject>;

  getPaymentMethods(): Promise<PaymentMethod[]>;
  getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod>;
  getCustomerPaymentMethods(
    system: PaymentSystem,
    type?: PaymentMethodType,
  ): Promise<CustomerPaymentMethod[]>;
  /** Cards that no living subscription is paid with. */
  getRemovableCards(system: PaymentSystem): Promise<CustomerPaymentMethod[]>;
  getAddCustomerPaymentMethodUrl(request: {
    paymentSystem: PaymentSystem;
    returnUrlPrefix: string;
  }): Promise<string>;
  addCustomerPaymentMethod(method: NewCustomerPaymentMethod): Promise<CustomerPaymentMethod>;
  /** Resolves to nothing when all were deleted. */
  deleteCustomerPaymentMethods(ids: number[]): Promise<PaymentMethodsDeletionResult | undefined>;

  getStripePublicKey(): Promise<string>;
  getStripeClientSecret(userSubscriptionId: string): Promise<string>;
  getAdyenConfiguration(amount: Money): Promise<AdyenConfiguration>;
  confirmAdyenPayment(confirmation: AdyenPaymentConfirmation): Promise<AdyenResponse>;
}
