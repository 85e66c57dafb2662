import {delay} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {createLocalSettings} from '@/foundation/storage';
import {restart as restartHost} from '@/platform/restart';

const TAG = 'BundleReload.native';
const unmountLimit = 500;
const restartDelay = 500;
const stateKey = 'is_app_reload_ongoing.2';

/** Whether this start follows the application's own reload, and whether a profile had been selected before. */
export type BundleReloadState = {reloaded: false} | {reloaded: true; profileSelected: boolean};

type UnmountApp = () => Promise<unknown>;

const settings = createLocalSettings(() => 'BundleReload.native_');

const storeState = (state: BundleReloadState): Promise<void> => settings.set(stateKey, JSON.stringify(state));

const parseState = (text: string): BundleReloadState => {
  const {reloaded, profileSelected} = JSON.parse(text) as {reloaded?: unknown; profileSelected?: unknown};
  return reloaded === true ? {reloaded, profileSelected: profileSelected === true} : {reloaded: false};
};

/** Only the first start after a reload sees its mark. */
export const readBundleReloadState = async (): Promise<BundleReloadState> => {
  try {
    const text = await settings.get(stateKey);
    const state: BundleReloadState = text ? parseState(text) : {reloaded: false};
    if (state.reloaded) {
      storeState({reloaded: false}).catch((error: unknown) => {
        Log.error(TAG, 'Failed to set local settings - got error', error);
      });
    }
    return state;
  } catch (error) {
    Log.error(TAG, 'Failed to check app reload state - got error', error);
    return {reloaded: false};
  }
};

export const bundleReloadState = readBundleReloadState();

/** Loads the bundle again, once the screens have had a short time to unmount. */
export const restart = async ({unmountApp}: {unmountApp: UnmountApp}): Promise<void> => {
  try {
    await Promise.race([unmountApp(), delay(unmountLimit)]);
  } finally {
    await delay(restartDelay);
    restartHost();
  }
};

/** A restart that the next start knows of. */
export const reload = async ({
  profileSelected,
  unmountApp,
}: {
  profileSelected: boolean;
  unmountApp: UnmountApp;
}): Promise<void> => {
  Log.info(TAG, `Reloading the application bundle ${profileSelected ? 'after' : 'before'} profile selection`);
  storeState({reloaded: true, profileSelected}).catch((error: unknown) => {
    Log.error(TAG, 'Failed to set local settings - got error', error);
  });
  try {
    await restart({unmountApp});
  } catch (error) {
    Log.error(TAG, 'Restarted although the screens failed to unmount', error);
  }
};
