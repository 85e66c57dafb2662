import {Error, ErrorType} from '@/foundation/core/errors';
import {isJsonObject, toObject} from '@/foundation/utils/json';
import type {AdyenResponse} from '@/mw/payment/adyenTypes';

export const AdyenMapper = {
  /** Adyen's answers are handed on as they came: its own components know what to do with them. */
  isAdyenResponse: (json: unknown): json is AdyenResponse => isJsonObject(json),

  paymentResponseFromConfirmPaymentJson(json: unknown): AdyenResponse {
    const {adyenResponse} = toObject(json);
    if (AdyenMapper.isAdyenResponse(adyenResponse)) return adyenResponse;
    throw new Error(ErrorType.BOBadResponse, 'Missing Adyen response in payment confirmation');
  },
};
