import {AsyncReducer, type ReducerResult} from '@/components/reducer/AsyncReducer';
import {Effect} from '@/components/reducer/Effect';
import {calculateRecordingButtonState} from './calculateRecordingButtonState';
import {loadEventData} from './loadEventData';
import {calculateInitialRecordingPopupState} from './popupCalculations';
import type {RecordingEnvironment} from './recordingEnvironment';
import type {RecordingError} from './RecordingError';
import {followRecordingPopup, withRecordingPopup} from './recordingPopupReducer';
import {ActionType, UseRecording, type RecordingAction, type RecordingState} from './RecordingState';

type Step = ReducerResult<RecordingState, RecordingAction>;

const {initialState} = UseRecording;
const refresh = Effect.action<RecordingAction>({type: ActionType.RefreshEventData});
const fail = (error: RecordingError) => Effect.action<RecordingAction>({type: ActionType.Error, error});
const showPopup = Effect.action<RecordingAction>({type: ActionType.ShowPopup});

function reduce(state: RecordingState, action: RecordingAction, environment: RecordingEnvironment): Step {
  const isLate = 'loadedFor' in action && action.loadedFor !== state.event;
  if (!environment.isNPVREnabled() || isLate) return {state};
  switch (action.type) {
    case ActionType.SetEvent:
      return action.event
        ? {state: {...initialState, event: action.event}, effects: [refresh]}
        : {state: initialState};
    case ActionType.ShowPopupWithEvent:
      return {state: {...initialState, event: action.event, loading: true}, effects: [showPopup, refresh]};
    case ActionType.RefreshEventData:
      if (!state.event) return {state};
      return {state: {...state, loading: true}, effects: [loadEventData(state.event, environment)]};
    case ActionType.EventDataFetched: {
      const {seasons, singleRecording, seriesRecording} = action.eventData;
      const recordingButtonState = calculateRecordingButtonState(
        state.event,
        singleRecording,
        seriesRecording,
        environment.isEventLive,
      );
      return {
        state: {...state, loading: false, seasons, singleRecording, seriesRecording, recordingButtonState},
        effects: state.popupState ? [showPopup] : undefined,
      };
    }
    case ActionType.ShowPopup: {
      const popupState = calculateInitialRecordingPopupState({
        ...state,
        seasons: state.seasons ?? [],
        availableGuardTimes: environment.availableGuardTimes,
        newOrNextRecordOption: environment.newOrNextEpisodesRecordOption,
      });
      return {state: {...state, popupState}};
    }
    case ActionType.Popup:
      return followRecordingPopup(state, action.popupAction, {refresh: () => refresh, fail});
    case ActionType.Error:
      return {state: {...state, loading: false, error: action.error}};
    case ActionType.DismissError:
      return {state: {...state, error: undefined}};
  }
}

export const recordingReducer = withRecordingPopup(new AsyncReducer(reduce), {
  extract: action => (action.type === ActionType.Popup ? action.popupAction : undefined),
  embed: (popupAction): RecordingAction => ({type: ActionType.Popup, popupAction}),
}).debug('recordingReducer');
