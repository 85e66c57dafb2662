import {toObject} from '@/foundation/utils/json';
import type {BillingPayment} from '@/mw/model/commerce/subscriptionAnswers';
import {AdyenMapper} from './AdyenMapper';
import {PaymentMapper} from './PaymentMapper';
import {bankSlipInfoFromAdyenResponse} from './SubscriptionPaymentMapper';

export const BillingPaymentMapper = {
  billingPaymentFromJson(json: unknown): BillingPayment {
    const {payment, extraParameters} = toObject(json);
    const {adyenResponse} = toObject(extraParameters);
    const billing: BillingPayment = {payment: PaymentMapper.paymentFromJson(payment)};
    if (!AdyenMapper.isAdyenResponse(adyenResponse)) return billing;
    const bankSlipInfo = bankSlipInfoFromAdyenResponse(adyenResponse);
    return {...billing, adyenResponse, ...(bankSlipInfo && {bankSlipInfo})};
  },
};
