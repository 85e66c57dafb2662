/*
 * Computes the next popup state for each action of the viewer. Choices only change fields of the
 * state. Requests leave on Apply or on a confirmed additional action, as one effect built by
 * `runSteps`, whose outcome comes back as a further action. Such outcomes fall to the default
 * branch and leave the popup as it is.
 */
import {AsyncReducer} from '@/components/reducer/AsyncReducer';
import {calculateOptionState} from './popupCalculations';
import {
  RecordingConfirmationPopupActionType,
  RecordingPopupActionType as Type,
  type RecordingPopupAction,
} from './RecordingPopupAction';
import {translationKeyForRecordingAdditionalActionConfirmation} from './RecordingPopupAdditionalAction';
import type {RecordingPopupState} from './RecordingPopupState';
import {applyConfirmed, applyPopupConfig, runSteps} from './recordingSteps';

export const recordingPopupReducer = new AsyncReducer<RecordingPopupState, RecordingPopupAction, void>(
  (state, action) => {
    const change = (fields: Partial<RecordingPopupState>) => ({state: {...state, ...fields}});
    switch (action.type) {
      case Type.SelectOption:
        return change(calculateOptionState(state, action.option));
      case Type.SelectSeason:
        return change({currentSeason: action.number});
      case Type.ToggleBoundToChannel:
        return change({boundToChannel: !state.boundToChannel});
      case Type.ToggleIsDeleteProtected:
        return change({isDeleteProtected: !state.isDeleteProtected});
      case Type.SetGuardTime:
        // Only undefined means not chosen, so 0 is a valid time: `{start: 0}` sets the start to 0
        // and keeps the present end.
        if (action.start === undefined && action.end === undefined) return {state};
        return change({
          guardTimeStart: action.start ?? state.guardTimeStart,
          guardTimeEnd: action.end ?? state.guardTimeEnd,
        });
      case Type.Apply:
        // The steps are built from the state at this moment, so hiding the popup right afterwards
        // does not alter what is sent.
        return {state, effects: [runSteps(applyPopupConfig(state))]};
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
        // `applyConfirmed` reads the action to carry out from `confirmationPopupState`, which must
        // therefore still be set here. Any other answer clears it and leaves the choices made in
        // the popup untouched.
        return action.confirmationPopupAction.type === RecordingConfirmationPopupActionType.Confirm
          ? {state, effects: [runSteps(applyConfirmed(state))]}
          : change({confirmationPopupState: null});
      default:
        return {state};
    }
  },
);
