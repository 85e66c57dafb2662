import {Log} from '@/foundation/core/log';
import {toObject, toOptionalText} from '@/foundation/utils/json';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import {secureStore} from '@/platform/secureStore';
import {describeError} from '../describeError';

const key = 'redirectVoucher';

export interface ConfirmedVoucher {
  code: string;
  /** What the customer was told that it takes off; to compare. */
  terms?: string | undefined;
}

export const toTerms = (details: VoucherDetails | undefined): string | undefined => JSON.stringify(details);

/** The order carries the full price, and a payment page reloads the application: the code must outlive it. */
export async function rememberVoucher(orderId: string, voucher: ConfirmedVoucher | undefined): Promise<void> {
  if (voucher) await secureStore.setItem(key, JSON.stringify({orderId, ...voucher}));
}

/** The code with which the customer has begun to pay an order. */
export async function readVoucher(orderId: string): Promise<ConfirmedVoucher | undefined> {
  const stored = toObject(JSON.parse((await secureStore.getItem(key)) ?? '{}'));
  const code = stored['orderId'] === orderId ? toOptionalText(stored['code']) : undefined;
  return code === undefined ? undefined : {code, terms: toOptionalText(stored['terms'])};
}

/** It is spent. What fails here must not make a failure of what is paid: no other order uses the code. */
export async function forgetVoucher(orderId: string): Promise<void> {
  try {
    if (await readVoucher(orderId)) await secureStore.deleteItem(key);
  } catch (error) {
    Log.warn('redirectVoucher', 'A spent code could not be deleted', describeError(error));
  }
}
