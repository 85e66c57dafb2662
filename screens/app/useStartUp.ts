/*
 * Ties the life of the machine to that of the root: it prepares the screen at mount, starts or
 * reinitialises the machine after the first boot, and stops it at unmount. useBootingState must
 * stay above useFirstBoot, since effects run in the order of their hooks and isWarm has to be set
 * before it is read.
 */
import {useRef} from 'react';
import {AppState} from '@/components/app/AppState';
import {useFirstBoot} from '@/components/kit/mwHooks/useFirstBoot';
import {Log, LogLevel} from '@/foundation/core/log';
import {UIEvent} from '@/foundation/domain';
import {testAutomationFeatures} from '@/foundation/environment';
import {useAppCloseListener, useEffectOnce, useMounted} from '@/foundation/hooks';
import {reportingManagers} from '@/mw/reporting/reportingManagers';
import {splashScreen} from '@/platform/splash';
import {configureAppViewport} from './configureAppViewport';
import type {AppMachine} from './machine/AppMachine';
import {appTag} from './machine/AppStore';
import {useBootingState} from './useBootingState';

const banner = '------- App started, hiding splash screen... -------';

/** Runs the machine for as long as the root is mounted. */
export function useStartUp(app: AppMachine): void {
  const isWarm = useRef(false);
  const mounted = useMounted();
  useEffectOnce(() => {
    configureAppViewport();
    // Where there is no splash screen the whole chain is skipped. Start-up does not wait for the
    // hiding, and a failure is just logged.
    splashScreen?.hide().then(
      () => Log.info(appTag, 'Splash screen hidden'),
      (error: unknown) => Log.error(appTag, 'Error while hiding splash screen', error),
    );
    if (testAutomationFeatures.enableLogsForTesting) Log.setLogLevel(LogLevel.TA);
    for (const line of ['-'.repeat(banner.length), banner, '-'.repeat(banner.length)]) Log.info(appTag, line);
    return () => {
      Log.info(appTag, 'useUnmountEffect');
      app.stop();
    };
  });
  useBootingState({
    onWarmStart: () => {
      Log.info(appTag, 'onWarmStart');
      isWarm.current = true;
    },
  });
  useFirstBoot({
    onFirstBoot: () => app.store.enter(AppState.DelayStartup),
    // The root may have gone by now, and a stopped machine must not be started. At the first mount
    // isWarm is false and start runs; at a later mount in the same script it is true and
    // reinitialize runs.
    afterFirstBoot: () => mounted.current && (isWarm.current ? app.reinitialize() : app.start()),
  });
  useAppCloseListener(() => reportingManagers()?.handleUIEvent(UIEvent.AppClosure));
}
