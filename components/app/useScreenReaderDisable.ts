/*
 * Turns the screen reader off in two situations: when the application becomes active, and when the
 * reader is switched on while the hook is mounted. Both paths end in the same function, which does
 * nothing if the reader is already off.
 */
import {useEffect} from 'react';
import {AccessibilityInfo} from 'react-native';
import {awaitImmediate} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useAppState} from '@/foundation/hooks';
import {isAndroidLauncher} from '@/foundation/platform';
import {mw} from '@/mw/mw';

const TAG = 'useScreenReaderDisable';

/**
 * The change event caused by a successful switch-off arrives with false and ends here, so there is
 * no loop. A failed switch-off is logged and not retried.
 */
async function disable(isOn: boolean): Promise<void> {
  if (!isOn) return;
  Log.debug(TAG, 'Disabling screen reader ...');
  await awaitImmediate();
  try {
    Log.info(TAG, 'Screen reader disabled successfully', await mw.system.setScreenReaderState(false));
  } catch (error) {
    Log.error(TAG, 'Screen reader was not disabled', error);
  }
}

/** As the launcher of a set-top box the application keeps the system's screen reader off. */
export function useScreenReaderDisable(): void {
  const isActive = useAppState() === 'active';
  useEffect(() => {
    if (!isActive) return;
    if (isAndroidLauncher) void AccessibilityInfo.isScreenReaderEnabled().then(disable);
    else Log.debug(TAG, 'Disabling screen reader is not possible');
  }, [isActive]);
  // Independent of the active state; the listener lives until unmount.
  useEffect(() => {
    if (!isAndroidLauncher) return undefined;
    const subscription = AccessibilityInfo.addEventListener(
      'screenReaderChanged',
      isOn => void disable(isOn),
    );
    return () => subscription.remove();
  }, []);
}
