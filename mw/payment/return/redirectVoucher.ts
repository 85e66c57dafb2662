import {toObject, toOptionalText} from '@/foundation/utils/json';
import {secureStore} from '@/platform/secureStore';

const key = 'redirectVoucher';

/** The order carries the full price, and a payment page reloads the application: the code must outlive it. */
export async function rememberVoucherCode(orderId: string, code: string | undefined): Promise<void> {
  await (code ? secureStore.setItem(key, JSON.stringify({orderId, code})) : secureStore.deleteItem(key));
}

/** Gives the code once. */
export async function takeVoucherCode(orderId: string): Promise<string | undefined> {
  const stored = toObject(JSON.parse((await secureStore.getItem(key)) ?? '{}'));
  if (stored['orderId'] !== orderId) return undefined;
  await secureStore.deleteItem(key);
  return toOptionalText(stored['code']);
}
