/*
 * Chooses the popup for adding a card by the payment provider in use: Hyp, Stripe, or a refusal
 * for anything else. Adding does not pay for the product here; the host gets the id of the new
 * card and goes on with the purchase.
 */
import {useTranslation} from 'react-i18next';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {ReturnPolicy} from '@/mw/model/commerce/OfferObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {AddPaymentMethodModal} from '../../addMethod/AddPaymentMethodModal';
import {PaymentMethodAddingNotAllowedPopup} from '../../addMethod/PaymentMethodAddingNotAllowedPopup';
import {AddStripePaymentMethodPopup} from '../stripe/AddStripePaymentMethodPopup';

interface Props {
  product: ProductObject;
  price: number;
  currency: string;
  voucher?: ProductVoucherInfo | undefined;
  returnPolicy?: ReturnPolicy | undefined;
  /**
   * When false, the Stripe popup gets no product and a plain title about adding a card.
   */
  showOrderDetails?: boolean | undefined;
  confirmButtonLabel: string;
  onSuccess: (added: {paymentMethodId: number}) => void;
  onError: (error: globalThis.Error) => void;
  onCancel: () => void;
}

/**
 * Serves as the payment step of the Stripe popup although it charges nothing: it returns the card
 * unchanged. Being async, it rejects for Maestro rather than throwing at the call.
 */
async function refuseMaestro(card: CustomerPaymentMethod) {
  if (card.type === PaymentMethodType.Maestro)
    throw new Error(ErrorType.NotSupported, 'Maestro cards are not supported');
  return card;
}

/** Adds a card in the course of a purchase. */
export function AddPaymentMethodPopup({
  product,
  showOrderDetails = true,
  confirmButtonLabel,
  ...props
}: Props) {
  const {t} = useTranslation();
  // Cuts the stored card down to its id, which is all the host takes.
  const onSuccess = ({id}: CustomerPaymentMethod) => props.onSuccess({paymentMethodId: id});
  switch (mw.payment.paymentMethod?.id) {
    case PaymentMethodId.Hyp:
      // This modal takes just the callbacks, so the price, the voucher, the order details and the
      // button label have no effect with Hyp.
      return (
        <AddPaymentMethodModal onSuccess={onSuccess} onError={props.onError} onCancel={props.onCancel} />
      );
    case PaymentMethodId.Stripe:
      // The host's props are spread first, so the title, the product and the wrapped onSuccess
      // that follow take precedence over them.
      return (
        <AddStripePaymentMethodPopup
          {...props}
          title={t(
            showOrderDetails ? 'registration.payment.addPopup.title' : 'payments.method.addCardPopupTitle',
          )}
          product={showOrderDetails ? product : undefined}
          positiveLabel={confirmButtonLabel}
          makePayment={refuseMaestro}
          onSuccess={onSuccess}
        />
      );
    default:
      // Also reached when no payment method is configured; closing counts as cancelling.
      return <PaymentMethodAddingNotAllowedPopup visible onClose={props.onCancel} />;
  }
}
