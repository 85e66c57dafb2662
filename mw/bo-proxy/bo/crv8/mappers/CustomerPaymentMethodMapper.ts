import {Error, ErrorType} from '@/foundation/core/errors';
import {isJsonObject, toInteger, toMember, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import type {
  BoletoBancario,
  Card,
  CardDisplayData,
  CustomerPaymentMethod,
  MaestroCard,
  Oxxo,
  PaymentExternalData,
  PayPal,
} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {AdyenResponseError} from '@/mw/payment/adyenTypes';
import {AdyenMapper} from './AdyenMapper';
import {badResponse} from './badResponse';

/** The kinds of what the back office lets screens show of a payment method. */
export enum CRV8DisplayDataType {
  Card = 'card',
  Maestro = 'maestro',
  PayPal = 'paypal',
}

const identityFromJson = (json: unknown): {id: number; paymentSystem: PaymentSystem} => {
  const {id, paymentSystem} = toObject(json);
  return {id: toInteger(id), paymentSystem: toMember(paymentSystem)};
};

export const CustomerPaymentMethodMapper = {
  /** Nothing for a kind that the application does not know. */
  customerPaymentMethodFromJson(json: unknown): CustomerPaymentMethod | undefined {
    switch (toObject(json)['type']) {
      case PaymentMethodType.Card:
        return CustomerPaymentMethodMapper.cardFromJson(json);
      case PaymentMethodType.Maestro:
        return CustomerPaymentMethodMapper.maestroCardFromJson(json);
      case PaymentMethodType.BoletoBancario:
        return CustomerPaymentMethodMapper.boletoBancarioFromJson(json);
      case PaymentMethodType.PayPal:
        return CustomerPaymentMethodMapper.payPalFromJson(json);
      case PaymentMethodType.Oxxo:
        return CustomerPaymentMethodMapper.oxxoFromJson(json);
      default:
        return undefined;
    }
  },

  /** Throws Adyen's answer when the shopper must act before the method is stored. */
  customerPaymentMethodFromAddResponse(
    json: unknown,
    externalData?: PaymentExternalData,
  ): CustomerPaymentMethod | undefined {
    const {customerPaymentMethod, extraParameters} = toObject(json);
    if (customerPaymentMethod) {
      return CustomerPaymentMethodMapper.newCustomerPaymentMethodFromJson(
        customerPaymentMethod,
        externalData,
      );
    }
    const {adyenResponse} = toObject(extraParameters);
    if (AdyenMapper.isAdyenResponse(adyenResponse)) {
      throw new AdyenResponseError('Backoffice returned Adyen response', adyenResponse);
    }
    throw badResponse('No required extra parameters in response');
  },

  newCustomerPaymentMethodFromJson: (
    json: unknown,
    externalData?: PaymentExternalData,
  ): CustomerPaymentMethod | undefined =>
    toObject(json)['type'] === PaymentMethodType.Maestro
      ? CustomerPaymentMethodMapper.newMaestroCardFromJson(json, externalData)
      : CustomerPaymentMethodMapper.customerPaymentMethodFromJson(json),

  /** A card that the bank has yet to confirm can be charged only with what the shopper entered. */
  newMaestroCardFromJson(json: unknown, externalData?: PaymentExternalData): MaestroCard {
    const card = CustomerPaymentMethodMapper.maestroCardFromJson(json);
    if (!card.externalId && !externalData?.['paymentMethod']) {
      throw new Error(ErrorType.InvalidParameter, 'Missing or invalid external data for Maestro card');
    }
    return externalData ? {...card, externalData} : card;
  },

  maestroCardFromJson(json: unknown): MaestroCard {
    const externalId = toOptionalText(toObject(json)['externalId']);
    return {
      ...identityFromJson(json),
      type: PaymentMethodType.Maestro,
      ...(externalId !== undefined && {externalId}),
    };
  },

  cardFromJson(json: unknown): Card {
    const {externalId, displayData} = toObject(json);
    return {
      ...identityFromJson(json),
      type: PaymentMethodType.Card,
      externalId: toText(externalId),
      displayData: CustomerPaymentMethodMapper.cardDisplayDataFromJson(displayData),
    };
  },

  cardDisplayDataFromJson(json: unknown): CardDisplayData {
    if (!isJsonObject(json)) throw badResponse('Missing display data for card');
    const {type, brand, expiryMonth, expiryYear, lastFourDigits} = json;
    if (type !== CRV8DisplayDataType.Card && type !== CRV8DisplayDataType.Maestro) {
      throw badResponse('Incorrect type of display data for card');
    }
    return {
      brand: toText(brand),
      expiryMonth: toInteger(expiryMonth),
      expiryYear: toInteger(expiryYear),
      lastFourDigits: toText(lastFourDigits),
    };
  },

  boletoBancarioFromJson(json: unknown): BoletoBancario {
    const {externalData} = toObject(json);
    if (!isJsonObject(externalData)) throw badResponse('Missing external data for Boleto Bancario');
    return {...identityFromJson(json), type: PaymentMethodType.BoletoBancario, externalData};
  },

  payPalFromJson(json: unknown): PayPal {
    const {externalId, displayData} = toObject(json);
    const {type, shopperEmail} = toObject(displayData);
    const id = toText(externalId);
    if (!id) throw badResponse('Missing external id for PayPal');
    if (type !== CRV8DisplayDataType.PayPal) {
      throw badResponse('Missing or incorrect type of display data for PayPal');
    }
    return {
      ...identityFromJson(json),
      type: PaymentMethodType.PayPal,
      externalId: id,
      shopperEmail: toText(shopperEmail),
    };
  },

  oxxoFromJson: (json: unknown): Oxxo => ({...identityFromJson(json), type: PaymentMethodType.Oxxo}),

  /** The new method's id stands at the end of the address that the back office gives it. */
  customerPaymentMethodIdFromResponse({headers}: {headers: Pick<Headers, 'get'>}): number {
    const address = headers.get('Location');
    if (!address) throw badResponse('Missing Location header in response');
    const lastSegment = address.slice(address.lastIndexOf('/') + 1);
    if (!lastSegment) throw badResponse('Location header does not contain customer payment method id');
    const id = /^\d+/.exec(lastSegment)?.[0];
    if (!id) throw badResponse('Customer payment method id is not a number');
    return Number(id);
  },
};
