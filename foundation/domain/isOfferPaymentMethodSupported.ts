/*
 * Tells whether payments are enabled and at least one available method suits the offer.
 */
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {mw} from '@/mw/mw';

export const isOfferPaymentMethodSupported = (offer: OfferObject): boolean => {
  const {paymentsEnabled, paymentMethods} = mw.payment;
  // With an empty list of methods `some` gives false.
  return paymentsEnabled && paymentMethods.some(({id}) => offer.isPaymentMethodSupported(id));
};
