/*
 * Keeps the state of a recording control: its popup, whether it is loading, the last error and a
 * counter of changes. An action wrapped as Popup concerns two reducers: `followPopup` tracks
 * loading, errors and closing, while the popup reducer handles the choices. Outcomes of requests
 * are wrapped by `toPopup` and come back the same way, which is what ends loading. A popup opened
 * for a bare event starts out as reading and is filled or closed by SubjectRead.
 */
import {AsyncReducer, type ReducerResult} from '@/components/reducer/AsyncReducer';
import {Effect} from '@/components/reducer/Effect';
import {calculateRecordingButtonState} from './calculateRecordingButtonState';
import {calculateInitialRecordingPopupState} from './popupCalculations';
import {readSubject} from './readSubject';
import {ErrorContext} from './RecordingError';
import {
  RecordingConfirmationPopupActionType,
  RecordingPopupActionType as Popup,
  type RecordingPopupAction,
} from './RecordingPopupAction';
import {recordingPopupReducer} from './recordingPopupReducer';
import {ActionType, type RecordingAction, type RecordingState} from './RecordingState';
import {runSteps} from './recordingSteps';

export const toPopup = (popupAction: RecordingPopupAction): RecordingAction => ({
  type: ActionType.Popup,
  popupAction,
});

/** From the press on, until its requests have ended, the control is loading. */
function followPopup(state: RecordingState, action: RecordingPopupAction): RecordingState {
  switch (action.type) {
    case Popup.Apply:
      return {...state, loading: true};
    case Popup.ConfirmationPopup:
      return action.confirmationPopupAction.type === RecordingConfirmationPopupActionType.Confirm
        ? {...state, loading: true}
        : state;
    // A new value of `changes` marks that recordings may differ from before.
    case Popup.ActionCompleted:
      return {...state, loading: false, changes: state.changes + 1};
    case Popup.Error:
      // Part of it may have been done.
      return {...state, loading: false, changes: state.changes + 1, error: action.error};
    // `loading` stays as it is, since requests already sent run on without the popup.
    case Popup.Hide:
      return {...state, popupState: null};
    // Comes when there was nothing to send, so loading ends without counting a change.
    case Popup.Settled:
      return {...state, loading: false};
    default:
      return state;
  }
}

function reduce(
  state: RecordingState,
  action: RecordingAction,
): ReducerResult<RecordingState, RecordingAction> {
  switch (action.type) {
    case ActionType.ShowPopup: {
      const {subject} = action;
      return {
        state: {...state, event: subject.event, popupState: calculateInitialRecordingPopupState(subject)},
      };
    }
    // Opens at once with what the event alone tells; `isReading` marks that its recordings are
    // still to come.
    case ActionType.ShowPopupOf: {
      const {event} = action;
      const reading = Effect.promise(readSubject(event), 'readSubject');
      return {
        state: {
          ...state,
          event,
          popupState: {...calculateInitialRecordingPopupState({event}), isReading: true},
        },
        effects: [reading.map(outcome => ({type: ActionType.SubjectRead, event, outcome}))],
      };
    }
    case ActionType.SubjectRead: {
      // Events are compared by identity. If a popup for A is followed by one for B, the late
      // answer for A finds B in the state and is dropped.
      const {event, outcome} = action;
      // The viewer may have closed it meanwhile.
      if (!state.popupState?.isReading || state.event !== event) return {state};
      if (!outcome.ok)
        return {
          state: {...state, popupState: null, error: {context: ErrorContext.Other, error: outcome.error}},
        };
      const {singleRecording, seriesRecording} = outcome.value;
      // Without a button there is nothing to offer for this event, so the popup closes again.
      const hasButton = calculateRecordingButtonState(event, singleRecording, seriesRecording) !== null;
      return {
        state: {...state, popupState: hasButton ? calculateInitialRecordingPopupState(outcome.value) : null},
      };
    }
    case ActionType.Popup:
      return {state: followPopup(state, action.popupAction)};
    case ActionType.Run:
      // Sends one step without the popup; its outcome returns as a Popup action and ends loading
      // in `followPopup`.
      return {state: {...state, loading: true}, effects: [runSteps([action.step]).map(toPopup)]};
    case ActionType.RefreshEventData:
      // What is under way ends with a change of its own.
      return {state: state.loading ? state : {...state, changes: state.changes + 1}};
    case ActionType.DismissError:
      return {state: {...state, error: undefined}};
  }
}

export const recordingReducer = AsyncReducer.combine(
  new AsyncReducer(reduce),
  recordingPopupReducer.optional().pullback<'popupState', RecordingState, RecordingAction, void>({
    stateKey: 'popupState',
    action: {
      // Undefined keeps all other actions away from the popup reducer.
      extract: action => (action.type === ActionType.Popup ? action.popupAction : undefined),
      embed: toPopup,
    },
    transformEnv: () => undefined,
  }),
).debug('recordingReducer');
