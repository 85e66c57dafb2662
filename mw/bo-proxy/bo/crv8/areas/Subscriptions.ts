/*
 * Reads and changes plans, the customer's subscriptions, their payments and vouchers: CRV8Api
 * builds each request, the connection's requester sends it, and a mapper turns most raw answers
 * into model objects. The class keeps no answers between calls. Payment information comes in a
 * separate answer from the subscriptions, so several methods fetch both and combine them. Starting
 * has a second path: when the answer to the start was lost, the customer's subscriptions are read
 * to find out whether it went through. Failures of start, update and voucher requests pass through
 * the handlers from billingErrors, while most plain reads let theirs reach the caller.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  SubscriptionStatus,
  UserSubscriptionStatus,
  type SubscriptionPaymentStatus,
} from '@/foundation/domain';
import {toObject, toText} from '@/foundation/utils/json';
import type {
  BillingPaymentRequest,
  ProrationQuery,
  SubscriptionStart,
  SubscriptionUpdate,
  VoucherDetails,
  VoucherQuery,
} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Voucher} from '@/mw/commerce/Voucher';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {OxxoPaymentInfo} from '@/mw/model/commerce/paymentSlips';
import type {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import type {
  BillingPayment,
  Proration,
  StartedSubscription,
  UnsubscribePreview,
} from '@/mw/model/commerce/subscriptionAnswers';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {
  UserSubscriptionObject,
  type UserSubscriptionVoucher,
} from '@/mw/model/commerce/UserSubscriptionObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import type {Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {
  handleStartSubscriptionError,
  handleUpdateSubscriptionErrors,
  handleVoucherErrors,
} from '../billingErrors';
import {BillingPaymentMapper} from '../mappers/BillingPaymentMapper';
import {SubscriptionMapper} from '../mappers/SubscriptionMapper';
import {fixEmptyPgwAdditionalData, SubscriptionPaymentMapper} from '../mappers/SubscriptionPaymentMapper';
import {UserSubscriptionMapper} from '../mappers/UserSubscriptionMapper';
import {VoucherDetailsMapper} from '../mappers/VoucherDetailsMapper';
import {VoucherMapper} from '../mappers/VoucherMapper';
import {handled} from '../requests/handled';
import {promptExtra} from '../../extra';
import {isAnswerLost} from '../../isAnswerLost';
import {requireAnswer} from '../requests/requireAnswer';
import type {PaymentMethods} from './PaymentMethods';

const TAG = 'CRV8Adapter';
const mainSubscriptionId = 'main';

/**
 * Both conditions must hold. An Oxxo subscription in another status, or an incomplete one with
 * another payment method, does not cause the extra payments request in addPaymentInfo.
 */
const isOxxoToBePaid = ({customerPaymentMethodType, status}: SubscriptionPaymentInfo): boolean =>
  customerPaymentMethodType === PaymentMethodType.Oxxo && status === SubscriptionStatus.CreationIncomplete;

/** Subscription plans, the customer's subscriptions to them, and vouchers. */
export class Subscriptions {
  /**
   * Only getRemovableCards needs the payment methods, and only this one call of them, so anything
   * offering that method will do.
   */
  constructor(
    private readonly connection: Connection,
    private readonly paymentMethods: Pick<PaymentMethods, 'getCustomerPaymentMethods'>,
  ) {}

  // Plans

