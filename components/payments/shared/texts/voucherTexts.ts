/*
 * Words vouchers for the customer: the discount that one gives, and why one could not be applied.
 * Errors are matched in steps, from an invalid code through the known voucher types to the general
 * purchase messages, and the last step is given a voucher text as its fallback.
 */
import type {TFunction} from 'i18next';
import {Error, ErrorType} from '@/foundation/core/errors';
import {VoucherDiscountType} from '@/foundation/domain';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import {InvalidVoucherCodeError} from '@/mw/commerce/vouchers';
import {formatCurrency} from './formatCurrency';
import {getPurchaseErrorMessage} from './paymentErrors';

/**
 * Only the ends are trimmed; spaces within the code and its case stay as typed.
 */
export const clearVoucherCode = (code: string): string => code.trim();

export function getFormattedVoucherDiscount({
  discountType,
  discountValue,
  currency = '',
}: Pick<VoucherDetails, 'discountType' | 'discountValue' | 'currency'>): string | undefined {
  switch (discountType) {
    case VoucherDiscountType.Amount:
      return `-${formatCurrency(discountValue, currency)}`;
    case VoucherDiscountType.Percentage:
    // A gift is written like a percentage, so a value of 100 reads -100%.
    case VoucherDiscountType.Gift:
      return `-${discountValue}%`;
    default:
      // An unknown discount type gives no text, which callers must tell apart from a discount.
      return undefined;
  }
}

/**
 * Holds only the last part of each key; the prefix is added at the lookup. Three types share
 * voucherNotActive because they get the same text.
 */
const errorKeys: Partial<Record<ErrorType, string>> = {
  [ErrorType.VoucherAlreadyRedeemed]: 'voucherAlreadyRedeemed',
  [ErrorType.VoucherBanned]: 'voucherBanned',
  [ErrorType.VoucherNotApplicableForProduct]: 'voucherNotApplicableForProduct',
  [ErrorType.VoucherWrongCurrency]: 'voucherWrongCurrency',
  [ErrorType.VoucherWrongPaymentMethod]: 'voucherWrongPaymentMethod',
  [ErrorType.VoucherAssignedToDifferentAccount]: 'voucherAssignedToDifferentAccount',
  [ErrorType.VoucherNotActive]: 'voucherNotActive',
  [ErrorType.VoucherCampaignNotActive]: 'voucherNotActive',
  [ErrorType.VoucherCanceled]: 'voucherNotActive',
  [ErrorType.VoucherNotAvailable]: 'voucherNotAvailable',
  [ErrorType.VoucherNotFound]: 'voucherNotFound',
};

export function getVoucherApplicationErrorMessage(error: unknown, t: TFunction): string {
  if (error instanceof InvalidVoucherCodeError) return t('payments.vouchers.errors.invalidPromoCode');
  const prefix = 'payments.vouchers.errors';
  const key = error instanceof Error ? errorKeys[error.type] : undefined;
  // The purchase messages look through their own types first, so an item that is already acquired
  // is worded as such, and only what they do not know gets the unexpected error of vouchers.
  return key ? t(`${prefix}.${key}`) : getPurchaseErrorMessage(error, t, `${prefix}.unexpectedError`);
}
