/*
 * Tells whether an order is unpaid and uses the SpinPro payment method; both must hold.
 */
import {OrderStatus} from '@/foundation/domain';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';

export const isOxxoUnpaidOrder = ({
  orderStatus,
  paymentMethodId,
}: Pick<OrderObject, 'orderStatus' | 'paymentMethodId'>): boolean =>
  orderStatus === OrderStatus.Unpaid && paymentMethodId === PaymentMethodId.SpinPro;
