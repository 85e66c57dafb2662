/*
 * Loads the recordings of an event together with the seasons of its series and turns both results
 * into one action. The two requests are joined, and the first failed result decides the outcome.
 */
import {Effect, type ActionEffect} from '@/components/reducer/Effect';
import {Result, type Error} from '@/foundation/core/errors';
import {RecordingType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {RecordingEnvironment, Request} from './recordingEnvironment';
import {ErrorContext} from './RecordingError';
import {ActionType, type RecordingAction} from './RecordingState';

/** The recordings that cover the event, and the seasons of its series. */
export function loadEventData(
  event: EventObject,
  environment: RecordingEnvironment,
): ActionEffect<RecordingAction> {
  const seriesId = event.title.episode?.seriesId;
  // An event outside a series has no seasons to ask for. It still needs a successful empty result,
  // because the zip below takes a pair.
  const loadSeasons: Request<SeriesObject[]> = seriesId
    ? environment.loadSeasons(seriesId)
    : Effect.action(Result.success([]), 'not part of series');
  // Both loads fail with the same general context, as neither belongs to a specific task of the
  // viewer.
  const fail = (error: Error): RecordingAction => ({
    type: ActionType.Error,
    error: {context: ErrorContext.Other, error},
    loadedFor: event,
  });
  return Effect.zip(environment.loadRecordings(event), loadSeasons).map(
    ([recordings, seasons]): RecordingAction => {
      // Recordings are checked before seasons, so their error is the one passed on when both fail.
      // Data of one load is not used when the other failed.
      if (!recordings.ok) return fail(recordings.error);
      if (!seasons.ok) return fail(seasons.error);
      // Takes the first recording of the type and gives undefined if there is none; further ones
      // of the same type are ignored.
      const find = (type: RecordingType) =>
        recordings.value.find(({recordingType}) => recordingType === type);
      return {
        type: ActionType.EventDataFetched,
        eventData: {
          singleRecording: find(RecordingType.Single),
          seriesRecording: find(RecordingType.Series),
          seasons: seasons.value,
        },
        loadedFor: event,
      };
    },
  );
}
