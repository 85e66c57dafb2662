import {useRef, useState} from 'react';
import {Pager, PagerDataChangeType, PagerEvent, type PagerDataChange} from '@/components/kit/grids/Pager';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {PVREvent} from '@/foundation/domain';
import {
  useEventListener,
  useFunction,
  useLazyEffect,
  useLazyValue,
  useUnmountEffect,
} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

const TAG = 'LibraryScreen';
const pageSize = 20;
const nothing: readonly RecordingObject[] = [];

/** Loads from the first page for each new query, each time it becomes active, and when recordings change. */
export function useRecordingPages(query: RecordingsQuery, isActive: boolean) {
  const request = useFunction((offset: number, limit: number) =>
    mw.pvr.getRecordings({...query, offset, limit}),
  );
  const pager = useLazyValue(() => new Pager(request, pageSize));
  const [state, setState] = useState({
    query,
    loaded: nothing,
    hasMore: true,
    isLoading: true,
    hasFailed: false,
  });
  /** A grid is loaded anew as far as it reached, so that the focus finds its tile again. */
  const reach = useRef(0);

  // The pager logs a failure, and tells of it.
  const loadPage = () => void pager.requestNextPage().catch(doNothing);
  const onData = ({data, hasMoreData, changeType, numChangedItems}: PagerDataChange<RecordingObject>) => {
    Log.debug(TAG, `Recordings ${changeType}: ${numChangedItems}, now ${data.length}, more: ${hasMoreData}`);
    const isLoading =
      changeType === PagerDataChangeType.removed || (hasMoreData && data.length < reach.current);
    if (!isLoading) reach.current = isBigScreen ? data.length : 0;
    setState({query, loaded: data, hasMore: hasMoreData, isLoading, hasFailed: false});
  };
  useEventListener(PagerEvent.dataChanged, onData, pager);
  useEventListener(
    PagerEvent.errorOccurred,
    () => setState(last => ({...last, hasMore: false, isLoading: false, hasFailed: true})),
    pager,
  );

  const reload = useFunction(() => {
    if (!isActive) return;
    Log.debug(TAG, 'Refreshing recordings', query);
    if (query !== state.query) reach.current = 0;
    pager.clear();
    Log.debug(TAG, 'Recordings changed - requesting the first page');
    loadPage();
  });
  useLazyEffect(() => (isActive ? reload() : pager.release()), [query, isActive]);
  useLazyEffect(() => {
    if (state.isLoading && state.loaded.length > 0) loadPage();
  }, [state]);
  useEventListener(PVREvent.PVRRecordingsChanged, reload, mw.pvr);
  useUnmountEffect(() => pager.release());

  const requestNextPage = useFunction(() => {
    if (!state.hasMore || state.isLoading) return;
    Log.debug(TAG, 'We have reached the end of the list - requesting next page');
    loadPage();
  });
  // What was loaded for another query is not shown for a moment.
  const isCurrent = state.query === query;
  return {
    loaded: isCurrent ? state.loaded : nothing,
    hasMore: state.hasMore,
    hasFailed: state.hasFailed,
    isLoading: state.isLoading || !isCurrent,
    requestNextPage,
    reload,
  };
}
