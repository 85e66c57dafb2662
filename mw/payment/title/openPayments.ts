import {OrderStatus} from '@/foundation/domain';
import {toNumber, toObject, toText} from '@/foundation/utils/json';
import {openPurchases} from '../openPurchases';
import {PaymentMethodId} from '../PaymentMethod';
import type {PaymentReference} from './CheckoutCallbacks';
import type {TitleProduct} from './TitleProduct';

/** A payment for a title that has no clear end yet. */
export interface OpenPayment extends PaymentReference {
  /** What a repaid order read before. */
  orderStatus?: OrderStatus | undefined;
  /** For the wording of the result. */
  product: Pick<TitleProduct, 'name' | 'duration'>;
}

const ofTitle = (id: string) => ({kind: 'title', id}) as const;

/**
 * The titles in the record of what is being paid for. An order that was paid just before a reload still reads unpaid,
 * and the next press would pay again.
 */
export const openPayments = {
  async get(mediaId: string): Promise<OpenPayment | undefined> {
    const {orderId, details = {}} = (await openPurchases.find(ofTitle(mediaId))) ?? {};
    const paymentMethodId = Object.values(PaymentMethodId).find(id => id === details['paymentMethodId']);
    if (!orderId || !paymentMethodId) return undefined;
    const {name, duration} = toObject(details['product']);
    return {
      orderId,
      paymentMethodId,
      orderStatus: Object.values(OrderStatus).find(status => status === details['orderStatus']),
      product: {name: toText(name), duration: toNumber(duration)},
    };
  },

  remember(mediaId: string, {orderId, paymentMethodId, orderStatus, product}: OpenPayment): Promise<void> {
    const {name, duration} = product;
    return openPurchases.begin(
      {...ofTitle(mediaId), orderId},
      {paymentMethodId, orderStatus, product: {name, duration}},
    );
  },

  forget: (mediaId: string): Promise<void> => openPurchases.end(ofTitle(mediaId)),
};
