import {createVoidPromise, newestAnswer} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing, doNothingAsync} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {OrderStatus} from '@/foundation/domain';
import type {
  AdyenPaymentConfirmation,
  ExtraPaymentParameters,
  Money,
  PaymentMethodsDeletionResult,
  PaymentRequest,
  VoucherDetails,
  VoucherQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {
  filterPaymentMethodsByCardBrand,
  filterPaymentMethodsByTypes,
  filterStoredPaymentMethodsByCardBrand,
  filterStoredPaymentMethodsById,
  filterStoredPaymentMethodsByTypes,
  isAdyenCardBrandFilter,
  isAdyenStoredPaymentMethodFilter,
  mapAdyenPaymentMethodType,
} from '@/mw/commerce/adyenFilters';
import {getCustomerPaymentMethodExternalId} from '@/mw/commerce/paymentMethods';
import type {Voucher} from '@/mw/commerce/Voucher';
import type {Configuration} from '@/mw/configuration/Configuration';
import {getPlatformFeatures} from '@/mw/configuration/environment';
import {asksAgain} from '@/mw/customer/asksAgain';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {PaymentObject} from '@/mw/model/commerce/PaymentObject';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {mw} from '@/mw/mw';
import {fetchCode} from '@/platform/restart/fetchCode';
import {AdyenModule} from './adyen/AdyenModule';
import {DisabledAdyenModule, type AdyenPaymentModule} from './adyen/DisabledAdyenModule';
import {
  AdyenPaymentResultCode,
  AdyenResponseError,
  type AdyenConfiguration,
  type AdyenPaymentMethodFilter,
  type AdyenResponse,
} from './adyenTypes';
import {BasePaymentModule} from './BasePaymentModule';
import {abilitiesOf, PaymentMethodId, type PaymentMethod} from './PaymentMethod';
import type {AdyenPaymentData, OrderParameters, PaymentModule} from './PaymentModule';
import {shareWhileRunning} from './shareWhileRunning';

const TAG = 'DefaultPaymentModule';

const loadOrdering = () => fetchCode(() => import('./createOrder'));
const loadTitlePayment = () => fetchCode(() => import('./title/payTitleOrder'));

/** After login: pays through the back office. */
export class DefaultPaymentModule extends BasePaymentModule implements PaymentModule {
  paymentMethodsManagementSupported = false;
  vouchersSupported = false;
  private paymentSystem: PaymentSystem | undefined;

  override methodsKnown = false;
  private readonly known = createVoidPromise();
  private readonly askForMethods = newestAnswer();
  private readonly untilAnswered = asksAgain(() => mw.payment === this);
  private readMethods = doNothingAsync;

  override async initialize(configuration: Configuration, preferredId?: PaymentMethodId): Promise<void> {
    const isNews = this.askForMethods();
    const read = async () => {
      const paymentMethods = await this.getPaymentMethods(preferredId);
      if (isNews()) this.takeMethods(paymentMethods, configuration);
    };
    this.readMethods = shareWhileRunning(() => this.untilAnswered(read));
    await this.readMethods().catch(doNothing);
  }

  private takeMethods(paymentMethods: PaymentMethod[], configuration: Configuration): void {
    this.paymentMethods = paymentMethods;
    this.adyen = this.createAdyenModule(configuration);
    this.paymentSystem = abilitiesOf(this.paymentMethod?.id).system;
    this.paymentMethodsManagementSupported = !!this.paymentMethod?.customerPaymentMethodsRemovable;
    this.vouchersSupported = !!this.paymentSystem;
    this.methodsKnown = true;
    this.known.resolve();
  }

  override async loadMethods(): Promise<void> {
    if (!this.methodsKnown) await this.readMethods();
  }

  override whenMethodsKnown(): Promise<void> {
    return this.known.promise;
  }

  private createAdyenModule(configuration: Configuration): AdyenPaymentModule {
    if (!this.isPaymentMethodSupported(PaymentMethodId.Adyen)) return new DisabledAdyenModule();
    return new AdyenModule(() => configuration.uiLanguage);
  }

  get paymentsEnabled(): boolean {
    return this.paymentMethods.length > 0;
  }

  async getSupportedPaymentMethods(): Promise<PaymentMethod[]> {
    const brandIds = getPlatformFeatures().PaymentMethods ?? [];
    if (!brandIds.length) return [];
    const offered = await boProxy.bo.getPaymentMethods().catch((error: unknown) => {
      Log.error(TAG, 'getSupportedPaymentMethods: error loading supported payment methods:', error);
      // Who cannot answer has not said that there are none.
      if (isPassingError(error)) throw error;
      return [];
    });
    return brandIds.flatMap(brandId => offered.find(({id}) => id === brandId) ?? []);
  }

  createOrder = shareWhileRunning(async (parameters: OrderParameters): Promise<OrderObject> => {
    if (!this.paymentMethod)
      throw new Error(ErrorType.ImproperConfiguration, 'Payment method is not configured');
    const {paymentMethodId = this.paymentMethod.id} = parameters;
    if (!this.isPaymentMethodSupported(paymentMethodId)) {
      throw new Error(ErrorType.ImproperConfiguration, `Payment method ${paymentMethodId} is not supported`);
    }
    return (await loadOrdering()).createOrder({...parameters, paymentMethodId});
  });

  startPayment = shareWhileRunning(async (request: PaymentRequest): Promise<PaymentObject> => {
    const {price: offeredPrice, extraParameters, assetUid, ...others} = request;
    // An order that nobody can pay would be in the way of the next.
    await loadTitlePayment();
    const order = await this.createOrder({...others, offeredPrice, ...(assetUid && {assetUid})});
    return this.startRepayment({order, extraParameters});
  });

  startRepayment = shareWhileRunning(
    async (request: {order: OrderObject; extraParameters: ExtraPaymentParameters}): Promise<PaymentObject> =>
      (await loadTitlePayment()).payTitleOrder(request.order, request.extraParameters),
  );

  isOrderRepaymentAllowed({orderStatus, paymentMethodId}: OrderObject): boolean {
    return (
      orderStatus === OrderStatus.PaymentFailed &&
      paymentMethodId === this.paymentMethod?.id &&
      !!abilitiesOf(paymentMethodId).form
    );
  }

  async getCustomerPaymentMethods(): Promise<CustomerPaymentMethod[]> {
    await this.loadMethods();
    return this.paymentSystem ? boProxy.bo.getCustomerPaymentMethods(this.paymentSystem) : [];
  }

  async getCustomerCreditCards(): Promise<CustomerPaymentMethod[]> {
    await this.loadMethods();
    return this.paymentSystem
      ? boProxy.bo.getCustomerPaymentMethods(this.paymentSystem, PaymentMethodType.Card)
      : [];
  }

  getCustomerPaymentMethodById(id: number): Promise<CustomerPaymentMethod> {
    return boProxy.bo.getCustomerPaymentMethodById(id);
  }

  async getRemovableCards(): Promise<CustomerPaymentMethod[]> {
    await this.loadMethods();
    return this.paymentSystem && this.paymentMethod?.customerPaymentMethodsRemovable
      ? boProxy.bo.getRemovableCards(this.paymentSystem)
      : [];
  }

  async deleteCustomerPaymentMethods(ids: number[]): Promise<PaymentMethodsDeletionResult | undefined> {
    if (!this.paymentMethod?.customerPaymentMethodsRemovable) {
      throw new Error(
        ErrorType.NotSupported,
        'Delete customer payment method is not supported by current payment method',
      );
    }
    return boProxy.bo.deleteCustomerPaymentMethods(ids);
  }

  async getAddCustomerPaymentMethodUrl(returnUrlPrefix: string): Promise<string> {
    await this.loadMethods();
    const {paymentSystem} = this;
    if (!paymentSystem) throw new Error(ErrorType.ImproperConfiguration, 'Payment system is not configured');
    return boProxy.bo.getAddCustomerPaymentMethodUrl({paymentSystem, returnUrlPrefix});
  }

  async addStripeCard(externalId: string): Promise<CustomerPaymentMethod> {
    const card = {paymentSystem: PaymentSystem.Stripe, type: PaymentMethodType.Card, externalId};
    const added = await boProxy.bo.addCustomerPaymentMethod(card).catch(async (error: unknown) => {
      // Only the answer may have been lost: entered again, the card would be stored twice.
      const stored = await this.getCustomerCreditCards().catch(() => []);
      const found = stored.find(method => getCustomerPaymentMethodExternalId(method) === externalId);
      if (!found) throw error;
      return found;
    });
    if (added.type !== PaymentMethodType.Card)
      throw new Error(ErrorType.NotSupported, 'Stripe only support cards');
    return added;
  }

  async addAdyenCustomerPaymentMethod({
    createPlaceholder,
    ...externalData
  }: AdyenPaymentData): Promise<CustomerPaymentMethod> {
    const {paymentMethod} = externalData;
    return boProxy.bo.addCustomerPaymentMethod({
      paymentSystem: PaymentSystem.Adyen,
      type: paymentMethod ? mapAdyenPaymentMethodType(paymentMethod.type) : PaymentMethodType.Card,
      externalData,
      ...(createPlaceholder !== undefined && {createPlaceholder}),
    });
  }

  async getAdyenConfiguration({
    amount,
    paymentMethodFilter: filter,
  }: {
    amount: Money;
    paymentMethodFilter?: AdyenPaymentMethodFilter | undefined;
  }): Promise<AdyenConfiguration> {
    const configuration = await boProxy.bo.getAdyenConfiguration(amount);
    if (!filter) return configuration;
    const {paymentMethods} = configuration;
    // Also null, as the payment service may write it.
    const storedPaymentMethods = configuration.storedPaymentMethods ?? [];
    if (isAdyenStoredPaymentMethodFilter(filter)) {
      configuration.storedPaymentMethods = filterStoredPaymentMethodsById(
        storedPaymentMethods,
        filter.storedPaymentMethodId,
      );
      configuration.paymentMethods = [];
    } else if (isAdyenCardBrandFilter(filter)) {
      configuration.paymentMethods = filterPaymentMethodsByCardBrand(paymentMethods, filter.cardBrand);
      configuration.storedPaymentMethods = filterStoredPaymentMethodsByCardBrand(
        storedPaymentMethods,
        filter.cardBrand,
      );
    } else {
      configuration.paymentMethods = filterPaymentMethodsByTypes(paymentMethods, filter.paymentMethodTypes);
      configuration.storedPaymentMethods = filterStoredPaymentMethodsByTypes(
        storedPaymentMethods,
        filter.paymentMethodTypes,
      );
    }
    return configuration;
  }

  async confirmAdyenPayment(confirmation: AdyenPaymentConfirmation): Promise<AdyenResponse> {
    const [{openPurchases}, {judge}] = await fetchCode(() =>
      Promise.all([import('./openPurchases'), import('./paymentOutcome')]),
    );
    const answer = (await openPurchases.confirm(
      confirmation.orderId,
      money => money.confirmAdyenPayment(confirmation),
      ({resultCode}) => ({outcome: judge(resultCode)}),
    )) ?? {resultCode: AdyenPaymentResultCode.Authorised};
    if (answer.resultCode !== AdyenPaymentResultCode.Authorised) {
      throw new AdyenResponseError('Adyen payment authorization failed', answer);
    }
    return answer;
  }

  getStripeClientSecret(userSubscriptionId: string): Promise<string> {
    return boProxy.bo.getStripeClientSecret(userSubscriptionId);
  }

  getStripePublicKey(): Promise<string> {
    return boProxy.bo.getStripePublicKey();
  }

  getVoucher(code: string): Promise<Voucher> {
    return boProxy.bo.getVoucher(code);
  }

  getVoucherDetails(query: VoucherQuery): Promise<VoucherDetails> {
    return boProxy.bo.getVoucherDetails(query);
  }
}
