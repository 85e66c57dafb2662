import type {TFunction} from 'i18next';
import {IconType} from '@/components/kit/icons/IconType';
import type {ErrorPopupData} from '@/components/kit/popups/useErrorPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {getErrorCodeMessage} from '../shared/texts/paymentErrors';

export function getPurchaseErrorPopup(error: unknown, media: PurchasableMedia, t: TFunction): ErrorPopupData {
  const generic = {title: t('payments.error.generic'), message: t('payments.error.genericMessage')};
  if (!(error instanceof Error)) return generic;
  switch (error.type) {
    case ErrorType.PurchaseAlreadyAcquired: {
      Log.debug('PaymentFlow', `Media ${media.id} has already been acquired`);
      const isPPV = isEvent(media) && media.isPPV;
      const message = t(isPPV ? 'payments.error.alreadyAcquiredPPV' : 'payments.error.alreadyAcquiredMovie');
      return {mwError: error, title: '', message};
    }
    case ErrorType.TransactionNotFinalized:
      return {mwError: error, title: '', message: t('payments.paymentIsBeingProcessed')};
    case ErrorType.NotSupported:
      return {mwError: error, title: '', message: t('payments.unavailable')};
    case ErrorType.NetworkNoConnection:
      return {mwError: error};
    case ErrorType.PurchaseExpenditureLimitReached:
      return {
        mwError: error,
        title: t('payments.error.expenditureLimit.title'),
        message: t('payments.error.expenditureLimit.message'),
        icon: IconType.ErrorEntitlement,
      };
    default:
      return {mwError: error, ...generic, subtitle: getErrorCodeMessage(error, t)};
  }
}
