import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {RecordingOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import type {Connection, RequestBuilder} from '../Connection';
import {validateResponse, validateScheduleRecording} from '../ErrorHandlers';
import {firstOf} from '../language/answerHelpers';
import {CustomerMapper} from '../mappers/CustomerMapper';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import {unlessGone} from './unlessGone';

const rethrow = (error: unknown): void => {
  throw error;
};

export function recordingOperations(connection: Connection): RecordingOperations {
  async function change(what: string, build: RequestBuilder, settle = rethrow): Promise<void> {
    try {
      await connection.query(build).catch(settle);
    } catch (error) {
      throw new Error(ErrorType.UnknownError, `Failed to ${what}. ${toError(error).message}`);
    }
  }

  const changeAll =
    (
      build: typeof VorlisQueries.deleteRecordings,
      [verb, doing, done]: [string, string, string],
      settle?: typeof rethrow,
    ) =>
    async (recordings: RecordingObject[]) => {
      const counted = `${recordings.length} recordings`;
      Log.debug(TAG, `${doing} ${counted}`);
      await change(`${verb} ${counted}`, () => build(recordings), settle);
      Log.debug(TAG, `Successfully ${done} ${counted}`);
    };

  const readStates = async (build: RequestBuilder) =>
    RecordingMapper.getRecordingsCacheData(await connection.query(build));

  return {
    getNPVRQuota: async () =>
      CustomerMapper.pvrQuotaFromJSON(
        firstOf(await connection.query(VorlisQueries.getNPVRQuota), 'Customers', 'Customer'),
      ),

    async scheduleRecording(request) {
      const {event} = request;
      Log.debug(TAG, `Scheduling new recording for event ${event}`);
      try {
        const {Recording} = await connection.query(
          () => VorlisQueries.scheduleRecording(request),
          answer => validateScheduleRecording(answer).then(validateResponse),
        );
        Log.debug(TAG, 'Successfully scheduled new recording for event', event.id);
        return RecordingMapper.fromJSON(Recording);
      } catch (error) {
        Log.error(TAG, 'Failed to schedule new recording for event', event.id, error);
        throw error;
      }
    },

    deleteRecordings: changeAll(
      VorlisQueries.deleteRecordings,
      ['delete', 'Deleting', 'deleted'],
      unlessGone,
    ),
    cancelRecordings: changeAll(VorlisQueries.cancelRecordings, ['cancel', 'Canceling', 'canceled']),
    resumeRecordings: changeAll(VorlisQueries.resumeRecordings, ['resume', 'Resuming', 'resumed']),
    updateRecording: (recording, changes) =>
      change('update recording', () => VorlisQueries.updateRecording(recording, changes)),

    async getRecordings(query) {
      if (!mw.configuration.isNPVREnabled) return [];
      if (query.media && !query.parentRecording && !VorlisQueries.mediaRecordingsFilter(query)) return [];
      const {requestFunction, responseMapper} = VorlisQueries.getRecordings(query);
      return responseMapper(await connection.query(() => requestFunction(query)));
    },

    getAllRecordingsCacheData: async () =>
      mw.configuration.isNPVREnabled
        ? readStates(() => VorlisQueries.getAllRecordingsCacheData().requestFunction({}))
        : new Map(),

    getRecordingsStatus: async media =>
      media.length ? readStates(() => VorlisQueries.getRecordingStatus(media)) : new Map(),

    async getIsRecorded(events) {
      const {Events} = await connection.query(() => VorlisQueries.getIsRecorded(events));
      return EventMapper.getIsRecorded(Events);
    },
  };
}
