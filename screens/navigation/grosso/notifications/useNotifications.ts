import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {usePendingStyling} from '@/components/header/usePendingStyling';
import {toaster, ToasterDuration} from '@/components/toast/toaster';
import {useChangeEffect} from '@/foundation/hooks';
import {isAndroid} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {getIndicatorData} from './LauncherNotification';
import {useNotificationList} from './useNotificationList';

type Dialog = 'panel' | 'newStyling' | 'noNotifications';

/** What stands behind the bell of the menu bar. */
export function useNotifications() {
  const {t} = useTranslation();
  const styling = usePendingStyling();
  const {list, markAllSeen} = useNotificationList(styling);
  const [shown, setShown] = useState<Record<Dialog, boolean>>({
    panel: false,
    newStyling: false,
    noNotifications: false,
  });
  const show = (dialog: Dialog) => setShown(others => ({...others, [dialog]: true}));
  const close = (dialog: Dialog) => setShown(others => ({...others, [dialog]: false}));
  useChangeEffect(() => !shown.panel && markAllSeen(), [shown.panel]);

  function open(): void {
    if (list.length === 0 && isAndroid) toaster.show(t('launcher.notifications.empty'), ToasterDuration.LONG);
    else if (list.length === 0) show('noNotifications');
    else if (mw.configuration.isLauncher) show('panel');
    else if (styling) show('newStyling');
  }
  return {list, styling, indicator: getIndicatorData(list), shown, show, close, open};
}

export type Notifications = ReturnType<typeof useNotifications>;
