import {appendOptionsToUrl, getHashPath, removeTrailingSlash} from '@/foundation/core/urls';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import {browserPage} from '@/platform/payments/browserPage';

/** Leads from a payment page back to the screen that is shown; empty outside of browsers. */
export function buildReturnUrl(params: ReturnUrlParams, address = browserPage.getAddress()): string {
  if (!address) return '';
  const [page = ''] = address.split('#');
  const endsInFolder = !/\?|\.html?$/.test(page);
  return appendOptionsToUrl(
    `${endsInFolder ? `${removeTrailingSlash(page)}/` : page}#/${getHashPath(address)}`,
    params,
  );
}
