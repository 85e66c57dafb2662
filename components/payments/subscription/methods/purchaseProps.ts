import {MWOrderError} from '@/foundation/core/errors';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {ReturnUrlParams} from '@/mw/payment/return/resumeTypes';
import type {SubscriptionPurchaseResult} from '../result/purchaseResult';

/** What every way of paying for a plan is given besides the plan. */
export interface PurchaseHostProps {
  subscriptionId: string;
  returnUrlParams?: ReturnUrlParams | undefined;
  onPurchase: (result: SubscriptionPurchaseResult) => void;
  onCancel: () => void;
  /** Hears of an error that was shown. After a refused order it alone decides how to go on. */
  onErrorPopupClose?: ((error: unknown) => void) | undefined;
}

export interface PaidPurchaseProps extends PurchaseHostProps {
  productId: string;
  /** Without the voucher. */
  price: number;
  currency: string;
  voucher?: ProductVoucherInfo | undefined;
}

export function closeErrorPopup(
  error: unknown,
  onErrorPopupClose: PurchaseHostProps['onErrorPopupClose'],
  goOn: () => unknown,
): void {
  onErrorPopupClose?.(error);
  if (!(onErrorPopupClose && error instanceof MWOrderError)) goOn();
}
