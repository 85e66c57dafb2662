/*
 * Shows a confirmation popup that keeps no state: refusing and closing both run onClose, and only
 * the positive answer runs onLogout. The owner has to change visible to hide it.
 */
import {useTranslation} from 'react-i18next';
import {MessagePopup, ModalTestID} from '@/components/kit/popups';

interface Props {
  visible: boolean;
  onClose: () => void;
  onLogout: () => void;
}

/** Asks before signing out. */
export function LogoutOverlay({visible, onClose, onLogout}: Props) {
  const {t} = useTranslation();
  return (
    <ModalTestID id="modal_logout">
      <MessagePopup
        visible={visible}
        title={t('common.logout')}
        message={t('common.logoutDescription')}
        onClose={onClose}
        onNegative={onClose}
        onPositive={onLogout}
      />
    </ModalTestID>
  );
}
LogoutOverlay.displayName = 'LogoutOverlay';
