import {EventEmitter} from '@/foundation/events';
import type {Notification} from './Notification';

export enum NotificationEvent {
  NotificationReceived = 'NotificationReceived',
}

/** Receives what the back office pushes, between `start` and `stop`. */
export abstract class NotificationsManager extends EventEmitter<{
  [NotificationEvent.NotificationReceived]: Notification;
}> {
  abstract start(): void;
  abstract stop(): void;
}
