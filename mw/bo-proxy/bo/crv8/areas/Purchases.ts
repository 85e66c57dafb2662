import {delay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isTitle, OrderStatus, SortingOrder} from '@/foundation/domain';
import {toArray, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import type {
  ContentQuery,
  PageIterator,
  PurchaseParameters,
  PurchaseResult,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {createEmptyAsyncIterator} from '@/mw/model/pageIterators';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {extra} from '../../extra';
import type {Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import type {Browsing} from './Browsing';
import type {Orders} from './Orders';

const TAG = 'CRV8Adapter';
const orderReadInterval = 500;
const maxOrderReadRetries = 2;
const ownedSorting = `availableFrom,${SortingOrder.descending}`;

const assetAccessTypes: Record<OwnedSource, string | undefined> = {
  [OwnedSource.All]: undefined,
  [OwnedSource.Bought]: 'bought',
  [OwnedSource.Rented]: 'rented',
};

const failedStatuses = new Set([OrderStatus.Canceled, OrderStatus.PaymentFailed, OrderStatus.Failed]);

interface Acquisition {
  productId: string;
  mediaId?: string | undefined;
  order?: OrderObject | undefined;
}

/** Buys titles and lists what was bought. */
export class Purchases {
  constructor(
    private readonly connection: Connection,
    private readonly orders: Pick<
      Orders,
      'getOrderById' | 'getProductById' | 'purchaseByVoucher' | 'startPaymentProcess'
    >,
    private readonly browsing: Pick<Browsing, 'getContent' | 'getMediaByIds' | 'getTitleById'>,
  ) {}

  async purchase(method: PurchaseMethod, parameters: PurchaseParameters): Promise<PurchaseResult> {
    const {productId, mediaId, order} = await this.acquire(method, parameters);
    const {load, queryParameters} = parameters;
    if (!load) return {productId};
    // The purchase is done: what cannot be read now must not look like a failed purchase.
    if (mediaId) {
      return {
        productId,
        result: await extra('title', this.browsing.getTitleById(mediaId)),
        updatedOrder: order,
      };
    }
    if (!queryParameters) {
      throw new Error(ErrorType.InvalidParameter, 'Missing query parameters in parameters');
    }
    const product = await extra('product', this.orders.getProductById(productId));
    return {productId, result: product && this.getProductContents(product, queryParameters)};
  }

  private async acquire(method: PurchaseMethod, parameters: PurchaseParameters): Promise<Acquisition> {
    switch (method) {
      case PurchaseMethod.Voucher:
        return this.redeem(parameters);
      case PurchaseMethod.Stripe:
      case PurchaseMethod.Adyen:
        return this.finalizePaidOrder(parameters);
      default:
        throw new Error(ErrorType.InvalidParameter, `Purchase method ${method} is not supported`);
    }
  }

  private async redeem({voucher}: PurchaseParameters): Promise<Acquisition> {
    if (!voucher) throw new Error(ErrorType.InvalidParameter, 'Missing voucher in parameters');
    const {productId, assetUid} = toObject(await this.orders.purchaseByVoucher(voucher));
    return {productId: toText(productId), mediaId: toOptionalText(assetUid)};
  }

  private async finalizePaidOrder({orderId, media, orderStatus}: PurchaseParameters): Promise<Acquisition> {
    if (!orderId || !isTitle(media)) {
      throw new Error(ErrorType.InvalidParameter, 'Missing orderId or media in parameters');
    }
    await this.orders.startPaymentProcess(orderId, media.id);
    media.entitlementState = EntitlementState.EntitlementInProgress;
    const order = await this.getFinalizedOrderById(orderId, orderStatus).catch((error: unknown) => {
      if (error instanceof Error && error.type === ErrorType.TransactionFailed) {
        media.entitlementState = EntitlementState.NotEntitled;
      }
      throw error;
    });
    if (order.orderStatus !== OrderStatus.Success) throw new Error(ErrorType.TransactionNotFinalized);
    media.entitlementState = EntitlementState.Entitled;
    return {productId: order.productId, mediaId: order.mediaId || media.id, order};
  }

  /** Waits for an order to leave the status that it had before it was paid, though not for long: that tells nothing. */
  private async getFinalizedOrderById(id: string, previousStatus?: OrderStatus): Promise<OrderObject> {
    for (let retries = 0; ; retries++) {
      await delay(orderReadInterval);
      const order = await this.orders.getOrderById(id);
      const {orderStatus} = order;
      const mayRetry = retries < maxOrderReadRetries;
      if (orderStatus !== previousStatus) {
        if (orderStatus === OrderStatus.Success) return order;
        if (failedStatuses.has(orderStatus)) throw new Error(ErrorType.TransactionFailed);
      }
      if (!mayRetry) {
        Log.info(TAG, `Order ${id} is still ${orderStatus} after the last retry`);
        return order;
      }
      Log.info(TAG, `Order ${id} is ${orderStatus}, reading it again`);
    }
  }

  getProductContents({filterId}: ProductObject, query: ContentQuery): PageIterator {
    if (!filterId) {
      Log.warn(TAG, 'Unable to get product contents - filterId is missing');
      return createEmptyAsyncIterator();
    }
    const filter = {value: filterId, isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0};
    return this.browsing.getContent([filter], query);
  }

  // Library

  /**
   * Newest first, in full pages: titles that have left the catalogue leave gaps in the back office's pages,
   * so only its own entries tell where the library ends.
   */
  async *getOwned({
    pageSize,
    source,
  }: {
    pageSize: number;
    source: OwnedSource;
  }): AsyncGenerator<MediaObject[], MediaObject[], undefined> {
    const assetAccessType = assetAccessTypes[source];
    let media: MediaObject[] = [];
    for (let page = 1; ; page++) {
      const answer = await this.connection.requester.sendRequest(
        CRV8Api.getOwned({page, size: pageSize, sort: ownedSorting, assetAccessType}),
      );
      const entries = toArray(toObject(answer)['content']);
      media = media.concat(
        await this.browsing.getMediaByIds(
          entries.map(entry => toText(toObject(entry)['assetUid'])).filter(Boolean),
        ),
      );
      while (media.length >= pageSize) yield media.splice(0, pageSize);
      if (entries.length < pageSize) return media;
    }
  }
}
