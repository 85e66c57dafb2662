import type {Result} from '@/foundation/core/errors';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ErrorContext, type RecordingError} from './RecordingError';
import type {RecordingPopupAction} from './RecordingPopupAction';
import type {RecordingPopupState, RecordingSubject} from './RecordingPopupState';
import type {RecordingStep} from './recordingSteps';

/** What the viewer does about a recording. What is recorded is no part of it: that is read. */
export interface RecordingState {
  /** What was asked for is being done. */
  loading: boolean;
  /** Of the dialog that was opened last. */
  event?: EventObject | undefined;
  popupState: RecordingPopupState | null;
  error?: RecordingError | undefined;
  /** Counts up whenever recordings have changed: what was read before is outdated. */
  changes: number;
}

export enum ActionType {
  ShowPopup = 'ShowPopup',
  /** Whose recordings are still to be read. */
  ShowPopupOf = 'ShowPopupOf',
  SubjectRead = 'SubjectRead',
  Popup = 'Popup',
  /** Without a dialog. */
  Run = 'Run',
  RefreshEventData = 'RefreshEventData',
  DismissError = 'DismissError',
}

export type RecordingAction =
  | {type: ActionType.ShowPopup; subject: RecordingSubject}
  | {type: ActionType.ShowPopupOf; event: EventObject}
  | {type: ActionType.SubjectRead; event: EventObject; outcome: Result<RecordingSubject>}
  | {type: ActionType.Popup; popupAction: RecordingPopupAction}
  | {type: ActionType.Run; step: RecordingStep}
  | {type: ActionType.RefreshEventData}
  | {type: ActionType.DismissError};

const initialState: RecordingState = {loading: false, popupState: null, changes: 0};

export const UseRecording = {initialState, ActionType, ErrorContext};
