/*
 * Opens whatever a recording tile stands for. A series or season is pushed as a folder route; any
 * other recording opens its media details if it has an event, and otherwise nothing happens.
 */
import {StackActions, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {isSeriesRecording, type RecordingStatus} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';

export interface FolderParams {
  /** A link brings only the ids. */
  seriesRecording: RecordingObject;
  seriesRecordingId: string;
  topLevelSeriesRecording: RecordingObject;
  topLevelSeriesRecordingId: string;
  status: RecordingStatus | undefined;
  onBackPress: (() => void) | undefined;
}

/**
 * Carries what the next screen must know of the current one. Without topLevel the recording counts
 * as its own top, as when a series is opened from outside its folder.
 */
interface Origin {
  status: RecordingStatus | undefined;
  topLevel?: RecordingObject | undefined;
  onBackPress?: () => void;
}

/** The details of a single recording, or the folder of a series. */
export function openRecording(
  navigation: NavigationProp<ParamListBase> | undefined,
  recording: RecordingObject,
  {status, topLevel = recording, onBackPress}: Origin,
): void {
  const {id, event} = recording;
  const type = recording.getType();
  if (isSeriesRecording(recording)) {
    // Carries each recording both as an object, which lets the folder be drawn at once, and as an
    // id, from which it can be rebuilt.
    const params: FolderParams = {
      seriesRecording: recording,
      seriesRecordingId: id,
      topLevelSeriesRecording: topLevel,
      topLevelSeriesRecordingId: topLevel.id,
      status,
      onBackPress,
    };
    // A push adds a new screen even when the same route is on top, so a season's folder can lie
    // over that of its series.
    navigation?.dispatch(StackActions.push(AppRoutes.RecordingsFolder, params));
  } else if (event) openMediaDetails(navigation, event.id, type, ContentLocation.PVR, undefined, onBackPress);
}
