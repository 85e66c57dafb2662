import {Log} from '@/foundation/core/log';
import {isTV} from '@/foundation/platform';
import {localNotifications, type LocalNotification} from '@/platform/notifications';

const TAG = 'SystemNotification';

export const channelId = 'download-manager-channel-id';
export const channelName = 'DownloadManagerChannelId';

const setUpHost = async (): Promise<void> => {
  const creation = localNotifications.createChannel({channelId, channelName});
  localNotifications.configure({popInitialNotification: false, requestPermissions: false});
  Log.info(TAG, `createChannel returned '${await creation}'`);
};

/** Notifications in the system's own tray; televisions have none. */
export const makeSystemNotification = (isAvailable: boolean) => {
  if (isAvailable) setUpHost().catch((error: unknown) => Log.error(TAG, 'createChannel failed', error));
  return {
    initialize(): void {},

    notify(notification: LocalNotification): void {
      if (isAvailable) localNotifications.show(notification);
      else Log.info(TAG, 'notify: not configured.');
    },

    clearNotification(id: number): void {
      if (isAvailable) localNotifications.clear(id);
      else Log.info(TAG, 'canceNotification: not configured.');
    },
  };
};

export const SystemNotification = makeSystemNotification(!isTV);
