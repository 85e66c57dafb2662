/*
 * Runs the management of a series recording as a state machine. A fetch reads the recording and
 * then its seasons, a pressed action resumes, asks for confirmation or opens the update popup, and
 * each successful request ends in a new fetch, so the offered actions follow the new status.
 * Requests return as effects whose outcome comes back as another action; the reducer itself
 * changes nothing outside the state.
 */
import {calculateInitialRecordingPopupState} from '@/components/recording/popupCalculations';
import type {Request} from '@/components/recording/recordingEnvironment';
import {ErrorContext, type RecordingError} from '@/components/recording/RecordingError';
import {followRecordingPopup, withRecordingPopup} from '@/components/recording/recordingPopupReducer';
import {AsyncReducer, type ReducerResult} from '@/components/reducer/AsyncReducer';
import {Effect} from '@/components/reducer/Effect';
import {RecordingStatus} from '@/foundation/domain';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {SeriesRecordingEnvironment as Environment} from './seriesRecordingEnvironment';
import {
  initialSeriesRecordingState as initial,
  SeriesRecordingActionType as Type,
  SeriesRecordingManagementAction as Management,
  type SeriesRecordingAction as Action,
  type SeriesRecordingState as State,
} from './SeriesRecordingState';

type Step = ReducerResult<State, Action>;

/**
 * A status that is not listed here offers nothing, as the lookup falls back to an empty list.
 */
const offered = new Map<RecordingStatus | undefined, Management[]>([
  [RecordingStatus.Suspended, [Management.Resume]],
  [RecordingStatus.Active, [Management.Cancel, Management.Update]],
]);

const fail = (error: RecordingError) => Effect.action<Action>({type: Type.Error, error});
/**
 * Without a recording the id is undefined, and the fetch then just resets the state.
 */
const refetch = ({seriesRecording}: State) =>
  Effect.action<Action>({type: Type.FetchSeriesRecording, id: seriesRecording?.id});

/**
 * Reads in two steps, since the seasons need the series id from the recording.
 */
const load = (id: string, environment: Environment) =>
  environment.loadSeriesRecording(id).flatMap(found => {
    if (!found.ok) return fail({context: ErrorContext.Other, error: found.error});
    const seriesRecording = found.value;
    // The read succeeded but found nothing, so there is no underlying error to pass along.
    if (!seriesRecording) return fail({context: ErrorContext.Other});
    const finish = (seasons: SeriesObject[]) =>
      Effect.action<Action>({type: Type.FetchedSeriesRecording, seriesRecording, seasons});
    const seriesId = seriesRecording.series?.id;
    if (!seriesId) return finish([]);
    // A failure to read the seasons is tolerated: the recording is still delivered, with an empty
    // list of seasons.
    return environment.loadSeasons(seriesId).flatMap(seasons => finish(seasons.ok ? seasons.value : []));
  });

/**
 * Marks the state as loading and turns the outcome into one action. The context travels with a
 * failure, so the error can tell resuming from cancelling.
 */
const run = (state: State, request: Request, context: ErrorContext): Step => ({
  state: {...state, loading: true},
  effects: [
    request.flatMap(outcome =>
      outcome.ok ? Effect.action<Action>({type: Type.ActionFinished}) : fail({context, error: outcome.error}),
    ),
  ],
});

/**
 * Resuming starts at once, cancelling only opens a confirmation, and updating computes the popup
 * from the recording and seasons already read. Before a recording is there, a press changes
 * nothing.
 */
function manage(state: State, action: Management, environment: Environment): Step {
  const {seriesRecording, seasons} = state;
  if (!seriesRecording) return {state};
  if (action === Management.Resume)
    return run(state, environment.resume(seriesRecording), ErrorContext.ResumingSeries);
  if (action === Management.Cancel) return {state: {...state, confirmationPopup: {action}}};
  const popupState = calculateInitialRecordingPopupState({
    seriesRecording,
    seasons,
    availableGuardTimes: environment.availableGuardTimes,
    newOrNextRecordOption: environment.newOrNextEpisodesRecordOption,
  });
  return {state: {...state, popupState}};
}

function reduce(state: State, action: Action, environment: Environment): Step {
  switch (action.type) {
    case Type.FetchSeriesRecording:
      // Starts from the initial state, so old actions, popups and errors are gone while the new
      // read runs.
      return action.id
        ? {state: {...initial, loading: true}, effects: [load(action.id, environment)]}
        : {state: initial};
    case Type.FetchedSeriesRecording: {
      const {seriesRecording, seasons} = action;
      return {
        state: {...initial, seriesRecording, seasons, actions: offered.get(seriesRecording.status) ?? []},
      };
    }
    case Type.OnManagementActionPress:
      return manage(state, action.action, environment);
    // Closes the confirmation in either case, but cancels only if one was open. A second confirm
    // therefore finds none and sends no second request.
    case Type.OnConfirmCancelling: {
      const closed = {...state, confirmationPopup: undefined};
      return state.seriesRecording && state.confirmationPopup
        ? run(closed, environment.cancel(state.seriesRecording), ErrorContext.CancellingSeries)
        : {state: closed};
    }
    case Type.HideConfirmation:
      return {state: {...state, confirmationPopup: undefined}};
    case Type.ActionFinished:
      // Loading ends here and begins again with the fetch that follows.
      return {state: {...state, loading: false}, effects: [refetch(state)]};
    case Type.Error:
      // Keeps the recording and its actions, so the viewer can try again after dismissing the
      // error.
      return {state: {...state, loading: false, error: action.error}};
    case Type.DismissError:
      return {state: {...state, error: undefined}};
    case Type.Popup:
      return followRecordingPopup(state, action.popupAction, {refresh: () => refetch(state), fail});
  }
}

/**
 * Lets the shared popup reducer work inside this one: extract unwraps its actions from Popup, and
 * embed wraps the ones it sends.
 */
export const seriesRecordingReducer = withRecordingPopup(new AsyncReducer(reduce), {
  extract: action => (action.type === Type.Popup ? action.popupAction : undefined),
  embed: (popupAction): Action => ({type: Type.Popup, popupAction}),
}).debug('seriesRecordingReducer');
