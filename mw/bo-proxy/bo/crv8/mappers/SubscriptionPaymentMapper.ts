import {DateUtils} from '@/foundation/core/dates';
import {PaymentStatus} from '@/foundation/domain';
import type {CRV8RequestDescriptor} from '@/foundation/http';
import {
  toAmount,
  toArray,
  toDate,
  toMember,
  toObject,
  toOptionalBoolean,
  toOptionalNumber,
  toOptionalText,
  toText,
  type JsonObject,
} from '@/foundation/utils/json';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {StartedSubscription} from '@/mw/model/commerce/subscriptionAnswers';
import type {
  PaidMethod,
  SubscriptionPayment,
  UserSubscriptionPaymentDetails,
} from '@/mw/model/commerce/SubscriptionPayment';
import {
  AdyenPaymentConfirmationRequiredError,
  AdyenPaymentMethodType,
  AdyenPaymentResultCode,
  type AdyenResponse,
} from '@/mw/payment/adyenTypes';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {CRV8Api} from '../CRV8Api';
import {AdyenMapper} from './AdyenMapper';
import {badResponse} from './badResponse';

const oxxoDaysToPay = 7;

/** What the shopper must be shown of an Adyen answer, when that is a bank slip. */
export function bankSlipInfoFromAdyenResponse(response: AdyenResponse): BankSlipInfo | undefined {
  if (response.resultCode !== AdyenPaymentResultCode.PresentToShopper) return undefined;
  const action = toObject(response['action']);
  if (action['paymentMethodType'] !== AdyenPaymentMethodType.BoletoBancario) return undefined;
  return SubscriptionPaymentMapper.bankSlipInfoFromAdyenPaymentAction(action);
}

