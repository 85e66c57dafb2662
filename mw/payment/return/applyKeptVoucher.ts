import {applyVoucherCode, findProductVoucherInfo, InvalidVoucherCodeError} from '@/mw/commerce/vouchers';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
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
    const applied = await applyVoucherCode(kept.code, product ? [product] : []);
    const vouchers = applied.type === 'gift' ? [applied.voucher] : applied.vouchers;
    const found = findProductVoucherInfo(vouchers, order.productId, order.currency, order.paymentMethodId);
    if (found) return found;
  } catch (error) {
    if (!(error instanceof InvalidVoucherCodeError) && judge(error) !== 'refused') throw error;
  }
  await forgetVoucher(order.id);
  return undefined;
}
