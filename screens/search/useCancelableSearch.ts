/*
 * Ties one CancelableSearch to the life of a component: its state is read through
 * useSyncExternalStore, and unmounting clears it. While the state carries a repeat function, a
 * reattempt is scheduled that calls it; with none and no search running, the reattempts end.
 */
import {useSyncExternalStore} from 'react';
import {useWhenInView} from '@/components/kit/data/useWhenInView';
import {useLazyEffect, useLazyValue, useUnmountEffect} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {CancelableSearch} from './CancelableSearch';

/** A search of the caller's own, which ends with it. Where a source has failed it is repeated. */
export function useCancelableSearch() {
  const {subscribe, getState, search, clearSearch, cancelAllPendingSearchPromises} = useLazyValue(
    () =>
      new CancelableSearch({
        search: request => mw.catalog.search(request),
        report: (event, payload) => boProxy.reportingManager?.handleUIEvent(event, payload),
      }),
  );
  useUnmountEffect(clearSearch);
  const state = useSyncExternalStore(subscribe, getState);
  const reattempts = useReattempts();
  // Reads the state when it runs, not when it is scheduled, so a repeat that has gone meanwhile is
  // not called.
  const repeat = useWhenInView(() => getState().repeat?.());
  const hasFailed = state.repeat !== undefined;
  useLazyEffect(() => {
    if (hasFailed) reattempts.current.schedule(repeat);
    else if (!state.searching) reattempts.current.end();
  }, [hasFailed, state.searching]);
  return {...state, search, clearSearch, cancelAllPendingSearchPromises};
}
