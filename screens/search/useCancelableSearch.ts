import {useSyncExternalStore} from 'react';
import {useLazyValue, useUnmountEffect} from '@/foundation/hooks';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {CancelableSearch} from './CancelableSearch';

/** A search of the caller's own, which ends with it. */
export function useCancelableSearch() {
  const {subscribe, getState, search, clearSearch, cancelAllPendingSearchPromises} = useLazyValue(
    () =>
      new CancelableSearch({
        search: request => mw.catalog.search(request),
        report: (event, payload) => boProxy.reportingManager?.handleUIEvent(event, payload),
      }),
  );
  useUnmountEffect(clearSearch);
  return {...useSyncExternalStore(subscribe, getState), search, clearSearch, cancelAllPendingSearchPromises};
}
