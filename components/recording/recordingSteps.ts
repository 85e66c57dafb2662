/*
 * Turns the state of the popup into an ordered list of steps and runs it. `applyPopupConfig` and
 * `applyConfirmed` only build the list; the requests go out when `runSteps` has its effect
 * executed. However many steps there are, one action comes out at the end: completed, settled or
 * error. A popup state that cannot be applied becomes a step that rejects, so it reaches the
 * viewer on the same path as a failed request.
 */
import {Effect, type ActionEffect} from '@/components/reducer/Effect';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {PVRRecordingScope, RecordingStatus, RecordingType, RecordOption} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {hasSeriesRecordingSettingsChanged, hasSingleRecordingSettingsChanged} from './popupCalculations';
import {ErrorContext} from './RecordingError';
import {RecordingPopupActionType as Type, type RecordingPopupAction} from './RecordingPopupAction';
import {RecordingPopupAdditionalAction} from './RecordingPopupAdditionalAction';
import type {RecordingPopupState} from './RecordingPopupState';
import {seriesUpdateSteps, type ScopeOptions} from './seriesUpdateSteps';

const {Suspended} = RecordingStatus;

/** One request, and what the viewer is told when it fails. */
export type RecordingStep = readonly [context: ErrorContext, send: () => Promise<unknown>];

/**
 * Does not reject: whatever a step throws becomes an Error action with the context of that step.
 * An empty list gives Settled, which tells the receiver that nothing was sent.
 */
async function run(steps: readonly RecordingStep[]): Promise<RecordingPopupAction> {
  for (const [context, send] of steps) {
    try {
      await send();
    } catch (error) {
      return {type: Type.Error, error: {context, error: toError(error)}};
    }
  }
  return {type: steps.length > 0 ? Type.ActionCompleted : Type.Settled};
}

/** Each step waits for the one before it; the first failure ends them. */
export const runSteps = (steps: readonly RecordingStep[]): ActionEffect<RecordingPopupAction> =>
  new Effect(callback => void run(steps).then(callback), steps.map(([context]) => context).join(', '));

/**
 * The rejected promise is made only when the step is sent, inside the `try` of `run`, so it cannot
 * go unhandled before.
 */
const refuse = (message: string): RecordingStep => [
  ErrorContext.Other,
  () => Promise.reject(new Error(ErrorType.InvalidParameter, message)),
];

export const resumeSeries = (series: RecordingObject): RecordingStep => [
  ErrorContext.ResumingSeries,
  () => mw.pvr.resumeRecordings([series]),
];
export const cancelSeries = (series: RecordingObject): RecordingStep => [
  ErrorContext.CancellingSeries,
  () => mw.pvr.cancelRecordings([series]),
];

const getGuardTimes = ({guardTimeStart: start, guardTimeEnd: end}: RecordingPopupState) => ({start, end});

/**
 * Options other than All take the scope from the configuration. For All, season 2 gives
 * StartingFromSeason with `startingSeason: 2`, but plain All when no season is chosen or the
 * configuration disables it.
 */
function getScopeOptions({currentOption, currentSeason}: RecordingPopupState): ScopeOptions {
  if (currentOption !== RecordOption.All) return {scope: mw.configuration.newOrNextRecordingScope};
  return currentSeason !== undefined && mw.configuration.isRecordingFromStartingSeasonEnabled
    ? {scope: PVRRecordingScope.StartingFromSeason, startingSeason: currentSeason}
    : {scope: PVRRecordingScope.All};
}

/**
 * Schedules when the event has no single recording yet, otherwise updates the one there is. An
 * unchanged recording gives no steps, so Apply then ends without a request.
 */
function applyToEvent(popup: RecordingPopupState): RecordingStep[] {
  const {event, singleRecording: single, isDeleteProtected} = popup;
  if (!event) return [refuse('Event missing!')];
  const settings = {guardTimes: getGuardTimes(popup), isDeleteProtected};
  if (!single) {
    const request = {event, type: RecordingType.Single, ...settings};
    return [[ErrorContext.Scheduling, () => mw.pvr.scheduleRecording(request)]];
  }
  return hasSingleRecordingSettingsChanged(single, popup)
    ? [[ErrorContext.Updating, () => mw.pvr.updateRecording(single, settings)]]
    : [];
}

function applyToSeries(popup: RecordingPopupState): RecordingStep[] {
  const {event, seriesRecording: series, boundToChannel, channelId, isDeleteProtected} = popup;
  const scope = getScopeOptions(popup);
  const guardTimes = getGuardTimes(popup);
  if (series) {
    // A suspended series goes on even if its settings are unchanged, because it may still have to
    // be resumed.
    if (series.status !== Suspended && !hasSeriesRecordingSettingsChanged(series, popup)) return [];
    // Another device may have cancelled it while the dialog stood open.
    let present: RecordingObject | undefined;
    // Filled by `read` and looked at by `resume`, so `read` has to run first. An empty answer
    // leaves it undefined, and nothing is resumed.
    const read = async () => {
      [present] = await mw.pvr.getRecordings({id: series.id, type: RecordingType.Series});
    };
    // The updates are worked out now, from the series the popup was opened with, not from the one
    // `read` brings later.
    const updates = seriesUpdateSteps(series, scope, guardTimes, event?.id).map((changes): RecordingStep => [
      ErrorContext.UpdatingSeries,
      () => mw.pvr.updateRecording(series, changes),
    ]);
    // Decides when it runs, by the status just read. For a series that is not suspended it yields
    // false, which counts as a step done without a request.
    const resume = async () => present?.status === Suspended && mw.pvr.resumeRecordings([series]);
    // Resuming comes last, so a series whose update failed is not set going with its old settings.
    return [[ErrorContext.UpdatingSeries, read], ...updates, [ErrorContext.ResumingSeries, resume]];
  }
  if (!event) return [refuse('Event missing!')];
  // `boundChannelId` is left out altogether unless the viewer bound the series to the channel, and
  // `startingSeason` is present only with the scope that needs it.
  const request = {
    type: RecordingType.Series,
    ...scope,
    event,
    ...(boundToChannel && {boundChannelId: channelId}),
    guardTimes,
    isDeleteProtected,
  };
  return [[ErrorContext.SchedulingSeries, () => mw.pvr.scheduleRecording(request)]];
}

/**
 * Current concerns the event alone; the other options concern the series.
 */
export function applyPopupConfig(popup: RecordingPopupState): RecordingStep[] {
  if (!popup.currentOption) return [refuse('Current option undefined!')];
  return popup.currentOption === RecordOption.Current ? applyToEvent(popup) : applyToSeries(popup);
}

/** A single recording is cancelled by deleting it. */
const deleteSingle = (context: ErrorContext, single: RecordingObject | undefined): RecordingStep[] =>
  single ? [[context, () => mw.pvr.deleteRecordings([single])]] : [];

export function applyConfirmed({
  confirmationPopupState: confirmation,
  seriesRecording: series,
  singleRecording: single,
}: RecordingPopupState): RecordingStep[] {
  // Without an open confirmation this falls to the default. There, as for a recording that is
  // gone, the list is empty and the run merely settles.
  switch (confirmation?.actionToConfirm) {
    case RecordingPopupAdditionalAction.CancelSeries:
      return series ? [cancelSeries(series)] : [];
    case RecordingPopupAdditionalAction.CancelRecording:
      return deleteSingle(ErrorContext.Cancelling, single);
    case RecordingPopupAdditionalAction.DeleteRecording:
      return deleteSingle(ErrorContext.Deleting, single);
    default:
      return [];
  }
}
