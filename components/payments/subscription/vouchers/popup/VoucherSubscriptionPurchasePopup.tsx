/*
 * Confirms the start of a gifted plan by putting the gift's code behind the buttons of the shared
 * payment popup. Pressing the positive button runs `onPurchase`; success is left to the owner, who
 * closes the popup, and a failure is logged and shown as the refusal text.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {PopupAction} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {describeVoucherError} from '@/mw/payment/describeError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {getVoucherApplicationErrorMessage} from '../../../shared/texts/voucherTexts';
import {getPaymentActions} from '../../addMethod/sortAddPaymentMethodPopupActions';
import {
  SubscriptionPaymentPopup,
  type SubscriptionPaymentPopupProps,
} from '../../plans/SubscriptionPaymentPopup';

interface Props extends SubscriptionPaymentPopupProps {
  voucher: ProductVoucherInfo;
  /**
   * Must reject on failure, as that is the only sign by which the refusal is shown.
   */
  onPurchase: (code: string) => Promise<unknown>;
}

/** Shows a gifted plan and starts it. After a failure it says why, and can be tried again. */
export function VoucherSubscriptionPurchasePopup({onPurchase, ...props}: Props) {
  const {t} = useTranslation();
  const [refusal, setRefusal] = useState('');
  // The error is caught inside the action, so the busy state ends normally and the button can be
  // pressed again.
  const [purchase, busy] = useSingleFlight(async () => {
    try {
      await onPurchase(props.voucher.code);
    } catch (error) {
      Log.error(
        'VoucherSubscriptionPurchasePopup',
        'Error starting subscription',
        describeVoucherError(error),
      );
      setRefusal(getVoucherApplicationErrorMessage(error, t));
    }
  });
  // While busy, the negative button is disabled and the modal can't be closed. The loading flags
  // are mapped from the menu's own actions, so the spinner stays on the positive button in
  // whatever order they come.
  const menu = getPaymentActions({negativeDisabled: busy});
  return (
    <SubscriptionPaymentPopup
      {...props}
      {...menu}
      menuButtonLoading={menu.actions.map(action => busy && action === PopupAction.POSITIVE)}
      positiveLabel={t('subscription.purchase.popup.purchase')}
      negativeLabel={t('subscription.purchase.popup.cancel')}
      onPositive={purchase}
      onModalClose={busy ? undefined : props.onCancel}
      voucherRefusal={refusal}
    />
  );
}
