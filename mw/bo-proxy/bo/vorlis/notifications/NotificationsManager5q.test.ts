/*
 * Tests the notifications manager against a fake WebSocket and fake timers, so reconnecting and
 * pinging run without a network or real waiting. Each test drives the latest socket by calling the
 * handlers that the manager put on it, then looks at the sockets made or the notifications passed
 * on.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {DeviceManager} from '@/foundation/device';
import {CustomNotification, OSTVNotification} from '@/mw/bo-proxy/bo/Notification';
import {NotificationEvent} from '@/mw/bo-proxy/bo/NotificationsManager';
import {installAdapter} from '../testing/standIns';
import {NotificationsManager5q} from './NotificationsManager5q';

let sockets: FakeSocket[];
let isBlocked: boolean;
let manager: NotificationsManager5q;

class FakeSocket {
  onopen?: () => void;
  onclose?: () => void;
  onmessage?: (message: {data: string}) => void;
  send = vi.fn();
  /**
   * Closes later, as a real socket does, and looks up onclose only then. A handler that the
   * manager has removed by that time is not called.
   */
  close = () => setTimeout(() => this.onclose?.());

  constructor(readonly url: string) {
    // Throws before the socket is recorded, so a blocked attempt does not count in sockets.
    if (isBlocked) throw new TypeError('blocked');
    sockets.push(this);
  }
}

const latest = () => sockets.at(-1);
const loseConnection = () => {
  latest()?.onclose?.();
  // Long enough for a waiting retry to fire and make the next socket.
  vi.advanceTimersByTime(60_000);
};

beforeEach(() => {
  // Fake timers must be in place before the manager runs, or its retries and pings would wait in
  // real time.
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  installAdapter({configuration: {NotificationService: {NotificationsServerURL: 'ws://push'}}});
  sockets = [];
  isBlocked = false;
  manager = new NotificationsManager5q();
});
afterEach(() => void vi.useRealTimers());

it('connects at the first start that knows the device, pings, and leaves nothing behind', () => {
  DeviceManager.getInstance().unintialize();
  manager.start();
  DeviceManager.getInstance().setId('d 1');
  manager.start();
  manager.start();
  // The first start makes no socket as the device has no id, the second connects, and the third
  // finds a socket already there. The ids are percent-encoded in the address.
  expect(sockets.map(({url}) => url)).toEqual(['ws://push?CustomerId=c%261&CpeId=d%201']);
  latest()?.onopen?.();
  vi.advanceTimersByTime(4000);
  manager.stop();
  // Lets the delayed close and anything still scheduled run: the single socket and its two pings
  // must remain all there is.
  vi.runAllTimers();
  expect(sockets.map(({send}) => send.mock.calls)).toEqual([[['ping'], ['ping']]]);
});

it('tries three times after each loss, also when no socket can be made', () => {
  isBlocked = true;
  manager.start();
  isBlocked = false;
  vi.advanceTimersByTime(60_000);
  latest()?.onopen?.();
  // The opened socket is the first. Three losses bring sockets two to four, the fourth loss uses
  // up the retries, and the last two find no handler left to call.
  for (let loss = 0; loss < 6; loss++) loseConnection();
  expect(sockets).toHaveLength(4);
  manager.start();
  latest()?.onclose?.();
  // Stopping while a retry is waiting must cancel it, so the count stays at the five that the new
  // start reached.
  manager.stop();
  vi.runAllTimers();
  expect(sockets).toHaveLength(5);
});

const custom = {SourceId: 's', NotificationInstanceId: 'i', InterfaceContract: 'Own', ActionType: 'New'};
const ostv = {
  ...custom,
  InterfaceContract: 'OSTV-1',
  OSTV: {NotificationType: 'Message', MessageType: 'CAP'},
};
const past = '2001-01-01T00:00:00Z';

// A window with only an end is not enforced, so the second case is delivered although that end is
// past. JSON.stringify drops undefined members, so those cases arrive with the key absent.
it.each([
  [{...ostv, Reference: ['a,b,c', 'd']}, OSTVNotification, {messageType: 'CAP', reference: ['a,b', 'd']}],
  [{...custom, Text: 't', DeliveryWindowEnd: past}, CustomNotification, {text: 't', reference: []}],
  [{...custom, DeliveryWindowStart: past, DeliveryWindowEnd: past}, undefined, {}],
  [{...ostv, OSTV: undefined}, undefined, {}],
  [{...ostv, InterfaceContract: 'Own'}, undefined, {}],
  [{...ostv, OSTV: {NotificationType: 'Other'}}, undefined, {}],
  [{...custom, ActionType: 'Other'}, undefined, {}],
  [undefined, undefined, {}],
])('delivers or drops %j', (Notification, kind, fields) => {
  const received = vi.fn();
  manager.on(NotificationEvent.NotificationReceived, received);
  manager.start();
  latest()?.onmessage?.({data: JSON.stringify({Notification})});
  expect(received.mock.calls.flat()).toEqual(kind ? [expect.any(kind)] : []);
  expect(received.mock.lastCall?.[0] ?? {}).toMatchObject(fields);
});
