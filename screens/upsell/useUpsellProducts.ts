import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {ProductFilter, ProductType} from '@/foundation/domain';
import {useAsyncRequest, useIsScreenFocused} from '@/foundation/hooks';
import type {Product} from '@/mw/model/media/Product';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import {mw} from '@/mw/mw';

export type UpsellProduct = Product &
  Pick<
    ProductObject,
    'shortDescription' | 'channels' | 'onlineUnsubscriptionAllowed' | 'unsubscriptionPending'
  >;

const noProducts: UpsellProduct[] = [];

const getProducts = (...filters: ProductFilter[]): Promise<UpsellProduct[]> =>
  mw.catalog.getProducts({productType: ProductType.Subscription, filters});

async function loadProducts(): Promise<UpsellProduct[]> {
  try {
    const [owned, offered] = await Promise.all([
      getProducts(ProductFilter.entitled),
      getProducts(ProductFilter.available, ProductFilter.notEntitled, ProductFilter.hasOfferPrice),
    ]);
    // Else the icons of channels that the customer lacks could not be drawn.
    await mw.catalog.updateNotEntitledChannelsByIds(
      offered.flatMap(({channels = []}) => channels.map(({id}) => id)),
    );
    return [...offered, ...owned];
  } catch (error) {
    Log.error('UpsellScreen', 'Error fetching products: ', error);
    return noProducts;
  }
}

/** The add-ons on offer, then those that the customer has; read anew whenever the screen comes to the front. */
export function useUpsellProducts() {
  const {isScreenFocused} = useIsScreenFocused();
  const [round, setRound] = useState(0);
  const {data, isLoading} = useAsyncRequest(loadProducts, [round, isScreenFocused], {
    enabled: isScreenFocused,
  });
  return {
    products: data ?? noProducts,
    loading: isLoading,
    /** Not after a failure, which says nothing of what is on offer. */
    isEmpty: data !== noProducts && data?.length === 0,
    refreshProducts: () => setRound(round + 1),
  };
}
