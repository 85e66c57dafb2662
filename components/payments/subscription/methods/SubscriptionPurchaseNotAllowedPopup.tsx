/*
 * Tells the customer that purchasing is not allowed; the owner controls `visible` and has to hide
 * the popup in `onClose`.
 */
import {useTranslation} from 'react-i18next';
import {InfoPopup} from '@/components/kit/popups';

export function SubscriptionPurchaseNotAllowedPopup({
  visible,
  onClose,
}: {
  visible: boolean;
  onClose: () => void;
}) {
  const {t} = useTranslation();
  return (
    <InfoPopup
      visible={visible}
      title={t('common.error')}
      message={t('payments.method.purchasingNotAllowed')}
      onClose={onClose}
    />
  );
}
