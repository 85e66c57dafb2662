/*
 * Turns back-office notifications into a queue of emergency alerts and tells listeners about
 * additions and updates. A notification for a new or updated message leads to a fetch; the answer
 * is made into an alert with texts, sounds and languages, and is put in the queue under its id. A
 * cancellation removes both queued alerts and requests still on their way. The viewer's side reads
 * easAlerts and calls confirmViewed() to move on. Notifications arrive only after initialize() has
 * subscribed.
 */
import {Log} from '@/foundation/core/log';
import {findClosestLanguage} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {CAPInfo, CAPMessage} from '@/mw/bo-proxy/bo/CAPMessage';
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
import {getAttentionSignal, getBroadcastAudio, getSoundAssetURL} from './alertSounds';
import {getAlertText} from './alertTexts';
import type {EASAlert, EASInfo} from './EASAlert';

const TAG = 'EAS';

export enum EASEvent {
  AlertReceived = 'AlertReceived',
  AlertUpdated = 'AlertUpdated',
}

/**
 * A missing message type is accepted as CAP; one that is present is upper-cased first, so 'cap'
 * passes and 'Popup' does not.
 */
const isCAPNotification = (notification: Notification): notification is OSTVNotification =>
  notification instanceof OSTVNotification &&
  notification.notificationType === OSTVNotificationType.Message &&
  (!notification.messageType || notification.messageType.toUpperCase() === OSTVMessageType.CAP);

/** Fetches the emergency alerts that the back office announces and keeps those that the user has not seen. */
export class EAS extends EventEmitter<Record<EASEvent, EASAlert>> {
  /**
   * Kept so that uninitialize() unsubscribes from the very manager that was subscribed to, even if
   * the proxy offers another by then.
   */
  private source: NotificationsManager | null = null;
  private armed = false;
  /**
   * Relies on Map keeping insertion order: the first entry is the alert to show, and setting an
   * existing key does not move it.
   */
  private readonly queue = new Map<string, EASAlert>();
  /**
   * Requests on their way, held as objects rather than ids because the same message can be fetched
   * twice at once. Taking one out is what cancels it.
   */
  private readonly requests = new Set<{id: string}>();

  get initialized(): boolean {
    return this.armed;
  }

  /** The first one is to be shown. */
  get easAlerts(): EASAlert[] {
    return [...this.queue.values()];
  }

  async initialize(): Promise<void> {
    if (!mw.configuration.easEnabled) return;
    // Drops an earlier subscription first, so that calling initialize() twice does not handle each
    // notification twice.
    this.uninitialize();
    this.source = boProxy.notificationsManager;
    this.source?.on(NotificationEvent.NotificationReceived, this.onNotificationReceived);
    this.armed = true;
  }

  uninitialize(): void {
    this.source?.off(NotificationEvent.NotificationReceived, this.onNotificationReceived);
    this.source = null;
    this.armed = false;
  }

  /** Answers the alert to show next. */
  confirmViewed({id}: EASAlert): EASAlert | undefined {
    // Goes by id, so the alert is also removed when an update has replaced the object that was on
    // display.
    this.removeEASAlertById(id);
    return this.easAlerts[0];
  }

  /**
   * An arrow function in a field keeps `this` when the manager calls it, and gives on() and off()
   * the same reference.
   */
  readonly onNotificationReceived = (notification: Notification): void => {
    const {instanceId, actionType} = notification;
    if (!isCAPNotification(notification)) {
      Log.info(TAG, `Received not a CAP message ${instanceId} - ignoring it`);
      return;
    }
    Log.debug(TAG, `Received notification about new CAP message ${instanceId}`);
    switch (actionType) {
      case ActionType.New:
      case ActionType.Update:
        // Nobody awaits the fetch, so its failure has to be caught here; otherwise it would become
        // an unhandled rejection.
        this.processCAPNotification(notification).catch((error: unknown) =>
          Log.error(TAG, `Failed to get CAP message ${instanceId}`, error),
        );
        break;
      case ActionType.Cancel:
        this.removeCAPNotification(notification);
        break;
      default:
        Log.warn(TAG, `Ignoring unsupported type of operation on the incoming CAP message ${instanceId}`);
    }
  };

