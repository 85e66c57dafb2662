/*
 * Works out how a plan can be paid for in one currency. The offers that support the currency
 * decide which payment methods are available, one of these methods is settled on, and that method
 * then picks the offer and its voucher. The chosen method is the only state; the rest is derived
 * again on each render.
 */
import {useState} from 'react';
import {useChangeEffect} from '@/foundation/hooks';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {findProductVoucherInfo} from '@/mw/commerce/vouchers';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {mw} from '@/mw/mw';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';

export interface PlanToPay {
  product: ProductObject;
  currency: string;
  vouchers?: readonly ProductVoucherInfo[] | undefined;
}

/** The ways in which a plan can be paid in a currency, and the one that is chosen. */
export function usePaymentMethodSelector({product, currency, vouchers}: PlanToPay) {
  const [chosenId, setPaymentMethodId] = useState<PaymentMethodId>();
  const offers = product.offers.filter(offer => offer.isCurrencySupported(currency));
  const availablePaymentMethods = mw.payment.paymentMethods.filter(({id}) =>
    offers.some(offer => offer.isPaymentMethodSupported(id)),
  );
  useChangeEffect(() => setPaymentMethodId(undefined), [product.id, currency]);
  // A stored choice counts only while it is among the available methods. Otherwise the first one
  // stands in, and with none available the id, offer and voucher are all undefined.
  const paymentMethodId = (
    availablePaymentMethods.find(({id}) => id === chosenId) ?? availablePaymentMethods[0]
  )?.id;
  const offer = paymentMethodId && offers.find(each => each.isPaymentMethodSupported(paymentMethodId));
  const voucher = offer && findProductVoucherInfo(vouchers, product.id, offer.currency, paymentMethodId);
  return {availablePaymentMethods, paymentMethodId, setPaymentMethodId, offer, voucher};
}
