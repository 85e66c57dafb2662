/*
 * Gives the app a single object for a customer's subscriptions: reading plans, starting, changing,
 * paying and ending them. Reads go straight to boProxy, while operations that charge or alter
 * payment are delegated to a module loaded on demand, and eligibility questions go to the rules
 * module together with the current payment method. Questions about access are handed to a monitor
 * that is built with this object. Starts that create or confirm an order here then poll that order
 * until it leaves its open states, and afterwards look up the user subscription it refers to.
 * Uninitializing stops the monitor and makes a running poll give up.
 */
import {delay} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  OrderStatus,
  PaymentStatus,
  SubscriptionStatus,
  UserSubscriptionStatus,
  type SubscriptionPaymentStatus,
} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {
  AdyenPaymentConfirmation,
  BillingPaymentRequest,
  ProrationQuery,
  SubscriptionUpdate,
} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {
  getSupportedSubscriptionPlanOffers,
  getSupportedSubscriptionPlans,
} from '@/mw/commerce/subscriptionPlans';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo, OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {Proration, UnsubscribePreview} from '@/mw/model/commerce/subscriptionAnswers';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {
  UserSubscriptionObject,
  UserSubscriptionVoucher,
} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {OrderParameters, PaymentModule} from '@/mw/payment/PaymentModule';
import {shareWhileRunning} from '@/mw/payment/shareWhileRunning';
import {PurchaseFlowType} from '@/packages/brand/current';
import {fetchCode} from '@/platform/restart/fetchCode';
import {MainSubscriptionMonitor, type SubscriptionsOptions} from './MainSubscriptionMonitor';
import type {ReasonForCheckingSubscription, SubscriptionEvents} from './SubscriptionEvent';
import * as rules from './subscriptionRules';

/**
 * Pause between two reads of the same order, in milliseconds as delay expects.
 */
const orderPollInterval = 10 * DateUtils.msInSec;
/** Ten minutes: by then whoever waits for the order should hear that it is still open. */
const maxOrderPolls = 60;

/** What moves money comes with the first purchase. */
const loadPaidOperations = () => fetchCode(() => import('./paidOperations'));

/**
 * An order in one of these states is still waited for. Any other status, a failed one included,
 * ends the wait, so callers have to judge the outcome themselves.
 */
const unfinalizedStatuses = new Set([OrderStatus.Pending, OrderStatus.Unpaid]);

export interface SubscriptionStartResult {
  /**
   * Set by the free start. The Maestro confirmation leaves it out and returns the whole
   * userSubscription instead, so a reader that needs the id must be ready for either form.
   */
  userSubscriptionId?: string;
  /** After a confirmed Maestro payment only. */
  userSubscription?: UserSubscriptionObject;
  /**
   * A start can resolve and still carry an error here, so a fulfilled promise alone does not mean
   * that the subscription runs.
   */
  subscriptionStatus: SubscriptionStatus;
  customerPaymentMethodType: PaymentMethodType;
  oxxoPaymentInfo?: OxxoPaymentInfo | undefined;
  bankSlipInfo?: BankSlipInfo | undefined;
}

/** `details`: what the customer was told that it takes off. */
type AppliedVoucher = Pick<ProductVoucherInfo, 'code'> & Partial<Pick<ProductVoucherInfo, 'details'>>;

/**
 * The order and the payment method are both required; the voucher may be left out or passed as
 * undefined.
 */
export interface SubscriptionStartRequest {
  order: OrderObject;
  customerPaymentMethod: CustomerPaymentMethod;
  voucher?: AppliedVoucher | undefined;
}

/** Starts, changes, pays and ends the customer's subscriptions. */
export class Subscriptions extends EventEmitter<SubscriptionEvents> {
  private readonly monitor: MainSubscriptionMonitor;
  /**
   * Goes from false to true once and is not reset in this class, so an instance that has been
   * uninitialized cannot wait for open orders again.
   */
  private uninitialized = false;

  constructor(private readonly options: SubscriptionsOptions) {
    super();
    // The monitor receives this object while it is still being constructed. The function fields
    // below are already assigned, but this.monitor is not, so the monitor's constructor must not
    // call back into the methods that delegate to it.
    this.monitor = new MainSubscriptionMonitor(options, this);
  }

  /**
   * Asks the provider on each access, as payment does below. Nothing is kept here, so a replaced
   * configuration or payment module takes effect on the next call.
   */
  get configuration(): Configuration {
    return this.options.configurationProvider();
  }

