/*
 * Passes rows whose refresh time has come to `autoRefreshEventEmitter`, holding back those in use
 * until the idle timer allows them.
 */
import {useChangeEffect, useFunction, useNavigation} from '@/foundation/hooks';
import type {AutoRefreshComponent} from '../MetaEvent';
import {AutoRefreshEvent, autoRefreshEventEmitter} from '../MetaEventsEmitter';
import {useAutoRefreshTimer, type RefreshableRow} from './useAutoRefreshTimer';
import {useUXMComponentIdleTimer} from './useUXMComponentIdleTimer';

/** Announces the due rows, but not those in use before the viewer has been idle for a while. */
export const useAutoRefresh = (
  tag: string,
  components: readonly RefreshableRow[],
  isInUse: (entry: AutoRefreshComponent) => boolean,
) => {
  const page = useNavigation();
  const {start, clear, isReadyForRefresh} = useUXMComponentIdleTimer(tag);
  useChangeEffect(clear, [components]);
  useAutoRefreshTimer(tag, components, due => {
    // Rows held back are merely left out of this announcement; if none remain, no event is sent.
    const announced = isReadyForRefresh() ? due : due.filter(entry => !isInUse(entry));
    // Each entry is copied with its `page`, so listeners can tell equal rows of stacked screens
    // apart.
    if (announced.length > 0)
      autoRefreshEventEmitter.notify(
        AutoRefreshEvent.Refresh,
        announced.map(entry => ({...entry, page})),
      );
  });
  return {restartIdleTime: useFunction((isBusy: boolean) => (isBusy ? start() : clear()))};
};
