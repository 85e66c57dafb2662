/*
 * Loads what the first screen needs and then tells that the middleware is initialized. The lineup
 * is awaited, while guide, recordings and downloads are set going without waiting; their helpers
 * catch their own errors, since nobody awaits them.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import type {Middleware} from '@/mw/Middleware';
import {mark} from './marks';
import {makeSessionSteps} from './sessionSteps';

const TAG = 'MW';

/** The channels are awaited; the guide, recordings and downloads arrive after `MWEvent.initialized`. */
export const preloadData = async (mw: Middleware): Promise<void> => {
  const {catalog, customer} = mw;
  const {fail, signal} = makeSessionSteps(mw);
  try {
    mark('data preload start');
    await catalog.getAllChannels().catch((error: unknown) => {
      // An unregistered device ends the preload through `fail`; after another error it goes on
      // without channels.
      if (error instanceof Error && error.type === ErrorType.DeviceUnregistered) throw error;
      Log.error(TAG, 'There is no lineup yet; it is asked for again', error);
    });
    // The session may have ended during the wait, and then nothing more is started or told.
    if (signal.aborted) return;
    void startGuideAndRecordings(mw, signal);
    mark('refresh npvr start');
    catalog.addCustomerEventListeners(customer);
  } catch (error) {
    fail('MW initialization failed', 'data preload', error);
    return;
  }
  void startDownloads(mw);
  mw.notifyInitialized();
};

const startGuideAndRecordings = async ({catalog, pvr}: Middleware, signal: AbortSignal): Promise<void> => {
  try {
    await catalog.refreshCache(CacheType.EPG);
    // Recordings come after the guide, and not at all if its refresh fails or the session has
    // ended meanwhile.
    if (!signal.aborted) pvr.initialize();
  } catch {
    Log.error(TAG, 'refreshEPG failed');
  }
};

const startDownloads = async ({downloadManager}: Middleware): Promise<void> => {
  try {
    await downloadManager.initialize();
  } catch (error) {
    // A device without downloads is an expected case, so it is logged as information and not as an
    // error.
    if (error instanceof Error && error.type === ErrorType.NotImplemented) {
      Log.info(TAG, 'DownloadManager is not supported on this device');
    } else {
      Log.error(TAG, 'DownloadManager initialization failed:', error);
    }
  }
};
