import {Error, ErrorType} from '@/foundation/core/errors';
import {EntitlementState, OrderStatus} from '@/foundation/domain';
import {toNumber, toObject, toText} from '@/foundation/utils/json';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {openPurchases, type OpenPurchase} from '../openPurchases';
import {PaymentMethodId} from '../PaymentMethod';
import {readStanding} from '../purchaseStandings';
import type {PaymentReference} from './CheckoutCallbacks';
import type {TitleProduct} from './TitleProduct';

/** A payment for a title that has no clear end yet. */
export interface OpenPayment extends PaymentReference {
  /** What a repaid order read before. */
  orderStatus?: OrderStatus | undefined;
  /** For the wording of the result. */
  product: Pick<TitleProduct, 'name' | 'duration'>;
  /** The customer has done his part, and the bank has not said yes or no. */
  isUndecided?: boolean | undefined;
}

const ofTitle = (id: string) => ({kind: 'title', id}) as const;

/** What goes on the operator's bill is in the record by its product. */
const isOnBill = ({contents}: TitleObject, {kind, id}: OpenPurchase): boolean =>
  kind === 'product' && contents.some(({products}) => products.some(product => product.id === id));

/** Whether that takes no money any more. An order that is paid again stays. */
const withdraw = async ({orderId, orderStatus}: OpenPayment, nextOrderId: string): Promise<boolean> =>
  orderId === nextOrderId ||
  orderStatus !== undefined ||
  boProxy.bo.cancelOrder(orderId).then(
    () => true,
    () => false,
  );

/**
 * The titles in the record of what is being paid for. An order that was paid just before a reload still reads unpaid,
 * and the next press would pay again.
 */
export const openPayments = {
  async get(mediaId: string): Promise<OpenPayment | undefined> {
    const {
      orderId,
      paymentId,
      isConfirmed,
      details = {},
    } = (await openPurchases.find(ofTitle(mediaId))) ?? {};
    const paymentMethodId = Object.values(PaymentMethodId).find(id => id === details['paymentMethodId']);
    if (!orderId || !paymentMethodId) return undefined;
    const {name, duration} = toObject(details['product']);
    return {
      id: paymentId,
      orderId,
      paymentMethodId,
      orderStatus: Object.values(OrderStatus).find(status => status === details['orderStatus']),
      product: {name: toText(name), duration: toNumber(duration)},
      isUndecided: !paymentId || isConfirmed,
    };
  },

  /**
   * Rejects with `TransactionNotFinalized` while another payment may be taking the money, as in another tab. One that
   * the bank still waits for gives way.
   */
  async remember(mediaId: string, payment: OpenPayment): Promise<void> {
    const {id: paymentId, orderId, paymentMethodId, orderStatus, product, isUndecided} = payment;
    const open = await openPayments.get(mediaId);
    const isOther = open && (open.orderId !== orderId || (open.id ?? paymentId) !== paymentId);
    if (isOther && !((await openPayments.isUnconfirmed(mediaId)) && (await withdraw(open, orderId))))
      throw new Error(ErrorType.TransactionNotFinalized, 'It is being paid for already');
    const {name, duration} = product;
    await openPurchases.begin(
      {
        ...ofTitle(mediaId),
        orderId,
        paymentId,
        isConfirmed: isUndecided,
        wasRefused: orderStatus !== undefined,
      },
      {paymentMethodId, orderStatus, product: {name, duration}},
    );
    void openPurchases.watch();
  },

  /** From now on the title is not for sale until the back office knows more. */
  async leaveUndecided(mediaId: string): Promise<void> {
    const payment = await openPayments.get(mediaId);
    if (payment) await openPayments.remember(mediaId, {...payment, isUndecided: true});
  },

  forget: (mediaId: string): Promise<void> => openPurchases.end(ofTitle(mediaId)),

  /** Whether the bank still waits for the customer, maybe in another tab. Who asks the order to be delivered ends that. */
  async isUnconfirmed(mediaId: string): Promise<boolean> {
    const open = await openPurchases.find(ofTitle(mediaId));
    if (!open?.paymentId || open.isConfirmed) return false;
    return (await readStanding(open).catch(() => undefined)) === 'open';
  },

  /** Whether the customer has done his part, and it is not known how it ended. */
  async isProcessed(title: TitleObject): Promise<boolean> {
    if ((await openPayments.get(title.id))?.isUndecided) return true;
    return (await openPurchases.list()).some(open => isOnBill(title, open));
  },

  /** Tells when a payment that is open for this title, as it was read, has ended. Gives the way to stop listening. */
  onEnd(title: TitleObject, listener: () => void): () => void {
    let wasOpen = title.entitlementState === EntitlementState.EntitlementInProgress;
    return openPurchases.observe(all => {
      const isOpen = all.some(
        open => (open.kind === 'title' && open.id === title.id) || isOnBill(title, open),
      );
      if (wasOpen && !isOpen) listener();
      wasOpen = isOpen;
    });
  },
};
