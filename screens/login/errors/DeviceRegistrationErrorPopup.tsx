/*
 * Draws a message with one button or two. Signing out is the negative button and also what closing
 * the modal calls, so both ways lead out of the account.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {Popup, popupDefaultActions, popupNegativeActions} from '@/components/kit/popups';
import {PopupMessage} from '@/components/login/PopupMessage';

interface Props {
  visible: boolean;
  title: string;
  message: string;
  /**
   * Takes effect together with action: if either is missing or the label is empty, the popup is
   * given the negative actions, with signing out alone.
   */
  actionButtonMessage?: string | undefined;
  action?: (() => void) | undefined;
  logout: () => void;
}

/** This device may not be used: signing out is the way out, besides what the caller offers. */
export function DeviceRegistrationErrorPopup({
  visible,
  title,
  message,
  actionButtonMessage,
  action,
  logout,
}: Props) {
  const {t} = useTranslation();
  return (
    <Popup
      visible={visible}
      title={title}
      icon={IconType.ErrorLimitation}
      actions={actionButtonMessage && action ? popupDefaultActions : popupNegativeActions}
      negativeLabel={t('common.logout')}
      positiveLabel={actionButtonMessage}
      menuHasPreferredFocus
      onNegative={logout}
      onModalClose={logout}
      onPositive={action}
    >
      <PopupMessage>{message}</PopupMessage>
    </Popup>
  );
}
