import {useTranslation} from 'react-i18next';
import {PopupAction} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {describeVoucherError} from '@/mw/payment/describeError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {getPaymentActions} from '../../addMethod/sortAddPaymentMethodPopupActions';
import {
  SubscriptionPaymentPopup,
  type SubscriptionPaymentPopupProps,
} from '../../plans/SubscriptionPaymentPopup';

interface Props extends SubscriptionPaymentPopupProps {
  voucher: ProductVoucherInfo;
  onPurchase: (code: string) => Promise<unknown>;
}

/** Shows a gifted plan and starts it. After a failure it stands as before. */
export function VoucherSubscriptionPurchasePopup({onPurchase, ...props}: Props) {
  const {t} = useTranslation();
  const [purchase, busy] = useSingleFlight(() =>
    onPurchase(props.voucher.code).catch((error: unknown) =>
      Log.error(
        'VoucherSubscriptionPurchasePopup',
        'Error starting subscription',
        describeVoucherError(error),
      ),
    ),
  );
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
    />
  );
}
