/*
 * Decides from the back office's list of main subscriptions whether the customer may go on, and
 * tells it through events. A check stops the running status timer, waits for the list, picks one
 * subscription and reports it as valid or to be renewed; a valid one gets a new timer, whose
 * findings lead to the next check. At a login the wait is limited: without a prompt answer the
 * customer is let in and the same question is followed up in the background. Once `uninitialize`
 * has run, a check that is still waiting ends without an event.
 */
import {longDelay} from '@/foundation/core/async';
import {AskedAhead} from '@/foundation/core/async/AskedAhead';
import {DateUtils} from '@/foundation/core/dates';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {UserSubscriptionStatus} from '@/foundation/domain';
import type {EventEmitter} from '@/foundation/events';
import {Reattempts} from '@/foundation/http/Reattempts';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Configuration} from '@/mw/configuration/Configuration';
import type {PaymentModule} from '@/mw/payment/PaymentModule';
import {isBackFromBank} from '@/mw/payment/return/isBackFromBank';
import {findUserSubscriptionForStatusNotification} from './findUserSubscriptionForStatusNotification';
import {ReasonForCheckingSubscription, SubscriptionEvent, type SubscriptionEvents} from './SubscriptionEvent';
import {SubscriptionStatusChangeTimer} from './SubscriptionStatusChangeTimer';

const TAG = 'Subscriptions';
const unwatchedStatuses = new Set([UserSubscriptionStatus.Cancelled, UserSubscriptionStatus.Suspended]);
/** Milliseconds for which a customer waits whose plan cannot be looked up. */
const patience = 3000;
const validStatuses = new Set([UserSubscriptionStatus.Active, UserSubscriptionStatus.GracePeriod]);

interface Question {
  answer: Promise<UserSubscriptionObject[]>;
  /** Whether there is an answer, and in time. */
  isPrompt: Promise<boolean>;
}

const ask = (): Question => {
  // The wait is counted from here, not from the check that uses the answer. A question asked two
  // seconds ahead leaves that check one second of patience.
  const answer = boProxy.bo.getCurrentMainUserSubscriptions();
  const {promise: end, cancel} = longDelay(patience);
  // A failure counts as not prompt, so a login does not sit out the full three seconds after one.
  // Handling the rejection here also keeps an answer that nobody awaits yet from being an
  // unhandled rejection.
  const hasCome = answer.then(
    () => true,
    () => false,
  );
  // Without this the timer would run on after an early answer.
  void hasCome.finally(cancel);
  return {answer, isPrompt: Promise.race([hasCome, end.then(() => false)])};
};

export interface SubscriptionsOptions {
  configurationProvider: () => Configuration;
  /** Asked at each use: a login replaces the module. */
  paymentModuleProvider: () => PaymentModule;
  isAnonymous: () => boolean;
}

/** Tells whether the main subscription lets the customer in, and watches it while it does. */
export class MainSubscriptionMonitor {
  private mainSubscriptionStatusCheckNeeded = false;
  /**
   * Not set back once it is true. It is read after waiting, since a logout can come at any await.
   */
  private uninitialized = false;
  private statusTimer: SubscriptionStatusChangeTimer | undefined;
  /**
   * Passes a question on to the check that uses it: `askAhead` puts one in before the first check,
   * and a check that has run out of patience puts its own back for the recheck.
   */
  private readonly askedAhead = new AskedAhead<Question>();
  private readonly reattempts = new Reattempts();

  constructor(
    private readonly options: SubscriptionsOptions,
    private readonly events: Pick<EventEmitter<SubscriptionEvents>, 'notify'>,
  ) {}

  private get configuration(): Configuration {
    return this.options.configurationProvider();
  }

  private get payment(): PaymentModule {
    return this.options.paymentModuleProvider();
  }

  uninitialize(): void {
    this.uninitialized = true;
    this.reattempts.end();
    this.disposeStatusTimer();
  }

