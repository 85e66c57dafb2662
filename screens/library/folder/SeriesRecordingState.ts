/*
 * Describes the state and the actions of the reducer that manages a series recording. A fetch
 * fills in the recording, its seasons and the offered actions; a pressed action then leads to a
 * request, a confirmation or a popup, and a finished request leads to another fetch.
 */
import type {RecordingError} from '@/components/recording/RecordingError';
import type {RecordingPopupAction} from '@/components/recording/RecordingPopupAction';
import type {RecordingPopupState} from '@/components/recording/RecordingPopupState';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';

export enum SeriesRecordingManagementAction {
  Resume = 'Resume',
  Cancel = 'Cancel',
  Update = 'Update',
}

export interface SeriesRecordingState {
  loading: boolean;
  /**
   * Absent until a fetch succeeds, and absent again while the next one runs.
   */
  seriesRecording?: RecordingObject;
  seasons: SeriesObject[];
  /**
   * Follows from the status of the recording: resume when suspended, cancel and update when
   * active, otherwise empty.
   */
  actions: SeriesRecordingManagementAction[];
  popupState: RecordingPopupState | null;
  /**
   * Set while cancelling waits for the viewer's consent; the reducer starts no cancellation
   * without it.
   */
  confirmationPopup?: {action: SeriesRecordingManagementAction} | undefined;
  error?: RecordingError | undefined;
}

/**
 * Also the base of each fetch, so whatever is added here is reset whenever the recording is read
 * again.
 */
export const initialSeriesRecordingState: SeriesRecordingState = {
  loading: false,
  seasons: [],
  actions: [],
  popupState: null,
};

export enum SeriesRecordingActionType {
  FetchSeriesRecording = 'FetchSeriesRecording',
  FetchedSeriesRecording = 'FetchedSeriesRecording',
  OnManagementActionPress = 'OnManagementActionPress',
  Popup = 'Popup',
  OnConfirmCancelling = 'OnConfirmCancelling',
  HideConfirmation = 'HideConfirmation',
  ActionFinished = 'ActionFinished',
  Error = 'Error',
  DismissError = 'DismissError',
}

/**
 * The type decides which other fields exist, so a switch on it gives the reducer the right payload
 * in each case.
 */
export type SeriesRecordingAction =
  | {type: SeriesRecordingActionType.FetchSeriesRecording; id: string | undefined}
  | {
      type: SeriesRecordingActionType.FetchedSeriesRecording;
      seriesRecording: RecordingObject;
      seasons: SeriesObject[];
    }
  | {type: SeriesRecordingActionType.OnManagementActionPress; action: SeriesRecordingManagementAction}
  | {type: SeriesRecordingActionType.Popup; popupAction: RecordingPopupAction}
  | {type: SeriesRecordingActionType.OnConfirmCancelling}
  | {type: SeriesRecordingActionType.HideConfirmation}
  | {type: SeriesRecordingActionType.ActionFinished}
  | {type: SeriesRecordingActionType.Error; error: RecordingError}
  | {type: SeriesRecordingActionType.DismissError};
