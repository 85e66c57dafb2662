/*
 * Pays a single subscription bill through Adyen, offering only the payment method that fits the
 * bill. Adyen first calls makePayment, which has the back office pay and keeps its answer in a
 * ref. If a further step is needed, makePaymentDetails confirms it with the order id from that
 * answer. The final callback takes the answer out of the ref and reports it, so the calls depend
 * on this order.
 */
import {useRef, useState} from 'react';
import {View} from 'react-native';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BillingPayment} from '@/mw/model/commerce/subscriptionAnswers';
import {mw} from '@/mw/mw';
import type {AdyenDetails} from '@/mw/payment/adyen/AdyenCallbacks';
import {
  AdyenCardBrand,
  AdyenPaymentMethodType,
  AdyenResponseError,
  type AdyenPaymentMethodFilter,
  type AdyenPaymentResultCode,
  type AdyenResponse,
} from '@/mw/payment/adyenTypes';
import {describeError} from '@/mw/payment/describeError';
import type {AdyenPaymentData} from '@/mw/payment/PaymentModule';
import {isAdyenResultInProgress, pendingIfUnknown} from '@/mw/payment/paymentOutcome';
import {Adyen} from '../../../shared/adyen/Adyen';
import {CoveringIndicator} from '../../../shared/CoveringIndicator';
import type {SubmitHandle} from '../../../shared/PaymentFormProps';

const TAG = 'PayForBillingForm';

/** Without an answer of the back office there is no payment to tell of. */
export interface PaidBill extends Partial<BillingPayment> {
  /** The bank has said neither yes nor no. */
  inProgress: boolean;
}

/**
 * The method type decides which form is shown; the external id matters for Maestro alone, where it
 * picks the stored card.
 */
export interface BillToPay {
  paymentId: string;
  customerPaymentMethodExternalId?: string | undefined;
  customerPaymentMethodType: PaymentMethodType;
}

interface Props extends BillToPay {
  amount: Money;
  returnUrl: string;
  onReady: (handle: SubmitHandle) => void;
  onValidationStateChanged: (valid: boolean) => void;
  onSuccess: (paid: PaidBill) => void;
  onError: (error: globalThis.Error) => void;
  onProcessing?: ((processing: boolean) => void) | undefined;
}

/**
 * Narrows Adyen's form to one choice. Maestro with id 'abc' gives the stored method 'abc', Maestro
 * without an id gives a new card of that brand, and every other type gives Boleto, whatever its
 * id.
 */
function getFilter({
  customerPaymentMethodType: type,
  customerPaymentMethodExternalId: id,
}: BillToPay): AdyenPaymentMethodFilter {
  if (type !== PaymentMethodType.Maestro)
    return {paymentMethodTypes: [AdyenPaymentMethodType.BoletoBancario]};
  return id ? {storedPaymentMethodId: id} : {cardBrand: AdyenCardBrand.Maestro};
}

/** Pays one bill of a subscription that is paid by hand. */
export function PayForBillingForm(props: Props) {
  const {paymentId, amount, returnUrl, onValidationStateChanged, onError} = props;
  // Covered from the first render, as the form cannot be used before onReady.
  const [isCovered, setCovered] = useState(true);
  // Holds the back office's answer between Adyen's callbacks. A ref fits because the callbacks
  // must see the value at once, and nothing on screen depends on it.
  const billing = useRef<Partial<BillingPayment>>(undefined);

  // Keeps the cover and the host's view of the processing in step; call this rather than
  // setCovered once the form is in use.
  const setProcessing = (processing: boolean) => {
    setCovered(processing);
    props.onProcessing?.(processing);
  };

  const makePayment = async (externalData: AdyenPaymentData): Promise<AdyenResponse> => {
    Log.debug(TAG, 'makePayment: pay for billing');
    try {
      billing.current = await mw.subscriptions.payForBilling({paymentId, externalData});
    } catch (error) {
      // A failed call still yields an answer for Adyen: the one carried by the error, or what
      // pendingIfUnknown makes of it. Only adyenResponse is set, so there is no payment in it, and
      // a success after this reports a PaidBill without one.
      billing.current = {
        adyenResponse: error instanceof AdyenResponseError ? error.adyenResponse : pendingIfUnknown(error),
      };
    }
    // Stands outside the try block, so this error reaches the caller and is not turned into a
    // pending answer.
    if (!billing.current.adyenResponse) throw new Error(ErrorType.PaymentAdyenError, 'Missing adyenResponse');
    return billing.current.adyenResponse;
  };

  const makePaymentDetails = async (details: AdyenDetails): Promise<AdyenResponse> => {
    // Missing when makePayment has not run or its call failed; the confirmation cannot be tied to
    // an order then.
    const orderId = billing.current?.payment?.orderId;
    if (!orderId)
      throw new Error(ErrorType.PaymentAdyenError, 'Cannot confirm payment due to missing orderId');
    Log.debug(TAG, `confirmAdyenPayment: orderId: ${orderId}`);
    setProcessing(true);
    try {
      return await mw.payment.confirmAdyenPayment({...details, orderId});
    } catch (error) {
      // With return await above, a rejected confirmation is caught here; a bare return would let
      // it pass by this handler.
      return pendingIfUnknown(error);
    } finally {
      // Runs after success and failure alike, so the form does not stay covered when
      // pendingIfUnknown throws.
      setProcessing(false);
    }
  };

  const onSuccess = (resultCode: AdyenPaymentResultCode) => {
    Log.debug(TAG, 'onMakePaymentSuccess');
    // Taken out and cleared before the host is called, so the next attempt cannot report this
    // bill's answer again.
    const paid = billing.current;
    billing.current = undefined;
    // The result code decides inProgress, so a bill can be reported as paid for while the bank has
    // yet to answer.
    if (paid) props.onSuccess({...paid, inProgress: isAdyenResultInProgress(resultCode)});
    else onError(new Error(ErrorType.UnknownError, 'Billing payment not created'));
  };

  const onFailure = (error: globalThis.Error) => {
    Log.error(TAG, 'onMakePaymentFailure', describeError(error));
    // Drops the answer of the failed attempt, so its order id cannot be used to confirm the next
    // one.
    billing.current = undefined;
    onError(error);
  };

  const onReady = (handle: SubmitHandle) => {
    setCovered(false);
    props.onReady(handle);
  };

  return (
    <View>
      <Adyen
        {...{
          amount,
          returnUrl,
          makePayment,
          makePaymentDetails,
          onSuccess,
          onFailure,
          onReady,
          onValidationStateChanged,
        }}
        paymentMethodFilter={getFilter(props)}
      />
      <CoveringIndicator visible={isCovered} />
    </View>
  );
}
