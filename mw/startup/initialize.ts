/*
 * Brings system, back office, device configuration, texts, inactivity monitor and payment up one
 * after the other, since later steps read what earlier ones have set. Each awaited step goes
 * through `finish`, which ends the run with `OperationCanceled` once its start has been aborted.
 * The listeners that lead on from a login are registered on the way, before the back office is
 * initialized.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {ZelvoAppStateEventType} from '@/foundation/core/appState';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import type {Middleware} from '@/mw/Middleware';
import {followLogin} from './followLogin';
import {markStartUp} from './markStartUp';

const TAG = 'MW';

/**
 * Readies a fresh set of modules for a login. From there on events carry it: see `followLogin`.
 * Rejects when the back office cannot be set up or the device is not supported.
 */
export const initialize = async (mw: Middleware): Promise<void> => {
  const {signal} = mw.start;
  const {deviceInfo, routePlaybackEvents} = mw.parts.surroundings;
  /** What comes after an overtaken step would work on the next modules. */
  const finish = async (step: Promise<void>): Promise<void> => {
    try {
      await step;
    } catch (error) {
      // Once the start is over its own error no longer matters; the cancellation below takes its
      // place.
      if (!signal.aborted) throw error;
    }
    if (signal.aborted) throw new Error(ErrorType.OperationCanceled, 'This start is over');
  };

  // `listen` sets this subscription, so a try after a later failure finds it and does not register
  // the handlers twice. Otherwise one login would be followed twice.
  const isFirstTry = !mw.appStateSubscription;
  if (isFirstTry) markStartUp(mw);
  await finish(mw.system.initialize());
  routePlaybackEvents(mw.players);
  if (isFirstTry) listen(mw);

  await finish(mw.initializeBackOffice());
  await finish(deviceInfo.applyConfiguration(mw.configuration));
  await finish(initializeI18N(mw));
  if (!deviceInfo.isDeviceSupported()) throw new Error(ErrorType.DeviceNotSupported);

  mw.inactivityMonitor.initialize({
    inactivityTimeoutInMinutes: mw.configuration.uiInactivityTimeout,
    inactivityHomeScreenTimeoutInMinutes: mw.configuration.uiInactivityHomeScreenTimeout,
    reactionTimeoutInSeconds: mw.configuration.uiInactivityReactionTimeout,
  });
  await finish(mw.payment.initialize(mw.configuration));
  for (const provider of [mw.cms, mw.payment, asyncStorage]) mw.bo.registerCrossLoginDataProvider(provider);
};

const listen = (mw: Middleware): void => {
  const {appState, locationService} = mw.parts.surroundings;
  mw.appStateSubscription = appState.addEventListener(
    ZelvoAppStateEventType.Change,
    mw.reactions.onAppStateChanged,
  );
  mw.bo.on(BackOfficeEvent.backOfficeConfigChanged, () => {
    Log.debug(TAG, 'Location service reinitialization');
    // The service is stopped first, then started with the address from the changed configuration.
    locationService.uninitialize();
    void locationService.initialize(mw.configuration.locationServiceURL);
  });
  followLogin(mw);
};

const initializeI18N = async ({cms}: Middleware): Promise<void> => {
  try {
    // A failure is logged and swallowed, so missing texts do not stop the start; `finish` still
    // checks the signal afterwards.
    await cms.initializeI18N();
  } catch (error) {
    Log.error(TAG, 'I18N initialization failed', error);
  }
};
