/*
 * Draws the card purchase one step at a time: loading, choosing a card, adding one, removing one,
 * or an error. useCreditCardPurchase holds the step, the cards and the selection, and the popups
 * here report back to it. Adding and removing return to the list of cards, while paying is left to
 * the hook. Errors are turned into texts only when they are shown.
 */
import type {TFunction} from 'i18next';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, type ErrorPopupData} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {Card} from '@/mw/model/commerce/CustomerPaymentMethod';
import type {ReturnPolicy} from '@/mw/model/commerce/OfferObject';
import {StripeError} from '@/mw/model/commerce/StripeError';
import {mw} from '@/mw/mw';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {hasPaymentKits} from '@/platform/payments/kits';
import {formatCurrency} from '../../../shared/texts/formatCurrency';
import {getPurchaseErrorMessage, getStripeErrorMessage} from '../../../shared/texts/paymentErrors';
import {SubscriptionPurchaseNotAllowedPopup} from '../SubscriptionPurchaseNotAllowedPopup';
import {AddPaymentMethodPopup} from './AddPaymentMethodPopup';
import {ChangePaymentMethodPopup} from './ChangePaymentMethodPopup';
import {RemovePaymentMethodPopup} from './RemovePaymentMethodPopup';
import {
  CreditCardPurchaseStep,
  useCreditCardPurchase,
  type CreditCardPurchaseProps,
} from './useCreditCardPurchase';

interface Props extends CreditCardPurchaseProps {
  /**
   * Counts as true when left out; false hides the remove button by leaving its label undefined.
   */
  showRemoveCardAction?: boolean | undefined;
  returnPolicy?: ReturnPolicy | undefined;
}

const Step = CreditCardPurchaseStep;

/**
 * Picks the texts for the error popup. A StripeError gets its own title and message; for other
 * errors the popup is given the error, if it is one of the app's own, and a message.
 */
function getErrorTexts(error: unknown, card: Card | undefined, t: TFunction): ErrorPopupData {
  if (error instanceof StripeError)
    return {title: t('payments.dialog.error.noAuthorization'), message: getStripeErrorMessage(t, error)};
  // Error here is the app's class, which hides the global one, so a plain JavaScript error leaves
  // mwError undefined and gets the general purchase message.
  const mwError = error instanceof Error ? error : undefined;
  // A card still in use by a subscription is named by its last four digits, so the customer knows
  // which one cannot be removed. The digits come from the card selected at that moment.
  const message =
    mwError?.type === ErrorType.PaymentMethodAssociatedWithSubscription
      ? t('payments.error.paymentMethodAssociatedWithSubscription', {
          lastFourDigits: card?.displayData.lastFourDigits,
        })
      : getPurchaseErrorMessage(error, t);
  return {mwError, message};
}

/** Buys a plan with a stored card, or finishes the payment of one. */
export function CreditCardPurchaseSubscription(props: Props) {
  const {price, currency, voucher, returnPolicy, showRemoveCardAction = true, onCancel} = props;
  const {t} = useTranslation();
  const flow = useCreditCardPurchase(props);
  const {step, setStep, product, cards, selectedCard, failure, listCards} = flow;
  // Refuses only when Stripe is in use and its kits are missing; other providers go on without
  // them. It stands after the hooks, whose order must not change between renders.
  if (!hasPaymentKits && mw.payment.paymentMethod?.id === PaymentMethodId.Stripe) {
    return <SubscriptionPurchaseNotAllowedPopup visible onClose={onCancel} />;
  }

  // What Stripe renders stays mounted in every step, as a payment may need it while another popup
  // is shown. The charge shows the voucher's amount if there is one: a price of 30 with a voucher
  // amount of 20 reads 20. With no stored cards, adding one shows the order details, is labelled
  // as the purchase, and cancelling it cancels the whole purchase. With one or more cards it just
  // saves the card, and cancelling returns to the list. Removing leads back to the list, also on
  // cancel.
  return (
    <>
      {flow.renderStripe()}
      <FullscreenActivityIndicator visible={step === Step.Loading} />
      {step === Step.ManagePaymentMethods && (
        <ChangePaymentMethodPopup
          visible
          title={t('registration.payment.title')}
          charge={
            product && `${product.name} · ${formatCurrency(voucher?.details.amount ?? price, currency)}`
          }
          cards={cards}
          selectedCard={selectedCard}
          setSelectedCard={flow.selectCard}
          positiveLabel={t('registration.payment.purchase')}
          neutralLabel={showRemoveCardAction ? t('registration.payment.remove') : undefined}
          negativeLabel={t('registration.payment.cancel')}
          onPositive={flow.payWithSelected}
          onNeutral={() => setStep(Step.DeletePaymentMethod)}
          onNegative={onCancel}
          onAddPaymentMethod={() => setStep(Step.AddPaymentMethod)}
        />
      )}
      {step === Step.AddPaymentMethod && product && (
        <AddPaymentMethodPopup
          {...{product, price, currency, voucher, returnPolicy}}
          showOrderDetails={cards.length === 0}
          confirmButtonLabel={t(
            cards.length > 0 ? 'registration.payment.addPopup.saveCard' : 'registration.payment.purchase',
          )}
          onSuccess={flow.onCardAdded}
          onError={flow.onAddingFailed}
          onCancel={cards.length > 0 ? listCards : onCancel}
        />
      )}
      {step === Step.DeletePaymentMethod && selectedCard && (
        <RemovePaymentMethodPopup
          visible
          paymentMethodId={selectedCard.id}
          onRemoved={listCards}
          onCancel={listCards}
          onError={error => flow.showError(error, listCards)}
        />
      )}
      {step === Step.Error && failure && (
        <ErrorPopup
          error={getErrorTexts(failure.error, selectedCard, t)}
          buttonLabel={t(failure.offersRetry ? 'common.tryAgain' : 'common.ok')}
          onClose={flow.closeError}
        />
      )}
    </>
  );
}
