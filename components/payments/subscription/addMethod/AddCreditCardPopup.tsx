/*
 * Chooses the form for adding a card by the payment method in use. Stripe and Hyp have forms of
 * their own, and everything else gets a popup that only offers to close.
 */
import {isWeb} from '@/foundation/platform';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {AddPaymentMethodModal} from './AddPaymentMethodModal';
import {AddStripeCardPopup} from './AddStripeCardPopup';
import {DisabledAddCreditCardPopup} from './DisabledAddCreditCardPopup';

export interface AddCardCallbacks {
  onSuccess: (card: CustomerPaymentMethod) => void;
  onError: (error: globalThis.Error) => void;
  onCancel: () => void;
}

/** Stores a card in the way of the payment method in use. Its owner hides it. */
export function AddCreditCardPopup({visible, ...callbacks}: AddCardCallbacks & {visible: boolean}) {
  // Off the web the id is left undefined, so neither form matches and the disabled popup is used.
  const paymentMethodId = isWeb ? mw.payment.paymentMethod?.id : undefined;
  // Mounting the form only while visible gives it fresh state at each opening. The disabled popup
  // below stays mounted and takes the flag as a prop.
  if (paymentMethodId === PaymentMethodId.Stripe) return visible && <AddStripeCardPopup {...callbacks} />;
  if (paymentMethodId === PaymentMethodId.Hyp) return visible && <AddPaymentMethodModal {...callbacks} />;
  return <DisabledAddCreditCardPopup visible={visible} onCancel={callbacks.onCancel} />;
}
