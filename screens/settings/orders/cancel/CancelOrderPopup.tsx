/*
 * Walks the user through cancelling one order as a small state machine: a confirmation, a spinner
 * while the request runs, then a success or an error popup. The state only moves forward, so a
 * failed attempt is repeated by closing the popup and opening it anew. Nothing here resets the
 * state, so the owner has to unmount the popup when onClose is called.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ErrorPopup, InfoPopup, MessagePopup} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection/FullscreenActivityIndicator';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useNavigation, useSafeAwait} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {describeError} from '@/mw/payment/describeError';
import {useSettingsNavigators} from '@/screens/settings/navigation';
import {cancelOrder} from './orderActions';

enum CancelOrderPopupState {
  Confirmation,
  CancelInProgress,
  Cancelled,
  Error,
}

interface Closable {
  onClose: () => void;
}

function CancelOrderSuccessPopup({onClose}: Closable) {
  const {t} = useTranslation();
  const navigation = useNavigation();
  const navigators = useSettingsNavigators();
  // The cancelled order's details are left behind: mobile goes one step back, other platforms open
  // the orders list. If the navigation object is missing, only the popup closes.
  const close = () => {
    if (isMobile) navigation?.goBack();
    else navigators?.settingsOrders();
    onClose();
  };
  return <InfoPopup visible message={t('payments.orderDetails.cancelSuccess')} onClose={close} />;
}

function CancelOrderErrorPopup({error, onClose}: Closable & {error: unknown}) {
  const {t} = useTranslation();
  const navigators = useSettingsNavigators();
  const mwError = unknownToMWError(error);
  // The order was no longer in a state that could be cancelled. This picks the message and also
  // decides where closing leads.
  const hasChanged = mwError.type === ErrorType.OrderInvalidState;
  const message = t(
    hasChanged
      ? 'payments.orderDetails.cancelErrorOrderStatusMessage'
      : 'payments.orderDetails.cancelErrorGenericMessage',
  );
  const close = () => {
    // After OrderInvalidState the user stays on the current screen; after other failures the
    // orders list opens.
    if (!hasChanged) navigators?.settingsOrders();
    onClose();
  };
  return (
    <ErrorPopup
      error={{mwError, title: t('payments.orderDetails.cancelErrorTitle'), message}}
      onClose={close}
    />
  );
}

export function CancelOrderPopup({order, onClose}: Closable & {order: OrderObject}) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [state, setState] = useState(CancelOrderPopupState.Confirmation);
  const [error, setError] = useState<unknown>();

  const [cancel] = useSingleFlight(async () => {
    // Set before the request starts, so the spinner takes the place of the confirm button while
    // the order is being cancelled.
    setState(CancelOrderPopupState.CancelInProgress);
    try {
      await safeAwait(cancelOrder(order));
      setState(CancelOrderPopupState.Cancelled);
    } catch (failure) {
      Log.error(
        'CancelOrderPopup',
        `cancelOrder: error canceling order ${order.id}:`,
        describeError(failure),
      );
      // The error goes in before the state, so that no render between the two updates can show the
      // error popup without its error.
      setError(failure);
      setState(CancelOrderPopupState.Error);
    }
  });

  switch (state) {
    case CancelOrderPopupState.Confirmation:
      return (
        <MessagePopup
          visible
          reverseActions
          message={t('payments.orderDetails.cancelConfirmation')}
          positiveLabel={t('common.confirm')}
          negativeLabel={t('common.close')}
          onPositive={() => void cancel()}
          onNegative={onClose}
          onModalClose={onClose}
        />
      );
    case CancelOrderPopupState.CancelInProgress:
      return <FullscreenActivityIndicator visible />;
    case CancelOrderPopupState.Cancelled:
      return <CancelOrderSuccessPopup onClose={onClose} />;
    case CancelOrderPopupState.Error:
      return <CancelOrderErrorPopup error={error} onClose={onClose} />;
  }
}
