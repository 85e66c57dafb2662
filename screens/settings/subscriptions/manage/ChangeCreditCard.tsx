/*
 * Lets the customer pick or add a card and makes it the one that pays for the subscription, or
 * retries the payment with the current card. Loaded cards lead to the choice, an empty list
 * straight to adding one. A change runs through assignPaymentMethod and, if the answer requires
 * action, through a Stripe confirmation; a retry goes to that confirmation directly. Each outcome
 * is put into result and shown in the Result step, whose notice leads back to the tile.
 */
import type {TFunction} from 'i18next';
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {popupReversedActions} from '@/components/kit/popups';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {useStartOnce} from '@/components/payments/shared/hooks/useStartOnce';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {getStripeErrorMessage} from '@/components/payments/shared/texts/paymentErrors';
import {AddCreditCardPopup} from '@/components/payments/subscription/addMethod/AddCreditCardPopup';
import {ChangePaymentMethodPopup} from '@/components/payments/subscription/methods/cards/ChangePaymentMethodPopup';
import {isCard} from '@/components/payments/subscription/methods/cards/CreditCardTile';
import {StripeWithoutUi} from '@/components/payments/subscription/methods/stripe/StripeWithoutUi';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {PaymentUpdateStatus} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {isBeingPaid} from '@/mw/payment/paymentOutcome';
import {confirmHeldPayment} from '@/mw/payment/subscription/confirmHeldPayment';
import type {StripeWithoutUiHandle} from '@/mw/payment/subscription/StripeWithoutUiHandle';
import {assignPaymentMethod} from '@/mw/payment/subscription/subscriptionPurchase';
import {ChangeWaitingPopup, ConfirmChangePopup, type ChangeResult} from './changeMethodPopups';
import {
  ChangePaymentMethodStatus,
  getMessageForResponseStatus,
  mapPaymentStatusToChangePaymentMethodStatus,
} from './ChangePaymentMethodStatus';
import type {WizardFlowProps} from './wizardTypes';

const TAG = 'ChangePaymentMethod';

/**
 * Loading covers two waits: reading the cards and carrying out a change.
 */
export enum ChangeCreditCardStep {
  Loading,
  ChooseCard,
  AddPaymentMethod,
  ConfirmChange,
  Result,
}

const Step = ChangeCreditCardStep;

/**
 * The order counts: a StripeError gets its own title and text before the general branch could show
 * its raw message. A payment already under way is not presented as a failure. Other errors show
 * their own message, or the general text if they have none.
 */
function describeFailure(error: unknown, t: TFunction): ChangeResult {
  if (error instanceof StripeError)
    return {title: t('payments.dialog.error.noAuthorization'), message: getStripeErrorMessage(t, error)};
  if (isBeingPaid(error)) return {message: t('payments.paymentIsBeingProcessed')};
  return {
    message: (error instanceof globalThis.Error && error.message) || t('payments.method.unexpectedError'),
  };
}

