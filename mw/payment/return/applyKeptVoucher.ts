import {boProxy} from '@/mw/bo-proxy/boProxy';
import {getVoucherReferenceForOrder, type ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {judge} from '../paymentOutcome';
import {forgetVoucher, readVoucher} from './redirectVoucher';

/** The discount with which an order is still to be paid. One that is refused by now is given up, and its full price due. */
export async function applyKeptVoucher(
  order: OrderObject,
  readProduct: () => Promise<ProductObject | undefined>,
): Promise<ProductVoucherInfo | undefined> {
  const kept = await readVoucher(order.id);
  if (!kept) return undefined;
  const product = await readProduct();
  try {
    // The order keeps its price, whatever the plan costs by now.
    const details = (await boProxy.bo.getVoucher(kept.code)).apply(order);
    if (product && details)
      return {code: kept.code, details, reference: getVoucherReferenceForOrder(order, product)};
  } catch (error) {
    if (judge(error) !== 'refused') throw error;
  }
  await forgetVoucher(order.id);
  return undefined;
}
