import type {EventObject} from '@/mw/model/media/EventObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {RecordingButtonState} from './RecordingButtonState';
import {ErrorContext, type RecordingError} from './RecordingError';
import type {RecordingPopupAction} from './RecordingPopupAction';
import type {RecordingPopupState, RecordingSubject} from './RecordingPopupState';

export interface RecordingEventData extends Omit<RecordingSubject, 'event'> {
  seasons: SeriesObject[];
}

export interface RecordingState extends RecordingSubject {
  loading: boolean;
  /** With null no record button is shown. */
  recordingButtonState: RecordingButtonState | null;
  popupState: RecordingPopupState | null;
  seasons?: SeriesObject[] | undefined;
  error?: RecordingError | undefined;
}

export enum ActionType {
  SetEvent = 'SetEvent',
  RefreshEventData = 'RefreshEventData',
  EventDataFetched = 'EventDataFetched',
  ShowPopupWithEvent = 'ShowPopupWithEvent',
  ShowPopup = 'ShowPopup',
  Popup = 'Popup',
  Error = 'Error',
  DismissError = 'DismissError',
}

/** The outcome of a load names its event, which the control may have let go of meanwhile. */
export type RecordingAction =
  | {type: ActionType.SetEvent; event: EventObject | null}
  | {type: ActionType.RefreshEventData}
  | {type: ActionType.EventDataFetched; eventData: RecordingEventData; loadedFor?: EventObject}
  | {type: ActionType.ShowPopupWithEvent; event: EventObject}
  | {type: ActionType.ShowPopup}
  | {type: ActionType.Popup; popupAction: RecordingPopupAction}
  | {type: ActionType.Error; error: RecordingError; loadedFor?: EventObject}
  | {type: ActionType.DismissError};

const initialState: RecordingState = {loading: false, recordingButtonState: null, popupState: null};

export const UseRecording = {initialState, ActionType, ErrorContext};
