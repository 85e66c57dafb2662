/*
 * Reads a folder and its children together, reads them again when the PVR reports a change, and
 * goes back when the folder has been emptied. Two refs outlive the renders for this: one remembers
 * that there were children, the other that the folder has already left.
 */
import {useRef} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {Log} from '@/foundation/core/log';
import {PVREvent, RecordingStatus} from '@/foundation/domain';
import {useEventListener, useLazyEffect, useNavigation, useSafeAwait} from '@/foundation/hooks';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {findRecording, readRecordings} from './findRecording';

const TAG = 'RecordingsFolder';
/**
 * One shared array keeps the identity of the children stable while there is no data; a new one per
 * render would count as a change each time.
 */
const nothing: readonly RecordingObject[] = [];

const seasonOf = ({series}: RecordingObject) => series?.seasonNumber ?? 0;
const episodeOf = ({event}: RecordingObject) => event?.title.episode?.number ?? 0;

/**
 * Scheduled recordings keep the order of the query. Others are sorted by season and then episode,
 * with a missing number as 0: S2E1, S1E10, S1E2 becomes S1E2, S1E10, S2E1. The copy leaves the
 * array that was read untouched.
 */
async function readChildren(parentRecording: RecordingObject, status: RecordingStatus | undefined) {
  if (status === RecordingStatus.Scheduled)
    return readRecordings({parentRecording, status, sortBy: mw.pvr.defaultSorting(status)});
  const children = await readRecordings({parentRecording, status});
  return [...children].sort(
    (one, other) => seasonOf(one) - seasonOf(other) || episodeOf(one) - episodeOf(other),
  );
}

/** The recordings in a series recording. A folder that becomes empty is left, once. */
export function useFolder(opened: RecordingObject, status: RecordingStatus | undefined) {
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const wasFilled = useRef(false);
  const hasLeft = useRef(false);

  const leave = () => {
    // Without focus another screen is in front, and goBack could close that one instead.
    if (hasLeft.current || !navigation?.isFocused()) return;
    hasLeft.current = true;
    navigation.goBack();
  };
  const {data, isLoading, error, reload} = useScreenData(async () => {
    // If the folder itself cannot be read, the recording it was opened with stands in; if the
    // children cannot be read, the whole load fails.
    const [seriesRecording = opened, children] = await Promise.all([
      findRecording(opened.id).catch((failure: unknown): undefined => {
        Log.error(TAG, `Error fetching recording for series (${opened.id})`, failure);
      }),
      readChildren(opened, status),
    ]);
    return {seriesRecording, children};
  });
  const {seriesRecording, children} = data ?? {seriesRecording: opened, children: nothing};
  useLazyEffect(() => {
    if (children.length > 0) wasFilled.current = true;
    else if (wasFilled.current) leave();
  }, [children]);
  useEventListener(PVREvent.PVRRecordingsChanged, () => void reload(), mw.pvr);

  // A failed deletion rejects before the comparison. Deleting 2 of 3 children stays; deleting 3 of
  // 3 leaves without waiting for a reload.
  const deleteChildren = async (recordings: RecordingObject[]): Promise<void> => {
    await safeAwait(mw.pvr.deleteRecordings(recordings));
    if (recordings.length === children.length) leave();
  };
  return {
    seriesRecording,
    children,
    isLoading,
    retry: error && (() => void reload()),
    deleteChildren,
  };
}
