/*
 * Holds the title whose payment popup is open, along with the products that fit the button
 * pressed. Media and products sit in one state, so they change together, and an undefined state
 * means closed.
 */
import {useState} from 'react';
import {useFunction} from '@/foundation/hooks';
import {getBuyProducts, getRentProducts} from '@/foundation/media/purchase';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';

/**
 * One shared array, so that products keeps the same reference across renders while the popup is
 * closed.
 */
const noProducts: Product[] = [];

/** The title that is being bought or rented. */
export function usePaymentFlowProps() {
  const [purchase, setPurchase] = useState<{media: MediaObject; products: Product[]}>();
  return {
    isPaymentPopupVisible: purchase !== undefined,
    mediaToPurchase: purchase?.media,
    products: purchase?.products ?? noProducts,
    onBuyPress: useFunction((media: MediaObject) => setPurchase({media, products: getBuyProducts(media)})),
    onRentPress: useFunction((media: MediaObject) => setPurchase({media, products: getRentProducts(media)})),
    closePaymentPopup: useFunction(() => setPurchase(undefined)),
  };
}
