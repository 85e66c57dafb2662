/*
 * Two popups for changing a payment method, one that asks for a yes and one that waits, with the
 * shape of a result to show. Neither keeps state; what happens next is up to the callbacks.
 */
import {useTranslation} from 'react-i18next';
import type {PopupAction} from '@/components/kit/popups';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {WaitingMessage} from '@/components/payments/shared/WaitingMessage';

/** A text, under a title where the bank has refused. */
export interface ChangeResult {
  title?: string;
  message: string;
}

/**
 * Closing the popup in another way counts as a no: `onNegative` and `onModalClose` both run
 * `onCancel`.
 */
export function ConfirmChangePopup({
  actions,
  onConfirm,
  onCancel,
}: {
  actions: readonly PopupAction[];
  onConfirm: () => void;
  onCancel: () => void;
}) {
  const {t} = useTranslation();
  return (
    <NoticePopup
      message={t('payments.method.confirmChange')}
      actions={actions}
      positiveLabel={t('common.yes')}
      onPositive={onConfirm}
      onNegative={onCancel}
      onModalClose={onCancel}
    />
  );
}

/**
 * The arrow function keeps arguments of the close event away from `onCancel`.
 */
export const ChangeWaitingPopup = ({text, onCancel}: {text: string; onCancel: () => void}) => (
  <SubscriptionPopup onClose={() => onCancel()}>
    <WaitingMessage text={text} />
  </SubscriptionPopup>
);
