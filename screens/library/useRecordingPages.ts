import {useState} from 'react';
import {Pager, PagerDataChangeType, PagerEvent} from '@/components/kit/grids/Pager';
import {doNothing} from '@/foundation/core/functions';
import {PVREvent} from '@/foundation/domain';
import {
  useEventListener,
  useFunction,
  useLazyEffect,
  useLazyValue,
  useUnmountEffect,
} from '@/foundation/hooks';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

const pageSize = 20;
const nothing: readonly RecordingObject[] = [];

/** Loads from the first page for each new query, each time it becomes active, and when recordings change. */
export function useRecordingPages(query: RecordingsQuery, isActive: boolean) {
  const request = useFunction((offset: number, limit: number) =>
    mw.pvr.getRecordings({...query, offset, limit}),
  );
  const pager = useLazyValue(() => new Pager(request, pageSize));
  const [state, setState] = useState({loaded: nothing, hasMore: true, isLoading: true});

  useEventListener(
    PagerEvent.dataChanged,
    ({data, hasMoreData, changeType}) =>
      setState({loaded: data, hasMore: hasMoreData, isLoading: changeType === PagerDataChangeType.removed}),
    pager,
  );
  useEventListener(
    PagerEvent.errorOccurred,
    () => setState(last => ({...last, hasMore: false, isLoading: false})),
    pager,
  );

  // The pager logs a failure, and tells of it.
  const requestNextPage = useFunction(() => void pager.requestNextPage().catch(doNothing));
  const reload = useFunction(() => {
    if (!isActive) return;
    pager.clear();
    requestNextPage();
  });
  useLazyEffect(() => reload(), [query, isActive]);
  useEventListener(PVREvent.PVRRecordingsChanged, reload, mw.pvr);
  useUnmountEffect(() => pager.release());
  return {...state, requestNextPage, reload};
}
