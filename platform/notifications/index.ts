/*
 * Gives the application the host's local notifications, or a substitute that only logs what it
 * could not show or clear. The choice is made once, on import, so callers need not ask which one
 * they have.
 */
import {Log} from '@/foundation/core/log';
import {hostModule} from '@/platform/hostModule';

/** Handed to the host as it stands. */
export type LocalNotification = {
  id: number;
  title: string;
  message: string;
  channelId?: string;
  threadId?: string;
  showProgress?: boolean;
  progress?: number;
  ongoing?: boolean;
  onlyAlertOnce?: boolean;
  autoCancel?: boolean;
  largeIcon?: string;
  playSound?: boolean;
  vibrate?: boolean;
};

export interface LocalNotifications {
  createChannel(channel: {channelId: string; channelName: string}): Promise<boolean>;
  configure(options: {popInitialNotification: boolean; requestPermissions: boolean}): void;
  show(notification: LocalNotification): void;
  clear(id: number): void;
}

/**
 * Creating a channel answers false instead of failing, and configure is silent. The other two log
 * the id alone, without title or message.
 */
const withoutHost: LocalNotifications = {
  createChannel: async () => false,
  configure: () => {},
  show: ({id}) => Log.info('LocalNotifications', 'No notifications on this host: not shown', id),
  clear: id => Log.info('LocalNotifications', 'No notifications on this host: not cleared', id),
};

export const localNotifications: LocalNotifications =
  hostModule<LocalNotifications>('LocalNotifications') ?? withoutHost;
