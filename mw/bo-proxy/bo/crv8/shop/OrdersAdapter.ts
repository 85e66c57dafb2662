/*
 * Sends the requests for products, orders and payments and maps their answers to objects. A
 * purchase first creates an order and then starts a payment from what the back office answered;
 * startPaymentProcess reports later that the customer has paid. Orders that are read back pass
 * through the inherited orderResponseHandler before they are mapped, the same handler in which
 * startPaymentProcess marks an order whose payment is still unclear. Purchases pass failures on,
 * some as typed errors, while the offers of an asset and the device id are left out when they
 * fail.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {OrderListItemType, TransactionReferenceType} from '@/foundation/domain';
import type {
  ExtraPaymentParameters,
  OrderList,
  OrderListQuery,
  OrderRequest,
  PaymentRequest,
  ProductsQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {shareWhileRunning} from '@/mw/payment/shareWhileRunning';
import {handled} from '../catalog/handled';
import type {OrderObject} from '../commerce/OrderObject';
import type {PaymentObject} from '../commerce/PaymentObject';
import type {ProductObject} from '../commerce/ProductObject';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import {
  handleCreateOrderError,
  handleOrderCancelResponse,
  handleProcessOrderError,
  handleTransactionError,
} from '../errorMapping';
import {toArray, toList, toNumber, toObject, type JsonObject} from '../mappers/json';
import {OrderMapper} from '../mappers/OrderMapper';
import {PaymentMapper} from '../mappers/PaymentMapper';
import {ProductMapper} from '../mappers/ProductMapper';
import {PaymentMethodsAdapter} from './PaymentMethodsAdapter';

export const TAG = 'CRV8Adapter';

const isId = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number';

/** Only these say for certain that the back office takes no payment for the order. */
const processRefusals = new Set([ErrorType.OrderNotFound, ErrorType.OrderInvalidState]);

/** Products, and the orders and payments that buy them. */
export abstract class OrdersAdapter extends PaymentMethodsAdapter {
  static getDeviceIdHeader(): Record<string, string> | undefined {
    // A device id that cannot be read must not stop a purchase: the request then goes out without
    // the header.
    try {
      return {'X-DEVICE-ID': DeviceManager.getInstance().getId()};
    } catch (error) {
      Log.error(TAG, 'Failed to get device id - got error', error);
      return undefined;
    }
  }

  // Products

  /** `json`: price entries, which name the products. */
  override async getProducts({json}: ProductsQuery & {json?: unknown} = {}): Promise<ProductObject[]> {
    const ids = toArray(json).map(entry => toObject(entry)['productId']);
    // Entries without a usable id are dropped and each id is asked for once: p1, p2, p1 and a
    // missing one become p1 and p2.
    const answer = await this.crv8Requester.sendRequest(CRV8Api.getProducts([...new Set(ids.filter(isId))]));
    return ProductMapper.productsFromJson(answer);
  }

  override async getProductById(id: string): Promise<ProductObject> {
    return ProductMapper.productFromJson(await this.crv8Requester.sendRequest(CRV8Api.getProductById(id)));
  }

  /** What sells the asset, at the asset's own prices; a title is shown also without it. */
  async getProductsWithOffersById(assetId: string): Promise<ProductObject[]> {
    try {
      const answer = await this.crv8Requester.sendRequest(CRV8Api.getProductsWithOffersById(assetId));
      // A price that names no product cannot be joined to one, so it goes before the products are
      // fetched.
      const prices = toList(answer).filter(price => isId(toObject(price)['productId']));
      // Spares a request for products with an empty list of ids.
      if (!prices.length) return [];
      // Awaited inside the try, so a failure to read the products also ends in an empty list.
      return ProductMapper.productsWithOffersFromJson(prices, await this.getProducts({json: prices}));
    } catch (error) {
      Log.error(TAG, 'Error getting products with offers by id', error);
      return [];
    }
  }

  // Orders

  /** A code can be used once: a double press must not hear that it has been. */
  readonly purchaseByVoucher = shareWhileRunning(async (code: string): Promise<unknown> =>
    this.crv8Requester
      .sendRequest(CRV8Api.purchaseByVoucher(code, OrdersAdapter.getDeviceIdHeader()))
      .catch(handled(handleTransactionError)),
  );

