import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {getIndicatorData} from './LauncherNotification';
import {useNotificationList} from './useNotificationList';

const notification = (id: string) => ({
  id,
  title: id,
  text: '',
  icon: '',
  isDismissable: true,
  isClickable: true,
});
const silent = {on: () => {}, off: () => {}};

it('puts a waiting look first, counts what is new, and forgets what the system has withdrawn', async () => {
  const saveStorageNotifications = vi.fn(async () => {});
  installMw({
    configuration: {isLauncher: true},
    cms: silent,
    system: {
      ...silent,
      getNativeNotifications: async () => ['seen', 'fresh'].map(notification),
      loadStorageNotifications: async () => ['withdrawn', 'seen'],
      markNotificationsAsSeen: async () => {},
      saveStorageNotifications,
    },
  });
  const hook = renderHook(useNotificationList, {});
  await act(() => vi.waitFor(() => expect(saveStorageNotifications).toHaveBeenCalledWith(['seen'])));
  expect(hook.current.list.map(({id}) => id)).toEqual(['newStylingNotification', 'seen', 'fresh']);
  expect(getIndicatorData(hook.current.list)).toEqual({notificationsCount: 2, notificationsSeen: false});

  act(() => hook.current.markAllSeen());
  expect(getIndicatorData(hook.current.list)).toEqual({notificationsCount: 3, notificationsSeen: true});
  hook.unmount();
});
