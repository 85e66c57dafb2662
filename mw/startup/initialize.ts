import {Error, ErrorType} from '@/foundation/core/errors';
import {ZelvoAppStateEventType} from '@/foundation/core/appState';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Middleware} from '@/mw/Middleware';
import {followLogin} from './followLogin';
import {markStartUp} from './markStartUp';

const TAG = 'MW';

/**
 * Readies a fresh set of modules for a login. From there on events carry it: see `followLogin`.
 * Rejects when the back office cannot be set up or the device is not supported.
 */
export const initialize = async (mw: Middleware): Promise<void> => {
  Log.info(TAG, 'initialize');
  if (mw.isInitialized) {
    Log.info(TAG, 'mw already initialized');
    return;
  }
  const {appState, deviceInfo, locationService, routePlaybackEvents} = mw.parts.surroundings;

  markStartUp(mw);
  await mw.system.initialize();
  routePlaybackEvents(mw.players);
  mw.appStateSubscription = appState.addEventListener(
    ZelvoAppStateEventType.Change,
    mw.reactions.onAppStateChanged,
  );
  mw.bo.on(BackOfficeEvent.backOfficeConfigChanged, () => {
    Log.debug(TAG, 'Location service reinitialization');
    locationService.uninitialize();
    void locationService.initialize(mw.configuration.locationServiceURL);
  });
  followLogin(mw);

  await mw.initializeBackOffice();
  await deviceInfo.applyConfiguration(mw.configuration);
  try {
    await mw.cms.initializeI18N();
  } catch (error) {
    Log.error(TAG, 'I18N initialization failed', error);
  }
  if (!deviceInfo.isDeviceSupported()) throw new Error(ErrorType.DeviceNotSupported);

  mw.inactivityMonitor.initialize({
    inactivityTimeoutInMinutes: mw.configuration.uiInactivityTimeout,
    inactivityHomeScreenTimeoutInMinutes: mw.configuration.uiInactivityHomeScreenTimeout,
    reactionTimeoutInSeconds: mw.configuration.uiInactivityReactionTimeout,
  });
  await mw.payment.initialize(mw.configuration);
  // A guest login puts another sign-on adapter in place.
  const sso = {getCrossLoginData: () => boProxy.sso.getCrossLoginData()};
  for (const provider of [mw.cms, mw.payment, sso, asyncStorage]) {
    mw.bo.registerCrossLoginDataProvider(provider);
  }
};
