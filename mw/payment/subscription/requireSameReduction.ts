import {Error, ErrorType} from '@/foundation/core/errors';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {judge} from '../paymentOutcome';
import {toTerms, type ConfirmedVoucher} from '../return/redirectVoucher';
import {soldOtherwise} from '../soldOtherwise';

/** Rejects when a code takes something else off the order by now than the customer has confirmed. */
export async function requireSameReduction(
  {productId, paymentMethodId, price, currency}: OrderObject,
  {code, terms}: ConfirmedVoucher,
): Promise<void> {
  if (!terms) return;
  const voucher = await boProxy.bo.getVoucher(code).catch((error: unknown) => {
    // It may be spent on this very order: whoever starts that knows.
    if (judge(error) === 'refused') return undefined;
    throw new Error(ErrorType.PaymentError, 'What the code takes off could not be read');
  });
  const reduction = voucher?.apply({productId, paymentMethodId, price, currency});
  if (voucher && toTerms(reduction) !== terms) throw soldOtherwise();
}
