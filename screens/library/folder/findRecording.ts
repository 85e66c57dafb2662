import {ErrorType, toError} from '@/foundation/core/errors';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

/** None where the recording that they belong to is gone: a folder goes with the last of its recordings. */
export async function readRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
  try {
    return await mw.pvr.getRecordings(query);
  } catch (error) {
    if (toError(error).type === ErrorType.HttpNotFound) return [];
    throw error;
  }
}

export const findRecording = async (id: string): Promise<RecordingObject | undefined> =>
  (await readRecordings({id}))[0];
