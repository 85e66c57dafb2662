import {AsyncReducer, type ReducerResult} from '@/components/reducer/AsyncReducer';
import type {ActionEffect} from '@/components/reducer/Effect';
import {calculateOptionState} from './popupCalculations';
import {applyPopupConfig, cancelSeries, cancelSingle, deleteSingle, settled} from './popupEffects';
import type {RecordingPopupEnvironment} from './recordingEnvironment';
import type {RecordingError} from './RecordingError';
import {
  RecordingConfirmationPopupActionType,
  RecordingPopupActionType as Type,
  type RecordingPopupAction,
} from './RecordingPopupAction';
import {translationKeyForRecordingAdditionalActionConfirmation} from './RecordingPopupAdditionalAction';
import type {RecordingPopupState} from './RecordingPopupState';

const confirmable = {
  CancelSeries: ['seriesRecording', cancelSeries],
  CancelRecording: ['singleRecording', cancelSingle],
  DeleteRecording: ['singleRecording', deleteSingle],
} as const;

/** The host is loading from now on, so it must hear of an end even where nothing starts. */
function confirm(state: RecordingPopupState, environment: RecordingPopupEnvironment) {
  if (!state.confirmationPopupState) return settled;
  const [subject, start] = confirmable[state.confirmationPopupState.actionToConfirm];
  const recording = state[subject];
  return recording ? start(recording, environment) : settled;
}

export const recordingPopupReducer = new AsyncReducer<
  RecordingPopupState,
  RecordingPopupAction,
  RecordingPopupEnvironment
>((state, action, environment) => {
  const change = (fields: Partial<RecordingPopupState>) => ({state: {...state, ...fields}});
  switch (action.type) {
    case Type.SelectOption:
      return change(calculateOptionState(state, action.option, environment.availableGuardTimes));
    case Type.SelectSeason:
      return change({currentSeason: action.number});
    case Type.ToggleBoundToChannel:
      return change({boundToChannel: !state.boundToChannel});
    case Type.ToggleIsDeleteProtected:
      return change({isDeleteProtected: !state.isDeleteProtected});
    case Type.SetGuardTime:
      if (action.start === undefined && action.end === undefined) return {state};
      return change({
        guardTimeStart: action.start ?? state.guardTimeStart,
        guardTimeEnd: action.end ?? state.guardTimeEnd,
      });
    case Type.Apply:
      return {state, effects: [applyPopupConfig(state, environment)]};
    case Type.OnPressAdditionalAction: {
      const texts = translationKeyForRecordingAdditionalActionConfirmation[action.action];
      return change({
        confirmationPopupState: {
          actionToConfirm: action.action,
          title: `${texts}.title`,
          message: `${texts}.message`,
        },
      });
    }
    case Type.ConfirmationPopup:
      return action.confirmationPopupAction.type === RecordingConfirmationPopupActionType.Confirm
        ? {state, effects: [confirm(state, environment)]}
        : change({confirmationPopupState: null});
    default:
      return {state};
  }
});

/** What a host makes of the popup's actions: it loads until the popup's work has ended. */
export function followRecordingPopup<
  State extends {loading: boolean; popupState: RecordingPopupState | null},
  Action,
>(
  state: State,
  action: RecordingPopupAction,
  host: {refresh: () => ActionEffect<Action>; fail: (error: RecordingError) => ActionEffect<Action>},
): ReducerResult<State, Action> {
  switch (action.type) {
    case Type.Apply:
      return {state: {...state, loading: true}};
    case Type.ConfirmationPopup:
      return action.confirmationPopupAction.type === RecordingConfirmationPopupActionType.Confirm
        ? {state: {...state, loading: true}}
        : {state};
    case Type.ActionCompleted:
      return {state, effects: [host.refresh()]};
    case Type.Error:
      return {state, effects: [host.fail(action.error)]};
    case Type.Hide:
      return {state: {...state, popupState: null}};
    case Type.Settled:
      return {state: {...state, loading: false}};
    default:
      return {state};
  }
}

/** A host's reducer followed by the popup's, which runs on the host's `popupState` while there is one. */
export const withRecordingPopup = <
  State extends {popupState: RecordingPopupState | null},
  Action,
  Environment extends RecordingPopupEnvironment,
>(
  host: AsyncReducer<State, Action, Environment>,
  action: {
    extract: (action: Action) => RecordingPopupAction | undefined;
    embed: (popupAction: RecordingPopupAction) => Action;
  },
): AsyncReducer<State, Action, Environment> =>
  AsyncReducer.combine(
    host,
    recordingPopupReducer.optional().pullback<'popupState', State, Action, Environment>({
      stateKey: 'popupState',
      action,
      transformEnv: environment => environment,
    }),
  );