/** Lets another of the customer's cards pay for a subscription. */
export function ChangeCreditCard({
  userSubscription,
  retryPaymentEnabled,
  stripeApiKey,
  closeWizard,
  backToUserSubscriptionTile,
  onChangePaymentMethodResult,
}: WizardFlowProps) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  // Filled by StripeWithoutUi, which is rendered in every step so that the client does not go away
  // between choosing a card and authenticating it.
  const stripe = useRef<StripeWithoutUiHandle>(null);
  const [step, setStep] = useState(Step.Loading);
  const [cards, setCards] = useState<Card[]>([]);
  const [selected, setSelected] = useState<Card>();
  const [result, setResult] = useState<ChangeResult>();
  const currentCardId = userSubscription.paymentInfo?.customerPaymentMethodId;
  // With retry enabled and card A paying now, selecting A is a retry, while selecting B is an
  // ordinary change.
  const isRetry = retryPaymentEnabled && selected !== undefined && selected.id === currentCardId;

  // May be called again during one change; the later result replaces the earlier one in the same
  // notice.
  const showResult = (shown: ChangeResult) => {
    setResult(shown);
    setStep(Step.Result);
  };
  // Runs at the start and again after a card was added, so the new card comes from the server's
  // list. Entries that are not cards are dropped first: a list holding nothing else counts as
  // empty and opens the form for adding one.
  const loadCards = async () => {
    setStep(Step.Loading);
    try {
      const listed = (await safeAwait(mw.payment.getCustomerCreditCards())).filter(isCard);
      setCards(listed);
      setStep(listed.length > 0 ? Step.ChooseCard : Step.AddPaymentMethod);
    } catch (error) {
      Log.error(TAG, 'Something went wrong while loading cards:', describeError(error));
      showResult(describeFailure(error, t));
    }
  };
  useStartOnce(userSubscription.id, loadCards);

  // Shows its own result and does not reject, so change can pass the returned status on as final.
  // A missing client throws inside the try and ends as Error like a declined confirmation, whereas
  // a payment already being paid ends as Processing.
  const authenticate = async (card: Card): Promise<ChangePaymentMethodStatus> => {
    try {
      const client = stripe.current;
      if (!client) throw new Error(ErrorType.NotSupported, 'Confirm card payment is not supported');
      await safeAwait(confirmHeldPayment(client, userSubscription.id, card));
      showResult({message: t('payments.method.authorizationProcedureFinished')});
      return ChangePaymentMethodStatus.Success;
    } catch (error) {
      if (isBeingPaid(error)) {
        showResult({message: t('payments.method.isBeingProcessed')});
        return ChangePaymentMethodStatus.Processing;
      }
      Log.error(TAG, 'Something went wrong while changing a payment method', describeError(error));
      showResult(describeFailure(error, t));
      return ChangePaymentMethodStatus.Error;
    }
  };

  // Single flight keeps a second press from starting another change while one is running.
  const [change] = useSingleFlight(async (card: Card) => {
    setStep(Step.Loading);
    try {
      // A retry has nothing to assign, as the card already belongs to the subscription.
      // RequiresAction stands in for the answer and sends it on to authenticate.
      const answer = isRetry
        ? PaymentUpdateStatus.RequiresAction
        : await safeAwait(assignPaymentMethod(userSubscription.id, card.id));
      const status = mapPaymentStatusToChangePaymentMethodStatus(answer);
      // Shown before authenticating, so the customer reads that the authorization has to be
      // continued while it runs; authenticate then puts its outcome in place of this text.
      showResult({message: getMessageForResponseStatus({status, t})});
      const finalStatus =
        status === ChangePaymentMethodStatus.RequiresAction ? await authenticate(card) : status;
      // The host hears the final status and not the interim RequiresAction: Assigned is reported
      // as Success at once, RequiresAction as whatever authenticate returns.
      onChangePaymentMethodResult?.(finalStatus, card);
    } catch (error) {
      showResult(describeFailure(error, t));
    }
  });
  // Without any cards the choice would be empty, so cancelling closes the wizard instead.
  const backToCards = () => (cards.length > 0 ? setStep(Step.ChooseCard) : closeWizard());

  // Pressing the current card has no effect unless a retry is enabled, since changing to the same
  // card would change nothing. A retry starts straight from the list; a different card has to be
  // confirmed first.
  return (
    <>
      <StripeWithoutUi ref={stripe} publishableKey={stripeApiKey} />
      {step === Step.Loading && (
        <ChangeWaitingPopup
          text={t(selected ? 'payments.method.changing' : 'payments.method.loadingPaymentMethods')}
          onCancel={closeWizard}
        />
      )}
      {step === Step.ChooseCard && (
        <ChangePaymentMethodPopup
          visible
          cards={cards}
          currentCardId={currentCardId}
          selectedCard={selected}
          setSelectedCard={card => (retryPaymentEnabled || card.id !== currentCardId) && setSelected(card)}
          positiveLabel={t(isRetry ? 'common.retry' : 'common.confirm')}
          positiveButtonDisabled={!selected}
          onPositive={() => selected && (isRetry ? change(selected) : setStep(Step.ConfirmChange))}
          onNegative={backToUserSubscriptionTile}
          onAddPaymentMethod={() => setStep(Step.AddPaymentMethod)}
        />
      )}
      {step === Step.AddPaymentMethod && (
        <AddCreditCardPopup
          visible
          onSuccess={loadCards}
          onError={() => showResult({message: t('payments.method.unexpectedError')})}
          onCancel={backToCards}
        />
      )}
      {step === Step.ConfirmChange && selected && (
        <ConfirmChangePopup
          actions={popupReversedActions}
          onConfirm={() => change(selected)}
          onCancel={backToCards}
        />
      )}
      {step === Step.Result && <NoticePopup {...result} onClose={backToUserSubscriptionTile} />}
    </>
  );
}
