import {startTimeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {FirstBootAction} from '@/mw/system/System';

const TAG = 'useFirstBoot';

interface Steps {
  onFirstBoot: () => void;
  /** At once, unless the start has to wait. */
  afterFirstBoot: () => void;
}

/** Seconds that a set-top box needs for itself after it was switched on for the first time. */
async function getStartupDelay(): Promise<number> {
  try {
    const action = await mw.system.checkFirstBoot();
    if (action !== FirstBootAction.DelayedStartup) return 0;
    return mw.configuration.firstBootAction?.DelayStartupInSeconds ?? 0;
  } catch (error) {
    Log.warn(TAG, 'Error when checking FirstBoot:', error);
    return 0;
  }
}

export function useFirstBoot(steps: Steps): void {
  const onFirstBoot = useFunction(steps.onFirstBoot);
  const afterFirstBoot = useFunction(steps.afterFirstBoot);

  const start = async () => {
    const seconds = await getStartupDelay();
    if (seconds <= 0) {
      afterFirstBoot();
      return;
    }
    Log.info(TAG, `DelayStartup activated, timeout: ${seconds}s`);
    onFirstBoot();
    mw.system.setNativeActionsBlocked(true);
    // Not bound to the component: the keys must work again in any case.
    startTimeout(() => {
      Log.info(TAG, 'DelayStartup finished');
      mw.system.setNativeActionsBlocked(false);
      afterFirstBoot();
    }, seconds * DateUtils.msInSec);
  };
  useEffectOnce(() => void start());
}
