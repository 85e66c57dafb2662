import {RecordingType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {RecordingSubject} from './RecordingPopupState';

/** The event with the recordings that cover it. */
export async function readSubject(event: EventObject): Promise<RecordingSubject> {
  const recordings = await mw.pvr.getRecordings({media: event});
  const find = (type: RecordingType) => recordings.find(({recordingType}) => recordingType === type);
  return {event, singleRecording: find(RecordingType.Single), seriesRecording: find(RecordingType.Series)};
}