export const SubscriptionPaymentMapper = {
  isAdyenPaymentResponse: (json: unknown): json is AdyenResponse =>
    AdyenMapper.isAdyenResponse(json) && !!json.resultCode,

  startSubscriptionPaymentFromJson(json: unknown): StartedSubscription {
    const {userSubscriptionId, status, referenceId, subscription} = toObject(json);
    const started: StartedSubscription = {
      userSubscriptionId: toText(userSubscriptionId),
      subscriptionStatus: toMember(status),
    };
    if (!SubscriptionPaymentMapper.isAdyenPaymentResponse(subscription)) return started;
    switch (subscription.resultCode) {
      case AdyenPaymentResultCode.IdentifyShopper:
      case AdyenPaymentResultCode.RedirectShopper:
        throw new AdyenPaymentConfirmationRequiredError(
          'Subscription payment requires authentication',
          subscription,
          toText(referenceId),
        );
      default: {
        const bankSlipInfo = bankSlipInfoFromAdyenResponse(subscription);
        return bankSlipInfo ? {...started, bankSlipInfo} : started;
      }
    }
  },

  bankSlipInfoFromAdyenPaymentAction(action: JsonObject): BankSlipInfo {
    const reference = toText(action['reference']);
    const downloadUrl = toText(action['downloadUrl']);
    if (!reference || !downloadUrl) throw badResponse('Missing reference or downloadUrl in Adyen action');
    return {reference, downloadUrl};
  },

  subscriptionPaymentsFromJson: (json: unknown): SubscriptionPayment[] =>
    toArray(json).map(SubscriptionPaymentMapper.subscriptionPaymentFromJson),

  subscriptionPaymentFromJson(json: unknown): SubscriptionPayment {
    const answer = toObject(json);
    const gatewayData = toObject(answer['pgwAdditionalData']);
    const payment: SubscriptionPayment = {
      id: toText(answer['id']),
      paymentMethodId: toMember(answer['paymentMethodId']),
      amount: toAmount(answer['amount']),
      currency: toText(answer['currency']),
      description: toOptionalText(answer['description']),
      referenceType: toText(answer['referenceType']),
      referenceId: toText(answer['referenceId']),
      accountId: toText(answer['accountId']),
      creationDate: toDate(answer['creationDate']),
      status: toMember(answer['status']),
      message: toOptionalText(answer['message']),
      paymentType: toOptionalText(answer['paymentType']),
      automatic: toOptionalBoolean(answer['automatic']),
      attempts: toOptionalNumber(answer['attempts']),
      nextAttemptDate: toDate(answer['nextAttemptDate'] || undefined),
      periodStart: toDate(answer['periodStart']),
      periodEnd: toDate(answer['periodEnd']),
      immediateUpgrade: toOptionalBoolean(answer['immediateUpgrade']),
      productId: toOptionalText(answer['productId']),
      discountedAmount: toOptionalNumber(answer['discountedAmount']),
      voucherRedeemId: toOptionalText(answer['voucherRedeemId']),
      userSubscription: SubscriptionPaymentMapper.userSubscriptionPaymentDetailsFromJson(
        answer['userSubscription'],
      ),
    };
    const {type} = payment.userSubscription.customerPaymentMethod;
    if (
      type === PaymentMethodType.BoletoBancario &&
      gatewayData['resultCode'] === AdyenPaymentResultCode.PresentToShopper
    ) {
      const slip = SubscriptionPaymentMapper.bankSlipInfoFromPgwAdditionalData(gatewayData);
      // Who still has to pay it needs it: the failure has it asked for again.
      if (!slip && payment.status === PaymentStatus.PendingAuthorization)
        throw badResponse('Incomplete information about bank slip');
      payment.bankSlipInfo = slip;
    }
    if (
      type === PaymentMethodType.Oxxo &&
      payment.paymentMethodId === PaymentMethodId.SpinPro &&
      payment.status === PaymentStatus.InProgress
    ) {
      const expirationDate = payment.creationDate && DateUtils.addDays(payment.creationDate, oxxoDaysToPay);
      payment.oxxo = SubscriptionPaymentMapper.oxxoPaymentInfoFromPgwAdditionalData(
        gatewayData,
        expirationDate,
      );
    }
    return payment;
  },

  bankSlipInfoFromPgwAdditionalData(gatewayData: JsonObject): BankSlipInfo | undefined {
    const reference = toText(gatewayData['reference']);
    const downloadUrl = toText(gatewayData['paymentLink']);
    return reference && downloadUrl ? {reference, downloadUrl} : undefined;
  },

  oxxoPaymentInfoFromPgwAdditionalData(
    gatewayData: JsonObject,
    expirationDate: Date | undefined,
  ): OxxoPaymentInfo {
    const reference = toText(gatewayData['reference']);
    if (!reference || !expirationDate) throw badResponse('Incomplete information about OXXO payment');
    return {reference, expirationDate};
  },

  userSubscriptionPaymentDetailsFromJson(json: unknown): UserSubscriptionPaymentDetails {
    const details = toObject(json);
    return {
      id: toText(details['id']),
      amount: toAmount(details['amount']),
      currency: toText(details['currency']),
      currentPeriodStart: toText(details['currentPeriodStart']),
      currentPeriodEnd: toText(details['currentPeriodEnd']),
      customerPaymentMethod:
        SubscriptionPaymentMapper.customerPaymentMethodFromUserSubscriptionPaymentDetails(details),
      productId: toText(details['shopProductId']),
      referenceId: toText(details['referenceId']),
      referenceType: toText(details['referenceType']),
      status: toText(details['status']),
    };
  },

  /** Nothing of it is required: a payment that was left out for its method would leave its period unpaid. */
  customerPaymentMethodFromUserSubscriptionPaymentDetails({customerPaymentMethod}: JsonObject): PaidMethod {
    const {type, externalId} = toObject(customerPaymentMethod);
    return {type: toMember(type), externalId: toOptionalText(externalId)};
  },
};

interface Requester {
  sendRequest(descriptor: CRV8RequestDescriptor): Promise<unknown>;
}

const lacksGatewayData = ({userSubscription, status, pgwAdditionalData}: JsonObject): boolean =>
  toObject(toObject(userSubscription)['customerPaymentMethod'])['type'] ===
    PaymentMethodType.BoletoBancario &&
  status === PaymentStatus.PendingAuthorization &&
  !toObject(pgwAdditionalData)['resultCode'];

/** The list of payments leaves out the bank slip of some that wait for it; the payment itself has it. */
export const fixEmptyPgwAdditionalData = (requester: Requester, payments: unknown): Promise<unknown[]> =>
  Promise.all(
    toArray(payments).map(async json => {
      const payment = toObject(json);
      if (!lacksGatewayData(payment)) return json;
      const fetched = toObject(await requester.sendRequest(CRV8Api.getPayment(toText(payment['id']))));
      return {...payment, pgwAdditionalData: fetched['pgwAdditionalData']};
    }),
  );
