/*
 * Holds one message at a time and draws it as a popup. A newer message replaces the one shown;
 * closing confirms it as viewed, whereas a reinitialisation drops it unconfirmed.
 */
import {useState} from 'react';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {Log} from '@/foundation/core/log';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';
import type {PopupRecord} from '@/mw/popups/PopupNotification';

const NotificationsPopup = loadDialog(async () => (await import('./NotificationsPopup')).NotificationsPopup);

/** The operator's messages, one after the other. */
export function useNotificationsPopup() {
  const [notification, setNotification] = useState<PopupRecord>();
  // It was meant for the customer who has left.
  useEventListener(MWModulesEmitterEvent.Reinitialized, () => setNotification(undefined), mw.modulesEmitter);
  // Cleared before it is confirmed: should the confirmation bring the next message at once, that
  // one is set last and stays.
  const close = (id: string) => {
    setNotification(undefined);
    Log.debug('NotificationsPopup', `Confirming that notification ${id} was viewed`);
    mw.popupNotifications.confirmViewed(id);
  };
  return {
    onNotificationMessageUpdated: useFunction((next: PopupRecord | undefined) => {
      // An update without a message leaves the present one on the screen.
      if (next) setNotification(next);
    }),
    // Keyed by id, so the next message gets a fresh popup, not the state of the last.
    renderNotificationsPopup: () =>
      notification && (
        <NotificationsPopup key={notification.id} visible notification={notification} onClose={close} />
      ),
  };
}
