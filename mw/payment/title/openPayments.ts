import {EntitlementState, isEvent, isTitle, OrderStatus} from '@/foundation/domain';
import {toNumber, toObject, toText} from '@/foundation/utils/json';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {openPurchases, type OpenPurchase} from '../openPurchases';
import {PaymentMethodId} from '../PaymentMethod';
import {readStanding} from '../purchaseStandings';
import type {PaymentReference} from './CheckoutCallbacks';
import type {PurchasableMedia} from './PurchasableMedia';
import type {TitleProduct} from './TitleProduct';

/** A payment for a title that has no clear end yet. */
export interface OpenPayment extends PaymentReference {
  /** What a repaid order read before. */
  orderStatus?: OrderStatus | undefined;
  /** For the wording of the result. */
  product: Pick<TitleProduct, 'name' | 'duration'>;
}

/** A package is in the record by its product, and so is what goes on the operator's bill. */
const isOf = (media: PurchasableMedia, open: OpenPurchase): boolean => {
  const products = isEvent(media) ? media.products : media.contents.flatMap(content => content.products);
  return (
    (open.kind === 'title' && open.id === media.id) ||
    ((open.kind === 'title' || open.kind === 'product') &&
      !!products?.some(product => product.id === open.id))
  );
};

const findOpen = async (mediaId: string): Promise<OpenPurchase | undefined> =>
  (await openPurchases.list()).find(
    ({kind, id, details}) => kind === 'title' && (id === mediaId || details['mediaId'] === mediaId),
  );

/** The titles in the record of what is being paid for. */
export const openPayments = {
  async get(mediaId: string): Promise<OpenPayment | undefined> {
    const {orderId, paymentId, details = {}} = (await findOpen(mediaId)) ?? {};
    const paymentMethodId = Object.values(PaymentMethodId).find(id => id === details['paymentMethodId']);
    if (!orderId || !paymentMethodId) return undefined;
    const {name, duration} = toObject(details['product']);
    return {
      id: paymentId,
      orderId,
      paymentMethodId,
      orderStatus: Object.values(OrderStatus).find(status => status === details['orderStatus']),
      product: {name: toText(name), duration: toNumber(duration)},
    };
  },

  /** Adds where it is bought, and how the result calls it. */
  remember: (mediaId: string, {orderId, product: {name, duration}}: OpenPayment): Promise<void> =>
    openPurchases.describe(orderId, {mediaId, product: {name, ...(duration && {duration})}}),

  /** Whether the bank still waits for the customer, maybe in another tab. */
  async isUnconfirmed(mediaId: string): Promise<boolean> {
    const open = await findOpen(mediaId);
    return open?.told === 'open' && (await readStanding(open).catch(() => undefined)) === 'open';
  },

  /** Whether the customer has done his part, and it is not known how it ended. */
  isProcessed: async (title: TitleObject): Promise<boolean> =>
    (await openPurchases.list()).some(open => open.told !== 'open' && isOf(title, open)),

  /** Tells when a payment that is open for this, as it was read, has ended. Gives the way to stop listening. */
  onEnd(media: PurchasableMedia, listener: () => void): () => void {
    let wasOpen = isTitle(media) && media.entitlementState === EntitlementState.EntitlementInProgress;
    return openPurchases.observe(all => {
      const isOpen = all.some(open => isOf(media, open));
      if (wasOpen && !isOpen) listener();
      wasOpen = isOpen;
    });
  },
};
