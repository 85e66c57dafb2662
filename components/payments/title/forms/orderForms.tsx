import {memo, useMemo} from 'react';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {TitleProduct} from '@/mw/payment/title/TitleProduct';
import {MakeOrder, type MakeOrderProps} from '../order/MakeOrder';
import type {CheckoutFormProps} from './CheckoutFormProps';
import {CheckoutPaymentForm} from './CheckoutPaymentForm';

interface CommonProps
  extends Omit<CheckoutFormProps, 'order'>, Pick<MakeOrderProps, 'parentScrollViewRef' | 'style'> {
  product: TitleProduct;
  paymentMethodId: PaymentMethodId;
}

function OrderForm({
  product: {name, description, duration},
  price,
  currency,
  parentScrollViewRef,
  style,
  ...formProps
}: CommonProps & Pick<CheckoutFormProps, 'order'> & Pick<MakeOrderProps, 'price' | 'currency'>) {
  const assets = useMemo(() => [name], [name]);
  return (
    <MakeOrder title={name} {...{description, duration, price, currency, assets, parentScrollViewRef, style}}>
      <CheckoutPaymentForm {...formProps} />
    </MakeOrder>
  );
}

/** Orders the product at the offer's price and pays it. */
export const OrderPaymentForm = memo(function OrderPaymentForm({
  mediaId,
  offer: {price, currency},
  ...props
}: CommonProps & {mediaId: string; offer: OfferObject}) {
  const {id: productId, isSingle} = props.product;
  const order = {productId, mediaId: isSingle ? mediaId : undefined, amount: {amount: price, currency}};
  return <OrderForm {...props} {...{order, price, currency}} />;
});

/** Pays an order whose payment has failed. */
export const OrderRepaymentForm = memo(function OrderRepaymentForm(
  props: CommonProps & {order: OrderObject},
) {
  return <OrderForm {...props} price={props.order.price} currency={props.order.currency} />;
});
