import {useRef, useState} from 'react';
import {ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {PVREvent, RecordingStatus} from '@/foundation/domain';
import {useEffectOnce, useEventListener, useFunction, useNavigation, useSafeAwait} from '@/foundation/hooks';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {findRecording} from './seriesRecordingEnvironment';

const TAG = 'RecordingsFolder';

const seasonOf = ({series}: RecordingObject) => series?.seasonNumber ?? 0;
const episodeOf = ({event}: RecordingObject) => event?.title.episode?.number ?? 0;

/** A folder goes with the last of its recordings. */
const noneIfGone = (error: unknown): RecordingObject[] => {
  if (toError(error).type === ErrorType.HttpNotFound) return [];
  throw error;
};

async function readChildren(parentRecording: RecordingObject, status: RecordingStatus | undefined) {
  if (status === RecordingStatus.Scheduled)
    return mw.pvr.getRecordings({parentRecording, status, sortBy: mw.pvr.defaultSorting(status)});
  const children = await mw.pvr.getRecordings({parentRecording, status});
  return [...children].sort(
    (one, other) => seasonOf(one) - seasonOf(other) || episodeOf(one) - episodeOf(other),
  );
}

/** The recordings in a series recording. A folder that becomes empty is left, once. */
export function useFolder(opened: RecordingObject, status: RecordingStatus | undefined) {
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const [seriesRecording, setSeriesRecording] = useState(opened);
  const [children, setChildren] = useState<readonly RecordingObject[]>([]);
  const [isReading, setReading] = useState(true);
  const [isDeleting, setDeleting] = useState(false);
  const newestRead = useRef(0);
  const hasLeft = useRef(false);

  const leave = () => {
    if (hasLeft.current || !navigation?.isFocused()) return;
    hasLeft.current = true;
    navigation.goBack();
  };
  const read = useFunction(async (isOpening: boolean) => {
    const own = ++newestRead.current;
    setReading(true);
    const reread = isOpening
      ? undefined
      : await findRecording(opened.id).catch((error: unknown) =>
          Log.error(TAG, `Error fetching recording for series (${opened.id})`, error),
        );
    const parent = reread ?? seriesRecording;
    const found = await safeAwait(
      readChildren(parent, status)
        .catch(noneIfGone)
        .catch((error: unknown) =>
          Log.error(
            TAG,
            `Error fetching child recordings of status ${status === undefined ? 'any' : RecordingStatus[status]} (${opened.id})`,
            error,
          ),
        ),
    );
    if (own !== newestRead.current) return;
    setSeriesRecording(parent);
    setReading(false);
    if (!found) return;
    setChildren(found);
    if (found.length === 0 && !isOpening) leave();
  });
  useEffectOnce(() => void read(true));
  useEventListener(PVREvent.PVRRecordingsChanged, () => void read(false), mw.pvr);

  /** Answers whether they are gone. */
  const deleteChildren = async (recordings: RecordingObject[]): Promise<boolean> => {
    setDeleting(true);
    try {
      await safeAwait(mw.pvr.deleteRecordings(recordings));
      if (recordings.length === children.length) leave();
      return true;
    } catch (error) {
      Log.error(TAG, 'Error deleting child recordings: ', error);
      return false;
    } finally {
      setDeleting(false);
    }
  };
  return {seriesRecording, children, isLoading: isReading || isDeleting, deleteChildren};
}
