import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {TransactionReferenceType} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toArray, toObject, toText} from '@/foundation/utils/json';
import type {
  AdyenPaymentConfirmation,
  Money,
  NewCustomerPaymentMethod,
  PaymentMethodsDeletionResult,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import type {AdyenConfiguration, AdyenResponse} from '@/mw/payment/adyenTypes';
import type {PaymentMethod} from '@/mw/payment/PaymentMethod';
import {unlessGone} from '../../remove';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {CRV8Utils} from '../CRV8Utils';
import {handleAddCustomerPaymentMethodError, handleRemovePaymentMethodsError} from '../billingErrors';
import {AdyenMapper} from '../mappers/AdyenMapper';
import {CustomerPaymentMethodMapper} from '../mappers/CustomerPaymentMethodMapper';
import {PaymentMethodMapper} from '../mappers/PaymentMethodMapper';
import {handled} from '../requests/handled';

const known = (method: CustomerPaymentMethod | undefined): CustomerPaymentMethod => {
  if (method) return method;
  throw new Error(ErrorType.BOBadResponse, 'Unknown type of customer payment method');
};

/** What customers pay with, and what the payment services' forms need. */
export class PaymentMethods {
  constructor(private readonly connection: Connection) {}

  async getPaymentMethods(): Promise<PaymentMethod[]> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getPaymentMethods());
    return PaymentMethodMapper.paymentMethodsFromJson(answer);
  }

  async getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getCustomerPaymentMethod(id));
    return known(CustomerPaymentMethodMapper.customerPaymentMethodFromJson(answer));
  }

  async getCustomerPaymentMethods(
    system: PaymentSystem,
    type?: PaymentMethodType,
  ): Promise<CustomerPaymentMethod[]> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getCustomerPaymentMethods(system, type),
    );
    return compactMap(toArray(answer), json => {
      try {
        return CustomerPaymentMethodMapper.customerPaymentMethodFromJson(json);
      } catch (error) {
        Log.error(
          TAG,
          `Left out the payment method ${toText(toObject(json)['id'])}, which cannot be read`,
          error,
        );
        return undefined;
      }
    });
  }

  async getAddCustomerPaymentMethodUrl(request: {
    paymentSystem: PaymentSystem;
    returnUrlPrefix: string;
  }): Promise<string> {
    if (request.paymentSystem !== PaymentSystem.Hyp) {
      throw new Error(ErrorType.NotSupported, 'Supported only for Hyp payment system');
    }
    const language = CRV8Utils.mapToHypLanguage(mw.configuration.uiLanguage);
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getHypAddCustomerPaymentMethodUrl(language, request.returnUrlPrefix),
    );
    const url = toText(toObject(answer)['url']);
    if (!url) throw new Error(ErrorType.BOBadResponse, 'Missing url in response');
    return url;
  }

  addCustomerPaymentMethod(method: NewCustomerPaymentMethod): Promise<CustomerPaymentMethod> {
    return this.storePaymentMethod(method).catch(handled(handleAddCustomerPaymentMethodError));
  }

  private async storePaymentMethod(method: NewCustomerPaymentMethod): Promise<CustomerPaymentMethod> {
    const answer = await this.connection.requester.sendRequestExtended(
      CRV8Api.addCustomerPaymentMethod(method),
    );
    try {
      return known(
        CustomerPaymentMethodMapper.customerPaymentMethodFromAddResponse(answer.json, method.externalData),
      );
    } catch (error) {
      if (!(error instanceof Error && error.type === ErrorType.BOBadResponse)) throw error;
      // The answer may tell no more than where the new method is.
      const id = CustomerPaymentMethodMapper.customerPaymentMethodIdFromResponse(answer);
      const added = await this.getCustomerPaymentMethodById(id);
      if (added.type !== PaymentMethodType.Card) throw error;
      return added;
    }
  }

  async deleteCustomerPaymentMethods(ids: number[]): Promise<PaymentMethodsDeletionResult | undefined> {
    const result: PaymentMethodsDeletionResult = {failedPaymentMethods: [], deletedPaymentMethodIds: []};
    await Promise.all(
      ids.map(async id => {
        try {
          await this.connection.requester
            .sendRequest(CRV8Api.deleteCustomerPaymentMethod(id))
            .catch(unlessGone);
          result.deletedPaymentMethodIds.push(id);
        } catch (failure) {
          const error = handleRemovePaymentMethodsError(unknownToMWError(failure));
          result.failedPaymentMethods.push({error, id});
        }
      }),
    );
    return result.failedPaymentMethods.length ? result : undefined;
  }

  // Payment services

  async getStripePublicKey(): Promise<string> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getStripePublicKey());
    const publicKey = toText(toObject(answer)['publicKey']);
    if (!publicKey) throw new Error(ErrorType.ImproperConfiguration, 'Missing publicKey in response');
    return publicKey;
  }

  async getAdyenConfiguration({amount, currency}: Money): Promise<AdyenConfiguration> {
    const answer = await this.connection.requester.sendRequest<Partial<AdyenConfiguration> | null>(
      CRV8Api.getAdyenConfiguration(amount, currency),
    );
    const paymentMethods = answer?.paymentMethods;
    return {...answer, paymentMethods: Array.isArray(paymentMethods) ? paymentMethods : []};
  }

  async confirmAdyenPayment({
    orderId,
    details,
    paymentData,
  }: AdyenPaymentConfirmation): Promise<AdyenResponse> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.confirmAdyenPayment({
        referenceId: orderId,
        referenceType: TransactionReferenceType.Order,
        details,
        ...(paymentData !== undefined && {paymentData}),
      }),
    );
    return AdyenMapper.paymentResponseFromConfirmPaymentJson(answer);
  }
}
