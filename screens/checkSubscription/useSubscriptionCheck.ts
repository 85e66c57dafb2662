/*
 * Holds the state of the subscription check and decides which step, overlay and notice come next.
 * A question to the service has two answers: the event RenewSubscriptionRequired says that the
 * customer is still inactive and runs the callback kept in onStillInactive, while a promise that
 * resolves without it leaves the step at Loading. The callback therefore has to be set before the
 * service is asked. The outcomes of purchases, changed payment methods and retries meet in
 * conclude, which chooses between waiting for activation and showing a result.
 */
import {useContext, useRef, useState} from 'react';
import {CheckSubscriptionContext} from '@/components/kit/contexts/CheckSubscriptionContext';
import {logout} from '@/components/kit/profiles/logout';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {useIsMainPlanBeingPaid} from '@/components/payments/subscription/hooks/useOpenPurchases';
import {useSettledPurchase} from '@/components/payments/subscription/hooks/useSettledPurchase';
import {
  PurchaseStatus,
  mapSubscriptionStatusToPurchaseStatus,
  type SubscriptionPurchaseResult,
} from '@/components/payments/subscription/result/purchaseResult';
import type {ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {OrderStatus, PaymentStatus, SubscriptionStatus, UserSubscriptionStatus} from '@/foundation/domain';
import {useChangeEffect, useEventListener, useFunction, useSafeAwait} from '@/foundation/hooks';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import type {BankSlipInfo} from '@/mw/model/commerce/paymentSlips';
import type {SubscriptionPayment} from '@/mw/model/commerce/SubscriptionPayment';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {ReasonForCheckingSubscription, SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import {ChangePaymentMethodStatus} from '@/screens/settings/subscriptions/manage/ChangePaymentMethodStatus';
import {getUserSubscriptionWithFullStatusById} from './status/fullStatus';

const TAG = 'CheckSubscriptionScreen';

export enum CheckSubscriptionStep {
  Loading = 0,
  Restore = 1,
  AwaitActive = 2,
  Result = 3,
  Error = 4,
}
const Step = CheckSubscriptionStep;
const reason = ReasonForCheckingSubscription.RenewSubscriptionAfterStatusChangeRequired;

/**
 * The handler logs and returns undefined, so a read that it catches gives no value instead of
 * rejecting.
 */
const logAs =
  (message: string) =>
  (error: unknown): undefined => {
    Log.error(TAG, message, describeError(error));
  };

/** The steps of the subscription check and all that moves between them. Only the service ends the check. */
export function useSubscriptionCheck() {
  const safeAwait = useSafeAwait();
  const [main, setMain] = useState(useContext(CheckSubscriptionContext).mainSubscription);
  const [step, setStep] = useState(Step.Restore);
  const [overlay, setOverlay] = useState<'purchase' | 'manage'>();
  const [purchased, setPurchased] = useState<{
    userSubscriptionId?: string | undefined;
    bankSlipInfo?: BankSlipInfo | undefined;
    withoutPaymentDetails?: boolean | undefined;
    /** A bill that its buyer takes to the counter or to his bank. */
    isStillToPay?: boolean;
  }>({});
  const [purchaseStatus, setPurchaseStatus] = useState(PurchaseStatus.Error);
  /** The back office has yet to activate what is paid. */
  const [isPaid, setPaid] = useState(false);
  const [paymentMethodType, setPaymentMethodType] = useState<PaymentMethodType>();
  const [pendingPayment, setPendingPayment] = useState<SubscriptionPayment>();
  const [notice, setNotice] = useState<
    'common.unexpectedError' | 'subscription.checkSubscriptionScreen.inactive'
  >();
  // Holds one callback at a time: a newer question replaces that of an older one. It is a ref
  // because the answer may come before the next render.
  const onStillInactive = useRef<() => void>(undefined);
  const isPlanBeingPaid = useIsMainPlanBeingPaid(main);

  const conclude = (status: PurchaseStatus, canAwait = true) => {
    setPurchaseStatus(status);
    // Judged by the step being left: a wait that runs out concludes with InProgress from
    // AwaitActive and counts as paid, while Success from Restore enters the wait and does not yet
    // count.
    setPaid(step === Step.AwaitActive);
    setStep(status === PurchaseStatus.Success && canAwait ? Step.AwaitActive : Step.Result);
  };

  useStartOnce(TAG, async () => {
    Log.debug(TAG, 'main user subscription:', main?.id, main?.status);
    if (!main?.isSuspended()) return;
    const payments =
      (await safeAwait(
        mw.subscriptions
          .getPayments({userSubscriptionId: main.id})
          .catch(logAs('initialize: could not get subscription payments')),
      )) ?? [];
    setPendingPayment(mw.subscriptions.getPendingPayment(payments));
    const full = await safeAwait(
      getUserSubscriptionWithFullStatusById(main.id).catch(
        logAs('initialize: could not get user subscription with full status'),
      ),
    );
    const isPending = payments.some(
      ({status}) => status === PaymentStatus.Pending || status === PaymentStatus.PendingAuthorization,
    );
    // Suspended, yet its payment status is Started and no payment is pending: this is taken as
    // paid and waiting for activation. A failed status read gives undefined and concludes nothing.
    if (
      !isPending &&
      full?.status === UserSubscriptionStatus.Suspended &&
      full.paymentStatus === SubscriptionStatus.Started
    )
      conclude(PurchaseStatus.Success);
  });

  useStartOnce(main, async () => {
    const {customerPaymentMethodId: id, customerPaymentMethodType: type} = main?.paymentInfo ?? {};
    // Oxxo has no stored method to look up.
    const isOxxo = type === PaymentMethodType.Oxxo;
    // Cleared first, so that the type of an earlier subscription does not stand while the method
    // is looked up.
    setPaymentMethodType(isOxxo ? type : undefined);
    if (!id || isOxxo) return;
    const method = await safeAwait(
      mw.payment
        .getCustomerPaymentMethodById(id)
        .catch(logAs('updatePaymentMethodType: could not get subscription payment method')),
    );
    setPaymentMethodType(method?.type);
  });

  useEventListener(
    SubscriptionEvent.RenewSubscriptionRequired,
    () => {
      // One event uses up the callback, so a second does nothing. It is cleared after the call, so
      // a callback that asked the service again at once would lose the one it had just set.
      onStillInactive.current?.();
      onStillInactive.current = undefined;
    },
    mw.subscriptions,
  );

  // The step is the one from the render in which the action began, not Loading, so this goes back
  // to where the customer was.
  const stay = () => {
    setNotice('common.unexpectedError');
    setStep(step);
  };
  // Success sets no step, so Loading stays unless the event moves it. On failure the callback is
  // dropped first, so a late event cannot move the step a second time.
  const leaveBy = (name: string, action: () => Promise<unknown>, ifFailed = stay) => {
    setStep(Step.Loading);
    safeAwait(action()).catch((error: unknown) => {
      logAs(name)(error);
      onStillInactive.current = undefined;
      ifFailed();
    });
  };
  const check = (name: string, ifInactive: () => void, ifFailed?: () => void) => {
    onStillInactive.current = ifInactive;
    leaveBy(
      `${name}: error checking subscription status`,
      () => mw.subscriptions.checkSubscriptionStatus(reason),
      ifFailed,
    );
  };
  const refresh = () =>
    check('refresh', () => {
      setNotice('subscription.checkSubscriptionScreen.inactive');
      setStep(step);
    });

  const payOrRefresh = useFunction(() => {
    const isPaidLater =
      paymentMethodType === PaymentMethodType.Oxxo ||
      (paymentMethodType === PaymentMethodType.BoletoBancario &&
        main?.order.orderStatus !== OrderStatus.Canceled);
    // The order matters. A plan already being paid for comes before the sale, or a second purchase
    // could be opened beside it, and the cases after the sale rely on main being there.
    if (!mw.payment.methodsKnown) check('proceed', stay);
    else if (!mw.payment.paymentsEnabled) refresh();
    else if (isPlanBeingPaid) conclude(PurchaseStatus.InProgress);
    else if (!main) setOverlay('purchase');
    else if (isPaidLater) {
      setPurchased({userSubscriptionId: main.id, isStillToPay: true});
      conclude(PurchaseStatus.InProgress);
    } else if (mw.subscriptions.isUserSubscriptionManageAllowed(main)) setOverlay('manage');
    else refresh();
  });
  const [askHowToPay, isAsking] = useSingleFlight(async () => {
    await safeAwait(mw.payment.loadMethods().catch(logAs('proceed: could not get the payment methods')));
    // Meanwhile another tab may have begun to pay.
    payOrRefresh();
  });

  const tryAgain = async () => {
    const id = purchased.userSubscriptionId;
    let next: typeof overlay = main ? 'manage' : 'purchase';
    // The purchase may have made a subscription other than main, which is to be managed and not
    // bought again. If it cannot be read, next becomes undefined and no overlay opens.
    if (id && id !== main?.id) {
      setStep(Step.Loading);
      const full = await safeAwait(
        getUserSubscriptionWithFullStatusById(id).catch(
          logAs('onTryAgain: could not get the purchased user subscription'),
        ),
      );
      if (full) setMain(full.userSubscription);
      next = full && 'manage';
    }
    setOverlay(next);
    setPurchaseStatus(PurchaseStatus.Error);
    setStep(Step.Restore);
  };

  useChangeEffect(() => {
    // Begun before a reload, or in another tab.
    if (isPlanBeingPaid && step === Step.Restore && !overlay) conclude(PurchaseStatus.InProgress);
  }, [isPlanBeingPaid]);

  // A bill is left out, because it waits for its buyer and its receipt has to stay on the screen.
  const isProcessed =
    step === Step.Result && purchaseStatus === PurchaseStatus.InProgress && !purchased.isStillToPay;
  // Asks without showing Loading and without a catch, so a failed question leaves the result on
  // show and rejects to useSettledPurchase.
  const look = async () => {
    // It waits for something that its buyer has to do, or is for sale again. What is paid lets him in.
    const goOn = () => (purchased.userSubscriptionId ? void tryAgain() : setStep(Step.Restore));
    // For what is paid, an inactive answer changes nothing, so the result stays and the plan is
    // not offered for sale again.
    const ifInactive = isPaid ? doNothing : goOn;
    onStillInactive.current = ifInactive;
    await mw.subscriptions.checkSubscriptionStatus(reason);
    // The same callback still in place means that no event came, so the customer is active. An
    // event would have cleared it and a refresh replaced it, and then the step is not touched.
    if (onStillInactive.current === ifInactive) setStep(Step.Loading);
  };
  useSettledPurchase(isProcessed, isPlanBeingPaid, look, isPaid);

  const onPurchased = (result: SubscriptionPurchaseResult) => {
    const {userSubscriptionId, bankSlipInfo, withoutPaymentDetails, customerPaymentMethodType: type} = result;
    setOverlay(undefined);
    const isStillToPay = result.subscriptionStatus === SubscriptionStatus.CreationIncomplete;
    setPurchased({userSubscriptionId, bankSlipInfo, withoutPaymentDetails, isStillToPay});
    setPaymentMethodType(type);
    // Success leads to the wait if there is an id to poll and the method is not a boleto;
    // otherwise the result is shown at once.
    const status = mapSubscriptionStatusToPurchaseStatus(result.subscriptionStatus, type);
    // Serves for an inactive answer and a failed question alike, so the customer learns how the
    // purchase went and not that the check failed.
    const tellFailure = () => conclude(status);
    // What could not be bought here may be there already, from another tab.
    if (status === PurchaseStatus.Error) check('onPurchased', tellFailure, tellFailure);
    else conclude(status, Boolean(userSubscriptionId) && type !== PaymentMethodType.BoletoBancario);
  };

  const onCancelled = (error?: ErrorType) => {
    // After an error everything stays as it was. Otherwise the plan is forgotten, so a later
    // proceed finds no main and can offer a purchase.
    if (error) return;
    setPurchased({});
    setMain(undefined);
    setOverlay(undefined);
    setPendingPayment(undefined);
    setPurchaseStatus(PurchaseStatus.Error);
    setStep(Step.Restore);
  };

  const onMethodChanged = (status: ChangePaymentMethodStatus, method?: CustomerPaymentMethod) => {
    setPaymentMethodType(method?.type);
    if (status === ChangePaymentMethodStatus.Success) conclude(PurchaseStatus.Success);
    else
      conclude(
        status === ChangePaymentMethodStatus.Processing ? PurchaseStatus.InProgress : PurchaseStatus.Error,
      );
  };

  const onRetried = (error?: globalThis.Error) => {
    // An error may mean that the payment is still under way, and then the result is InProgress and
    // not a failure.
    const failed = isBeingPaid(error) ? PurchaseStatus.InProgress : PurchaseStatus.Error;
    conclude(error ? failed : PurchaseStatus.Success);
  };

  return {
    step: isAsking ? Step.Loading : step,
    setStep,
    main,
    overlay,
    pendingPayment,
    notice,
    result: {
      userSubscriptionId: purchased.userSubscriptionId ?? main?.id,
      bankSlipInfo: purchased.bankSlipInfo,
      withoutPaymentDetails: purchased.withoutPaymentDetails,
      purchaseStatus,
      paymentMethodType,
    },
    proceed: () => (mw.payment.methodsKnown ? payOrRefresh() : void askHowToPay()),
    refresh,
    tryAgain,
    conclude,
    onPurchased,
    onCancelled,
    onMethodChanged,
    onRetried,
    closeOverlay: () => {
      setOverlay(undefined);
      if (overlay !== 'manage' || step !== Step.Restore) return;
      // What is owed may have been paid in another tab.
      const restore = () => setStep(Step.Restore);
      check('closeOverlay', restore, restore);
    },
    hideNotice: () => setNotice(undefined),
    // Asks the service first, as the customer may be active by now. An inactive answer goes back
    // to Restore; a failed question returns to the current step with a notice.
    startBrowsing: () => check('onStartBrowsing', () => setStep(Step.Restore)),
    browseCatalog: () => {
      setStep(Step.Loading);
      mw.subscriptions.accessWithoutActiveSubscription();
    },
    // Stays at Loading once signed out; a failure goes back to the current step with a notice.
    signOut: () => leaveBy('onLogout: error signing out', () => logout()),
  };
}
