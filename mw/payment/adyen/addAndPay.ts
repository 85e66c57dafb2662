import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {mw} from '@/mw/mw';
import {
  AdyenPaymentConfirmationRequiredError,
  AdyenPaymentResultCode,
  AdyenResponseError,
  type AdyenResponse,
} from '../adyenTypes';
import {describeError} from '../describeError';
import {FormState} from '../FormState';
import type {AdyenPaymentData} from '../PaymentModule';
import {pendingIfUnknown} from '../paymentOutcome';
import type {AdyenDetails} from './AdyenCallbacks';
import {
  addCustomerPaymentMethod,
  changeReturnUrl,
  handlePayForBillingResponse,
  is3DSecure2AuthRequired,
  isMaestroCardOrBoletoBancario,
} from './adyenUtils';

const TAG = 'AddAdyenPaymentMethodForm';

export interface AddAndPayHost<Response> {
  amount: Money;
  /** A bill to pay with a Maestro card or a bank slip. */
  pendingPayment?: SubscriptionPayment | undefined;
  getOrder: () => Promise<OrderObject>;
  /** The host's own step, once the method is stored. */
  makePayment: (payment: {
    customerPaymentMethod: CustomerPaymentMethod;
    order: OrderObject;
  }) => Promise<Response>;
  /** Of a Maestro card, after 3-D Secure. */
  confirmAdyenPayment: (orderId: string, details: AdyenDetails) => Promise<Response>;
  onFormStateChanged: (state: FormState) => void;
  /** The code tells of the pending bill, which may still be in progress. */
  onSuccess: (response: Response, resultCode: AdyenPaymentResultCode) => void;
  onError: (error: globalThis.Error) => void;
}

const authorised: AdyenResponse = {resultCode: AdyenPaymentResultCode.Authorised};

/** Answers Adyen's form: stores the method, lets the host pay with it, and pays the pending bill. */
export function createAddAndPay<Response>(getHost: () => AddAndPayHost<Response>) {
  let attempt: {method?: CustomerPaymentMethod; kept?: {response: Response}; orderId?: string | undefined} =
    {};

  async function addAndPay(order: OrderObject, entered: AdyenPaymentData): Promise<AdyenResponse> {
    const {amount, pendingPayment, makePayment} = getHost();
    const bill = isMaestroCardOrBoletoBancario(entered.paymentMethod) ? pendingPayment : undefined;
    // An ordinary card is only stored: its return has nothing to do with the order of the bill.
    const data =
      pendingPayment && !bill
        ? changeReturnUrl(entered, url => url.replace(/([?&]orderId=)[^&]*/, '$1'))
        : entered;
    attempt.method = await addCustomerPaymentMethod({
      order,
      data,
      currency: amount.currency,
      createPlaceholder: Boolean(bill),
    });
    attempt.kept = {response: await makePayment({customerPaymentMethod: attempt.method, order})};
    if (!bill) return authorised;
    const paid = await mw.subscriptions
      .payForBilling({paymentId: bill.id, externalData: data})
      .catch((error: unknown) => ({adyenResponse: pendingIfUnknown(error)}));
    return handlePayForBillingResponse(paid, bill);
  }

  /** What Adyen itself has answered goes back to its form, which carries the action out. */
  function handBack(error: unknown): AdyenResponse {
    attempt.orderId = error instanceof AdyenPaymentConfirmationRequiredError ? error.orderId : undefined;
    if (!(error instanceof AdyenResponseError)) throw error;
    if (is3DSecure2AuthRequired(error.adyenResponse.resultCode))
      getHost().onFormStateChanged(FormState.Authentication);
    return error.adyenResponse;
  }

  async function confirm(orderId: string, details: AdyenDetails): Promise<AdyenResponse> {
    if (attempt.method?.type !== PaymentMethodType.Maestro)
      return addAndPay(await mw.catalog.getOrderById(orderId), details);
    attempt.kept = {response: await getHost().confirmAdyenPayment(orderId, details)};
    return authorised;
  }

  return {
    makePayment(data: AdyenPaymentData): Promise<AdyenResponse> {
      getHost().onFormStateChanged(FormState.Loading);
      return getHost()
        .getOrder()
        .then(order => addAndPay(order, data))
        .catch(handBack);
    },

    async makePaymentDetails(details: AdyenDetails): Promise<AdyenResponse> {
      if (!attempt.orderId) throw new globalThis.Error('Missing order ID');
      getHost().onFormStateChanged(FormState.Loading);
      return confirm(attempt.orderId, details).catch(handBack);
    },

    onSuccess(resultCode: AdyenPaymentResultCode): void {
      const {kept} = attempt;
      attempt = {};
      getHost().onFormStateChanged(kept ? FormState.Success : FormState.Error);
      if (kept) getHost().onSuccess(kept.response, resultCode);
      else getHost().onError(new globalThis.Error('No response data'));
    },

    onFailure(error: globalThis.Error): void {
      attempt = {};
      if (error instanceof Error && error.type === ErrorType.OperationCanceled) {
        Log.debug(TAG, 'onFailure: payment cancelled');
        getHost().onFormStateChanged(FormState.Idle);
        return;
      }
      Log.error(TAG, 'onFailure:', describeError(error));
      getHost().onFormStateChanged(FormState.Error);
      getHost().onError(error);
    },
  };
}
