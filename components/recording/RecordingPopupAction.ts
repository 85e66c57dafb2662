/*
 * Lists what can happen in the recording dialog as a union told apart by type. Checking the type
 * gives access to the data of that case, such as the chosen option or the error. Some cases are
 * choices of the viewer, others report how the work went.
 */
import type {RecordOption} from '@/foundation/domain';
import type {RecordingError} from './RecordingError';
import type {RecordingPopupAdditionalAction} from './RecordingPopupAdditionalAction';

export enum RecordingPopupActionType {
  SelectOption = 'SelectOption',
  /**
   * Carries an optional number, because the popup state stands for all seasons by an absent one.
   */
  SelectSeason = 'SelectSeason',
  ToggleBoundToChannel = 'ToggleBoundToChannel',
  ToggleIsDeleteProtected = 'ToggleIsDeleteProtected',
  SetGuardTime = 'SetGuardTime',
  Apply = 'Apply',
  ActionCompleted = 'ActionCompleted',
  Error = 'Error',
  /**
   * Names which of the extra buttons was pressed, so one type serves them all.
   */
  OnPressAdditionalAction = 'OnPressAdditionalAction',
  ConfirmationPopup = 'ConfirmationPopup',
  Hide = 'Hide',
  Settled = 'Settled',
}

/**
 * Kept apart from the dialog's own types, since both have a Hide: this one concerns the question
 * on top, the other the dialog itself.
 */
export enum RecordingConfirmationPopupActionType {
  Confirm = 'Confirm',
  Hide = 'Hide',
}

export type RecordingPopupAction =
  | {type: RecordingPopupActionType.SelectOption; option: RecordOption}
  | {type: RecordingPopupActionType.SelectSeason; number?: number | undefined}
  | {type: RecordingPopupActionType.ToggleBoundToChannel}
  | {type: RecordingPopupActionType.ToggleIsDeleteProtected}
  | {type: RecordingPopupActionType.SetGuardTime; start?: number | undefined; end?: number | undefined}
  | {type: RecordingPopupActionType.Apply}
  | {type: RecordingPopupActionType.ActionCompleted}
  | {type: RecordingPopupActionType.Error; error: RecordingError}
  | {type: RecordingPopupActionType.OnPressAdditionalAction; action: RecordingPopupAdditionalAction}
  | {
      /**
       * Wraps the answer to the question, so that one case of the union covers both confirming and
       * hiding.
       */
      type: RecordingPopupActionType.ConfirmationPopup;
      confirmationPopupAction: {type: RecordingConfirmationPopupActionType};
    }
  | {type: RecordingPopupActionType.Hide}
  /** There was nothing to ask of the back office. */
  | {type: RecordingPopupActionType.Settled};
