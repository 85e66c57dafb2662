import {delay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EntitlementState, isTitle, OrderStatus, SortingOrder} from '@/foundation/domain';
import type {
  ContentQuery,
  PageIterator,
  PurchaseParameters,
  PurchaseResult,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {CRV8Api} from './CRV8Api';
import {toArray, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import {TitleMapper} from './mappers/TitleMapper';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {TAG} from './shop/OrdersAdapter';
import {createEmptyAsyncIterator} from '@/mw/model/pageIterators';
import {SubscriptionsAdapter} from './shop/SubscriptionsAdapter';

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

/**
 * The version-8 back office with its shop. Each group of the shop's operations has a class of its own under
 * `shop`; this one buys titles and lists what was bought.
 */
export class CRV8Adapter extends SubscriptionsAdapter {
  /** With the products that sell it. */
  override async getTitleById(id: string): Promise<TitleObject> {
    const [products, answer] = await Promise.all([this.getProductsWithOffersById(id), this.requestAsset(id)]);
    const asset = toObject(answer);
    const assetAccess = await this.getAssetAccess(id, asset);
    const title = TitleMapper.titleFromJson(asset, {products, assetAccess});
    // A trailer has none of its own; one that named itself would never come to an end.
    const trailers = title.isTrailer ? [] : toArray(toObject(asset['relations'])['trailer']);
    const [details] = await Promise.all([this.getTrailersDetails(trailers, id), this.updateBookmark(title)]);
    title.trailers = details;
    return title;
  }

  // Purchases

  override async purchase(method: PurchaseMethod, parameters: PurchaseParameters): Promise<PurchaseResult> {
    const {productId, mediaId, order} = await this.acquire(method, parameters);
    const {load, media, queryParameters} = parameters;
    if (!load) return {productId};
    if (mediaId) {
      return {productId, result: await this.loadAcquired(mediaId, media), updatedOrder: order};
    }
    if (!queryParameters) {
      throw new Error(ErrorType.InvalidParameter, 'Missing query parameters in parameters');
    }
    const product = await this.getProductById(productId);
    return {productId, result: this.getProductContents(product, queryParameters)};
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
    const {productId, assetUid} = toObject(await this.purchaseByVoucher(voucher));
    return {productId: toText(productId), mediaId: toOptionalText(assetUid)};
  }

  private async finalizePaidOrder({orderId, media, orderStatus}: PurchaseParameters): Promise<Acquisition> {
    if (!orderId || !isTitle(media)) {
      throw new Error(ErrorType.InvalidParameter, 'Missing orderId or media in parameters');
    }
    await this.startPaymentProcess(orderId, media.id);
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

  /** Waits for an order to leave the status that it had before it was paid, though not for long. */
  private async getFinalizedOrderById(id: string, previousStatus?: OrderStatus): Promise<OrderObject> {
    for (let retries = 0; ; retries++) {
      await delay(orderReadInterval);
      const order = await this.getOrderById(id);
      const {orderStatus} = order;
      const mayRetry = retries < maxOrderReadRetries;
      if (orderStatus !== previousStatus || !mayRetry) {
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

  /** The purchase is done: if its title cannot be read now, that must not look like a failed purchase. */
  private async loadAcquired(id: string, media: MediaObject | undefined): Promise<TitleObject | undefined> {
    try {
      return await this.getTitleById(id);
    } catch (error) {
      Log.error(TAG, `Error loading the purchased title ${id}`, error);
      return isTitle(media) && media.id === id ? media : undefined;
    }
  }

  getProductContents({filterId}: ProductObject, query: ContentQuery): PageIterator {
    if (!filterId) {
      Log.warn(TAG, 'Unable to get product contents - filterId is missing');
      return createEmptyAsyncIterator();
    }
    const filter = {value: filterId, isPersonal: false, isSpecial: false, cacheTimeInMinutes: 0};
    return this.getContent([filter], query);
  }

  // Library

  /**
   * Newest first, in full pages: titles that have left the catalogue leave gaps in the back office's pages,
   * so only its own entries tell where the library ends.
   */
  override async *getOwned({
    pageSize,
    source,
  }: {
    pageSize: number;
    source: OwnedSource;
  }): AsyncGenerator<MediaObject[], MediaObject[], undefined> {
    const assetAccessType = assetAccessTypes[source];
    let media: MediaObject[] = [];
    try {
      for (let page = 1; ; page++) {
        const answer = await this.crv8Requester.sendRequest(
          CRV8Api.getOwned({page, size: pageSize, sort: ownedSorting, assetAccessType}),
        );
        const entries = toArray(toObject(answer)['content']);
        media = media.concat(
          await this.getMediaByIds(entries.map(entry => toText(toObject(entry)['assetUid']))),
        );
        while (media.length >= pageSize) yield media.splice(0, pageSize);
        if (entries.length < pageSize) return media;
      }
    } catch (error) {
      Log.error(TAG, `Error getting owned content of type ${assetAccessType ?? source}`, error);
      return media;
    }
  }
}
