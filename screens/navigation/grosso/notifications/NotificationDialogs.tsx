import {useTranslation} from 'react-i18next';
import {NewStylingPopup} from '@/components/header/NewStylingPopup';
import {ModalTestID, Popup, popupPositiveActions} from '@/components/kit/popups';
import {NotificationsPanel} from './NotificationsPanel';
import type {Notifications} from './useNotifications';

export function NotificationDialogs({
  notifications: {list, styling, shown, show, close},
}: {
  notifications: Notifications;
}) {
  const {t} = useTranslation();
  return (
    <>
      {shown.panel && (
        <NotificationsPanel
          notifications={list}
          onStylingPress={() => show('newStyling')}
          onClose={() => close('panel')}
        />
      )}
      <NewStylingPopup
        visible={shown.newStyling && styling !== null}
        styling={styling}
        onClose={() => close('newStyling')}
      />
      <ModalTestID id="modal_notifications">
        <Popup
          visible={shown.noNotifications}
          title={t('launcher.notifications.empty')}
          actions={popupPositiveActions}
          onClose={() => close('noNotifications')}
        />
      </ModalTestID>
    </>
  );
}
