import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {Log} from '@/foundation/core/log';
import {NativeNotificationEvent} from '@/foundation/domain/NativeNotificationEvent';
import {useEventListener, useLazyEffect} from '@/foundation/hooks';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import {mw} from '@/mw/mw';
import {newStylingNotificationId} from '@/mw/system/seenNotifications';
import type {NativeNotification} from '@/platform/system';
import type {LauncherNotification} from './LauncherNotification';

// Each step reads the stored list of what has been seen and writes it back: one at a time.
let lastStep = Promise.resolve();
function inTurn(step: () => Promise<void>): void {
  lastStep = lastStep
    .then(step)
    .catch((error: unknown) => Log.warn('STBNavigationView', 'Notifications failed', error));
}

/** The system's notifications on a launcher, after the one about a new look while that is waiting. */
export function useNotificationList(pendingStyling: object | null) {
  const {t} = useTranslation();
  const text = t('newStylingPopup.text');
  const [list, setList] = useState<readonly LauncherNotification[]>([]);

  async function show(native: readonly NativeNotification[]): Promise<void> {
    const styling = {
      id: newStylingNotificationId,
      title: '',
      text,
      icon: IconType.NewStyle,
      isDismissable: false,
      isClickable: true,
    };
    const all = pendingStyling ? [styling, ...native] : native;
    const seen = await mw.system.loadStorageNotifications();
    const kept = seen.filter(id => id === newStylingNotificationId || all.some(entry => entry.id === id));
    if (kept.length < seen.length) await mw.system.saveStorageNotifications(kept);
    setList(shown =>
      shown.length + all.length === 0
        ? shown
        : all.map(entry => ({...entry, isSeen: seen.includes(entry.id)})),
    );
  }

  useLazyEffect(() => {
    inTurn(async () =>
      show((mw.configuration.isLauncher && (await mw.system.getNativeNotifications())) || []),
    );
  }, [pendingStyling, text]);
  useEventListener(
    NativeNotificationEvent.nativeNotificationsListChanged,
    native => inTurn(() => show(native)),
    mw.system,
  );
  useEventListener(
    CMSEvent.newStyling,
    () => inTurn(() => mw.system.resetNewStylingNotificationState()),
    mw.cms,
  );

  const markAllSeen = () => {
    setList(list.map(entry => ({...entry, isSeen: true})));
    inTurn(() => mw.system.markNotificationsAsSeen(list));
  };
  return {list, markAllSeen};
}
