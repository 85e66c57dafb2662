import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import {toNumber, toObject, toText} from '@/foundation/utils/json';
import {keyValueStore} from '@/platform/keyValueStore';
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

const keyOf = (mediaId: string) => `titlePayment-${mediaId}`;

function logFailure(error: unknown): undefined {
  Log.error('openPayments', 'Storage failed', error);
}

async function read(mediaId: string): Promise<OpenPayment | undefined> {
  const stored = toObject(JSON.parse((await keyValueStore.getItem(keyOf(mediaId))) ?? '{}'));
  const orderId = toText(stored['orderId']);
  const paymentMethodId = Object.values(PaymentMethodId).find(id => id === stored['paymentMethodId']);
  if (!orderId || !paymentMethodId) return undefined;
  const {name, duration} = toObject(stored['product']);
  return {
    orderId,
    paymentMethodId,
    orderStatus: Object.values(OrderStatus).find(status => status === stored['orderStatus']),
    product: {name: toText(name), duration: toNumber(duration)},
  };
}

/**
 * By title. They outlive the page, until the sign-out: an order that was paid just before a reload still reads
 * unpaid, and the next press would pay again.
 */
export const openPayments = {
  get: (mediaId: string): Promise<OpenPayment | undefined> => read(mediaId).catch(logFailure),

  remember(mediaId: string, {orderId, paymentMethodId, orderStatus, product}: OpenPayment): Promise<void> {
    const {name, duration} = product;
    return keyValueStore
      .setItem(
        keyOf(mediaId),
        JSON.stringify({orderId, paymentMethodId, orderStatus, product: {name, duration}}),
      )
      .catch(logFailure);
  },

  forget: (mediaId: string): Promise<void> => keyValueStore.removeItem(keyOf(mediaId)).catch(logFailure),
};
