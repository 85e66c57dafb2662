import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {acrossDeadSpot} from '../acrossDeadSpot';
import {judge} from '../paymentOutcome';
import {toTerms, type ConfirmedVoucher} from '../return/redirectVoucher';
import {soldOtherwise} from '../soldOtherwise';

/** Rejects unless a code still takes off the order what the customer has confirmed. */
export async function requireSameReduction(
  {productId, paymentMethodId, price, currency}: OrderObject,
  {code, terms}: ConfirmedVoucher,
): Promise<void> {
  if (!terms) return;
  const read = () =>
    boProxy.bo.getVoucher(code).catch((error: unknown) => {
      // It may be spent on this very order: whoever starts that knows.
      if (judge(error) === 'refused') return undefined;
      throw error;
    });
  const voucher = await acrossDeadSpot(read).catch(() => {
    throw soldOtherwise();
  });
  const reduction = voucher?.apply({productId, paymentMethodId, price, currency});
  if (voucher && toTerms(reduction) !== terms) throw soldOtherwise();
}
