import {Effect, type ActionEffect} from '@/components/reducer/Effect';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PVRRecordingScope, RecordingStatus, RecordingType, RecordOption} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {hasSeriesRecordingSettingsChanged, hasSingleRecordingSettingsChanged} from './popupCalculations';
import type {RecordingPopupEnvironment as Environment, Request} from './recordingEnvironment';
import {ErrorContext} from './RecordingError';
import {RecordingPopupActionType as Type, type RecordingPopupAction} from './RecordingPopupAction';
import type {RecordingPopupState} from './RecordingPopupState';
import {seriesUpdateSteps, type ScopeOptions, type SeriesUpdateStep} from './seriesUpdateSteps';

type PopupEffect = ActionEffect<RecordingPopupAction>;

export const settled: PopupEffect = Effect.action({type: Type.Settled});

const refuse = (message: string): PopupEffect =>
  Effect.action({
    type: Type.Error,
    error: {context: ErrorContext.Other, error: new Error(ErrorType.InvalidParameter, message)},
  });

const toPopupResult = (request: Request, context: ErrorContext): PopupEffect =>
  request.map((result): RecordingPopupAction =>
    result.ok ? {type: Type.ActionCompleted} : {type: Type.Error, error: {context, error: result.error}},
  );

const afterSuccess = (first: PopupEffect, getNext: () => PopupEffect): PopupEffect =>
  first.flatMap(outcome => (outcome?.type === Type.ActionCompleted ? getNext() : Effect.action(outcome)));

const getGuardTimes = (popup: RecordingPopupState) => ({
  start: popup.guardTimeStart,
  end: popup.guardTimeEnd,
});

function getScopeOptions(
  {currentOption, currentSeason}: RecordingPopupState,
  environment: Environment,
): ScopeOptions {
  if (currentOption !== RecordOption.All) return {scope: environment.newOrNextRecordingScope()};
  return currentSeason !== undefined && mw.configuration.isRecordingFromStartingSeasonEnabled
    ? {scope: PVRRecordingScope.StartingFromSeason, startingSeason: currentSeason}
    : {scope: PVRRecordingScope.All};
}

function updateSeriesRecording(
  series: RecordingObject,
  popup: RecordingPopupState,
  environment: Environment,
): PopupEffect {
  const send = (step: SeriesUpdateStep) =>
    toPopupResult(environment.update(series, step), ErrorContext.UpdatingSeries);
  const [first, ...others] = seriesUpdateSteps(
    series,
    getScopeOptions(popup, environment),
    getGuardTimes(popup),
    popup.event?.id,
  );
  return others.reduce((effect, step) => afterSuccess(effect, () => send(step)), send(first));
}

const updateThenResumeSeries = (
  series: RecordingObject,
  popup: RecordingPopupState,
  environment: Environment,
) =>
  afterSuccess(updateSeriesRecording(series, popup, environment), () =>
    toPopupResult(environment.resume(series), ErrorContext.ResumingSeries),
  );

function applyToEvent(popup: RecordingPopupState, environment: Environment): PopupEffect {
  const {event, singleRecording, isDeleteProtected} = popup;
  if (!event) return refuse('Event missing!');
  const settings = {guardTimes: getGuardTimes(popup), isDeleteProtected};
  if (!singleRecording) {
    return toPopupResult(
      environment.record({event, type: RecordingType.Single, ...settings}),
      ErrorContext.Scheduling,
    );
  }
  return hasSingleRecordingSettingsChanged(singleRecording, popup)
    ? toPopupResult(environment.update(singleRecording, settings), ErrorContext.Updating)
    : settled;
}

function applyToSeries(popup: RecordingPopupState, environment: Environment): PopupEffect {
  const {event, seriesRecording: series, boundToChannel, channelId, isDeleteProtected} = popup;
  if (series?.status === RecordingStatus.Suspended) return updateThenResumeSeries(series, popup, environment);
  if (series) {
    const hasChanged = hasSeriesRecordingSettingsChanged(series, popup, environment);
    return hasChanged ? updateSeriesRecording(series, popup, environment) : settled;
  }
  if (!event) return refuse('Event missing!');
  const request = environment.record({
    type: RecordingType.Series,
    ...getScopeOptions(popup, environment),
    event,
    ...(boundToChannel && {boundChannelId: channelId}),
    guardTimes: getGuardTimes(popup),
    isDeleteProtected,
  });
  return toPopupResult(request, ErrorContext.SchedulingSeries);
}

export function applyPopupConfig(popup: RecordingPopupState, environment: Environment): PopupEffect {
  if (!popup.currentOption) return refuse('Current option undefined!');
  return (popup.currentOption === RecordOption.Current ? applyToEvent : applyToSeries)(popup, environment);
}

export const cancelSeries = (series: RecordingObject, environment: Environment): PopupEffect =>
  toPopupResult(environment.cancel(series), ErrorContext.CancellingSeries);

/** A single recording is cancelled by deleting it. */
export const cancelSingle = (single: RecordingObject, environment: Environment): PopupEffect =>
  toPopupResult(environment.delete(single), ErrorContext.Cancelling);

export const deleteSingle = (single: RecordingObject, environment: Environment): PopupEffect =>
  toPopupResult(environment.delete(single), ErrorContext.Deleting);
