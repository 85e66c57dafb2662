/*
 * Loads what the details of an order show, for single purchases and for subscriptions. Both hooks
 * read the product through useOrderedProduct and pass on its loading result, so a failed read can
 * be repeated from either view. The first adds the ordered media, the second the payment rows.
 */
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data';
import {OrderListItemType} from '@/foundation/domain';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import type {ProductObject as ShopProduct} from '@/mw/model/commerce/ProductObject';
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

/** A payment over what was read goes on while it is read again. */
const once = {isSame: ({id}: {id: string}, read: {id: string}) => id === read.id};

function useOrderedProduct({productId}: OrderListItem) {
  const {data, isLoading, error, reload} = useScreenData<OrderedProduct>(
    () => mw.catalog.getProductById(productId),
    [productId],
    once,
  );
  // There is a retry only after an error, so its presence also tells the view that loading failed.
  return {product: data, loading: isLoading, retry: error && (() => void reload())};
}

/** What the order of a title or a pay-per-view event has bought. */
export function useOrderDetails(item: OrderListItem) {
  const {type, mediaId} = item;
  const isOrder = type === OrderListItemType.CRV8OrderBased;
  const {product, retry} = useOrderedProduct(item);
  // Asked for only when an order names its media; the fallback id merely satisfies the type, since
  // the request is disabled without one.
  const {data: orderMedia} = useScreenData(() => mw.catalog.getAssetById(mediaId ?? ''), [mediaId], {
    ...once,
    enabled: isOrder && Boolean(mediaId),
  });
  // An order lists its single asset, once loaded. Other items list the product's titles, and its
  // events only where the titles are absent altogether.
  const tableMedia = isOrder ? orderMedia && [orderMedia] : (product?.contentsTitles ?? product?.events);
  return {product, retry, orderMedia, tableMedia};
}

export function useCRV8SubscriptionOrderDetails(item: OrderListItem) {
  const {t} = useTranslation();
  const ordered = useOrderedProduct(item);
  return {...ordered, paymentsRows: getPaymentRows(item, ordered.product?.billingPeriod, t)};
}