  private get isStatusCheckEnabled(): boolean {
    return this.configuration.isCheckSubscriptionStateEnabled && !this.options.isAnonymous();
  }

  /** The first check then finds its answer under way. Nobody has told yet that the customer is a guest. */
  askAhead(): void {
    if (this.isStatusCheckEnabled && boProxy.sso.getIdentity().id) this.askedAhead.keep(ask());
  }

  async checkSubscriptionStatus(reason: ReasonForCheckingSubscription): Promise<void> {
    // The old timer goes first, so that it cannot start a second check while this one waits.
    this.disposeStatusTimer();
    if (!this.isStatusCheckEnabled) {
      this.events.notify(SubscriptionEvent.SubscriptionStatusValid, {userSubscription: undefined});
      return;
    }
    Log.info(TAG, 'checkSubscriptionStatus: checking main subscription status');
    // A question already under way is used before a new one is asked.
    const question = this.askedAhead.take() ?? ask();
    const isFirst = reason === ReasonForCheckingSubscription.RenewSubscriptionAfterLoginRequired;
    // What a buyer has confirmed at his bank is taken up where the check leads to, and would be lost with a later change.
    const isReturn = isFirst && isBackFromBank();
    // Applies to the check at login alone. After a status change the customer may have been asked
    // to pay already, and a slow answer must not let him in.
    if (isFirst && !isReturn && !(await question.isPrompt)) {
      if (this.uninitialized) return;
      Log.warn(TAG, 'checkSubscriptionStatus: the customer is let in until there is an answer');
      this.events.notify(SubscriptionEvent.SubscriptionStatusValid);
      // Kept before the recheck starts, which takes it at once and so waits for the same request
      // instead of sending another.
      this.askedAhead.keep(question);
      this.recheckSubscriptionStatus();
      return;
    }
    const owned = await (isReturn ? this.outwaitTrouble(question) : question.answer);
    // Of several that can be renewed, one counts that can be paid for here.
    if (owned.length > 1 && !owned.some(each => each.isActive()))
      await this.payment.loadMethods().catch(doNothing);
    // The methods are read after the loading above, because the choice between several
    // subscriptions depends on them.
    const userSubscription = findUserSubscriptionForStatusNotification(owned, this.payment.paymentMethods);
    // A logout during the waits ends the check here, before an event is sent or a timer is
    // created.
    if (this.uninitialized) return;
    this.reattempts.end();
    if (userSubscription) this.notifySubscriptionStatus(userSubscription, reason);
    else
      this.events.notify(SubscriptionEvent.RenewSubscriptionRequired, {
        reasonForCheckingSubscription: reason,
      });
  }

  /** About half a minute: then he is told. */
  private async outwaitTrouble({answer}: Question, tries = 4): Promise<UserSubscriptionObject[]> {
    try {
      return await answer;
    } catch (error) {
      // With four tries the given question and up to four new ones are awaited, five in all. The
      // failure of the fifth is thrown, and so is, at once, an error that waiting does not cure.
      if (tries === 0 || !isPassingError(error)) throw error;
      await new Promise<void>(resolve => this.reattempts.schedule(resolve));
      return this.outwaitTrouble(ask(), tries - 1);
    }
  }

  notifySubscriptionStatus(
    userSubscription: UserSubscriptionObject,
    reason: ReasonForCheckingSubscription,
  ): void {
    if (userSubscription.isActive()) {
      this.notifySubscriptionStatusValid(userSubscription);
      return;
    }
    // A cancelled subscription is left out of the payload, as if there were none; spreading
    // `false` adds no key.
    this.events.notify(SubscriptionEvent.RenewSubscriptionRequired, {
      reasonForCheckingSubscription: reason,
      ...(!userSubscription.isCancelled() && {userSubscription}),
    });
  }

  notifySubscriptionStatusValid(userSubscription: UserSubscriptionObject): void {
    // The event goes out before the timer is made, so listeners hear of the valid status before
    // `SubscriptionStatusTimerStarted`.
    this.events.notify(SubscriptionEvent.SubscriptionStatusValid, {userSubscription});
    this.scheduleSubscriptionStatusChangeTimer(userSubscription);
  }

