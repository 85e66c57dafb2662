/*
 * Gathers the requests that the series recording reducer may make. It takes the shared recording
 * environment and replaces what differs for a whole series.
 */
import {
  recordingEnvironment,
  type RecordingEnvironment,
  type RecordingPopupEnvironment,
  type Request,
} from '@/components/recording/recordingEnvironment';
import {Effect} from '@/components/reducer/Effect';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

export interface SeriesRecordingEnvironment
  extends RecordingPopupEnvironment, Pick<RecordingEnvironment, 'loadSeasons'> {
  loadSeriesRecording: (id: string) => Request<RecordingObject | undefined>;
}

/**
 * An empty answer gives undefined, while a failed read rejects.
 */
export const findRecording = async (id: string): Promise<RecordingObject | undefined> =>
  (await mw.pvr.getRecordings({id}))[0];

/**
 * The rejected promise is made only when the request is called, so building the environment leaves
 * no unhandled rejection behind.
 */
const refuse = (deed: string) => (): Request =>
  Effect.promise(Promise.reject(new Error(`Series recording popup should not be able to ${deed}!`)));

/**
 * The spread must come first, or the shared entries would replace the ones below.
 */
export const seriesRecordingEnvironment: SeriesRecordingEnvironment = {
  ...recordingEnvironment,
  loadSeriesRecording: id => Effect.promise(findRecording(id), 'loadSeriesRecording'),
  availableGuardTimes: (_event, recording) => mw.pvr.getAvailableGuardTimes(undefined, recording),
  delete: refuse('delete'),
  record: refuse('record'),
};
