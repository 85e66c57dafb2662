import {decode} from '@/foundation/core/encoding';
import {Log} from '@/foundation/core/log';
import {findClosestLanguage} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {isJsonObject} from '@/foundation/utils/json';
import {
  ActionType,
  type Notification,
  OSTVMessageType,
  OSTVNotification,
  OSTVNotificationType,
} from '@/mw/bo-proxy/bo/Notification';
import {NotificationEvent, type NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';

const TAG = 'PopupNotification';

export enum PopupNotificationsEvent {
  Update = 'PopupNotificationsEventUpdate',
}

export interface PopupRecord {
  id: string;
  content: {title: string | undefined; message: string | undefined};
}

interface LocalizedPopup {
  Title?: string;
  Message?: string;
}

const isRecord = (value: unknown): value is Record<string, LocalizedPopup | undefined> => isJsonObject(value);

/** The entry in the user's language, else in a variant of it, else the first. */
function pickLanguage(texts: Record<string, LocalizedPopup | undefined>, language: string) {
  const languages = Object.keys(texts);
  const closest = findClosestLanguage(languages, language) ?? languages[0];
  return closest === undefined ? undefined : texts[closest];
}

/** Keeps the operator's messages until the user has seen them and names the one to show. */
export class PopupNotification extends EventEmitter<{[PopupNotificationsEvent.Update]: PopupRecord}> {
  private source: NotificationsManager | null = null;
  private armed = false;
  private readonly waiting = new Map<string, PopupRecord>();

  get initialized(): boolean {
    return this.armed;
  }

  get notifications(): ReadonlyMap<string, PopupRecord> {
    return this.waiting;
  }

  async initialize(): Promise<void> {
    this.uninitialize();
    this.source = boProxy.notificationsManager;
    this.source?.on(NotificationEvent.NotificationReceived, this.onNotificationReceived);
    this.armed = true;
  }

  /** Messages that wait stay for the next login. */
  uninitialize(): void {
    this.source?.off(NotificationEvent.NotificationReceived, this.onNotificationReceived);
    this.source = null;
    this.armed = false;
  }

  confirmViewed(id: string): void {
    this.removeNotification(id);
  }

  readonly onNotificationReceived = (notification: Notification): void => {
    const {instanceId, actionType} = notification;
    if (
      !(notification instanceof OSTVNotification) ||
      notification.notificationType !== OSTVNotificationType.Message ||
      notification.messageType !== OSTVMessageType.Popup
    ) {
      Log.info(TAG, `Received not a Popup message ${instanceId} - ignoring it`);
      return;
    }
    Log.debug(TAG, `Received notification about new Popup message ${instanceId}`);
    switch (actionType) {
      case ActionType.New:
      case ActionType.Update:
        this.setNotification(notification);
        break;
      case ActionType.Cancel:
        this.removeNotification(instanceId);
        break;
      default:
        Log.warn(TAG, `Ignoring unsupported type of operation on the incoming message ${instanceId}`);
    }
  };

  setNotification(notification: OSTVNotification): void {
    if (!notification.instanceId) return;
    this.waiting.set(notification.instanceId, this.parseNotification(notification));
    this.updateUI();
  }

  removeNotification(id: string): void {
    if (!id) return;
    this.waiting.delete(id);
    this.updateUI();
  }

  /** Throws when the payload is not the Base64 of a JSON record. */
  parseNotification({instanceId, payload}: OSTVNotification): PopupRecord {
    const texts: unknown = JSON.parse(decode(payload ?? ''));
    const text = isRecord(texts) ? pickLanguage(texts, mw.configuration.uiLanguage) : undefined;
    return {id: instanceId, content: {title: text?.Title, message: text?.Message}};
  }

  updateUI(): void {
    const [first] = this.waiting.values();
    if (first) this.notify(PopupNotificationsEvent.Update, first);
  }
}
