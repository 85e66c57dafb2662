/*
 * Pairs the card reload that follows a successful addition with the error popup state for a failed
 * one.
 */
import {useErrorPopup} from '@/components/kit/popups';

export function useAddPaymentMethod({updateCards}: {updateCards: () => void}) {
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  return {
    onAddPaymentMethod: updateCards,
    addingError: error,
    showAddingError: showError,
    onAddingErrorClose: onCloseErrorPopup,
  };
}
