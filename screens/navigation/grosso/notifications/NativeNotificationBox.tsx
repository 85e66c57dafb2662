import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import type {LauncherNotification} from './LauncherNotification';
import {NotificationBox} from './NotificationBox';

const logFailure = (error: unknown) => Log.warn('NotificationsPanel', 'The system refused', error);

export const dismissNotification = ({id}: LauncherNotification): void =>
  void mw.system.dismissNativeNotification(id).catch(logFailure);

type Props = {notification: LauncherNotification; hasTVPreferredFocus: boolean};

/** A notification of the system, which carries out its action and answers with a changed list. */
export const NativeNotificationBox = (props: Props) => (
  <NotificationBox
    {...props}
    onPress={() => void mw.system.invokeNativeNotificationsAction(props.notification.id).catch(logFailure)}
    onDismissPress={() => dismissNotification(props.notification)}
  />
);
