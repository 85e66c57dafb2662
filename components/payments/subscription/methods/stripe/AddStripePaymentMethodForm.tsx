/*
 * Takes card details in Stripe's own element, stores the card with the customer and then runs the
 * payment the parent supplies. The parent receives submit through onReady once the publishable key
 * is there, and follows the form through its state and validation callbacks. Errors split in two:
 * a StripeError stays beside the card fields for the user to correct, anything else goes to the
 * parent.
 */
import {useRef, useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useStripePublicKey} from '@/components/kit/mwHooks';
import {createStyles} from '@/components/kit/styling';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useDisposableCallback, useLazyEffect} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {FormState} from '@/mw/payment/FormState';
import {unknownToError} from '@/mw/payment/unknownToError';
import {CoveringIndicator} from '../../../shared/CoveringIndicator';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import type {PaymentFormProps} from '../../../shared/PaymentFormProps';
import {Stripe, type StripeHandle} from '../../../shared/stripe/Stripe';
import {useCreditCardStyle} from '../../../shared/useCreditCardStyle';

const styles = createStyles({errorArea: {minHeight: dimensions.margins.xxxxLarge}});

/**
 * Result is whatever makePayment resolves to; the form passes it to onSuccess without looking
 * inside.
 */
interface Props<Result> extends PaymentFormProps<Result> {
  formContainerStyle?: StyleProp<ViewStyle>;
  errorContainerStyle?: StyleProp<ViewStyle>;
}

const TAG = 'AddStripePaymentMethodForm';

/** Stores the card that is entered and hands it to `makePayment`. What is wrong with the card stays in the form. */
export function AddStripePaymentMethodForm<Result>(props: Props<Result>) {
  const {makePayment, onFormStateChanged, onValidationStateChanged} = props;
  const onSuccess = useDisposableCallback(props.onSuccess);
  // Turns anything thrown into an Error first, so the parent need not deal with other values. It
  // also receives failures from loading the key and from the Stripe component.
  const onError = useDisposableCallback((error: unknown) => props.onError(unknownToError(error)));
  const publishableKey = useStripePublicKey(onError);
  const containerStyle = useCreditCardStyle();
  const stripe = useRef<StripeHandle>(null);
  const [cardError, setCardError] = useState<StripeError>();

  // Three steps that build on each other: Stripe turns the entered details into a payment method
  // id, the middleware stores that id as a customer card, and makePayment gets the stored card. A
  // failure stops the rest.
  const [submit, isSubmitting] = useSingleFlight(async () => {
    Log.debug(TAG, 'submit: Adding customer payment method');
    onFormStateChanged(FormState.Loading);
    // Removes the message of the last attempt, so that it does not stand beside a new one still
    // running.
    setCardError(undefined);
    try {
      // onReady waits for the key and not for the Stripe handle, so submit can be called while the
      // ref is still empty.
      if (!stripe.current) throw new Error(ErrorType.ImproperConfiguration, 'Stripe SDK is not loaded');
      const {id} = await stripe.current.createPaymentMethod();
      Log.debug(TAG, 'Stripe payment method created:', id);
      const card = await mw.payment.addStripeCard(id);
      Log.debug(TAG, 'Customer payment method created:', card.id);
      const result = await makePayment(card);
      onFormStateChanged(FormState.Success);
      onSuccess(result);
    } catch (error) {
      Log.error(TAG, 'submit: Error adding customer payment method:', describeError(error));
      // Idle lets the user correct the card and submit again. This holds for a StripeError from
      // makePayment too, as the catch covers all three steps.
      onFormStateChanged(error instanceof StripeError ? FormState.Idle : FormState.Error);
      if (error instanceof StripeError) setCardError(error);
      else onError(error);
    }
  });
  // Tied to the key, as without one the form is covered by the indicator and has nothing to
  // submit.
  useLazyEffect(() => {
    if (publishableKey) props.onReady({submit});
  }, [publishableKey]);

  return (
    <View>
      <Stripe
        ref={stripe}
        publishableKey={publishableKey}
        isBusy={isSubmitting}
        error={cardError}
        onError={onError}
        onCardElementChange={({complete, error}) => {
          // An error from an earlier submit goes away once the element reports a change without an
          // error of its own. Input is valid only if it is both complete and free of errors, so a
          // full number that Stripe rejects keeps the parent's button disabled.
          if (!error) setCardError(undefined);
          onValidationStateChanged(complete && !error);
        }}
        containerStyle={[containerStyle, props.formContainerStyle]}
        errorContainerStyle={[styles.errorArea, props.errorContainerStyle]}
      />
      <CoveringIndicator visible={!publishableKey} />
    </View>
  );
}
