import {useState} from 'react';
import {useScreenData} from '@/components/kit/data';
import {useOpenPurchases} from '@/components/payments/subscription/hooks/useOpenPurchases';
import {ProductFilter, ProductType} from '@/foundation/domain';
import {useChangeEffect} from '@/foundation/hooks';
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

export const getOffered = () =>
  getProducts(ProductFilter.available, ProductFilter.notEntitled, ProductFilter.hasOfferPrice);

async function loadProducts(): Promise<UpsellProduct[]> {
  const [owned, offered] = await Promise.all([getProducts(ProductFilter.entitled), getOffered()]);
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
  const refreshProducts = () => setRound(round + 1);
  const beingPaid = useOpenPurchases().flatMap(({kind, id}) => (kind === 'product' ? id : []));
  const isAnyBeingPaid = beingPaid.length > 0;
  // What has left the record may be his.
  useChangeEffect(() => {
    if (!isAnyBeingPaid) refreshProducts();
  }, [isAnyBeingPaid]);
  return {
    products: data,
    beingPaid,
    loading: isLoading,
    retry: error && (() => void reload()),
    refreshProducts,
  };
}
