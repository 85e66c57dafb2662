import {Error, ErrorType} from '@/foundation/core/errors';
import {appendOptionsToUrl, getHashQueryParameters} from '@/foundation/core/urls';
import {TransactionReferenceType} from '@/foundation/domain';
import {isNewMaestroCard} from '@/mw/commerce/paymentMethods';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BillingPayment} from '@/mw/model/commerce/subscriptionAnswers';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {mw} from '@/mw/mw';
import {
  AdyenCardBrand,
  AdyenPaymentConfirmationRequiredError,
  AdyenPaymentMethodType,
  AdyenPaymentResultCode,
  AdyenResponseError,
  type AdyenResponse,
} from '../adyenTypes';
import type {AdyenPaymentData} from '../PaymentModule';
import {ResumeRedirectParam} from '../return/resumeTypes';

type MethodData = AdyenPaymentData['paymentMethod'];

export const is3DSecure2AuthRequired = (resultCode: AdyenPaymentResultCode): boolean =>
  resultCode === AdyenPaymentResultCode.ChallengeShopper ||
  resultCode === AdyenPaymentResultCode.IdentifyShopper;

export const isMaestroCard = (method: MethodData): boolean =>
  method?.type === AdyenPaymentMethodType.Card && method['brand'] === AdyenCardBrand.Maestro;

export const isMaestroCardOrBoletoBancario = (method: MethodData): boolean =>
  method?.type === AdyenPaymentMethodType.BoletoBancario || isMaestroCard(method);

export const isSubmitActionSupported = (type: PaymentMethodType | undefined): boolean =>
  type === PaymentMethodType.Card ||
  type === PaymentMethodType.Maestro ||
  type === PaymentMethodType.BoletoBancario;

export async function checkIfPaymentMethodIsComplete(
  method: CustomerPaymentMethod,
): Promise<CustomerPaymentMethod> {
  if (isNewMaestroCard(method)) throw new Error(ErrorType.NotSupported, 'Maestro card must be authorized');
  return method;
}

/** An `orderId` that is there already stays, even an empty one: that return is meant for no order. */
const withOrderId = (returnUrl: string, orderId: string) =>
  ResumeRedirectParam.orderId in getHashQueryParameters(returnUrl)
    ? returnUrl
    : appendOptionsToUrl(returnUrl, {orderId});

export const changeReturnUrl = (
  data: AdyenPaymentData,
  change: (returnUrl: string) => string,
): AdyenPaymentData =>
  typeof data['returnUrl'] === 'string' && data['returnUrl']
    ? {...data, returnUrl: change(data['returnUrl'])}
    : data;

export async function addCustomerPaymentMethod({
  order,
  data,
  currency,
  createPlaceholder,
}: {
  order: OrderObject;
  data: AdyenPaymentData;
  currency: string;
  createPlaceholder: boolean;
}): Promise<CustomerPaymentMethod> {
  const {payment, subscriptions} = mw;
  const isPlaceholder =
    createPlaceholder ||
    subscriptions.shouldCreatePaymentMethodPlaceholder(
      await subscriptions.getUserSubscriptionById(order.userSubscriptionId ?? ''),
    );
  try {
    return await payment.addAdyenCustomerPaymentMethod({
      currency,
      createPlaceholder: isPlaceholder,
      ...changeReturnUrl(data, url => withOrderId(url, order.id)),
    });
  } catch (error) {
    if (!(error instanceof AdyenResponseError && is3DSecure2AuthRequired(error.adyenResponse.resultCode)))
      throw error;
    throw new AdyenPaymentConfirmationRequiredError(
      'Payment requires 3D Secure authentication',
      error.adyenResponse,
      order.id,
    );
  }
}

/** Adyen's answer to the payment of a bill. */
export function handlePayForBillingResponse(
  {adyenResponse}: Pick<BillingPayment, 'adyenResponse'>,
  {referenceType, referenceId}: Pick<SubscriptionPayment, 'referenceType' | 'referenceId'>,
): AdyenResponse {
  if (!adyenResponse) throw new Error(ErrorType.BOBadResponse, 'No adyenResponse in BillingPayment');
  if (referenceType === TransactionReferenceType.Order && is3DSecure2AuthRequired(adyenResponse.resultCode)) {
    throw new AdyenPaymentConfirmationRequiredError(
      'Pay for billing payment requires 3D Secure authentication',
      adyenResponse,
      referenceId,
    );
  }
  return adyenResponse;
}
