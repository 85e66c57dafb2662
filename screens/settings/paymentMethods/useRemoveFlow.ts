/*
 * Runs the removal of cards: entering delete mode fetches the cards that may be removed,
 * interactions toggle them in a selection, and a confirmed removal sends the selected ids. Success
 * and failure both end by leaving delete mode, and the effect's cleanup then drops the fetched
 * cards and the selection.
 */
import {useEffect, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useErrorPopup} from '@/components/kit/popups';
import {Selection} from '@/components/kit/selection';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {withMessage} from '@/components/settings/EditResult';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {Card, CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {mw} from '@/mw/mw';

export const onlyCards = (methods: readonly CustomerPaymentMethod[]) =>
  methods.filter(method => 'displayData' in method);

interface Options {
  deleteMode: boolean;
  stopDeleteMode: () => void;
  tag: string;
}

export function useRemoveFlow({deleteMode, stopDeleteMode, tag}: Options) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error: removalError, showError, onCloseErrorPopup: onRemovalErrorClose} = useErrorPopup();
  const [deleteSelection, setSelection] = useState(() => new Selection<Card>());
  // Undefined means that the answer is pending. An object without `cards` means that the request
  // failed, which ends the loading state but leaves no card removable.
  const [loaded, setLoaded] = useState<{cards?: Card[]}>();
  const removableCards = loaded?.cards;

  // A change of any dependency fetches again and empties the selection, so `showError` and `t`
  // have to keep their identity between renders.
  useEffect(() => {
    if (!deleteMode) return undefined;
    // Cleared by the cleanup, so an answer that arrives after delete mode has ended can't bring
    // old cards back or open a popup; a late failure is still logged.
    let isLatest = true;
    mw.payment.getRemovableCards().then(
      methods => isLatest && setLoaded({cards: onlyCards(methods)}),
      (failure: unknown) => {
        Log.error(tag, 'Error while fetching removable stripe cards', failure);
        if (!isLatest) return;
        setLoaded({});
        showError(withMessage(failure, t('payments.error.genericMessage')));
      },
    );
    return () => {
      isLatest = false;
      setLoaded(undefined);
      setSelection(new Selection());
    };
  }, [deleteMode, tag, showError, t]);

  const onCardInteraction = (card: Card) => {
    // Cards that are not removable, or not yet known to be, ignore the interaction.
    if (!removableCards?.some(({id}) => id === card.id)) return;
    // React skips the render when state keeps the same reference, hence the clone before the
    // toggle.
    setSelection(now => now.clone().select(card, !now.isSelected(card)));
  };

  const [removeSelectedCards, removingCards] = useSingleFlight(async () => {
    try {
      const ids = deleteSelection.getSelectedItems().map(({id}) => id);
      const failed =
        (await safeAwait(mw.payment.deleteCustomerPaymentMethods(ids)))?.failedPaymentMethods ?? [];
      // Several cards can fail but one error is shown, and the order of `removableCards` decides
      // which. With removable a, b, c and failures c, b, `card` is b and the error is b's. If no
      // failed id is in the list, the first failure's error is used and the last four digits stay
      // blank.
      const card = removableCards?.find(({id}) => failed.some(failure => failure.id === id));
      const error = (failed.find(({id}) => id === card?.id) ?? failed[0])?.error;
      if (error) {
        const isInUse = error.type === ErrorType.PaymentMethodAssociatedWithSubscription;
        const key = isInUse ? 'paymentMethodAssociatedWithSubscription' : 'genericMessage';
        showError(
          withMessage(
            error,
            t(`payments.error.${key}`, {lastFourDigits: card?.displayData.lastFourDigits ?? ''}),
          ),
        );
      }
    } catch (failure) {
      Log.error(tag, 'Error while removing cards', failure);
      showError(withMessage(failure, t('payments.error.genericMessage')));
    }
    // Stands after the `catch` so that a failed removal leaves delete mode as well.
    stopDeleteMode();
  });

  return {
    onCardInteraction,
    deleteSelection,
    removableCards,
    removableCardsLoading: deleteMode && !loaded,
    removeSelectedCards,
    removalError,
    onRemovalErrorClose,
    removingCards,
  };
}