  private scheduleSubscriptionStatusChangeTimer(userSubscription: UserSubscriptionObject): void {
    Log.debug(TAG, 'scheduleSubscriptionStatusChangeTimer: user subscription id:', userSubscription.id);
    this.disposeStatusTimer();
    // Asked here as well because a listener of the event just sent, or a direct caller, can get
    // this far after a logout; a timer made then would outlive the session.
    if (this.uninitialized || unwatchedStatuses.has(userSubscription.status) || !this.isStatusCheckEnabled) {
      Log.debug(TAG, 'scheduleSubscriptionStatusChangeTimer: no timer setting required');
      return;
    }
    // The setting is in seconds and the timer wants milliseconds: 300 becomes 300,000.
    this.statusTimer = new SubscriptionStatusChangeTimer({
      userSubscription,
      interval: this.configuration.validateActiveSubscriptionDelay * DateUtils.msInSec,
      onTimerStarted: () => this.events.notify(SubscriptionEvent.SubscriptionStatusTimerStarted),
      onStatusChanged: status => {
        Log.info(TAG, `Main subscription status changed to ${status}`);
        // The recheck disposes this very timer before the callback returns, since it runs
        // synchronously up to its first wait. A change from active to grace period needs no
        // recheck, as both let the customer in.
        if (!validStatuses.has(status)) this.recheckSubscriptionStatus();
      },
      onEndTimeChanged: endTime => Log.info(TAG, `Main subscription end time changed to ${endTime}`),
    });
  }

  private disposeStatusTimer(): void {
    this.statusTimer?.dispose();
    this.statusTimer = undefined;
  }

  /** Until there is an answer: without one nobody watches the subscription. */
  private readonly recheckSubscriptionStatus = (): void => {
    this.checkSubscriptionStatus(
      ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired,
    ).catch((error: unknown) => {
      Log.warn(TAG, 'Checking the main subscription status again failed', error);
      // An error that does not pass ends the attempts, and the customer keeps the access he has.
      if (!this.uninitialized && isPassingError(error))
        this.reattempts.schedule(this.recheckSubscriptionStatus);
    });
  };

  /** The customer asks to go on without a subscription. */
  accessWithoutActiveSubscription(): void {
    // Where blocking is configured the request is answered with a new check, which asks for the
    // renewal again if nothing has changed.
    if (this.configuration.isBlockingWithoutSubsriptionEnabled) {
      Log.debug(TAG, 'accessWithoutActiveSubscription: access not allowed by configuration');
      this.recheckSubscriptionStatus();
      return;
    }
    Log.debug(TAG, 'accessWithoutActiveSubscription: access allowed');
    this.disposeStatusTimer();
    this.events.notify(SubscriptionEvent.SubscriptionStatusValid);
  }

  reportPotentialMainSubscriptionChange(): void {
    Log.info(TAG, 'Potential main subscription change reported, scheduling status check');
    // Does nothing while no timer is running.
    void this.statusTimer?.suspectChange();
  }

  reportMainSubscriptionUnsubscribed(): void {
    Log.info(TAG, 'Main subscription unsubscribed, disposing timer and notifying about required renew');
    this.disposeStatusTimer();
    this.events.notify(SubscriptionEvent.RenewSubscriptionRequired);
  }

  /** The next `checkIfSubscriptionStatusChanged` then asks the back office. */
  expectChange(): void {
    this.mainSubscriptionStatusCheckNeeded = true;
  }

  checkIfSubscriptionStatusChanged(): void {
    if (!this.mainSubscriptionStatusCheckNeeded) return;
    // Cleared before the check, so that a second call does not ask again for the same change.
    this.mainSubscriptionStatusCheckNeeded = false;
    this.recheckSubscriptionStatus();
  }
}