  async processCAPNotification({instanceId}: Notification): Promise<void> {
    Log.debug(TAG, `Requesting CAP message ${instanceId}`);
    const {easLanguages, uiLanguages} = mw.configuration;
    // An empty easLanguages list is kept as it is; only null or undefined gives way to the UI
    // languages.
    const languages = easLanguages ?? uiLanguages;
    const request = {id: instanceId, languages};
    this.requests.add(request);
    try {
      const message = await boProxy.bo.getCAPMessage(request);
      // The HTTP answer cannot be relied on to stay away after a cancellation, so membership in
      // the set decides whether it still counts.
      if (this.requests.has(request)) this.processCAPMessage(message);
      else Log.info(TAG, `CAP message ${instanceId} was cancelled while it was being fetched`);
    } finally {
      this.requests.delete(request);
    }
  }

  removeCAPNotification({reference}: Notification): void {
    for (const id of reference) {
      // Goes through the whole set, since a new message and its update may both be in flight under
      // one id. A Set allows deletion while it is iterated.
      for (const request of this.requests) if (request.id === id) this.requests.delete(request);
      this.removeEASAlertById(id);
    }
  }

  processCAPMessage(message: CAPMessage): void {
    Log.debug(TAG, `Got CAP message ${message.id}`);
    const alert = this.createAlert(message);
    if (alert) this.processEASAlert(alert);
    else {
      Log.warn(
        TAG,
        `Skipping from processing CAP message ${message.id} - failed to create EAS alert from it`,
      );
    }
  }

  /** An update keeps its place in the queue. */
  processEASAlert(alert: EASAlert): void {
    // Has to be asked before set(), after which the id would be found in either case.
    const isUpdate = this.queue.has(alert.id);
    this.queue.set(alert.id, alert);
    Log.debug(TAG, `${isUpdate ? 'Updated' : 'Received'} EAS alert ${alert.id}`);
    this.notify(isUpdate ? EASEvent.AlertUpdated : EASEvent.AlertReceived, alert);
  }

  removeEASAlertById(id: string): void {
    this.queue.delete(id);
  }

  getSoundAssetURL(path: string): string {
    return getSoundAssetURL(path);
  }

  private createAlert({id, infos}: CAPMessage): EASAlert | undefined {
    if (!infos.length) {
      Log.warn(TAG, `Unable to create EAS alert from CAP message ${id} - there are no CAP infos`);
      return undefined;
    }
    const {easPreAttentionSignalURL, easPostAttentionSignalURL} = mw.configuration;
    return {
      id,
      infos: this.putUILanguageFirst(infos.map(info => this.createInfo(info))),
      preAttentionSignal: getAttentionSignal(easPreAttentionSignalURL),
      postAttentionSignal: getAttentionSignal(easPostAttentionSignalURL),
    };
  }

  private createInfo(info: CAPInfo): EASInfo {
    const {easType, uiLanguages} = mw.configuration;
    // With UI languages 'en' and 'fr', an info in 'fr-CA' gets 'fr'; one in 'de' finds none and
    // keeps 'de' below.
    const uiLanguage = findClosestLanguage(uiLanguages, info.language);
    if (!uiLanguage) {
      Log.warn(
        TAG,
        `Unable to find UI language that would be most suitable for CAP info in language ${info.language}`,
      );
    }
    // Builds a new object and leaves the CAPInfo unchanged. The info's own fields are copied last,
    // so they would win over a computed one of the same name.
    return Object.assign(
      {
        message: getAlertText(info, easType),
        uiLanguage: uiLanguage ?? info.language,
        broadcastAudio: getBroadcastAudio(info),
      },
      info,
    );
  }

  private putUILanguageFirst(infos: EASInfo[]): EASInfo[] {
    const {uiLanguage} = mw.configuration;
    if (!uiLanguage) {
      Log.warn(TAG, 'Unable to sort EAS infos - UI language is not set');
      return infos;
    }
    const best = infos.find(info => info.uiLanguage === uiLanguage);
    if (!best) {
      Log.warn(
        TAG,
        `Unable to find EAS info with language that would match currently used UI language ${uiLanguage}`,
      );
      return infos;
    }
    Log.debug(TAG, `Found EAS info matching currently used UI language ${uiLanguage}`);
    // Compares objects, not languages, so a second info in the same language stays in the list.
    // The others keep their order: de, en, fr becomes fr, de, en.
    return [best, ...infos.filter(info => info !== best)];
  }
}
