/*
 * Connects Adyen's Drop-in to the back office and turns each attempt into one of two endings,
 * onSuccess or onFailure. A submit makes the kit call onSubmit, whose data goes through ask to
 * makePayment. An answer with an action goes back to the kit, and what the shopper does there
 * returns through onAdditionalDetails to ask again. The variable waitingFor is shared by all
 * handlers: it tells whose turn it is, blocks a second submit and decides which errors count.
 */
import type {CoreConfiguration, SubmitActions} from '@adyen/adyen-web';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {isJsonObject, toObject} from '@/foundation/utils/json';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {AdyenCallbacks} from '@/mw/payment/adyen/AdyenCallbacks';
import {
  AdyenCardBrand,
  AdyenPaymentMethodType,
  AdyenPaymentResultCode,
  AdyenResponseError,
  type AdyenConfiguration,
  type AdyenResponse,
} from '@/mw/payment/adyenTypes';
import type {AdyenPaymentData} from '@/mw/payment/PaymentModule';
import {isOutcomeUnknown, judge} from '@/mw/payment/paymentOutcome';
import {unknownToError} from '@/mw/payment/unknownToError';
import {browserPage} from '@/platform/payments/browserPage';
import type {AdyenKit} from '@/platform/payments/kits';

interface Options {
  kit: AdyenKit;
  container: HTMLElement;
  configuration: AdyenConfiguration;
  locale: string;
  returnUrl: string;
  storeCardDetailsEnabled: boolean;
  /**
   * Called anew for each report and request, so the form holds on to no callback of its own.
   */
  getCallbacks: () => AdyenCallbacks;
}

const {Cancelled, PresentToShopper} = AdyenPaymentResultCode;

const cancelled = () => new Error(ErrorType.OperationCanceled, 'Payment cancelled by the shopper');

const selectableTypes = new Map<unknown, PaymentMethodType>([
  [AdyenPaymentMethodType.Card, PaymentMethodType.Card],
  [AdyenPaymentMethodType.BoletoBancario, PaymentMethodType.BoletoBancario],
  [AdyenPaymentMethodType.PayPal, PaymentMethodType.PayPal],
]);

/**
 * The brand is looked at before the type, so a Maestro card is reported as Maestro and not as
 * Card. A type outside the map gives undefined.
 */
function getSelectedType(data: unknown): PaymentMethodType | undefined {
  const {type, brand} = toObject(toObject(data)['paymentMethod']);
  return brand === AdyenCardBrand.Maestro ? PaymentMethodType.Maestro : selectableTypes.get(type);
}

/** The back office's records are Adyen's own, and only the kit knows what is in them. */
const isKitRecord = <T>(record: unknown): record is T => isJsonObject(record);

/**
 * Puts both lists of methods under paymentMethodsResponse, where the kit looks for them, and
 * writes the environment in lower case: 'TEST' becomes 'test'. The other fields pass through
 * unchanged.
 */
function toKitConfiguration({
  paymentMethods,
  storedPaymentMethods = [],
  environment,
  ...others
}: AdyenConfiguration): CoreConfiguration {
  const configuration = {
    ...others,
    environment: String(environment).toLowerCase(),
    paymentMethodsResponse: {paymentMethods, storedPaymentMethods},
  };
  return isKitRecord<CoreConfiguration>(configuration) ? configuration : {};
}

/**
 * Draws Adyen's Drop-in and runs its attempts. The answers are judged here: the kit says nothing of a bank slip,
 * calls a pending payment complete and drops the error of a rejection.
 */
