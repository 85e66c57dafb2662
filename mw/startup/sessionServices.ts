/*
 * Starts the services of a session in groups, each group in a function of its own that takes its
 * parts from the given middleware. The guide and the downloads are awaited by their functions,
 * which log a failure instead of passing it on, so a caller can go on without them. What belongs
 * to the initialized session is set going without waiting for it.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {isWeb} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {SystemNotification} from '@/mw/developer/SystemNotification';
import type {Middleware} from '@/mw/Middleware';
import {watchOpenPurchases} from '@/mw/payment/hasOpenPurchases';
import {preloadPlayers} from '@/mw/playback/preloadPlayers';
import {keepStores} from '@/platform/keyValueStore/keepStores';

const TAG = 'MW';

export const startSessionServices = (mw: Middleware): void => {
  const {configuration, liveEventStatusUpdater, parts, reactions} = mw;
  liveEventStatusUpdater.initialize();
  // A browser keeps no downloads, and so needs no code for what is told of them.
  if (!isWeb && configuration.isDownloadEnabled) SystemNotification.initialize();
  if (configuration.amazonFireTVAdsEnabled) {
    // The ad service gets a lookup, not a list: a channel's name is read from the catalog at the
    // time of the call, and is undefined for a channel that is not found.
    mw.adService = parts.modules.amazonAdService(
      configuration.amazonAdIds,
      channelId => mw.catalog.getChannelById(channelId)?.name,
    );
  }
  reactions.arm();
};

export const startGuideAndRecordings = async ({catalog, pvr, start}: Middleware): Promise<void> => {
  try {
    await catalog.refreshCache(CacheType.EPG);
    // The refresh may outlast the session, so the signal is asked again before recordings start. A
    // failed refresh skips this line too.
    if (!start.signal.aborted) pvr.initialize();
  } catch {
    Log.error(TAG, 'refreshEPG failed');
  }
};

export const startDownloads = async ({downloadManager}: Middleware): Promise<void> => {
  try {
    await downloadManager.initialize();
  } catch (error) {
    if (error instanceof Error && error.type === ErrorType.NotImplemented) {
      Log.info(TAG, 'DownloadManager is not supported on this device');
    } else {
      Log.error(TAG, 'DownloadManager initialization failed:', error);
    }
  }
};

const reportLogin = async (): Promise<void> => {
  try {
    await boProxy.reportingManager?.handleLoginEvent();
  } catch (error) {
    Log.error(TAG, 'Reporting the login failed', error);
  }
};

/** With `MWEvent.initialized`. */
export const startOnceInitialized = ({customer, eas, popupNotifications}: Middleware): void => {
  // The promise can be dropped because `reportLogin` catches its own failure.
  void reportLogin();
  boProxy.notificationsManager?.start();
  void eas.initialize();
  void popupNotifications.initialize();
  void preloadPlayers();
  if (!customer.isAnonymous) void keepStores();
  watchOpenPurchases().catch((error: unknown) => Log.error(TAG, 'Open purchases are not watched', error));
};
