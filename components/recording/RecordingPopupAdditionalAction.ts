/*
 * Names the extra buttons of the recording dialog and maps each to its label, icon and
 * confirmation texts.
 */
import {IconType} from '@/components/kit/icons/IconType';

/** The buttons under the options. */
export enum RecordingPopupAdditionalAction {
  /**
   * Offered for a recording that is scheduled or already running; a finished one gets
   * DeleteRecording instead.
   */
  CancelRecording = 'CancelRecording',
  CancelSeries = 'CancelSeries',
  DeleteRecording = 'DeleteRecording',
}

/**
 * Demands an entry for each action, so a new button cannot be forgotten in a map.
 */
type ByAction<Value> = Record<RecordingPopupAdditionalAction, Value>;

export const translationKeyForRecordingAdditionalAction: ByAction<string> = {
  CancelRecording: 'recordings.recordingConfigPopup.cancelSingle',
  CancelSeries: 'recordings.recordingConfigPopup.cancelSeries',
  DeleteRecording: 'recordings.recordingConfigPopup.delete',
};

/**
 * A button without an icon has to say so with undefined, as the series one does.
 */
export const iconTypeForRecordingAdditionalAction: ByAction<IconType | undefined> = {
  CancelRecording: IconType.ScheduledRecordDot,
  CancelSeries: undefined,
  DeleteRecording: IconType.Trash,
};

/** Each has a "title" and a "message" under it. */
export const translationKeyForRecordingAdditionalActionConfirmation: ByAction<string> = {
  CancelRecording: 'recordings.confirmationPopup.cancelRecording',
  CancelSeries: 'recordings.confirmationPopup.cancelSeries',
  DeleteRecording: 'recordings.confirmationPopup.deleteRecording',
};
