import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import type {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {CheckoutCallbacks} from '@/mw/payment/title/CheckoutCallbacks';
import type {NewOrder} from '@/mw/payment/title/NewOrder';

export interface CheckoutFormProps extends CheckoutCallbacks {
  /** One that exists is paid again. */
  order: NewOrder | OrderObject;
  returnUrl: string;
  onSelectPaymentMethod?: ((type: PaymentMethodType | undefined) => void) | undefined;
}
