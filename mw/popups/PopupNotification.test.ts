import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {ActionType, OSTVNotification, OSTVNotificationType} from '@/mw/bo-proxy/bo/Notification';
import {NotificationEvent, NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {PopupNotification, PopupNotificationsEvent} from './PopupNotification';

class Notifications extends NotificationsManager {
  start() {}
  stop() {}
}

let notifications: Notifications;
let popups: PopupNotification;
let shown: unknown[];

const encode = (texts: object) => Buffer.from(JSON.stringify(texts)).toString('base64');
const push = (id: string, message: string, actionType = ActionType.New, messageType = 'Popup') => {
  const notification = new OSTVNotification('s', id, 'OSTV', actionType, OSTVNotificationType.Message);
  const payload = encode({en: {Title: id, Message: message}});
  notifications.notify(
    NotificationEvent.NotificationReceived,
    Object.assign(notification, {payload, messageType}),
  );
};

beforeEach(async () => {
  vi.spyOn(Log, 'info').mockReturnValue();
  installMw({configuration: {uiLanguage: 'en'}});
  notifications = new Notifications();
  setBoProxy(fake<BOProxy>({notificationsManager: notifications}));
  popups = new PopupNotification();
  shown = [];
  popups.on(PopupNotificationsEvent.Update, ({content}) => shown.push(content.message));
  await popups.initialize();
});
afterEach(() => void vi.restoreAllMocks());

it('announces the first waiting message at each change until all were seen', () => {
  push('A', 'one');
  push('B', 'two');
  push('A', 'one, corrected', ActionType.Update);
  push('B', '', ActionType.Cancel);
  push('C', 'three');
  expect(shown.splice(0)).toEqual(['one', 'one', 'one, corrected', 'one, corrected', 'one, corrected']);
  popups.confirmViewed('A');
  popups.confirmViewed('C');
  expect(shown).toEqual(['three']);
});

it('takes only what is called exactly a popup', () => {
  push('A', 'one', ActionType.New, 'popup');
  expect(shown).toEqual([]);
});

it('keeps what waits over a logout and hears nothing meanwhile', async () => {
  push('A', 'one');
  popups.uninitialize();
  push('B', 'two');
  await popups.initialize();
  push('C', 'three');
  expect(shown).toEqual(['one', 'one']);
  expect([...popups.notifications.keys()]).toEqual(['A', 'C']);
});

it.each([
  ['fr', {en: {Message: 'Hello'}, fr: {Message: 'Ça va'}}, 'Ça va'],
  ['fr-CA', {en: {Message: 'Hello'}, fr: {Message: 'Ça va'}}, 'Ça va'],
  ['de', {en: {Message: 'Hello'}, fr: {Message: 'Ça va'}}, 'Hello'],
  ['de', {}, undefined],
])('speaks to a user of %s out of %j', (uiLanguage, texts, message) => {
  installMw({configuration: {uiLanguage}});
  const notification = new OSTVNotification('s', 'A', '', ActionType.New, OSTVNotificationType.Message);
  notification.payload = encode(texts);
  expect(popups.parseNotification(notification).content.message).toBe(message);
});

it('stores nothing of a payload that it cannot read', () => {
  const notification = new OSTVNotification('s', 'A', '', ActionType.New, OSTVNotificationType.Message);
  notification.payload = 'not JSON';
  expect(() => popups.setNotification(notification)).toThrow(SyntaxError);
  expect([popups.notifications.size, shown]).toEqual([0, []]);
});
