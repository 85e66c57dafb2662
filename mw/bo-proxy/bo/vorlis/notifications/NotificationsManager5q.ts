/*
 * Keeps a connection to the notification server and passes valid notifications to listeners. A
 * start builds the address from the configuration, customer and device, then opens a socket; an
 * opened socket is pinged, and a lost one is replaced after a pause until the retries run out.
 * Messages are parsed by the mapper and checked against their delivery window before they go out.
 * The socket field and the retry timer together tell whether an attempt is under way, so both are
 * kept up to date on each path.
 */
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {Timer} from '@/foundation/events';
import {objectToRequestParams} from '@/foundation/http';
import {toObject, toText} from '@/foundation/utils/json';
import type {Notification} from '@/mw/bo-proxy/bo/Notification';
import {NotificationEvent, NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import {mw} from '@/mw/mw';
import {NotificationMapper5q} from './NotificationMapper5q';

const TAG = 'NotificationsManager5q';

/**
 * A device without an id yet may make getId throw; that is turned into undefined so that the
 * caller treats it as one more missing part.
 */
function findDeviceId(): string | undefined {
  try {
    return DeviceManager.getInstance().getId();
  } catch {
    return undefined;
  }
}

/**
 * Logs and returns undefined, which lets getServerUrl report and leave in one statement.
 */
function missing(complaint: string): undefined {
  Log.error(TAG, complaint);
}

function getServerUrl(): string | undefined {
  const url = mw.configuration.notificationService.NotificationsServerURL;
  if (!url) return missing('Notifications server URL is missing');
  const CustomerId = mw.customer.externalId;
  if (!CustomerId) return missing('Failed to format notifications server URL - customer id is missing');
  const CpeId = findDeviceId();
  if (!CpeId) return missing('Failed to format notifications server URL - device id is missing');
  return `${url}?${objectToRequestParams({CustomerId, CpeId})}`;
}

/**
 * The window applies only when both ends are known. The start is inclusive and the end exclusive:
 * a notification whose end equals now is dropped.
 */
function inDeliveryWindow({deliveryWindowStart: start, deliveryWindowEnd: end}: Notification): boolean {
  const now = Date.now();
  return !start || !end || (start.getTime() <= now && end.getTime() > now);
}

/** Keeps one socket to the notification server open, and tells what arrives on it. */
export class NotificationsManager5q extends NotificationsManager {
  private socket: WebSocket | undefined;
  private started = false;
  /**
   * Failures since the last opened connection or stop, not since the manager was made.
   */
  private retries = 0;
  private readonly retryTimer = new Timer();
  private readonly pingTimer = new Timer(true);

  /** A start before the login finds no address, so every later one tries again. */
  start(): void {
    if (!this.started) Log.debug(TAG, 'Starting notifications manager');
    this.started = true;
    // An open or opening socket, or a retry still waiting, makes a repeated start harmless: no
    // second socket is made and the pause is not cut short.
    if (!this.socket && !this.retryTimer.isRunning()) this.connect();
  }

  stop(): void {
    if (!this.started) return;
    Log.debug(TAG, 'Stopping notifications manager');
    this.started = false;
    this.retries = 0;
    this.retryTimer.stop();
    // The handlers come off before the close, so a deliberate stop does not look like a loss and
    // set off a retry.
    this.release()?.close();
  }

  private connect(): void {
    const url = getServerUrl();
    // No retry is scheduled here. Socket and timer both stay idle, which is what lets a later
    // start try again.
    if (!url) {
      Log.error(TAG, 'Aborting attempt to connect to notifications server - URL is missing');
      return;
    }
    Log.info(TAG, `Connecting with the notifications server ${url}`);
    // The WebSocket constructor can throw at once, for instance on a malformed address. No close
    // event would follow, so the retry is started by hand.
    try {
      this.socket = new WebSocket(url);
    } catch (error) {
      Log.error(TAG, 'Got unexpected socket error:', error);
      this.retry();
      return;
    }
    this.socket.onopen = () => {
      Log.info(TAG, 'Connection with the notifications server has been established');
      // Reset only on a real opening, so attempts that never open keep adding up towards the
      // maximum.
      this.retries = 0;
      this.startPinging();
    };
    this.socket.onclose = () => {
      // Release comes first: it stops the pings and clears the field before a retry is planned.
      this.release();
      this.retry();
    };
    // Only logged, because a WebSocket error is followed by a close event, and retrying here as
    // well would count one loss twice.
    this.socket.onerror = event => Log.error(TAG, 'Got unexpected socket error:', event);
    this.socket.onmessage = ({data}) => this.receive(data);
  }

  /** Without its handlers, a socket that closes late starts no retry. */
  private release(): WebSocket | undefined {
    const {socket} = this;
    if (!socket) return undefined;
    Log.info(TAG, 'Connection with the notifications server has been closed');
    this.stopPinging();
    socket.onopen = socket.onclose = socket.onerror = socket.onmessage = null;
    this.socket = undefined;
    return socket;
  }

  private retry(): void {
    const {NotificationsMaxRetries: maximum, NotificationsRetryInterval: interval} =
      mw.configuration.notificationService;
    this.retries += 1;
    // With a maximum of 3, the first three failures in a row each plan an attempt and the fourth
    // stops the manager. The stop sets the count to zero, so a later start gets all its retries
    // again.
    if (this.retries > maximum) {
      Log.warn(
        TAG,
        `Failed to connect to notifications server after ${this.retries} attempts - stopping notifications manager`,
      );
      this.stop();
      return;
    }
    Log.info(
      TAG,
      `Will try again for the ${this.retries}. time to connect to the notifications server in ${interval}ms`,
    );
    this.retryTimer.start(() => this.connect(), interval);
  }

  private startPinging(): void {
    const interval = mw.configuration.notificationService.NotificationsPingInterval;
    // An interval of zero or less switches pings off and leaves the connection open.
    if (interval <= 0) {
      Log.info(TAG, 'Pings have been disabled');
      return;
    }
    Log.info(TAG, `Starting pings using ${interval}ms interval`);
    this.pingTimer.start(() => {
      try {
        // Reads the field at each tick instead of holding one socket; a send that throws is logged
        // and the pinging goes on.
        this.socket?.send('ping');
      } catch (error) {
        Log.error(TAG, 'Error sending ping', error);
      }
    }, interval);
  }

  private stopPinging(): void {
    if (this.pingTimer.isRunning()) Log.info(TAG, 'Stopping pings');
    this.pingTimer.stop();
  }

  /**
   * Bad input never leaves this method: empty data, a message without Notification and an expired
   * window are logged and ignored, and what JSON.parse or the mapper throws is caught. The socket
   * stays open for the next message.
   */
  private receive(data: unknown): void {
    if (!data) {
      Log.error(TAG, 'There is no data in the incoming message - ignoring it');
      return;
    }
    try {
      const json = toObject(JSON.parse(toText(data)))['Notification'];
      if (!json) {
        Log.warn(TAG, 'There is no Notification property in the incoming message - ignoring it');
        return;
      }
      const notification = NotificationMapper5q.fromJSON(json);
      if (!inDeliveryWindow(notification)) {
        Log.info(TAG, 'The incoming notification is outside of its delivery window - ignoring it');
        return;
      }
      Log.info(TAG, 'Got new notificaiton', notification);
      this.notify(NotificationEvent.NotificationReceived, notification);
    } catch (error) {
      Log.error(TAG, 'Failed to parse an incoming notification. Got error: ', error);
    }
  }
}