  override createOrder(order: OrderRequest): Promise<OrderObject> {
    // The handler stands behind the mapping, so an answer that cannot be mapped goes through it as
    // well as a failed request.
    return this.crv8Requester
      .sendRequest(CRV8Api.createOrder(order, OrdersAdapter.getDeviceIdHeader()))
      .then(OrderMapper.orderFromJson)
      .catch(handled(handleCreateOrderError));
  }

  override async getOrderById(id: string): Promise<OrderObject> {
    const answer = await this.crv8Requester.sendRequest(CRV8Api.getOrderById(id));
    // The handler has to see the raw answer before it is mapped; otherwise a payment marked as
    // under way would not show in the order.
    return OrderMapper.orderFromJson(this.orderResponseHandler.handleOrderResponse(answer));
  }

  override async getOrderList(query?: OrderListQuery): Promise<OrderList> {
    const {content, totalElements} = await this.getOrdersImpl(query);
    return {
      totalElements,
      content: content.map(OrderMapper.orderListItemFromJson),
      type: OrderListItemType.CRV8OrderBased,
    };
  }

  async getOrdersImpl({page = 1, size = 10, sort, orderStatus}: OrderListQuery = {}): Promise<{
    content: JsonObject[];
    totalElements: number;
  }> {
    const sorting = sort ? CRV8Utils.defaultSortOrders() : undefined;
    const answer = await this.crv8Requester.sendRequest(
      CRV8Api.getOrdersImpl({page, size, sort: sorting, orderStatus}),
    );
    const {content, totalElements} = toObject(answer);
    // Each order of the list takes the same way through the handler as a single one, so both tell
    // the same state.
    return {
      content: toArray(content).map(order => this.orderResponseHandler.handleOrderResponse(order)),
      totalElements: toNumber(totalElements),
    };
  }

  override async cancelOrder(id: string): Promise<unknown> {
    // What the handler returns becomes the result of the cancellation; the call fails only if the
    // handler throws.
    return this.crv8Requester.sendRequest(CRV8Api.cancelOrder(id)).catch(handled(handleOrderCancelResponse));
  }

  // Payments

  override async startPayment({price, extraParameters, ...order}: PaymentRequest): Promise<PaymentObject> {
    // The order must exist first, because the payment refers to its id. If only the payment fails
    // to start, the order stays, and startRepayment can take it up without creating another.
    return this.startPaymentForOrder(
      await this.createOrder({...order, offeredPrice: price}),
      extraParameters,
    );
  }

  override startRepayment({
    order,
    extraParameters,
  }: {
    order: OrderObject;
    extraParameters: ExtraPaymentParameters;
  }): Promise<PaymentObject> {
    return this.startPaymentForOrder(order, extraParameters);
  }

  async startPaymentForOrder(
    {id, paymentMethodId, price, currency}: OrderObject,
    extraParameters: ExtraPaymentParameters,
  ): Promise<PaymentObject> {
    // Amount and currency come from the order, not from the price that was offered when it was
    // created.
    const answer = await this.crv8Requester.sendRequest(
      CRV8Api.startPaymentTransaction({
        paymentMethodId,
        amount: price,
        currency,
        referenceId: id,
        referenceType: TransactionReferenceType.Order,
        description: 'n/a',
        extraParameters,
      }),
    );
    return PaymentMapper.paymentFromJson(answer);
  }

  /**
   * Tells that the customer has paid. He has, so whatever is not a clear refusal counts as under way; until
   * the back office knows more, the order reads as pending and its media as being purchased.
   */
  async startPaymentProcess(orderId: string, mediaId: string): Promise<void> {
    try {
      // The handler turns the failure into a typed error; what it throws lands in the catch below,
      // which decides by that type.
      await this.crv8Requester
        .sendRequest(CRV8Api.startPaymentProcess(orderId))
        .catch(handled(handleProcessOrderError));
    } catch (error) {
      Log.error(TAG, `Error starting payment process for order ${orderId}`, error);
      // The caller hears of the two clear refusals only. After a timeout, for example, the order
      // is marked instead and the call ends as a success.
      if (error instanceof Error && processRefusals.has(error.type)) throw error;
      this.orderResponseHandler.markOrderIsProcessingPayment({id: orderId, mediaId});
    }
  }
}
