import type {Oxxo} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';

/** Cash at a counter is stored nowhere; a start needs a method all the same. */
export const createOxxoCustomerPaymentMethod = (): Oxxo => ({
  id: 0,
  paymentSystem: PaymentSystem.SpinPro,
  type: PaymentMethodType.Oxxo,
});
