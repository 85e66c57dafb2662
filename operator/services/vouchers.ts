import {checkVoucherFits, discounted, voucherByCode} from '../accounts/vouchers.ts';
import {productById} from '../catalogue/products.ts';
import {without} from '../catalogue/tools.ts';
import {notFound} from '../http/answers.ts';
import type {Routes} from '../http/routes.ts';
import {id, number, oneOf, read, text} from '../http/shape.ts';
import {accountOf} from './session.ts';

export const voucherRoutes: Routes = {
  'GET vouchers/{code}': request => {
    return without(
      voucherByCode(request.param('code'), request.run.redeemedVouchers, accountOf(request).id),
      'assetUid',
    );
  },
  'POST vouchers/apply': request => {
    const account = accountOf(request);
    const {code, amount, currency, paymentMethodId, referenceId, referenceType} = read(request.json(), {
      code: text,
      amount: number,
      currency: text,
      paymentMethodId: text,
      referenceId: id,
      referenceType: (value, name) =>
        oneOf('product', 'order')(typeof value === 'string' ? value.toLowerCase() : value, name),
    });
    const voucher = voucherByCode(code, request.run.redeemedVouchers, account.id);
    const order = account.orders.find(entry => String(entry.id) === referenceId);
    const product = productById(referenceType === 'order' ? (order?.productId ?? '') : referenceId);
    if (!product) {
      throw notFound(`No ${referenceType} ${referenceId}`);
    }
    checkVoucherFits(voucher, product, {currency, paymentMethodId});
    return {
      discountType: voucher.discountType,
      discountValue: voucher.discountValue,
      ...discounted(voucher, amount),
      recurring: voucher.recurring,
      freeTrialDays: voucher.freeTrialDays,
      discountedBillings: voucher.discountedBillings,
      currency,
    };
  },
};
