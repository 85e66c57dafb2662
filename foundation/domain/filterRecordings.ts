import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {isSingleRecording} from './guards';
import {RecordingsFilter} from './recordings';

/** Whether a recording stays in the list; series recordings pass only the filter `all`. */
export function filterRecordings(filter: RecordingsFilter, recording: RecordingObject): boolean {
  switch (filter) {
    case RecordingsFilter.expiringSoon:
      return isSingleRecording(recording) && !recording.isDeleteProtected;
    case RecordingsFilter.neverExpiring:
      return isSingleRecording(recording) && recording.isDeleteProtected;
    default:
      return true;
  }
}