  get payment(): PaymentModule {
    return this.options.paymentModuleProvider();
  }

  async initialize(): Promise<void> {}

  uninitialize(): void {
    // The flag is read by waitForFinalizingOrder after each pause. A pending wait therefore
    // rejects when its current pause ends, up to ten seconds later, and not at once.
    this.uninitialized = true;
    this.monitor.uninitialize();
  }

  // Whether the main subscription lets the customer in

  askAhead(): void {
    this.monitor.askAhead();
  }

  checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<void> {
    return this.monitor.checkSubscriptionStatus(reason);
  }

  notifySubscriptionStatus(
    userSubscription: UserSubscriptionObject,
    reason: ReasonForCheckingSubscription,
  ): void {
    this.monitor.notifySubscriptionStatus(userSubscription, reason);
  }

  notifySubscriptionStatusValid(userSubscription: UserSubscriptionObject): void {
    this.monitor.notifySubscriptionStatusValid(userSubscription);
  }

  accessWithoutActiveSubscription(): void {
    this.monitor.accessWithoutActiveSubscription();
  }

  reportPotentialMainSubscriptionChange(): void {
    this.monitor.reportPotentialMainSubscriptionChange();
  }

  reportMainSubscriptionUnsubscribed(): void {
    this.monitor.reportMainSubscriptionUnsubscribed();
  }

  checkIfSubscriptionStatusChanged(): void {
    this.monitor.checkIfSubscriptionStatusChanged();
  }

  // Plans, and the customer's subscriptions to them

  getSubscriptions(): Promise<SubscriptionObject[]> {
    return boProxy.bo.getSubscriptions();
  }

  async getSubscriptionById(id: string): Promise<SubscriptionObject> {
    return this.reducePlans(await boProxy.bo.getSubscriptionById(id));
  }

  async getMainSubscription(): Promise<SubscriptionObject> {
    return this.reducePlans(await boProxy.bo.getMainSubscription());
  }

  async getSubscriptionWithAllProducts(
    subscriptionId: string,
    userSubscriptionId: string,
  ): Promise<SubscriptionObject> {
    // Asks for all products and then picks the entry by user subscription id, because the plans
    // returned are those attached to that one user subscription.
    const userSubscriptions = await boProxy.bo.getUserSubscriptionsBySubscriptionId(subscriptionId, {
      allProducts: true,
    });
    return this.reducePlans(
      this.findUserSubscriptionWithId(userSubscriptions, userSubscriptionId).subscription,
    );
  }

  /** Leaves the plans that the payment methods can pay. */
  private async reducePlans(subscription: SubscriptionObject): Promise<SubscriptionObject> {
    // Must finish before paymentMethods is read on the next line; otherwise the plans would be
    // filtered against whatever list was there before loading.
    await this.payment.loadMethods();
    const {paymentsEnabled, paymentMethods} = this.payment;
    // With payments disabled, or with no products, the subscription passes through untouched.
    if (paymentsEnabled && subscription.products?.length) {
      // Overwrites the list on the object that was passed in, so anyone else holding that object
      // sees the shortened list too.
      subscription.products = getSupportedSubscriptionPlans(subscription.products, paymentMethods);
    }
    return subscription;
  }

