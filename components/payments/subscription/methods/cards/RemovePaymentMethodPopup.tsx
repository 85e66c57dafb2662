/*
 * Asks whether a stored payment method should be removed, deletes it on a yes and tells the parent
 * how that went. The question gives way to a fullscreen indicator while the deletion runs. The
 * parent owns visible, so it has to lower it in its callbacks to keep the question from showing
 * again.
 */
import {useTranslation} from 'react-i18next';
import {PopupAction, popupDefaultActions} from '@/components/kit/popups';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {unknownToError} from '@/mw/payment/unknownToError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';

interface Props {
  visible: boolean;
  paymentMethodId: number;
  onRemoved: () => void;
  onCancel: () => void;
  onError: (error: globalThis.Error) => void;
}

export function RemovePaymentMethodPopup({visible, paymentMethodId, onRemoved, onCancel, onError}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [remove, isRemoving] = useSingleFlight(async () => {
    try {
      // One id is sent, so the first entry of failedPaymentMethods is the one that matters. An
      // answer without that list falls back to an empty array and counts as removed.
      const [failed] =
        (await safeAwait(mw.payment.deleteCustomerPaymentMethods([paymentMethodId])))?.failedPaymentMethods ??
        [];
      if (failed) onError(failed.error);
      else onRemoved();
    } catch (error) {
      // Reached when the call itself is rejected, unlike a refusal listed in the answer, which
      // carries its own error.
      onError(unknownToError(error, `Unable to remove customer payment method ${paymentMethodId}`));
    }
  });
  return (
    <>
      <SubscriptionPopup
        visible={visible && !isRemoving}
        title={t('registration.payment.removeMessage')}
        actions={popupDefaultActions}
        highlightedAction={PopupAction.NEUTRAL}
        onPositive={remove}
        onNegative={onCancel}
        onModalClose={onCancel}
      />
      <FullscreenActivityIndicator visible={isRemoving} />
    </>
  );
}
