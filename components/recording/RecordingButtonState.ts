/*
 * Names the states of an event's record button and maps each to a label and an icon. Both maps are
 * typed as full records, so a new state does not compile until it has an entry in each.
 */
import {IconType} from '@/components/kit/icons/IconType';

/** What the record button of an event says. */
export enum RecordingButtonState {
  /**
   * The one state that offers a recording; the others tell about one that exists.
   */
  Record = 'Record',
  PlannedSingle = 'PlannedSingle',
  PlannedEpisode = 'PlannedEpisode',
  /**
   * This and the next two come from the series recording, not from one of the event itself.
   */
  PlannedAllEpisodes = 'PlannedAllEpisodes',
  PlannedNewEpisodes = 'PlannedNewEpisodes',
  PlannedNextEpisodes = 'PlannedNextEpisodes',
  RecordingSingle = 'RecordingSingle',
  RecordingEpisode = 'RecordingEpisode',
  RecordedSingle = 'RecordedSingle',
  RecordedEpisode = 'RecordedEpisode',
  FailedSingle = 'FailedSingle',
  FailedEpisode = 'FailedEpisode',
}

/**
 * Planned and running states have labels of their own for single events and episodes, while
 * recorded and failed ones share a label between the two.
 */
export const translationKeyForRecordingButtonState: Record<RecordingButtonState, string> = {
  Record: 'recordings.buttonLabels.record',
  PlannedSingle: 'recordings.buttonLabels.plannedSingle',
  PlannedEpisode: 'recordings.buttonLabels.plannedEpisode',
  PlannedAllEpisodes: 'recordings.buttonLabels.plannedAll',
  PlannedNewEpisodes: 'recordings.buttonLabels.plannedNew',
  PlannedNextEpisodes: 'recordings.buttonLabels.plannedNext',
  RecordingSingle: 'recordings.buttonLabels.recordingSingle',
  RecordingEpisode: 'recordings.buttonLabels.recordingEpisode',
  RecordedSingle: 'recordings.buttonLabels.recorded',
  RecordedEpisode: 'recordings.buttonLabels.recorded',
  FailedSingle: 'recordings.buttonLabels.failed',
  FailedEpisode: 'recordings.buttonLabels.failed',
};

/**
 * Icons follow the phase alone: the five planned states share one icon, and single events and
 * episodes do not differ.
 */
export const iconTypeForRecordingButtonState: Record<RecordingButtonState, IconType> = {
  Record: IconType.RecordDot,
  PlannedSingle: IconType.ScheduledRecordDot,
  PlannedEpisode: IconType.ScheduledRecordDot,
  PlannedAllEpisodes: IconType.ScheduledRecordDot,
  PlannedNewEpisodes: IconType.ScheduledRecordDot,
  PlannedNextEpisodes: IconType.ScheduledRecordDot,
  RecordingSingle: IconType.RecordingDot,
  RecordingEpisode: IconType.RecordingDot,
  RecordedSingle: IconType.CompletedRecordDot,
  RecordedEpisode: IconType.CompletedRecordDot,
  FailedSingle: IconType.FailedRecording,
  FailedEpisode: IconType.FailedRecording,
};
