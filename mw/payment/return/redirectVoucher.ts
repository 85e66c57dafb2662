import {Log} from '@/foundation/core/log';
import {toObject, toOptionalText} from '@/foundation/utils/json';
import {secureStore} from '@/platform/secureStore';
import {describeError} from '../describeError';

const key = 'redirectVoucher';

/** The order carries the full price, and a payment page reloads the application: the code must outlive it. */
export async function rememberVoucherCode(orderId: string, code: string | undefined): Promise<void> {
  if (code) await secureStore.setItem(key, JSON.stringify({orderId, code}));
}

/** The code with which the customer has begun to pay an order. */
export async function readVoucherCode(orderId: string): Promise<string | undefined> {
  const stored = toObject(JSON.parse((await secureStore.getItem(key)) ?? '{}'));
  return stored['orderId'] === orderId ? toOptionalText(stored['code']) : undefined;
}

/** It is spent. What fails here must not make a failure of what is paid: no other order uses the code. */
export async function forgetVoucherCode(orderId: string): Promise<void> {
  try {
    if (await readVoucherCode(orderId)) await secureStore.deleteItem(key);
  } catch (error) {
    Log.warn('redirectVoucher', 'A spent code could not be deleted', describeError(error));
  }
}
