/*
 * Carries a sale from the press of a button to the report of the purchase. A request to buy or
 * rent puts the item and its products into `sale`, and as long as that is set `renderPaymentFlow`
 * returns the popup. The popup's callbacks lead to `finish`, which clears the sale, settles which
 * item to report and tells the caller. A close that names no item just clears the sale.
 */
import {useState} from 'react';
import {PaymentFlow} from '@/components/payments/title/PaymentFlow';
import type {PaymentFlowProps} from '@/components/payments/title/PaymentFlowProps';
import {readSold} from '@/components/payments/title/readSold';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle} from '@/foundation/domain';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {getBuyProducts, getRentProducts} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';

const TAG = 'PurchaseAction';

interface Options {
  /** Told the item as it is after the purchase. */
  onPurchased: (media: PurchasableMedia) => void;
  onWatch: (media: PurchasableMedia) => void;
}

/** "Buy" and "Rent" of the details screens; whoever uses it must draw `renderPaymentFlow`. */
export function usePurchase(options: Options) {
  const [sale, setSale] = useState<Pick<PaymentFlowProps, 'media' | 'products'> | undefined>(undefined);
  const safeAwait = useSafeAwait();
  const onPurchased = useFunction(options.onPurchased);
  const onWatch = useFunction(options.onWatch);

  const openPaymentPopup = useFunction((media: MediaObject, products: readonly Product[]) => {
    // An empty product list and an item that is neither a title nor an event end the same way: a
    // warning in the log and no popup.
    if (products.length > 0 && (isTitle(media) || isEvent(media))) setSale({media, products});
    else Log.warn(TAG, 'startPurchase: error: No products');
  });

  const finish = async (sold: PurchasableMedia, named: PurchasableMedia | undefined) => {
    // Cleared before the wait below, so the popup does not stay up while the item is read.
    setSale(undefined);
    const media = named ?? (await safeAwait(readSold(sold)));
    Log.debug(TAG, 'onMediaPurchased: purchase was successful, media id:', media.id);
    onPurchased(media);
    return media;
  };

  const renderPaymentFlow = () =>
    sale && (
      <PaymentFlow
        {...sale}
        visible
        onPaymentSuccess={(_order, _productId, _offerId, named) => {
          // `sale` is the one this popup was drawn with, so its item is still at hand after
          // `finish` has cleared the state.
          Log.debug(TAG, 'onPaymentSuccess: payment was successful');
          void finish(sale.media, named);
        }}
        onWatch={named => {
          Log.debug(TAG, 'onWatchOnSummaryPurchase: purchase was successful, starting playback');
          // `finish` resolves with the item it has reported, so `onPurchased` comes before
          // `onWatch` and both get the same item.
          void finish(sale.media, named).then(onWatch);
        }}
        onClose={named => (named ? void finish(sale.media, named) : setSale(undefined))}
      />
    );

  return {
    openPaymentPopup,
    openBuyPopup: useFunction((media: MediaObject) => openPaymentPopup(media, getBuyProducts(media))),
    openRentPopup: useFunction((media: MediaObject) =>
      openPaymentPopup(media, isTitle(media) ? getRentProducts(media) : []),
    ),
    renderPaymentFlow,
  };
}
