import {bundleReloadState, type BundleReloadState} from '@/mw/developer/bundleReload';

let state: Promise<BundleReloadState> = bundleReloadState;

/** How the application was started, for the first choice of a profile only. */
export const reloadMark = {
  read: () => state,
  forget: () => {
    state = Promise.resolve({reloaded: false});
  },
};
