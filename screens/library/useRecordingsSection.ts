/*
 * Joins paging, order, filter, quota and delete mode into the props of one library section. The
 * section fixes a status, status and order form the query, and the pages read for it pass through
 * the filter into the list. Filtering covers only what has been loaded, so an empty result asks
 * for another page, and deleting a full selection first reads the rest. Regaining focus starts
 * afresh, unless the viewer has come back from a recording opened here.
 */
import {useMemo, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {mapLibrarySectionToRecordingStatus, type LibrarySection} from '@/components/library/LibrarySection';
import {getSelectedItems, useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {Log} from '@/foundation/core/log';
import {
  filterRecordings,
  RecordingsFilter,
  RecordingStatus,
  type SortRecordingsBy,
} from '@/foundation/domain';
import {
  useChangeEffect,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useNavigation,
  useSafeAwait,
} from '@/foundation/hooks';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {openRecording} from './openRecording';
import {usePVRQuota} from './usePVRQuota';
import {useRecordingPages} from './useRecordingPages';

const TAG = 'LibraryScreen';

/** What is recorded, or planned. */
export function useRecordingsSection(section: LibrarySection) {
  const isFocused = !useIsScreenFocused().isScreenBlurred;
  const {t} = useTranslation();
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {quota, refreshPVRQuota} = usePVRQuota();
  // Undefined until the viewer picks an order; the query then uses the default of the status.
  const [chosenOrder, setChosenOrder] = useState<SortOptionValue<SortRecordingsBy>>();
  const [filter, setFilter] = useState(RecordingsFilter.all);
  // A ref, since raising the flag needs no render; it is read at the next change of focus.
  const backFromSubScreen = useRef(false);

  const status = mapLibrarySectionToRecordingStatus(section);
  // Memoised because `useRecordingPages` builds a new fetcher for each new query object, so an
  // unstable one would start the reading over on every render.
  const query = useMemo(
    () => ({
      status,
      fetchEmptySeries: status === RecordingStatus.Scheduled,
      sortBy: chosenOrder ?? mw.pvr.defaultSorting(status),
    }),
    [status, chosenOrder],
  );
  const pages = useRecordingPages(query);
  const passes = (recording: RecordingObject) => filterRecordings(filter, recording);
  const recordings = useMemo(
    () => pages.loaded.filter(recording => filterRecordings(filter, recording)),
    [pages.loaded, filter],
  );
  // The filter may hide whole pages.
  useLazyEffect(() => {
    // If 20 recordings arrive and none passes the filter, the viewer has nothing to scroll, so the
    // next page is requested here instead.
    if (recordings.length === 0) void pages.requestNextPage();
  }, [recordings]);

  const deleteRecordings = async (items: RecordingObject[]) => {
    await safeAwait(mw.pvr.deleteRecordings(items));
    // Runs after the await, so the tiles stay while the deletion is under way.
    pages.hide(items);
    setFilter(RecordingsFilter.all);
  };
  const deleteMode = useDeleteSelectionMenu<RecordingObject>({
    items: recordings,
    hasMoreItems: pages.hasMore,
    getSelectedData: async selection => {
      // Only a full selection needs the pages not yet loaded. `readAll` throws if reading them
      // failed, so a partial list is not taken for everything.
      const all = selection.areAllSelected() ? await pages.readAll() : [];
      // `readAll` knows nothing of the filter. If 12 of 45 recordings pass it, selecting all means
      // those 12.
      const selected = getSelectedItems(selection, all.filter(passes));
      Log.debug(TAG, `Found ${selected.length} selected recordings`);
      return selected;
    },
    confirmation:
      () =>
      ({length: count}) => ({
        title: t('recordings.deleteConfirmationTitle', {count}),
        info: t('recordings.deleteConfirmationInfo', {count}),
      }),
    deleteSelected: deleteRecordings,
  });

  const changeFilter = (chosen: RecordingsFilter) => {
    // A selection made under one filter could hold items that the next one hides, so it is dropped
    // first.
    deleteMode.clearDeletion();
    setFilter(chosen);
  };
  const reset = () => {
    // Goes through `changeFilter`, so a reset ends the delete mode as well.
    changeFilter(RecordingsFilter.all);
    setChosenOrder(undefined);
  };
  useChangeEffect(() => {
    // Losing focus changes nothing; the work is done on the way back in.
    if (!isFocused) return;
    if (backFromSubScreen.current) deleteMode.clearDeletion();
    else reset();
    // Lowered after each return, or the next ordinary visit would also keep the old filter and
    // order.
    backFromSubScreen.current = false;
  }, [isFocused]);

  // Only the back press of the opened screen raises the flag. A return by another way resets the
  // section.
  const onTilePress = useFunction((recording: RecordingObject) =>
    openRecording(navigation, recording, {status, onBackPress: () => (backFromSubScreen.current = true)}),
  );

  const {type, ascending} = query.sortBy;
  return {
    reset,
    quota,
    refreshPVRQuota,
    recordingsSorting: query.sortBy,
    sortRecordings: setChosenOrder,
    recordingsFilter: filter,
    filterRecordings: changeFilter,
    /** With another one the list is shown from its top. */
    listKey: [section, type, ascending].join(),
    list: {
      recordings,
      deleteMode,
      onTilePress,
      isLoading: pages.isLoading || deleteMode.isDeleting || (recordings.length === 0 && pages.hasMore),
      onRetry: pages.retry,
      requestRecordings: () => void pages.requestNextPage(),
    },
  };
}

export type RecordingProps = ReturnType<typeof useRecordingsSection>;
