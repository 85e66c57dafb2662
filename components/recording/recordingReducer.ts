import {AsyncReducer, type ReducerResult} from '@/components/reducer/AsyncReducer';
import {calculateInitialRecordingPopupState} from './popupCalculations';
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
    case Popup.ActionCompleted:
      return {...state, loading: false, changes: state.changes + 1};
    case Popup.Error:
      // Part of it may have been done.
      return {...state, loading: false, changes: state.changes + 1, error: action.error};
    case Popup.Hide:
      return {...state, popupState: null};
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
    case ActionType.Popup:
      return {state: followPopup(state, action.popupAction)};
    case ActionType.Run:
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
      extract: action => (action.type === ActionType.Popup ? action.popupAction : undefined),
      embed: toPopup,
    },
    transformEnv: () => undefined,
  }),
).debug('recordingReducer');
