/*
 * Asks whether the card form should really be closed. Dismissing the popup counts as a no, so the
 * form is given up only by pressing the positive button. Visibility is left to the owner.
 */
import {useTranslation} from 'react-i18next';
import {MessagePopup} from '@/components/kit/popups';

const prefix = 'payments.method.closeCreditCardFormConfirmationPopup';

export function CloseCreditCardFormConfirmationPopup({
  visible,
  onConfirm,
  onCancel,
}: {
  visible: boolean;
  onConfirm: () => void;
  onCancel: () => void;
}) {
  const {t} = useTranslation();
  return (
    <MessagePopup
      visible={visible}
      title={t(`${prefix}.title`)}
      message={t(`${prefix}.message`)}
      positiveLabel={t(`${prefix}.yes`)}
      negativeLabel={t(`${prefix}.no`)}
      onPositive={onConfirm}
      onNegative={onCancel}
      onModalClose={onCancel}
    />
  );
}
