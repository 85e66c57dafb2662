/*
 * Keeps the applied voucher and derives from it the plans to offer, the voucher's type and the
 * details per product. The setter is returned along with them for the voucher input to call.
 */
import {useMemo, useState} from 'react';
import {VoucherType} from '@/mw/commerce/Voucher';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {AppliedDiscountVouchers, AppliedGiftVoucher} from '@/mw/commerce/vouchers';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';

export type AppliedVoucher = AppliedDiscountVouchers | AppliedGiftVoucher;

interface VoucherEffect {
  products: readonly ProductObject[];
  voucherType?: VoucherType;
  vouchersInfo?: ProductVoucherInfo[];
}

function getEffect(products: readonly ProductObject[], applied: AppliedVoucher | undefined): VoucherEffect {
  if (!applied) return {products};
  if (applied.type === 'discount')
    return {products, voucherType: VoucherType.Discount, vouchersInfo: applied.vouchers};
  // A gift narrows the list to its own plan. If that plan isn't among the products, the full list
  // stays and no voucher details are given, though the type is still Gift.
  const gifted = products.find(({id}) => id === applied.voucher.reference.referenceId);
  return {
    voucherType: VoucherType.Gift,
    ...(gifted ? {products: [gifted], vouchersInfo: [applied.voucher]} : {products}),
  };
}

/** The plans as a voucher leaves them: a gift is for one only. */
export function useAppliedVoucher(products: readonly ProductObject[]) {
  const [applied, setAppliedVoucher] = useState<AppliedVoucher>();
  return {...useMemo(() => getEffect(products, applied), [products, applied]), setAppliedVoucher};
}
