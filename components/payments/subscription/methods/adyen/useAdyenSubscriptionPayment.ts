/*
 * Supplies the order, the price and the payment calls for buying a plan through Adyen. The order
 * is created on the first request and kept in a ref, which lets later attempts reuse it until
 * forgetOrder is called.
 */
import {useRef} from 'react';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {rememberVoucher, toTerms} from '@/mw/payment/return/redirectVoucher';
import {confirmMaestroPurchase} from '@/mw/payment/subscription/subscriptionPurchase';
import type {SubscriptionStartRequest} from '@/mw/subscriptions/Subscriptions';
import {useSubscriptionPurchase} from '../../hooks/useSubscriptionPurchase';
import type {PaidPurchaseProps} from '../purchaseProps';

interface Options extends Pick<PaidPurchaseProps, 'productId' | 'price' | 'currency' | 'voucher'> {
  /** Given, it is paid and none is created. */
  order?: OrderObject | undefined;
}

/** What `AddAdyenPaymentMethodForm` needs to buy a plan. All attempts pay the same order. */
export function useAdyenSubscriptionPayment({productId, price, currency, voucher, order}: Options) {
  const {startSubscription} = useSubscriptionPurchase({paymentMethodId: PaymentMethodId.Adyen});
  // Stays undefined when an order is given, so getCreatedOrder tells only of orders made here.
  const createdOrder = useRef<OrderObject>(undefined);

  // A given order comes first, then the one kept from an earlier attempt, and only then is one
  // created. If creation fails nothing is kept, so the next attempt tries again.
  const getOrder = async () => {
    const toPay =
      order ??
      (createdOrder.current ??= await mw.payment.createOrder({currency, productId, offeredPrice: price}));
    // Awaited before the order is returned, so the voucher is stored under its id before a payment
    // can redirect the customer away.
    await rememberVoucher(toPay.id, voucher && {code: voucher.code, terms: toTerms(voucher.details)});
    return toPay;
  };
  return {
    /** What the customer pays. */
    price: voucher?.details.amount ?? price,
    getCreatedOrder: () => createdOrder.current,
    forgetOrder: () => {
      createdOrder.current = undefined;
    },
    formProps: {
      getOrder,
      // The voucher is added here, as the form knows nothing of it.
      makePayment: (payment: Omit<SubscriptionStartRequest, 'voucher'>) =>
        startSubscription({...payment, voucher}),
      confirmAdyenPayment: confirmMaestroPurchase,
    },
  };
}
