/*
 * Assigns to payment methods the components that change them or retry a payment with them. The
 * wizard picks its flows from these tables, and the two predicates read the same tables, so both
 * agree on what is supported.
 */
import type {ComponentType} from 'react';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {AdyenRetryPayment} from './AdyenRetryPayment';
import {ChangeAdyenPaymentMethod} from './ChangeAdyenPaymentMethod';
import {ChangeCreditCard} from './ChangeCreditCard';
import {StripeRetryPayment} from './StripeRetryPayment';
import type {WizardFlowProps} from './wizardTypes';

/**
 * Partial, so a lookup may give undefined and its caller has to allow for that.
 */
type Flows = Partial<Record<PaymentMethodId, ComponentType<WizardFlowProps>>>;

export const changePaymentMethodFlows: Flows = {
  [PaymentMethodId.Adyen]: ChangeAdyenPaymentMethod,
  [PaymentMethodId.Stripe]: ChangeCreditCard,
  [PaymentMethodId.Hyp]: ChangeCreditCard,
};

/**
 * `Hyp` can be changed but has no entry here, so `isRetryPaymentSupported` answers false for it.
 */
export const retryPaymentFlows: Flows = {
  [PaymentMethodId.Adyen]: AdyenRetryPayment,
  [PaymentMethodId.Stripe]: StripeRetryPayment,
};

export const isChangePaymentMethodSupported = (id: PaymentMethodId): boolean =>
  id in changePaymentMethodFlows;
export const isRetryPaymentSupported = (id: PaymentMethodId): boolean => id in retryPaymentFlows;
