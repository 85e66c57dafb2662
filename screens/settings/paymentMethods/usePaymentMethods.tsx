/*
 * Gathers everything the payment methods screens show: it reads the cards, holds the delete mode
 * and the open popup, and joins the hooks for going back, removing and adding. The results come
 * back as list props, a menu element, a popups element and a back handler, which each layout
 * places where it likes. `deleteMode` is the shared switch: the menu turns it on, while cancel,
 * back or a finished removal turns it off.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {ErrorPopup, MessagePopup} from '@/components/kit/popups';
import {DeleteSelectionMenu, DeleteSelectionMenuActionKey as Key} from '@/components/kit/selection';
import {AddCreditCardPopup} from '@/components/payments/subscription/addMethod/AddCreditCardPopup';
import {Log} from '@/foundation/core/log';
import {useChangeEffect} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {useAddPaymentMethod} from './useAddPaymentMethod';
import {usePaymentsBackHandler} from './usePaymentsBackHandler';
import {onlyCards, useRemoveFlow} from './useRemoveFlow';

/** The customer's cards with their menu and popups, for either layout. */
export function usePaymentMethods(tag: string, navigators: {subscriptions: () => void} | undefined) {
  const {t} = useTranslation();
  const [deleteMode, setDeleteMode] = useState(false);
  // One value for both popups, so the confirmation and the card form can't be open together.
  const [popup, setPopup] = useState<'confirm' | 'add'>();
  const stopDeleteMode = () => setDeleteMode(false);
  const closePopup = () => setPopup(undefined);

  const stored = useScreenData(async () => onlyCards(await mw.payment.getCustomerCreditCards()));
  const updateCards = () => void stored.reload();
  // Leaving delete mode reads the cards again. A removal ends by leaving that mode too, so this is
  // also how removed cards disappear from the list.
  useChangeEffect(() => {
    if (!deleteMode) updateCards();
  }, [deleteMode]);

  const goBack = usePaymentsBackHandler({navigators, deleteMode, setDeleteModeOff: stopDeleteMode});
  const removal = useRemoveFlow({deleteMode, stopDeleteMode, tag});
  const adding = useAddPaymentMethod({updateCards});

  // `loading` covers three waits: for the stored cards, for the removable ones and for a running
  // removal.
  const list = {
    deleteMode,
    cards: stored.data,
    removableCards: removal.removableCards,
    loading: stored.isLoading || removal.removableCardsLoading || removal.removingCards,
    hasFailed: stored.error !== undefined,
    deleteSelection: removal.deleteSelection,
    onCardInteraction: removal.onCardInteraction,
    onAddPaymentMethod: () => setPopup('add'),
  };
  // During a removal the menu falls back to its closed form although `deleteMode` is still on, so
  // neither cancel nor a second delete can be pressed meanwhile.
  const menu = (
    <DeleteSelectionMenu
      actions={deleteMode && !removal.removingCards ? [Key.Cancel, Key.Delete] : [Key.OpenMenu]}
      onOpenMenuPress={() => {
        Log.debug(tag, 'Showing selection menu');
        setDeleteMode(true);
      }}
      onCancelPress={() => {
        Log.debug(tag, 'Hiding selection menu');
        stopDeleteMode();
      }}
      onDeletePress={() => {
        Log.debug(tag, 'Showing delete confirmation popup');
        // With nothing selected the press has no effect, so the removal isn't started with an
        // empty list of ids.
        if (removal.deleteSelection.hasSelected()) setPopup('confirm');
      }}
    />
  );
  const popups = (
    <>
      <MessagePopup
        visible={popup === 'confirm'}
        message={t('payments.method.confirmRemoveSelected')}
        containerStyle={{minHeight: isPhone ? 300 : 200}}
        positiveLabel={t('common.ok')}
        negativeLabel={t('common.cancel')}
        onClose={closePopup}
        onNegative={closePopup}
        onPositive={() => void removal.removeSelectedCards()}
      />
      <AddCreditCardPopup
        visible={popup === 'add'}
        onCancel={closePopup}
        onSuccess={() => {
          // The form closes before the reload starts, and the new card shows up once the reload
          // has finished.
          closePopup();
          adding.onAddPaymentMethod();
        }}
        onError={() => {
          closePopup();
          adding.showAddingError(t('payments.method.unexpectedError'));
        }}
      />
      <ErrorPopup error={removal.removalError} onClose={removal.onRemovalErrorClose} />
      <ErrorPopup error={adding.addingError} onClose={adding.onAddingErrorClose} />
    </>
  );
  return {list, menu, popups, goBack};
}