  async getSubscriptions(): Promise<SubscriptionObject[]> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getSubscriptions());
    return SubscriptionMapper.subscriptionFromJsonArray(answer);
  }

  async getSubscriptionById(id: string): Promise<SubscriptionObject> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getSubscriptionById(id));
    return SubscriptionMapper.subscriptionFromJson(answer);
  }

  /**
   * The fixed id stands in the place of a plan id, so the main plan takes the same request and
   * mapping as any other.
   */
  getMainSubscription(): Promise<SubscriptionObject> {
    return this.getSubscriptionById(mainSubscriptionId);
  }

  // The customer's subscriptions

  async getUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    // Mapped from the subscriptions alone, which spares the second request that
    // getUserSubscriptionsWithPaymentInfo makes.
    const answer = await this.connection.requester.sendRequest(CRV8Api.getUserSubscriptions());
    return UserSubscriptionMapper.subscriptionFromJsonArray(answer);
  }

  /**
   * The request is handed over as a promise, not awaited first, so that it runs at the same time
   * as the one for the payment information.
   */
  getUserSubscriptionsWithPaymentInfo(): Promise<UserSubscriptionObject[]> {
    return this.addPaymentInfo(this.connection.requester.sendRequest(CRV8Api.getUserSubscriptions()));
  }

  /**
   * Takes the promise of the raw answer so that a caller can wait for the same answer itself
   * without asking twice. The result rejects if either request fails, or if the payments needed
   * for Oxxo can't be read.
   */
  private async addPaymentInfo(userSubscriptions: Promise<unknown>): Promise<UserSubscriptionObject[]> {
    const [answer, paymentInfos] = await Promise.all([userSubscriptions, this.getSubscriptionsPaymentInfo()]);
    // Only they tell with which reference an Oxxo subscription is to be paid.
    const payments = paymentInfos.some(isOxxoToBePaid) ? await this.getSubscriptionPayments({}) : undefined;
    // Without an Oxxo subscription waiting to be paid, payments is undefined and a third request
    // is saved. When one is waiting, the payments are asked for without a subscription id, so a
    // single request has to serve all that wait.
    return UserSubscriptionMapper.subscriptionFromJsonArray(answer, paymentInfos, payments);
  }

  /** Who has paid comes in, also when nobody can say how. Who is to pay must hear of what he has begun. */
  async getCurrentMainUserSubscriptions(): Promise<UserSubscriptionObject[]> {
    // Used on both lists below, since each is mapped separately from the same raw answer and holds
    // its own objects.
    const isCurrent = (each: UserSubscriptionObject) =>
      !each.isCancelled() && each.subscription.mainSubscription;
    // This one request feeds both the quick list and the complete one. Awaiting it here as well
    // gives the subscriptions before the payment information has arrived.
    const answer = this.connection.requester.sendRequest(CRV8Api.getUserSubscriptions());
    const complete = this.addPaymentInfo(answer);
    // Marks a rejection as handled, because complete may fail while only answer is being awaited,
    // or after this method has already thrown. The later await on complete still sees the failure,
    // as catch returns a new promise.
    complete.catch(doNothing);
    const current = UserSubscriptionMapper.subscriptionFromJsonArray(await answer).filter(isCurrent);
    // True only if there are current main subscriptions and none of them is active. One inactive
    // subscription gives true; an empty list, or one active beside one inactive, gives false.
    const isToPay = current.length > 0 && !current.some(each => each.isActive());
    // Whoever still has to pay waits for the complete list, and its failure is thrown. In the
    // other case the result may be undefined, and then the list without payment information is
    // returned.
    const known = isToPay ? await complete : await promptExtra('payment information', complete);
    return known?.filter(isCurrent) ?? current;
  }

  async getUserSubscriptionsBySubscriptionId(
    subscriptionId: string,
    {allProducts}: {allProducts?: boolean} = {},
  ): Promise<UserSubscriptionObject[]> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getUserSubscriptionsBySubscriptionId(subscriptionId, allProducts),
    );
    const userSubscriptions = UserSubscriptionMapper.subscriptionFromJsonArray(answer);
    // Only a request for all products looks for free subscriptions. Their plan is then replaced by
    // the one read under the id that was asked for; the others keep the plan from the answer.
    const free = allProducts ? userSubscriptions.filter(each => each.isFree()) : [];
    if (free.length) {
      // Read once for all free subscriptions, which then share the same plan object, so a change
      // to it shows in each of them. If this read fails, the whole call fails.
      const subscription = await this.getSubscriptionById(subscriptionId);
      for (const userSubscription of free) userSubscription.subscription = subscription;
    }
    return userSubscriptions;
  }

  // Start and change

  async startSubscription(request: SubscriptionStart): Promise<StartedSubscription> {
    // The await matters: without it a rejection would leave the method without passing through the
    // catch.
    try {
      return await this.startPaidSubscription(request);
    } catch (failure) {
      // Only a lost answer leads to the search. Any other failure goes straight to the error
      // handler, and so does a lost answer for which no subscription is found. The start itself is
      // not sent a second time.
      const started = isAnswerLost(failure) ? await this.findStartedSubscription(request) : undefined;
      return started ?? handleStartSubscriptionError(unknownToMWError(failure));
    }
  }

  /** Whoever hears that the start has failed pays again: without an answer the subscriptions tell. */
  private async findStartedSubscription({
    referenceId,
    paymentMethodId,
    customerPaymentMethodId,
  }: SubscriptionStart): Promise<StartedSubscription | undefined> {
    // Whatever fails in here ends as undefined, so the caller reports the failure of the start and
    // not that of this lookup.
    try {
      const userSubscriptions = await this.getUserSubscriptionsWithPaymentInfo();
      // The comparison is strict and order ids are text, so a reference of 1042 has to become
      // '1042' to match.
      const started = userSubscriptions.find(({order}) => order.id === String(referenceId));
      // Without payment information the status can't be told, so the subscription counts as not
      // found.
      if (!started?.paymentInfo) return undefined;
      const {status, oxxoPaymentInfo} = started.paymentInfo;
      // An order may already have an unfinished subscription from another payment method. If the
      // request names method 7 and the unfinished one has 5, it is not the result of this request.
      // A started subscription counts whatever its method, and a request without a method id can't
      // be compared, so it is not ruled out here.
      const isEarlierTry =
        status !== SubscriptionStatus.Started &&
        customerPaymentMethodId !== undefined &&
        customerPaymentMethodId !== started.paymentInfo.customerPaymentMethodId;
      if (isEarlierTry) return undefined;
      // What Adyen still asks of the shopper stood only in the lost answer.
      if (paymentMethodId === PaymentMethodId.Adyen && status !== SubscriptionStatus.Started)
        return undefined;
      // The spread leaves the oxxoPaymentInfo key out altogether when there is none, instead of
      // setting it to undefined.
      return {
        userSubscriptionId: started.id,
        subscriptionStatus: status,
        ...(oxxoPaymentInfo && {oxxoPaymentInfo}),
      };
    } catch (error) {
      Log.error(TAG, `Error finding out whether order ${referenceId} has started a subscription`, error);
      return undefined;
    }
  }

  private async startPaidSubscription(request: SubscriptionStart): Promise<StartedSubscription> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.startSubscription(request));
    const started = SubscriptionPaymentMapper.startSubscriptionPaymentFromJson(requireAnswer(answer));
    // Only for SpinPro is the slip looked up in the subscription's last payment, which costs
    // further requests after the start. The other methods return what the start's answer held.
    if (request.paymentMethodId !== PaymentMethodId.SpinPro) return started;
    const oxxoPaymentInfo = await this.findOxxoPaymentInfo(started.userSubscriptionId);
    // When no slip is found the start is still reported, just without it.
    return oxxoPaymentInfo ? {...started, oxxoPaymentInfo} : started;
  }

  /** The subscription has started: if this fails, that must not look as if it had not. */
  private async findOxxoPaymentInfo(userSubscriptionId: string): Promise<OxxoPaymentInfo | undefined> {
    try {
      // A subscription with no payments gives undefined quietly, while a failed request gives
      // undefined with a log entry.
      return (await this.getLastSubscriptionPayment(userSubscriptionId))?.oxxo;
    } catch (error) {
      Log.error(TAG, `Error getting the payment of the started subscription ${userSubscriptionId}`, error);
      return undefined;
    }
  }

  /**
   * The raw answer is passed on unmapped, so a caller that needs the new state has to read the
   * subscription again.
   */
  async updateSubscription(update: SubscriptionUpdate): Promise<unknown> {
    return this.connection.requester
      .sendRequest(CRV8Api.updateSubscription(update))
      .catch(handled(handleUpdateSubscriptionErrors));
  }

  async getProration(query: ProrationQuery): Promise<Proration> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getProration({...query}));
    return SubscriptionMapper.prorationFromJson(answer);
  }

  async updateSubscriptionPaymentMethod(
    userSubscriptionId: string,
    customerPaymentMethodId: number,
  ): Promise<string> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.updateSubscriptionPaymentMethod({userSubscriptionId, customerPaymentMethodId}),
    );
    // Only the status is taken from the answer; the changed subscription is not read again.
    return toText(toObject(answer)['status']);
  }

  // End

  async revokeSubscription(userSubscription: UserSubscriptionObject): Promise<UserSubscriptionObject> {
    // The plan's id is needed for reading again and the subscription's own id for picking it out,
    // since one plan can have several subscriptions in the answer.
    const {id, subscription} = userSubscription;
    try {
      await this.connection.requester.sendRequest(CRV8Api.revokeSubscription(id));
    } catch (error) {
      // Only a failure of the revoke request itself rejects. The cause is put in the message and
      // also attached as the underlying error.
      throw new Error(
        ErrorType.UnknownError,
        `Error revoking subscription: ${String(error)}`,
      ).setUnderlyingError(error);
    }
    // It is revoked, whether or not it can be read again.
    const current = await this.getUserSubscriptionsBySubscriptionId(subscription.id).catch(() => []);
    // A copy is marked, so the object the caller passed in keeps its old revoked value.
    const known = Object.assign(new UserSubscriptionObject(userSubscription), {revoked: true});
    // The fresh state wins. The marked copy serves when reading failed, which gives an empty list,
    // or when the answer no longer holds this subscription.
    return current.find(each => each.id === id) ?? known;
  }

  /**
   * Only the id is used and nothing is read again, so the object passed in still shows its old
   * state afterwards.
   */
  async unrevokeSubscription({id}: UserSubscriptionObject): Promise<unknown> {
    try {
      return await this.connection.requester.sendRequest(CRV8Api.unrevokeSubscription(id));
    } catch (error) {
      throw new Error(ErrorType.UnknownError, `Error unrevoking subscription: ${String(error)}`);
    }
  }

  async getUnsubscribePreview(userSubscriptionId: string): Promise<UnsubscribePreview> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.getUnsubscribePreview(userSubscriptionId),
    );
    return SubscriptionMapper.unsubscribePreviewFromJson(answer);
  }

  /**
   * Takes a preview token in place of a subscription id, so a preview has to come first. A failure
   * is logged and thrown as UnknownError with its cause attached.
   */
  async unsubscribeSubscription(unsubscribePreviewToken: string): Promise<unknown> {
    try {
      return await this.connection.requester.sendRequest(
        CRV8Api.unsubscribeSubscription(unsubscribePreviewToken),
      );
    } catch (error) {
      Log.error(TAG, 'Unsubscribe subscription error', error);
      throw new Error(ErrorType.UnknownError).setUnderlyingError(error);
    }
  }

  async unsubscribe(): Promise<never> {
    throw new Error(ErrorType.NotImplemented);
  }

  // Payments

  async payForSubscriptionBilling(request: BillingPaymentRequest): Promise<BillingPayment> {
    const answer = await this.connection.requester.sendRequest(
      CRV8Api.payForSubscriptionBilling({...request}),
    );
    return BillingPaymentMapper.billingPaymentFromJson(answer);
  }

  async getSubscriptionPayments(query: {userSubscriptionId?: string}): Promise<SubscriptionPayment[]> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getSubscriptionPayments(query));
    // The answer is completed before it is mapped. The helper gets the requester, so this step may
    // send requests of its own and fail like one.
    return SubscriptionPaymentMapper.subscriptionPaymentsFromJson(
      await fixEmptyPgwAdditionalData(this.connection.requester, answer),
    );
  }

  /**
   * Nothing is sorted here: the last payment is the final element in the order of the mapped list.
   * An empty list gives undefined.
   */
  async getLastSubscriptionPayment(userSubscriptionId: string): Promise<SubscriptionPayment | undefined> {
    return (await this.getSubscriptionPayments({userSubscriptionId})).at(-1);
  }

  async getSubscriptionsPaymentInfo(): Promise<SubscriptionPaymentInfo[]> {
    const answer = await this.connection.requester.sendRequest(CRV8Api.getSubscriptionsPaymentInfo());
    return UserSubscriptionMapper.subscriptionPaymentInfoFromJsonArray(answer);
  }

  getUserSubscriptionPaymentStatus(userSubscriptionId: string): Promise<SubscriptionPaymentStatus> {
    return this.getExtraPaymentParameter(userSubscriptionId, 'paymentStatus');
  }

  getStripeClientSecret(userSubscriptionId: string): Promise<string> {
    return this.getExtraPaymentParameter(userSubscriptionId, 'clientSecret');
  }

  /**
   * The payment information of all subscriptions is read and the wanted one picked out. Name ties
   * the result's type to the parameter: 'paymentStatus' gives a SubscriptionPaymentStatus,
   * 'clientSecret' a string.
   */
  private async getExtraPaymentParameter<Name extends keyof SubscriptionPaymentInfo['extraParameters']>(
    userSubscriptionId: string,
    name: Name,
  ): Promise<NonNullable<SubscriptionPaymentInfo['extraParameters'][Name]>> {
    const paymentInfos = await this.getSubscriptionsPaymentInfo();
    const paymentInfo = paymentInfos.find(info => info.userSubscriptionId === userSubscriptionId);
    const value = paymentInfo?.extraParameters[name];
    // An unknown subscription, a missing parameter and an empty value all end here, so callers
    // never receive an empty value.
    if (!value) throw new Error(ErrorType.BOBadResponse, `Missing ${name} in response`);
    return value;
  }

  async getRemovableCards(paymentSystem: PaymentSystem): Promise<CustomerPaymentMethod[]> {
    // The three reads don't depend on each other and run together. If one fails the whole call
    // fails, so no card is called removable on incomplete knowledge.
    const [cards, paymentInfos, userSubscriptions] = await Promise.all([
      this.paymentMethods.getCustomerPaymentMethods(paymentSystem, PaymentMethodType.Card),
      this.getSubscriptionsPaymentInfo(),
      this.getUserSubscriptions(),
    ]);
    // Every status but Cancelled keeps a card in use, including subscriptions that are not active.
    const living = new Set(
      userSubscriptions.filter(({status}) => status !== UserSubscriptionStatus.Cancelled).map(({id}) => id),
    );
    // With cards 1, 2 and 3, a running subscription on card 1 and a cancelled one on card 2,
    // living holds only the first subscription and inUse only card 1, so cards 2 and 3 are
    // returned.
    const inUse = new Set(
      paymentInfos
        .filter(({userSubscriptionId}) => living.has(userSubscriptionId))
        .map(({customerPaymentMethodId}) => customerPaymentMethodId),
    );
    return cards.filter(({id}) => !inUse.has(id));
  }

  // Vouchers

  async redeemUserSubscriptionVoucher({
    userSubscriptionId,
    voucherCode,
  }: {
    userSubscriptionId: string;
    voucherCode: string;
  }): Promise<UserSubscriptionVoucher> {
    // The catch stands after the mapping, so an answer that can't be mapped goes through
    // handleVoucherErrors just like a refused request.
    return this.connection.requester
      .sendRequest(CRV8Api.redeemUserSubscriptionVoucher(userSubscriptionId, voucherCode))
      .then(VoucherDetailsMapper.userSubscriptionVoucherFromRedeemVoucherResponse)
      .catch(handled(handleVoucherErrors));
  }

  async getVoucher(code: string): Promise<Voucher> {
    // The mapper gets the code as well as the answer, so the voucher can be built with the code
    // that was asked for.
    return this.connection.requester
      .sendRequest(CRV8Api.getVoucher(code))
      .then(answer => VoucherMapper.voucherFromJson(code, answer))
      .catch(handled(handleVoucherErrors));
  }

  getVoucherDetails(query: VoucherQuery): Promise<VoucherDetails> {
    return this.connection.requester
      .sendRequest(CRV8Api.getVoucherDetails(query))
      .then(VoucherDetailsMapper.voucherDetailsFromJson)
      .catch(handled(handleVoucherErrors));
  }
}
