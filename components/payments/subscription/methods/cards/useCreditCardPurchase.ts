/*
 * Drives a card purchase as a small state machine that a screen renders by its step. Once the
 * purchase helper has loaded, the plan is fetched, and then a begun payment is resumed, its last
 * error is shown, a free plan is started or the cards are listed. Paying either orders the plan or
 * changes the card of an existing subscription, and ends in a report to onPurchase. Failures pass
 * through the Error step, and each brings the action that follows once the popup is closed.
 */
import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {SubscriptionPaymentStatus, SubscriptionStatus} from '@/foundation/domain';
import {useDisposableCallback, useSafeAwait} from '@/foundation/hooks';
import type {Card, CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {SubscriptionPaymentInfo} from '@/mw/model/commerce/SubscriptionPaymentInfo';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {SubscriptionStartError} from '@/mw/payment/subscription/SubscriptionStartError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {useStartOnce} from '../../../shared/hooks/useStartOnce';
import {useSubscriptionPurchase} from '../../hooks/useSubscriptionPurchase';
import {startFreeSubscription} from '../../hooks/useSubscriptionStart';
import type {SubscriptionPurchaseResult} from '../../result/purchaseResult';
import {closeErrorPopup, type PaidPurchaseProps} from '../purchaseProps';
import {isCard} from './CreditCardTile';

const TAG = 'CreditCardPurchaseSubscription';

/**
 * The hook sets each of these itself except DeletePaymentMethod, which the screen enters through
 * the returned setStep.
 */
export enum CreditCardPurchaseStep {
  Loading,
  AddPaymentMethod,
  ManagePaymentMethods,
  DeletePaymentMethod,
  Error,
}

const Step = CreditCardPurchaseStep;

export interface CreditCardPurchaseProps extends PaidPurchaseProps {
  /** Of a payment that was begun before. */
  paymentInfo?: SubscriptionPaymentInfo | undefined;
  /** Given, the chosen card pays for it and nothing is ordered. */
  userSubscription?: UserSubscriptionObject | undefined;
  /**
   * Counts only along with paymentInfo, and not when that payment still requires an action, since
   * begin checks for this first.
   */
  shouldShowLastPaymentError?: boolean | undefined;
}

interface Failure {
  error: unknown;
  /** Once it has been seen. */
  goOn: () => unknown;
  /**
   * Set by this hook for the last error of an earlier payment, after which the cards are listed
   * for another try.
   */
  offersRetry: boolean;
}

/** The steps from a customer's cards to a paid plan. */
export function useCreditCardPurchase(props: CreditCardPurchaseProps) {
  const {subscriptionId, productId, price, currency, voucher, paymentInfo, userSubscription} = props;
  const safeAwait = useSafeAwait();
  const report = useDisposableCallback(props.onPurchase);
  const cancel = useDisposableCallback(props.onCancel);
  const [step, setStep] = useState(Step.Loading);
  const [product, setProduct] = useState<ProductObject>();
  const [cards, setCards] = useState<Card[]>([]);
  const [selectedId, setSelectedId] = useState<number>();
  const [failure, setFailure] = useState<Failure>();
  // Falls back to the first card when the chosen id is gone, for example after a removal, and is
  // undefined only when there are no cards.
  const selectedCard = cards.find(({id}) => id === selectedId) ?? cards[0];

  const showError = (error: unknown, goOn: () => unknown, offersRetry = false) => {
    setFailure({error, goOn, offersRetry});
    setStep(Step.Error);
  };
  // Builds a rejection handler that logs and then shows the error, so that a promise chain can
  // name its message and its way on in one place.
  const failing = (message: string, goOn: () => unknown) => (error: unknown) => {
    Log.error(TAG, message, describeError(error));
    showError(error, goOn);
  };
  // Tells the parent that the user has already seen the error, so that it need not be shown again.
  const reportShownError = (more?: Partial<SubscriptionPurchaseResult>) =>
    report({subscriptionStatus: SubscriptionStatus.Error, errorWasShown: true, ...more});
  const purchase = useSubscriptionPurchase({onInitializationError: error => showError(error, cancel)});

  /** Chooses the card that has just been added. */
  const listCards = () => {
    // Compares with the cards of the render that made this closure, before the reload. With ids 1
    // and 2 known and 1, 2 and 3 loaded, 3 is new. On a first load nothing is known, and without
    // the length check each card would count as new.
    const isNew = ({id}: Card) => cards.length > 0 && !cards.some(card => card.id === id);
    setStep(Step.Loading);
    return safeAwait(mw.payment.getCustomerCreditCards()).then(
      methods => {
        const listed = methods.filter(isCard);
        setCards(listed);
        // A new card wins, then the earlier choice if it is still listed, then the first card. An
        // empty list leaves the id undefined.
        setSelectedId(id => (listed.find(isNew) ?? listed.find(card => card.id === id) ?? listed[0])?.id);
        setStep(listed.length > 0 ? Step.ManagePaymentMethods : Step.AddPaymentMethod);
      },
      failing('Error loading cards:', cancel),
    );
  };

  // Single flight, as a second press must not order twice. Takes any payment method and not just a
  // Card, because onCardAdded may pass on a method from the general list.
  const [pay] = useSingleFlight(async (customerPaymentMethod: CustomerPaymentMethod) => {
    const customerPaymentMethodType = customerPaymentMethod.type;
    // A function, so that no order is created when an existing subscription merely changes its
    // card. The order is awaited before startSubscription is called, and a refused order lands in
    // the same catch.
    const order = async () =>
      purchase.startSubscription({
        customerPaymentMethod,
        voucher,
        order: await mw.payment.createOrder({productId, offeredPrice: price, currency}),
      });
    setStep(Step.Loading);
    try {
      const {subscriptionStatus, userSubscriptionId} = await (userSubscription
        ? purchase.changeSubscriptionPaymentMethod({
            userSubscriptionId: userSubscription.id,
            customerPaymentMethod,
          })
        : order());
      report({subscriptionStatus, userSubscriptionId, customerPaymentMethodType});
    } catch (error) {
      // A payment already under way is a result and not a failure. It is reported as
      // CreationInProgress, without an error popup that would invite a second payment.
      if (isBeingPaid(error))
        return report({
          subscriptionStatus: SubscriptionStatus.CreationInProgress,
          customerPaymentMethodType,
        });
      // A start that fails after the order carries the subscription id in that order. If the order
      // itself failed, the id is that of the existing subscription, or undefined for a new one.
      const userSubscriptionId =
        error instanceof SubscriptionStartError ? error.order.userSubscriptionId : userSubscription?.id;
      const message = userSubscription
        ? `Error changing payment method of user subscription with id ${userSubscription.id}`
        : 'Error starting subscription:';
      // The parent hears of the failure when the popup is closed, not when the error occurs.
      failing(message, () => reportShownError({userSubscriptionId, customerPaymentMethodType}))(error);
    }
  });

  // Chooses the way in. The order of the checks matters: a payment that requires an action is
  // confirmed before its last error is considered, and the price is looked at last.
  const begin = () => {
    if (paymentInfo?.extraParameters.paymentStatus === SubscriptionPaymentStatus.RequiresAction) {
      const {userSubscriptionId, customerPaymentMethodType} = paymentInfo;
      return purchase
        .confirmResumedPayment(paymentInfo)
        .then(
          subscriptionStatus => report({subscriptionStatus, userSubscriptionId, customerPaymentMethodType}),
          failing('Error confirming resumed payment:', listCards),
        );
    }
    if (paymentInfo && props.shouldShowLastPaymentError) {
      return safeAwait(purchase.getLastPaymentError(paymentInfo)).then(
        error => {
          Log.debug(TAG, 'Got last payment error', error && describeError(error));
          // No stored error means there is nothing to explain, so the cards are listed at once.
          return error ? showError(error, listCards, true) : listCards();
        },
        failing('Error retrieving last payment error', listCards),
      );
    }
    // With a code, what is begun may cost nothing at first.
    if (price !== 0 || userSubscription) return listCards();
    // Reached with a price of 0 and no existing subscription. No card is asked for, and the report
    // says so through withoutPaymentDetails.
    return startFreeSubscription(productId, currency).then(
      ({subscriptionStatus, userSubscriptionId}) =>
        report({subscriptionStatus, userSubscriptionId, withoutPaymentDetails: true}),
      failing('Error starting free subscription', cancel),
    );
  };

  // The key joins the plan with the payment being resumed: 'main' and 'family' without paymentInfo
  // give 'main,family,'. The last argument holds the start back while the purchase helper loads,
  // since begin may confirm a payment through it.
  useStartOnce(
    [subscriptionId, productId, paymentInfo?.userSubscriptionId].join(),
    () => {
      setStep(Step.Loading);
      return safeAwait(mw.subscriptions.getSubscriptionPlanById(subscriptionId, productId)).then(
        plan => {
          setProduct(plan);
          return begin();
        },
        failing(`loadProduct: error loading product with id ${productId}`, cancel),
      );
    },
    !purchase.loading,
  );

  return {
    step,
    setStep,
    product,
    cards,
    selectedCard,
    // Keeps the id alone, so that selectedCard is looked up in the latest list after a reload.
    selectCard: ({id}: Card) => setSelectedId(id),
    failure,
    showError,
    listCards,
    renderStripe: purchase.render,
    payWithSelected: () => (selectedCard ? pay(selectedCard) : Log.error(TAG, 'Credit card is not selected')),
    /** The button of a first card has said "Purchase". */
    onCardAdded: () => {
      // With cards already known, the reload selects the new one and the user still confirms the
      // payment. Only a first card is paid with directly, and only if it is the sole method
      // returned; none or several lead to the list.
      if (cards.length > 0) return listCards();
      setStep(Step.Loading);
      return safeAwait(mw.payment.getCustomerPaymentMethods()).then(
        ([only, ...others]) => (only && others.length === 0 ? pay(only) : listCards()),
        failing('Error loading payment methods:', cancel),
      );
    },
    // With Hyp, closing the error ends the purchase with an error report; with other methods it
    // leads back to the form.
    onAddingFailed: (error: unknown) =>
      showError(
        error,
        mw.payment.paymentMethod?.id === PaymentMethodId.Hyp
          ? () => reportShownError()
          : () => setStep(Step.AddPaymentMethod),
      ),
    // Clears the failure and shows Loading before the follow-up runs, because that may set a step
    // of its own which must not be overwritten. After an MWOrderError with onErrorPopupClose
    // given, goOn is skipped and Loading stays until the parent acts.
    closeError: () => {
      if (!failure) return;
      setFailure(undefined);
      setStep(Step.Loading);
      closeErrorPopup(failure.error, props.onErrorPopupClose, failure.goOn);
    },
  };
}
