/*
 * Decides how a folder route is shown. With both recording objects in the params it draws the
 * folder directly; otherwise it shows a spinner, reads the recordings by their ids, and replaces
 * itself with freshly pushed folders that do carry the objects.
 */
import {FocusedSpinner} from '@/components/pages/FocusedSpinner';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {Log} from '@/foundation/core/log';
import {useEffectOnce, useNavigation, useRouteParams, useSafeAwait} from '@/foundation/hooks';
import {openRecording, type FolderParams} from '../openRecording';
import {Folder} from './Folder';
import {findRecording} from './findRecording';

/**
 * Without an id nothing is asked. A failure is logged and not passed on, so it cannot reject the
 * pair of reads that waits for both.
 */
const find = async (name: string, id: string | undefined) =>
  id === undefined
    ? undefined
    : findRecording(id).catch((error: unknown) =>
        Log.error('RecordingsFolder', `Error fetching recording for ${name} (${id})`, error),
      );

/** Opened by ids alone, it gives way to the folders that a viewer would have walked through. */
function RebuiltFolders({seriesRecordingId, topLevelSeriesRecordingId, status}: Partial<FolderParams>) {
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const rebuild = async () => {
    const [recording, topLevel] = await safeAwait(
      Promise.all([
        find('seriesRecordingId', seriesRecordingId),
        find('topLevelSeriesRecordingId', topLevelSeriesRecordingId),
      ]),
    );
    // Goes back before anything is pushed, so the waiting screen does not stay beneath the new
    // folders. If either recording is missing, the viewer simply ends where the link was opened.
    navigation?.goBack();
    if (!recording || !topLevel) return;
    // For season Kite2 of series Kite this pushes Kite and then Kite2, so going back from the
    // season reaches the series. When both ids are equal, one folder is enough.
    if (topLevel.id !== recording.id) openRecording(navigation, topLevel, {status});
    openRecording(navigation, recording, {status, topLevel});
  };
  useEffectOnce(() => void rebuild());
  return (
    <ZelvoScreen popStackOnBack testID="screen_recordings_folder">
      <FocusedSpinner />
    </ZelvoScreen>
  );
}

/** The seasons or episodes of a series recording. */
export function RecordingsFolder() {
  const params = useRouteParams<FolderParams>();
  const {seriesRecording, topLevelSeriesRecording, status, onBackPress} = params;
  if (!seriesRecording || !topLevelSeriesRecording) return <RebuiltFolders {...params} />;
  return (
    <Folder
      opened={seriesRecording}
      topLevel={topLevelSeriesRecording}
      status={status}
      onLeave={() => onBackPress?.()}
    />
  );
}

export default RecordingsFolder;
