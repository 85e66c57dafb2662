import {useTranslation} from 'react-i18next';
import {Log} from '@/foundation/core/log';
import {OrderListItemType} from '@/foundation/domain';
import {useAsyncRequest} from '@/foundation/hooks';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import type {ProductObject as ShopProduct} from '@/mw/model/commerce/ProductObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import {mw} from '@/mw/mw';
import {getPaymentRows} from './orderTexts';

/** Of either back office. */
export type OrderedProduct = Product &
  Pick<ProductObject, 'contentsTitles' | 'events'> &
  Pick<ShopProduct, 'billingPeriod' | 'nonRecurring'>;

export interface OrderDetailsProps {
  orderListItem: OrderListItem;
}

const logFailure =
  (tag: string, subject: string) =>
  (error: unknown): undefined => {
    Log.error(tag, `fetchData: error loading ${subject}:`, error);
  };

const loadProduct = (tag: string, id: string): Promise<OrderedProduct | undefined> =>
  mw.catalog.getProductById(id).catch(logFailure(tag, `product ${id}`));

async function loadDetails(tag: string, {type, productId, mediaId}: OrderListItem) {
  const isOrder = type === OrderListItemType.CRV8OrderBased;
  const [product, orderMedia] = await Promise.all([
    loadProduct(tag, productId),
    isOrder && mediaId
      ? mw.catalog.getAssetById(mediaId).catch(logFailure(tag, `media ${mediaId}`))
      : undefined,
  ]);
  const tableMedia: MediaObject[] | undefined = isOrder
    ? orderMedia && [orderMedia]
    : (product?.contentsTitles ?? product?.events);
  return {product, orderMedia, tableMedia};
}

/** What the order of a title or a pay-per-view event has bought; what cannot be loaded is absent. */
export function useOrderDetails(tag: string, item: OrderListItem) {
  const {data, isLoading} = useAsyncRequest(() => loadDetails(tag, item), [item]);
  const {product, orderMedia, tableMedia} = (isLoading ? undefined : data) ?? {};
  return {product, orderMedia, tableMedia, loading: isLoading};
}

export function useCRV8SubscriptionOrderDetails(tag: string, item: OrderListItem) {
  const {t} = useTranslation();
  const {data, isLoading} = useAsyncRequest(() => loadProduct(tag, item.productId), [item]);
  const product = isLoading ? undefined : data;
  return {product, loading: isLoading, paymentsRows: getPaymentRows(item, product?.billingPeriod, t)};
}
