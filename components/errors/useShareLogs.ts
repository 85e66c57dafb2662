/*
 * Starts and stops the sharing of logs and holds the address and the flag that go with it.
 * Starting asks the middleware on each platform, but the state changes on tvOS alone. A rejected
 * start or stop ends in the log and does not reach the caller.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {developerInfo} from '@/foundation/buildInfo';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {isTVOS} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {logsShareManager} from '@/platform/logs';

const TAG = 'useShareLogs';

/** Apple's televisions have no share sheet: they serve the logs at an address until told to stop. */
export function useShareLogs() {
  const {t} = useTranslation();
  const [logAddress, setLogAddress] = useState('');
  const [shareLogsEnabled, setEnabled] = useState(false);

  const startShareLogs = useFunction(async () => {
    try {
      const address = await mw.system.shareLogs(t('settings.logsShareTitle'));
      if (!isTVOS) return;
      setLogAddress(address);
      developerInfo.addEntry('logs_server', address);
      setEnabled(true);
    } catch (error) {
      Log.error(TAG, 'share logs failed', error);
    }
  });
  const stopShareLogs = useFunction(async () => {
    // Lowered before the wait, so the flag is down even when the stop fails. The address stays in
    // the state.
    setEnabled(false);
    await logsShareManager
      ?.stop()
      .catch((error: unknown) => Log.error(TAG, 'stop sharing logs failed', error));
  });
  return {logAddress, shareLogsEnabled, startShareLogs, stopShareLogs};
}
