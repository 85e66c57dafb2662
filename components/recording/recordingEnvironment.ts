/*
 * Puts the configuration values and recording requests that the recording popup and its control
 * need behind one object of plain functions, typed by two interfaces, the wider extending the
 * narrower. Values are read from `mw` at each call, so a configuration that changes later is seen
 * by the next call. Requests come back as an Effect labelled with the name of the operation. The
 * object keeps no state of its own.
 */
import {Effect} from '@/components/reducer/Effect';
import type {Result} from '@/foundation/core/errors';
import type {PVRRecordingScope, RecordOption} from '@/foundation/domain';
import type {RecordingChanges} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import type {GuardTimeChoices} from '@/mw/pvr/guardTimes';
import type {ScheduleParameters} from '@/mw/pvr/PVR';

/**
 * The outcome is a Result, so a failed request arrives as a value that the receiver has to check.
 * Without a type argument only success or failure counts.
 */
export type Request<Value = void> = Effect<Result<Value>>;

/** What the options popup needs of the services. */
export interface RecordingPopupEnvironment {
  newOrNextEpisodesRecordOption: () => RecordOption;
  newOrNextRecordingScope: () => PVRRecordingScope;
  availableGuardTimes: (event?: EventObject, recording?: RecordingObject) => GuardTimeChoices;
  record: (parameters: ScheduleParameters) => Request;
  resume: (recording: RecordingObject) => Request;
  update: (recording: RecordingObject, changes: RecordingChanges) => Request;
  cancel: (recording: RecordingObject) => Request;
  delete: (recording: RecordingObject) => Request;
}

export interface RecordingEnvironment extends RecordingPopupEnvironment {
  isNPVREnabled: () => boolean;
  isEventLive: (event?: EventObject) => boolean;
  loadRecordings: (event: EventObject) => Request<RecordingObject[]>;
  loadSeasons: (seriesId: string) => Request<SeriesObject[]>;
}

/**
 * In the request functions the service method is called while the argument of `Effect.promise` is
 * evaluated. The request therefore goes out on the call itself, not when the Effect is run, so
 * call them only when the request is really wanted.
 */
export const recordingEnvironment: RecordingEnvironment = {
  isNPVREnabled: () => mw.configuration.isNPVREnabled,
  newOrNextEpisodesRecordOption: () => mw.configuration.newOrNextEpisodesRecordOption,
  newOrNextRecordingScope: () => mw.configuration.newOrNextRecordingScope,
  availableGuardTimes: (event, recording) => mw.pvr.getAvailableGuardTimes(event, recording),
  // A missing event counts as not live.
  isEventLive: event => event?.isNow ?? false,
  loadRecordings: media => Effect.promise(mw.pvr.getRecordings({media}), 'loadRecordings'),
  loadSeasons: seriesId => Effect.promise(mw.catalog.getSeriesSeasonsById(seriesId), 'loadSeasons'),
  record: parameters => Effect.promise(mw.pvr.scheduleRecording(parameters), 'scheduleRecording'),
  resume: recording => Effect.promise(mw.pvr.resumeRecordings([recording]), 'resumeRecording'),
  update: (recording, changes) =>
    Effect.promise(mw.pvr.updateRecording(recording, changes), 'updateRecording'),
  cancel: recording => Effect.promise(mw.pvr.cancelRecordings([recording]), 'cancelRecording'),
  delete: recording => Effect.promise(mw.pvr.deleteRecordings([recording]), 'deleteRecording'),
};
