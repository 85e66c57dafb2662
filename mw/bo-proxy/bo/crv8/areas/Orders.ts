import {Error, ErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {
  OrderListItemType,
  OrderStatus,
  TransactionReferenceType,
  type PaymentStatus,
} from '@/foundation/domain';
import {toArray, toList, toNumber, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import type {
  ExtraPaymentParameters,
  OrderList,
  OrderListQuery,
  OrderRequest,
  ProductsQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {shareWhileRunning} from '@/mw/payment/shareWhileRunning';
import type {Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import {
  handleCreateOrderError,
  handleOrderCancelResponse,
  handleProcessOrderError,
  handleTransactionError,
} from '../billingErrors';
import {OrderMapper} from '../mappers/OrderMapper';
import {PaymentMapper} from '../mappers/PaymentMapper';
import {ProductMapper} from '../mappers/ProductMapper';
import {handled} from '../requests/handled';
import {requireAnswer} from '../requests/requireAnswer';

const TAG = 'CRV8Adapter';

const isId = (value: unknown): value is string | number => toText(value) !== '';

/** Only these say for certain that the back office takes no payment for the order. */
const processRefusals = new Set([ErrorType.OrderNotFound, ErrorType.OrderInvalidState]);

/** Products, and the orders and payments that buy them. */
export class Orders {
  constructor(private readonly connection: Connection) {}

  static getDeviceIdHeader(): Record<string, string> | undefined {
    try {
      return {'X-DEVICE-ID': DeviceManager.getInstance().getId()};
    } catch (error) {
      Log.error(TAG, 'Failed to get device id - got error', error);
      return undefined;
    }
  }

  // Products

  /** `json`: price entries, which name the products. */
  async getProducts({json}: ProductsQuery & {json?: unknown} = {}): Promise<ProductObject[]> {
    const ids = toArray(json).map(entry => toObject(entry)['productId']);
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getProducts([...new Set(ids.filter(isId))]),
    );
    return ProductMapper.productsFromJson(answer);
  }

  async getProductById(id: string): Promise<ProductObject> {
    return ProductMapper.productFromJson(
      await this.connection.requester.sendRequest(CRV8Api.getProductById(id)),
    );
  }

  /** What sells the asset, at the asset's own prices. Nothing does where the shop refuses to name any. */
  async getProductsWithOffersById(assetId: string): Promise<ProductObject[]> {
    try {
      const answer = await this.connection.requester.sendRequest(CRV8Api.getProductsWithOffersById(assetId));
      const prices = toList(answer).filter(price => isId(toObject(price)['productId']));
      if (!prices.length) return [];
      return ProductMapper.productsWithOffersFromJson(prices, await this.getProducts({json: prices}));
    } catch (error) {
      Log.error(TAG, 'Error getting products with offers by id', error);
      if (isPassingError(error)) throw error;
      return [];
    }
  }

  // Orders

  /** A code can be used once: a double press must not hear that it has been. */
  readonly purchaseByVoucher = shareWhileRunning(async (code: string): Promise<unknown> =>
    this.connection.requester
      .sendRequest(CRV8Api.purchaseByVoucher(code, Orders.getDeviceIdHeader()))
      .catch(handled(handleTransactionError)),
  );

  async createOrder(request: OrderRequest): Promise<OrderObject> {
    try {
      const answer = await this.connection.requester.sendRequest(
        CRV8Api.createOrder(request, Orders.getDeviceIdHeader()),
      );
      return OrderMapper.orderFromJson(requireAnswer(answer));
    } catch (error) {
      return handled(handleCreateOrderError)(error);
    }
  }

  async getOrderById(id: string): Promise<OrderObject> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getOrderById(id));
    return OrderMapper.orderFromJson(this.connection.orderResponseHandler.handleOrderResponse(answer));
  }

  async getOrderList(query?: OrderListQuery): Promise<OrderList> {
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
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getOrdersImpl({page, size, sort: sorting, orderStatus}),
    );
    const {content, totalElements} = toObject(answer);
    return {
      content: toArray(content).map(order => this.connection.orderResponseHandler.handleOrderResponse(order)),
      totalElements: toNumber(totalElements),
    };
  }

  /** After a lost answer the second try is refused, since the first was heard: then the order tells. */
  async cancelOrder(id: string): Promise<unknown> {
    try {
      return await this.connection.requester.sendRequest(CRV8Api.cancelOrder(id));
    } catch (error) {
      const order = await this.getOrderById(id).catch(() => undefined);
      if (order?.orderStatus === OrderStatus.Canceled) return order;
      return handled(handleOrderCancelResponse)(error);
    }
  }

  // Payments

  startRepayment({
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
    const answer = await this.connection.requester.sendRequest(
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
    return PaymentMapper.paymentFromJson(requireAnswer(answer));
  }

  async getPaymentStatus(paymentId: string): Promise<PaymentStatus> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getPayment(paymentId));
    return PaymentMapper.paymentFromJson(requireAnswer(answer)).status;
  }

  /**
   * Tells that the customer has paid. He has, so whatever is not a clear refusal counts as under way; until
   * the back office knows more, the order reads as pending and its media as being purchased.
   */
  async startPaymentProcess(orderId: string, mediaId: string): Promise<void> {
    try {
      await this.connection.requester
        .sendRequest(CRV8Api.startPaymentProcess(orderId))
        .catch(handled(handleProcessOrderError));
    } catch (error) {
      Log.error(TAG, `Error starting payment process for order ${orderId}`, error);
      if (error instanceof Error && processRefusals.has(error.type)) {
        if (await this.isAlreadyProcessed(orderId)) return;
        throw error;
      }
      this.connection.orderResponseHandler.markOrderIsProcessingPayment({id: orderId, mediaId});
    }
  }

  /** After a double press or a reload the refusal only means that the back office has heard it before. */
  private async isAlreadyProcessed(orderId: string): Promise<boolean> {
    try {
      const {orderStatus} = await this.getOrderById(orderId);
      return orderStatus === OrderStatus.Success || orderStatus === OrderStatus.Pending;
    } catch (error) {
      if (error instanceof Error && error.type === ErrorType.HttpNotFound) return false;
      // Unread, it may well be paid.
      throw error;
    }
  }
}
