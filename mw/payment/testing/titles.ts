import {EntitlementState, PaymentStatus, ProductType} from '@/foundation/domain';
import {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer} from './commerce';

/** One that nobody has paid for. */
export const film = () =>
  Object.assign(new TitleObject('film', 'Film'), {entitlementState: EntitlementState.NotEntitled});

export const titleProduct = (type = ProductType.TransactionRent, method = PaymentMethodId.Stripe) =>
  Object.assign(new ProductObject('product'), {
    type,
    offers: [
      Object.assign(offer(2.99, {id: 'offer'}), {
        isPaymentMethodSupported: (id: PaymentMethodId) => id === method,
      }),
    ],
  });

/** Of order 5. */
export const payment = (method: PaymentMethodId, customProperties: PaymentObject['customProperties'] = {}) =>
  Object.assign(new PaymentObject('1', '5', method, PaymentStatus.Pending, undefined, 'ORDER', 2.99, 'EUR'), {
    customProperties,
  });
