import {useState} from 'react';
import {View} from 'react-native';
import {useStripePublicKey} from '@/components/kit/mwHooks/useStripePublicKey';
import {createStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isOutcomeUnknown} from '@/mw/payment/paymentOutcome';
import {RejectedPaymentError, UnexpectedPaymentError} from '@/mw/payment/title/paymentErrors';
import {startOrderPayment} from '@/mw/payment/title/startOrderPayment';
import {CoveringIndicator} from '../../../shared/CoveringIndicator';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {Stripe, type StripeHandle} from '../../../shared/stripe/Stripe';
import {useCreditCardStyle} from '../../../shared/useCreditCardStyle';
import type {CheckoutFormProps} from '../CheckoutFormProps';

const styles = createStyles({form: {minHeight: 80, maxWidth: '100%', alignSelf: 'stretch'}});

export function StripePaymentForm({order, onReady, onPaymentError, ...props}: CheckoutFormProps) {
  const safeAwait = useSafeAwait();
  const publishableKey = useStripePublicKey(onPaymentError);
  const cardStyle = useCreditCardStyle();
  const [card, setCard] = useState<StripeHandle | null>(null);
  const [cardError, setCardError] = useState<StripeError>();

  async function charge({startPayment}: StripeHandle, payment: PaymentObject) {
    const clientSecret = payment.customProperties.stripe?.clientSecret;
    if (!clientSecret)
      throw new UnexpectedPaymentError("Payment object doesn't contain Stripe properties", payment);
    await safeAwait(props.onPaymentStarted(payment));
    try {
      await safeAwait(startPayment(clientSecret));
    } catch (error) {
      if (isOutcomeUnknown(error)) throw new Error(ErrorType.TransactionNotFinalized);
      if (!(error instanceof StripeError))
        throw new UnexpectedPaymentError('Unexpected error while starting Stripe payment', payment, error);
      setCardError(error);
      throw new RejectedPaymentError('Error starting Stripe payment', payment, error);
    }
  }

  const [confirmPayment, isPaying] = useSingleFlight(async () => {
    try {
      if (!card) throw new Error(ErrorType.UnknownError, 'Stripe is not initialized');
      setCardError(undefined);
      const payment = await safeAwait(startOrderPayment(order, PaymentMethodId.Stripe));
      await charge(card, payment);
      props.onPaymentSuccess(payment);
    } catch (error) {
      onPaymentError(error);
    }
  });

  useLazyEffect(() => {
    if (!publishableKey) return;
    Log.debug('StripePaymentForm', 'Stripe form is ready');
    onReady({confirmPayment: () => void confirmPayment()});
  }, [publishableKey, onReady]);

  return (
    <View style={styles.form}>
      {publishableKey ? (
        <Stripe
          ref={setCard}
          publishableKey={publishableKey}
          isBusy={isPaying}
          cardContainerStyle={cardStyle}
          error={cardError}
          onCardElementChange={({complete, error}) => props.onValidationStateChanged(complete && !error)}
          onError={onPaymentError}
        />
      ) : null}
      <CoveringIndicator visible={isPaying || !publishableKey} />
    </View>
  );
}
