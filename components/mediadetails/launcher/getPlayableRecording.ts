/*
 * Finds the recording from which a recorded event can be played, and answers undefined both when
 * there is none and when the list could not be loaded.
 */
import {Log} from '@/foundation/core/log';
import {RecordingType} from '@/foundation/domain';
import {findPlayableRecording} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

export async function getPlayableRecording(event: EventObject): Promise<RecordingObject | undefined> {
  try {
    // The await has to stay inside the try: returning the bare promise would let a rejection slip
    // past the catch.
    return findPlayableRecording(await mw.pvr.getRecordings({media: event, type: RecordingType.Single}));
  } catch (error) {
    Log.error('PlayerLauncher.shared', `Error loading recordings for event ${event.id}`, error);
    return undefined;
  }
}
