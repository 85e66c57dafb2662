import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {localNotifications} from '@/platform/notifications';
import {makeSystemNotification} from './SystemNotification';

it.each([
  {isAvailable: true, channels: 1, shown: 1, logged: []},
  {
    isAvailable: false,
    channels: 0,
    shown: 0,
    logged: ['notify: not configured.', 'canceNotification: not configured.'],
  },
])('reaches the tray: $isAvailable', async ({isAvailable, channels, shown, logged}) => {
  const info = vi
    .spyOn(Log, 'info')
    .mockReset()
    .mockImplementation(() => {});
  const createChannel = vi
    .spyOn(localNotifications, 'createChannel')
    .mockReset()
    .mockReturnValue(new Promise(() => {}));
  const show = vi
    .spyOn(localNotifications, 'show')
    .mockReset()
    .mockImplementation(() => {});
  const clear = vi
    .spyOn(localNotifications, 'clear')
    .mockReset()
    .mockImplementation(() => {});

  const notifications = makeSystemNotification(isAvailable);
  notifications.notify({id: 1, title: 'Film', message: 'Downloaded'});
  notifications.clearNotification(1);

  expect(createChannel).toHaveBeenCalledTimes(channels);
  expect(show).toHaveBeenCalledTimes(shown);
  expect(clear).toHaveBeenCalledTimes(shown);
  expect(info.mock.calls.map(([, text]) => text)).toEqual(logged);
});
