import type {RecordOption} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {GuardTimeChoices} from '@/mw/pvr/guardTimes';
import type {RecordingPopupAdditionalAction} from './RecordingPopupAdditionalAction';

export enum RecordingPopupPositiveActionLabel {
  Record = 'recordings.buttonLabels.record',
  Update = 'recordings.recordingConfigPopup.update',
}

/** An event with the recordings that cover it, or a series recording alone. */
export interface RecordingSubject {
  event?: EventObject | undefined;
  singleRecording?: RecordingObject | undefined;
  seriesRecording?: RecordingObject | undefined;
}

export interface ConfirmationPopupState {
  actionToConfirm: RecordingPopupAdditionalAction;
  /** Translation keys. */
  title: string;
  message: string;
}

export interface RecordingPopupState extends RecordingSubject {
  /** The recordings are not known yet. */
  isReading?: boolean;
  positiveActionLabel: RecordingPopupPositiveActionLabel;
  recordOptions: RecordOption[];
  currentOption?: RecordOption | undefined;
  availableGuardTimes: GuardTimeChoices;
  /** Minutes; absent leaves it to the back office. */
  guardTimeStart?: number | undefined;
  guardTimeEnd?: number | undefined;
  guardTimesDisabled: boolean;
  /** Absent for all seasons. */
  currentSeason?: number | undefined;
  disableStartingSeasonOptions: boolean;
  channelId?: string | undefined;
  boundToChannel: boolean;
  showBoundToChannel: boolean;
  disableBoundToChannel: boolean;
  showIsDeleteProtected: boolean;
  isDeleteProtected: boolean;
  additionalActions: RecordingPopupAdditionalAction[];
  confirmationPopupState: ConfirmationPopupState | null;
}
