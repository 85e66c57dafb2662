import {StripeError} from '@/mw/model/commerce/StripeError';

/** For the log: what an error of a payment carries besides may hold secrets. */
export function describeError(error: unknown): string {
  if (error instanceof StripeError)
    return `StripeError ${error.type} ${error.code} ${error.declineCode ?? ''}`.trim();
  return error instanceof globalThis.Error ? `${error.name}: ${error.message}` : typeof error;
}

/** The message of a refused voucher may repeat its code. */
export const describeVoucherError = (error: unknown): string =>
  error instanceof globalThis.Error ? error.name : typeof error;
