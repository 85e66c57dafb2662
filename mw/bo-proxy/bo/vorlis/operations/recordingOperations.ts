/*
 * Builds the recording operations of an adapter around one connection. A read hands a builder from
 * VorlisQueries to the connection and passes the answer to a mapper, which returns model objects
 * or a map of states. Changes to existing recordings run through one wrapper that logs them and
 * turns a failure into a uniform error. Scheduling goes its own way, because it has to return the
 * new recording and needs a way to find it again. Apart from the connection, nothing is kept
 * between calls.
 */
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {RecordingOperations, RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {removeAll} from '../../remove';
import {sendOnce} from '../../sendOnce';
import type {Connection, RequestBuilder} from '../Connection';
import {validateResponse, validateScheduleRecording} from '../ErrorHandlers';
import {firstOf} from '../language/answerHelpers';
import {CustomerMapper} from '../mappers/CustomerMapper';
import {EventMapper} from '../mappers/EventMapper';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';

export function recordingOperations(connection: Connection): RecordingOperations {
  // Wraps an action whose answer the caller doesn't need. The text in what completes both log
  // lines and the error, so a failed deletion of three reads "Failed to delete 3 recordings."
  // followed by the original message. The original error type is replaced by UnknownError, so
  // callers can't tell causes apart by type.
  async function change(what: string, action: () => Promise<unknown>): Promise<void> {
    Log.debug(TAG, `Going to ${what}`);
    try {
      await action();
    } catch (error) {
      throw new Error(ErrorType.UnknownError, `Failed to ${what}. ${toError(error).message}`);
    }
    Log.debug(TAG, `Successful: ${what}`);
  }

  const readStates = async (build: RequestBuilder) =>
    RecordingMapper.getRecordingsCacheData(await connection.query(build));

  async function getRecordings(query: RecordingsQuery): Promise<RecordingObject[]> {
    if (!mw.configuration.isNPVREnabled) return [];
    // A media item for which no filter can be composed gives an empty list without a request. A
    // parent recording skips this test, as the query then has something else to go by.
    if (query.media && !query.parentRecording && !VorlisQueries.mediaRecordingsFilter(query)) return [];
    // The request and its mapper are chosen together from the same query, so the answer is read by
    // the mapper that belongs to the request. Keep them paired.
    const {requestFunction, responseMapper} = VorlisQueries.getRecordings(query);
    return responseMapper(await connection.query(() => requestFunction(query)));
  }

  return {
    getNPVRQuota: async () =>
      CustomerMapper.pvrQuotaFromJSON(
        firstOf(await connection.query(VorlisQueries.getNPVRQuota), 'Customers', 'Customer'),
      ),

    async scheduleRecording(request) {
      const {event, type} = request;
      Log.debug(TAG, `Scheduling new recording for event ${event}`);
      try {
        // The second function gives sendOnce a way to look the recording up by event and type. It
        // takes the first match and yields undefined when the list is empty, which includes the
        // case of NPVR being disabled.
        return await sendOnce(
          async () => {
            // The check specific to scheduling runs first, and if it rejects, validateResponse
            // isn't reached.
            const {Recording} = await connection.queryOnce(
              () => VorlisQueries.scheduleRecording(request),
              answer => validateScheduleRecording(answer).then(validateResponse),
            );
            return RecordingMapper.fromJSON(Recording);
          },
          async () => (await getRecordings({media: event, type}))[0],
        );
      } catch (error) {
        Log.error(TAG, 'Failed to schedule new recording for event', event.id, error);
        // Rethrown as it came, unlike in change, so the caller still sees the error type that the
        // validators or the connection set.
        throw error;
      }
    },

    // The count in the message is that of the whole list, while each request is built from the
    // portion that removeAll hands over.
    deleteRecordings: recordings =>
      change(`delete ${recordings.length} recordings`, () =>
        removeAll(recordings, some => connection.query(() => VorlisQueries.deleteRecordings(some))),
      ),
    cancelRecordings: recordings =>
      change(`cancel ${recordings.length} recordings`, () =>
        removeAll(recordings, some => connection.query(() => VorlisQueries.cancelRecordings(some))),
      ),
    resumeRecordings: recordings =>
      change(`resume ${recordings.length} recordings`, () =>
        connection.query(() => VorlisQueries.resumeRecordings(recordings)),
      ),
    updateRecording: (recording, changes) =>
      change('update recording', () =>
        connection.query(() => VorlisQueries.updateRecording(recording, changes)),
      ),

    getRecordings,

    getAllRecordingsCacheData: async () =>
      mw.configuration.isNPVREnabled
        ? readStates(() => VorlisQueries.getAllRecordingsCacheData().requestFunction({}))
        : new Map(),

    // An empty list is answered with an empty map, without asking the server.
    getRecordingsStatus: async media =>
      media.length ? readStates(() => VorlisQueries.getRecordingStatus(media)) : new Map(),

    async getIsRecorded(events) {
      const {Events} = await connection.query(() => VorlisQueries.getIsRecorded(events));
      return EventMapper.getIsRecorded(Events);
    },
  };
}
