/*
 * Gives the values and shapes of Adyen payment data a TypeScript form, and the errors that carry
 * such data to whoever catches them. The interfaces name a few fields and leave the others open as
 * unknown, so whatever else is read must be narrowed first. The three errors share one ErrorType,
 * so a catcher tells them apart by class or by the field that each adds.
 */
import {Error, ErrorType} from '@/foundation/core/errors';

export enum AdyenEnvironment {
  Test = 'TEST',
  Live = 'LIVE',
}

/**
 * The value is what the data holds, and it may differ from the member: a card is 'scheme', Google
 * Pay is 'paywithgoogle'.
 */
export enum AdyenPaymentMethodType {
  ApplePay = 'applepay',
  BoletoBancario = 'boletobancario',
  Card = 'scheme',
  GooglePay = 'paywithgoogle',
  PayPal = 'paypal',
}

export enum AdyenCardBrand {
  Maestro = 'maestro',
}

export enum AdyenPaymentResultCode {
  AuthenticationFinished = 'AuthenticationFinished',
  AuthenticationNotRequired = 'AuthenticationNotRequired',
  Authorised = 'Authorised',
  Cancelled = 'Cancelled',
  ChallengeShopper = 'ChallengeShopper',
  Error = 'Error',
  IdentifyShopper = 'IdentifyShopper',
  Pending = 'Pending',
  PresentToShopper = 'PresentToShopper',
  Received = 'Received',
  RedirectShopper = 'RedirectShopper',
  Refused = 'Refused',
}

/**
 * The codes are strings: '2' equals Refused, the number 2 does not. The numbering has gaps, at 13
 * and 30 for instance.
 */
export enum AdyenRefusalReasonCode {
  Refused = '2',
  Referral = '3',
  AcquirerError = '4',
  BlockedCard = '5',
  ExpiredCard = '6',
  InvalidAmount = '7',
  InvalidCardNumber = '8',
  IssuerUnavailable = '9',
  NotSupported = '10',
  ThreeDNotAuthenticated = '11',
  NotEnoughBalance = '12',
  AcquirerFraud = '14',
  Cancelled = '15',
  ShopperCancelled = '16',
  InvalidPin = '17',
  PinTriesExceeded = '18',
  PinValidationNotPossible = '19',
  Fraud = '20',
  NotSubmitted = '21',
  FraudCancelled = '22',
  TransactionNotPermitted = '23',
  CVCDeclined = '24',
  RestrictedCard = '25',
  RevocationOfAuth = '26',
  DeclinedNonGeneric = '27',
  WithdrawalAmountExceeded = '28',
  WithdrawalCountExceeded = '29',
  IssuerSuspectedFraud = '31',
  AVSDeclined = '32',
  CardRequiresOnlinePin = '33',
  NoCheckingAccountAvailableOnCard = '34',
  NoSavingsAccountAvailableOnCard = '35',
  MobilePinRequired = '36',
  ContactlessFallback = '37',
  AuthenticationRequired = '38',
  RReqNotReceivedFromDS = '39',
}

/** One way to pay, as the Adyen configuration lists it; the rest of the record is the payment component's. */
export interface AdyenPaymentMethod {
  type: AdyenPaymentMethodType;
  brands?: string[];
  [member: string]: unknown;
}

export interface AdyenStoredPaymentMethod {
  id: string;
  type: AdyenPaymentMethodType;
  brand?: string;
  [member: string]: unknown;
}

export interface AdyenConfiguration {
  paymentMethods: AdyenPaymentMethod[];
  storedPaymentMethods?: AdyenStoredPaymentMethod[];
  [member: string]: unknown;
}

export interface AdyenResponse {
  resultCode: AdyenPaymentResultCode;
  refusalReasonCode?: AdyenRefusalReasonCode;
  [member: string]: unknown;
}

export interface AdyenStoredPaymentMethodFilter {
  storedPaymentMethodId: string;
}

export interface AdyenCardBrandFilter {
  cardBrand: AdyenCardBrand;
}

interface AdyenPaymentMethodTypesFilter {
  paymentMethodTypes: AdyenPaymentMethodType[];
}

/**
 * No field names the kind of filter. It is told by the key that is present, for instance with
 * `'cardBrand' in filter`.
 */
export type AdyenPaymentMethodFilter =
  AdyenStoredPaymentMethodFilter | AdyenCardBrandFilter | AdyenPaymentMethodTypesFilter;

export class AdyenResponseError extends Error {
  constructor(
    message: string,
    readonly adyenResponse: AdyenResponse,
  ) {
    super(ErrorType.PaymentAdyenError, message);
  }
}

/** The shopper must still confirm the payment of the order, for instance with the bank. */
export class AdyenPaymentConfirmationRequiredError extends AdyenResponseError {
  /**
   * It also passes an instanceof check for AdyenResponseError, so where the two are handled
   * differently this class must be tested first.
   */
  constructor(
    message: string,
    adyenResponse: AdyenResponse,
    readonly orderId: string,
  ) {
    super(message, adyenResponse);
  }
}

/**
 * It has a code but no response, and a catch for AdyenResponseError does not match it.
 */
export class AdyenValidationError extends Error {
  constructor(
    message: string,
    readonly errorCode: string,
  ) {
    super(ErrorType.PaymentAdyenError, message);
  }
}