export async function mountAdyenDropin({
  kit,
  container,
  configuration,
  locale,
  returnUrl,
  getCallbacks,
  ...options
}: Options) {
  // Undefined between attempts, 'backOffice' from the submit until the answer, 'shopper' while the
  // kit carries out an action. Additional details lead from 'shopper' back to 'backOffice'.
  let waitingFor: 'backOffice' | 'shopper' | undefined;
  let isMounted = true;

  // Also runs when an answer comes after the unmount. The state is cleared then too, but the
  // removed Drop-in is left alone.
  const end = () => {
    waitingFor = undefined;
    if (isMounted) dropin.setStatus('ready');
  };
  // The form is ready for another attempt before the callback hears of the failure, so a submit
  // from within onFailure is not ignored.
  const fail = (error: unknown) => {
    end();
    getCallbacks().onFailure(unknownToError(error));
  };

  // Handles the answers to both the payment and its details. An attempt that ends here never
  // settles the kit's actions; setting the status to ready releases the form instead.
  async function ask(request: () => Promise<AdyenResponse>, actions: SubmitActions) {
    waitingFor = 'backOffice';
    let answer: AdyenResponse;
    try {
      answer = await request();
    } catch (error) {
      // A rejection whose outcome is unknown still carries a response, which is judged like a
      // normal answer. Any other error ends the attempt.
      if (!(error instanceof AdyenResponseError && isOutcomeUnknown(error))) return fail(error);
      answer = error.adyenResponse;
    }
    const {resultCode, action} = answer;
    const outcome = judge(resultCode);
    // Comes before the check for an action: a voucher answers PresentToShopper with an action, and
    // would otherwise be handed to the kit and wait for a shopper who has nothing left to do.
    if (outcome === 'paid' || outcome === 'processing' || resultCode === PresentToShopper) {
      end();
      return getCallbacks().onSuccess(resultCode);
    }
    if (resultCode === Cancelled) return fail(cancelled());
    if (
      outcome === 'refused' ||
      !isKitRecord<NonNullable<Parameters<SubmitActions['resolve']>[0]['action']>>(action)
    ) {
      return fail(new AdyenResponseError('Adyen payment failed', answer));
    }
    // With the form gone nobody can carry out the action. A payment that was already accepted is
    // still reported as a success above.
    if (!isMounted) return fail(cancelled());
    // Set before the kit gets the action, so that an error raised while carrying it out is no
    // longer taken for one during a request.
    waitingFor = 'shopper';
    return actions.resolve({resultCode, action});
  }

  // Serves both a change of the fields and a change of the method. During an attempt the kit's
  // reports are held back, so the parent keeps the last method and validity.
  const report = ({data, isValid}: {data: unknown; isValid: boolean}) => {
    if (waitingFor) return;
    getCallbacks().onSelectPaymentMethod?.(getSelectedType(data));
    getCallbacks().onValidationStateChanged(isValid);
  };

  // The configuration is spread first, so the settings and handlers below win over fields of the
  // same name.
  const checkout = await kit.AdyenCheckout({
    ...toKitConfiguration(configuration),
    locale,
    showPayButton: false,
    // Enter would pay past the popup's buttons.
    onEnterKeyPressed: doNothing,
    onChange: report,
    // The return address is added here because the kit's data does not contain it. ask sets
    // waitingFor itself, which also covers a submit that the kit starts without the handle below.
    onSubmit: ({data}, _component, actions) => {
      const payment: unknown = {...data, returnUrl};
      if (isKitRecord<AdyenPaymentData>(payment))
        void ask(() => getCallbacks().makePayment(payment), actions);
    },
    onAdditionalDetails: ({data}, _component, actions) =>
      void ask(() => getCallbacks().makePaymentDetails(data), actions),
    onPaymentFailed: () =>
      fail(new Error(ErrorType.PaymentAdyenError, 'The action of the payment could not be carried out')),
    onError: ({name, message}) => {
      // What the back office is working on ends with its answer.
      if (waitingFor !== 'backOffice')
        fail(name === 'CANCEL' ? cancelled() : new Error(ErrorType.PaymentAdyenError, message));
    },
  });
  const dropin = new kit.Dropin(checkout, {
    paymentMethodComponents: [kit.Card, kit.Boleto, kit.PayPal],
    paymentMethodsConfiguration: {card: {enableStoreDetails: options.storeCardDetailsEnabled}},
    disableFinalAnimation: true,
    onSelect: report,
  });
  dropin.mount(container);

  // Ends only an attempt that waits for the shopper. A running request is left to its answer,
  // since the payment may already have been made.
  const giveUp = () => {
    if (waitingFor === 'shopper') fail(cancelled());
  };
  const stopListening = browserPage.onRestored(giveUp);
  return {
    // An invalid form shows its errors and ends as cancelled, so the caller is not left waiting
    // for a result.
    submit: () => {
      if (waitingFor) return;
      if (!dropin.isValid) {
        dropin.showValidation();
        fail(cancelled());
        return;
      }
      // Set before the kit is called, so that a second press is ignored even if onSubmit comes
      // later.
      waitingFor = 'backOffice';
      dropin.submit();
    },
    // isMounted goes first, so that giving up reports the cancellation without setting a status on
    // a form about to be removed.
    unmount: () => {
      isMounted = false;
      stopListening();
      giveUp();
      dropin.unmount();
    },
  };
}