  async getSubscriptionPlanById(subscriptionId: string, planId: string): Promise<ProductObject> {
    // Reads the unreduced subscription instead of going through getSubscriptionById. A plan that
    // exists but cannot be paid thus reaches the second error below and is not reported as
    // missing.
    const {products} = await boProxy.bo.getSubscriptionById(subscriptionId);
    const plan = products.find(({id}) => id === planId);
    if (!plan) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Subscription plan ${planId} not found in subscription ${subscriptionId}`,
      );
    }
    await this.payment.loadMethods();
    const {paymentsEnabled, paymentMethods} = this.payment;
    // Narrows the offers on the plan object itself. With payments disabled the offers stay as they
    // came.
    if (paymentsEnabled) plan.offers = getSupportedSubscriptionPlanOffers(plan, paymentMethods);
    // A plan with three offers, none of them payable with the loaded methods, ends up with an
    // empty list and is rejected here, so callers get at least one offer. A plan that had no
    // offers from the start is rejected as well.
    if (!plan.offers.length) {
      throw new Error(
        ErrorType.InvalidParameter,
        `Subscription plan ${planId} does not support any available payment method`,
      );
    }
    return plan;
  }

  getUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getUserSubscriptions();
  }

  getUserSubscriptionsWithPaymentInfo(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getUserSubscriptionsWithPaymentInfo();
  }

  async getUserSubscriptionById(id: string): Promise<UserSubscriptionObject> {
    // Fetches the whole list and searches it, so each lookup by id costs a full request and
    // rejects when the id is absent.
    return this.findUserSubscriptionWithId(await this.getUserSubscriptions(), id);
  }

  async getUserSubscriptionsWithPaymentInfoById(id: string): Promise<UserSubscriptionObject> {
    return this.findUserSubscriptionWithId(await this.getUserSubscriptionsWithPaymentInfo(), id);
  }

  findUserSubscriptionWithId(
    userSubscriptions: UserSubscriptionObject[],
    id: string,
  ): UserSubscriptionObject {
    const found = userSubscriptions.find(userSubscription => userSubscription.id === id);
    if (!found) throw new Error(ErrorType.UnknownError, `User subscription with id ${id} not found`);
    return found;
  }

  getMainUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    return boProxy.bo.getCurrentMainUserSubscriptions();
  }

  async getActiveMainUserSubscription(): Promise<UserSubscriptionObject | undefined> {
    const userSubscriptions = await this.getMainUserSubscriptions();
    // Takes the first active entry and resolves to undefined when there is none, unlike the
    // lookups by id, which throw.
    return userSubscriptions.find(userSubscription => userSubscription.isActive());
  }

  async getSubscriptionStatus(
    userSubscriptionId: string,
    customerPaymentMethodId: number,
  ): Promise<SubscriptionStatus> {
    const paymentInfos = await boProxy.bo.getSubscriptionsPaymentInfo();
    // Both ids have to match. Payment information for the same subscription under another payment
    // method does not count, and leads to the error below.
    const paymentInfo = paymentInfos.find(
      info =>
        info.userSubscriptionId === userSubscriptionId &&
        info.customerPaymentMethodId === customerPaymentMethodId,
    );
    if (!paymentInfo) throw new Error(ErrorType.UnknownError, 'No payment information for subscription');
    return paymentInfo.status;
  }

  getUserSubscriptionPaymentStatus(userSubscriptionId: string): Promise<SubscriptionPaymentStatus> {
    return boProxy.bo.getUserSubscriptionPaymentStatus(userSubscriptionId);
  }

  // Starting a subscription

  subscriptionPurchaseAllowed(): boolean {
    // Needs payments enabled and a configured method that no external store manages. A missing
    // method gives false, not an exception.
    const {paymentsEnabled, paymentMethod} = this.payment;
    return paymentsEnabled && paymentMethod !== undefined && !paymentMethod.managedByExternalStore;
  }

  /** Resolves to nothing for payment methods that no subscription starts with. */
  startSubscription = shareWhileRunning(async (request: SubscriptionStartRequest) =>
    (await loadPaidOperations()).startSubscription(request),
  );

  startFreeSubscription = shareWhileRunning(
    async (parameters: Partial<OrderParameters> & {productId: string; currency: string}) => {
      const {payment} = this;
      if (!payment.paymentMethod) {
        throw new Error(ErrorType.ImproperConfiguration, 'Payment method is not configured');
      }
      // The caller's parameters are spread last and win over the two defaults. Without
      // offeredPrice the request carries 0; a passed paymentMethodId replaces the configured one,
      // though a configured method is still required above.
      const request = {offeredPrice: 0, paymentMethodId: payment.paymentMethod.id, ...parameters};
      // With nothing to pay, the order is all that it takes.
      const {id} = await payment.createOrder(request);
      const order = await this.waitForFinalizingOrder(id);
      const userSubscription = await this.getUserSubscriptionById(order.userSubscriptionId ?? '');
      // Checked because the wait also resolves for orders that ended badly. Any status but Active
      // is returned as an Error result and does not reject.
      const isActive = userSubscription.status === UserSubscriptionStatus.Active;
      const result: SubscriptionStartResult = {
        userSubscriptionId: userSubscription.id,
        subscriptionStatus: isActive ? SubscriptionStatus.Started : SubscriptionStatus.Error,
        customerPaymentMethodType: PaymentMethodType.Card,
      };
      return result;
    },
  );

  startSubscriptionUsingVoucher = shareWhileRunning(async (code: string) =>
    (await loadPaidOperations()).startSubscriptionUsingVoucher(code),
  );

  async confirmMaestroPayment(
    orderId: string,
    adyenData: Omit<AdyenPaymentConfirmation, 'orderId'>,
  ): Promise<SubscriptionStartResult> {
    // orderId comes after the spread, so the argument decides which order is confirmed. The
    // confirmation has to succeed before polling starts, since a rejection here skips the wait.
    await this.payment.confirmAdyenPayment({...adyenData, orderId});
    return this.getConfirmedSubscription(orderId);
  }

  async confirmRedirectedMaestroPayment(
    orderId: string,
    redirectResult: string,
  ): Promise<SubscriptionStartResult> {
    // Same sequence as the direct confirmation, but the result of the redirect is the sole detail
    // sent.
    await this.payment.confirmAdyenPayment({orderId, details: {redirectResult}});
    return this.getConfirmedSubscription(orderId);
  }

  private async getConfirmedSubscription(orderId: string): Promise<SubscriptionStartResult> {
    const order = await this.waitForFinalizingOrder(orderId);
    // Uses the list with payment info because the resulting status is taken from paymentInfo, and
    // its absence is treated as an error.
    const userSubscription = await this.getUserSubscriptionsWithPaymentInfoById(
      order.userSubscriptionId ?? '',
    );
    if (!userSubscription.paymentInfo) {
      throw new Error(
        ErrorType.UnknownError,
        `Missing payment info for user subscription with id ${userSubscription.id}`,
      );
    }
    return {
      userSubscription,
      subscriptionStatus: userSubscription.paymentInfo.status,
      customerPaymentMethodType: PaymentMethodType.Maestro,
    };
  }

  /** Resolves whatever the outcome of the order; rejects with `TransactionNotFinalized` when it stays open. */
  async waitForFinalizingOrder(orderId: string): Promise<OrderObject> {
    // The first read happens without a pause, so an order that is already final returns at once.
    // The loop has no condition of its own: it ends by returning or throwing, and a failed read
    // also ends it, without a retry.
    for (let poll = 1; ; poll++) {
      const order = await boProxy.bo.getOrderById(orderId);
      if (!unfinalizedStatuses.has(order.orderStatus)) return order;
      // Tested before the pause, so the last poll fails right away. Sixty reads have 59 pauses
      // between them: 59 × 10 s = 590 s, plus the time the requests take.
      if (poll === maxOrderPolls) {
        throw new Error(ErrorType.TransactionNotFinalized, `Order ${orderId} is still ${order.orderStatus}`);
      }
      await delay(orderPollInterval);
      // Tested after the pause and before the next read, so no further request goes out once the
      // object has been uninitialized.
      if (this.uninitialized)
        throw new Error(ErrorType.OperationCanceled, 'Logged out while waiting for an order');
    }
  }

  shouldCreatePaymentMethodPlaceholder({trial}: UserSubscriptionObject): boolean {
    return !trial;
  }

  // Changing a subscription

  isChangePlanSupported(userSubscription: UserSubscriptionObject): boolean {
    return rules.isChangePlanSupported(userSubscription, this.payment.paymentMethod);
  }

  getProration(query: ProrationQuery): Promise<Proration> {
    return boProxy.bo.getProration(query);
  }

  async updateSubscription(update: SubscriptionUpdate): Promise<unknown> {
    return (await loadPaidOperations()).updateSubscription(update);
  }

  async updateSubscriptionPaymentMethod(
    userSubscriptionId: string,
    paymentMethodId: number,
  ): Promise<string> {
    return (await loadPaidOperations()).updateSubscriptionPaymentMethod(userSubscriptionId, paymentMethodId);
  }

  voucherSubscriptionsEnabled(): boolean {
    // The payment module and the configuration must both agree; either one alone can switch
    // vouchers off.
    return this.payment.vouchersSupported && this.configuration.voucherSubscriptionsEnabled;
  }

  voucherInRegistrationEnabled(): boolean {
    return this.payment.vouchersSupported && this.configuration.voucherInRegistrationEnabled;
  }

  isVoucherDuringPlanChangeAllowed(userSubscription: UserSubscriptionObject): boolean {
    return (
      this.voucherSubscriptionsEnabled() &&
      rules.isVoucherDuringPlanChangeAllowed(userSubscription, this.payment.paymentMethod)
    );
  }

  async redeemUserSubscriptionVoucher(request: {
    userSubscriptionId: string;
    voucherCode: string;
  }): Promise<UserSubscriptionVoucher> {
    return (await loadPaidOperations()).redeemUserSubscriptionVoucher(request);
  }

  isSecondaryPaymentMethodSupported(plan: ProductObject, currency: string): boolean {
    const {paymentMethods} = this.payment;
    // With a single method the answer is false, even if that method is not marked primary.
    if (paymentMethods.length < 2) return false;
    // One and the same offer must support both the method and the currency. If one offer takes the
    // secondary method in USD and another takes EUR without that method, the answer for EUR is
    // false.
    return paymentMethods.some(
      ({id, primary}) =>
        !primary &&
        plan.offers.some(offer => offer.isPaymentMethodSupported(id) && offer.isCurrencySupported(currency)),
    );
  }

  // Ending a subscription

  revokeSubscription(userSubscription: UserSubscriptionObject): Promise<UserSubscriptionObject> {
    return boProxy.bo.revokeSubscription(userSubscription);
  }

  unrevokeSubscription(userSubscription: UserSubscriptionObject): Promise<unknown> {
    return boProxy.bo.unrevokeSubscription(userSubscription);
  }

  getUnsubscribePreview(userSubscriptionId: string): Promise<UnsubscribePreview> {
    return boProxy.bo.getUnsubscribePreview(userSubscriptionId);
  }

  unsubscribeSubscription(unsubscribePreviewToken: string): Promise<unknown> {
    // Takes the token of a preview, not a user subscription id, so the caller needs that token
    // before it can unsubscribe.
    return boProxy.bo.unsubscribeSubscription(unsubscribePreviewToken);
  }

  async cancelUnpaidUserSubscription(userSubscription: UserSubscriptionObject): Promise<void> {
    // The inner await loads the module, the outer one waits for the cancellation itself. If either
    // rejects, the monitor is not told to expect a change.
    await (await loadPaidOperations()).cancelUnpaidUserSubscription(userSubscription);
    // Cancelling a subscription that is not the main one leaves the monitor alone.
    if (userSubscription.subscription.mainSubscription) this.monitor.expectChange();
  }

  isUserSubscriptionManageAllowed(userSubscription: UserSubscriptionObject): boolean {
    return rules.isUserSubscriptionManageAllowed(userSubscription, this.payment.paymentMethod);
  }

  isRefundAllowed(userSubscription: UserSubscriptionObject): boolean {
    const {purchaseFlowType, isSubscriptionsRefundsEnabled} = this.configuration;
    // All three have to hold: the subscription itself is refundable, the purchase flow is the full
    // one, and refunds are switched on in the configuration.
    return (
      rules.isRefundable(userSubscription) &&
      purchaseFlowType === PurchaseFlowType.Full &&
      isSubscriptionsRefundsEnabled
    );
  }

  // Payments

  payForBilling = shareWhileRunning(async (request: BillingPaymentRequest) =>
    (await loadPaidOperations()).payForBilling(request),
  );

  getPayments(query: {userSubscriptionId?: string}): Promise<SubscriptionPayment[]> {
    return boProxy.bo.getSubscriptionPayments(query);
  }

  async getOxxoUnpaidPayment(userSubscriptionId: string): Promise<SubscriptionPayment> {
    const payments = await this.getPayments({userSubscriptionId});
    // Picks the first payment that is in progress through this method. Payments in progress
    // through other methods are passed over, and finding none is an error, so callers should
    // expect a rejection and not undefined.
    const unpaid = payments.find(
      ({paymentMethodId, status}) =>
        paymentMethodId === PaymentMethodId.SpinPro && status === PaymentStatus.InProgress,
    );
    if (!unpaid) {
      throw new Error(
        ErrorType.InvalidParameter,
        `No user subscription ${userSubscriptionId} unpaid OXXO payments found`,
      );
    }
    return unpaid;
  }

  getPendingPayment(payments: SubscriptionPayment[]): SubscriptionPayment | undefined {
    return rules.getPendingPayment(payments);
  }

  isMakePaymentAllowed(userSubscription: UserSubscriptionObject): boolean {
    return rules.isMakePaymentAllowed(userSubscription, this.payment.paymentMethod);
  }

  isBankSlipPaymentAllowed(userSubscription: UserSubscriptionObject): boolean {
    return (
      this.isMakePaymentAllowed(userSubscription) &&
      userSubscription.paymentInfo?.customerPaymentMethodType === PaymentMethodType.BoletoBancario
    );
  }

  getMinDaysToSafeChangeToBoleto(): number {
    return rules.minDaysToSafeChangeToBoleto;
  }

  isChangeToBoletoRisky(userSubscription: UserSubscriptionObject): boolean {
    return rules.isChangeToBoletoRisky(userSubscription);
  }
}
