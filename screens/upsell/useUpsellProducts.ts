import {useState} from 'react';
import {useScreenData} from '@/components/kit/data';
import {ProductFilter, ProductType} from '@/foundation/domain';
import type {Product} from '@/mw/model/media/Product';
import type {ProductObject} from '@/mw/model/media/ProductObject';
import {mw} from '@/mw/mw';

export type UpsellProduct = Product &
  Pick<
    ProductObject,
    'shortDescription' | 'channels' | 'onlineUnsubscriptionAllowed' | 'unsubscriptionPending'
  >;

const getProducts = (...filters: ProductFilter[]): Promise<UpsellProduct[]> =>
  mw.catalog.getProducts({productType: ProductType.Subscription, filters});

async function loadProducts(): Promise<UpsellProduct[]> {
  const [owned, offered] = await Promise.all([
    getProducts(ProductFilter.entitled),
    getProducts(ProductFilter.available, ProductFilter.notEntitled, ProductFilter.hasOfferPrice),
  ]);
  // Else the icons of channels that the customer lacks could not be drawn.
  await mw.catalog.updateNotEntitledChannelsByIds(
    offered.flatMap(({channels = []}) => channels.map(({id}) => id)),
  );
  return [...offered, ...owned];
}

/** The add-ons on offer, then those that the customer has. */
export function useUpsellProducts() {
  // After a purchase the old list must not offer again what was bought.
  const [round, setRound] = useState(0);
  const {data, isLoading, error, reload} = useScreenData(loadProducts, [round]);
  return {
    products: data,
    loading: isLoading,
    retry: error && (() => void reload()),
    refreshProducts: () => setRound(round + 1),
  };
}
