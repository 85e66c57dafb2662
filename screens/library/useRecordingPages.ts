import {useMemo} from 'react';
import {useFetchedItems} from '@/components/kit/data';
import {useInView} from '@/components/kit/data/useInView';
import {withoutRepeats} from '@/components/mediadetails/loading/loaders';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {PVREvent} from '@/foundation/domain';
import {useEventListener, useFunction, useIntId} from '@/foundation/hooks';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

const pageSize = 20;

async function* readPages(query: RecordingsQuery): AsyncGenerator<RecordingObject[], RecordingObject[]> {
  for (let offset = 0; ; offset += pageSize) {
    // oxlint-disable-next-line no-await-in-loop -- the first short page is the last
    const page = await mw.pvr.getRecordings({...query, offset, limit: pageSize});
    if (page.length < pageSize) return page;
    yield page;
  }
}

/** The recordings as far as the viewer has come; read again with each return to the screen, and when they change. */
export function useRecordingPages(query: RecordingsQuery) {
  const {id: attempt, increment: retry} = useIntId();
  const dataFetcherFactory = useMemo(
    () => (query.status === undefined ? undefined : () => readPages(query)),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- another attempt starts anew
    [query, attempt],
  );
  const pages = useFetchedItems({dataFetcherFactory, row: 0, onRefresh: doNothing});
  const isInView = useInView(pages.renew);
  useEventListener(PVREvent.PVRRecordingsChanged, () => void (isInView() && pages.renew()), mw.pvr);

  /** Also what lies below the viewer's place, which the list then shows. Fails where nobody can tell what all are. */
  const readAll = async (): Promise<readonly RecordingObject[]> => {
    const {source, refresh} = pages;
    if (!source) return [];
    await source.getItemForIndex(Infinity);
    refresh();
    if (source.failed) throw new Error(ErrorType.UnknownError, 'Not all recordings could be read');
    return withoutRepeats(source.items);
  };
  /** Until the list has been read anew, which may take a while. */
  const hide = useFunction((gone: readonly RecordingObject[]) => {
    const ids = new Set(gone.map(({id}) => id));
    for (const {data, originalIndex} of pages.items) if (ids.has(data.id)) pages.hideItem(originalIndex);
  });
  return {
    // What has begun since the first page moves the others on.
    loaded: useMemo(() => withoutRepeats(pages.items.map(({data}) => data)), [pages.items]),
    readAll,
    hide,
    hasMore: !pages.isFinished,
    isLoading: pages.isStarting,
    retry: pages.hasFailed ? retry : undefined,
    requestNextPage: pages.fetchNextPage,
  };
}
