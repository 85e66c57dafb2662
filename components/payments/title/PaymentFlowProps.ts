import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {Product} from '@/mw/model/media/Product';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';

export interface PaymentFlowProps {
  /** The flow exists only while this holds. */
  visible?: boolean | undefined;
  /** Either the buy products or the rent products of the media; never empty. */
  products: readonly Product[];
  media: PurchasableMedia;
  /** "Watch" was pressed on the summary. */
  onWatch: (media?: PurchasableMedia) => void;
  /** A card payment has finished; `onClose` follows. */
  onPaymentSuccess: (
    order?: OrderObject,
    productId?: string,
    offerId?: string,
    media?: PurchasableMedia,
  ) => void;
  /** The flow has ended without "Watch"; with the media when it has been read anew. */
  onClose: (media?: PurchasableMedia) => void;
}
