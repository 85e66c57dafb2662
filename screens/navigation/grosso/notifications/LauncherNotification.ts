import type {NativeNotification} from '@/platform/system';

export type LauncherNotification = NativeNotification & {isSeen: boolean};

export type NotificationsIndicatorData = {notificationsCount: number; notificationsSeen: boolean};

/** The badge counts what is new; once nothing is, it counts everything. */
export function getIndicatorData(list: readonly LauncherNotification[]): NotificationsIndicatorData {
  const unseen = list.filter(({isSeen}) => !isSeen).length;
  return {notificationsCount: unseen || list.length, notificationsSeen: unseen === 0 && list.length > 0};
}
