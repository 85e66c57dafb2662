import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';

const TAG = 'useBootingState';
let isBooted = false;

/** A warm start: the root is mounted again while the script has kept running. */
export function useBootingState({onWarmStart}: {onWarmStart: () => void}): void {
  useEffectOnce(() => {
    Log.debug(TAG, 'useEffectOnce', isBooted);
    if (isBooted) onWarmStart();
    Log.debug(TAG, 'setAlreadyBooted');
    isBooted = true;
  });
}
