/*
 * Derives the state of the recording dialog from an event and its recordings, and later tells
 * whether the viewer's settings differ from what is recorded. The options come first, because the
 * preselected one decides on guard times, season, channel and the main button's label. Those parts
 * are grouped in calculateOptionState, so they can be worked out again for another option, while
 * the extra buttons depend on the recordings alone. The functions change nothing; besides their
 * arguments they read the configuration and the available guard times from mw.
 */
import {RecordingStatus, RecordOption} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {RecordingPopupAdditionalAction} from './RecordingPopupAdditionalAction';
import {
  RecordingPopupPositiveActionLabel,
  type RecordingPopupState,
  type RecordingSubject,
} from './RecordingPopupState';
import {isActive, isFinished, isStandalone, recordsOnlyNewOrNext} from './recordingTraits';

const {Current, New, All} = RecordOption;

export function calculateInitialRecordOptions({
  event,
  singleRecording: single,
  seriesRecording: series,
}: RecordingSubject): {recordOptions: RecordOption[]; currentOption: RecordOption | undefined} {
  // The configuration settles which narrow scope exists, so the dialog offers either "new" or
  // "next" beside "all", not both.
  const newOrNext = mw.configuration.newOrNextEpisodesRecordOption;
  const scopeInForce = recordsOnlyNewOrNext(series) ? newOrNext : All;
  if (!event) {
    if (!series) return {recordOptions: [], currentOption: undefined};
    // "Next episodes" can only be turned on from an event.
    const mayNarrow = recordsOnlyNewOrNext(series) || newOrNext === New;
    return {recordOptions: mayNarrow ? [newOrNext, All] : [All], currentOption: scopeInForce};
  }
  // An existing single recording is judged by whether it stands alone; the event's permission
  // counts only when there is none.
  const offersCurrent = single ? isStandalone(single) : event.isEventNPVRAllowed;
  // A suspended series may be started again like a missing one, if the event allows series
  // recordings.
  const mayStartSeries =
    (!series || series.status === RecordingStatus.Suspended) && event.isSeriesNPVRAllowed;
  // Order matters, as the first entry becomes the preselected one below. An event without
  // recordings that allows both kinds gives [Current, newOrNext, All] and starts with Current.
  const recordOptions = [
    ...(offersCurrent ? [Current] : []),
    ...(mayStartSeries || isActive(series) ? [newOrNext, All] : []),
  ];
  // A recording led by its series opens on the scope in force. Otherwise the first option is
  // taken, which is undefined when there is none.
  const isLedBySeries = isActive(series) && !isStandalone(single);
  return {recordOptions, currentOption: isLedBySeries ? scopeInForce : recordOptions[0]};
}

export function calculateInitialGuardTimes(
  {event, singleRecording, seriesRecording}: RecordingSubject,
  option: RecordOption | undefined,
) {
  const isCurrent = option === Current;
  // The option picks the recording whose guard times are shown; with no option at all that is the
  // series recording.
  const recording = isCurrent ? singleRecording : seriesRecording;
  const availableGuardTimes = mw.pvr.getAvailableGuardTimes(isCurrent ? event : undefined, recording);
  // Where no choices are available for a side, its value stays undefined even if the recording has
  // one. The comparison further down then sees no change on that side. Guard times are locked only
  // for a finished single recording.
  return {
    availableGuardTimes,
    guardTimeStart: availableGuardTimes.start.length ? recording?.guardTimeStart : undefined,
    guardTimeEnd: availableGuardTimes.end.length ? recording?.guardTimeEnd : undefined,
    guardTimesDisabled: isCurrent && isFinished(singleRecording),
  };
}

export function calculateAdditionalOptionsState(
  option: RecordOption | undefined,
  event: EventObject | undefined,
  series: RecordingObject | undefined,
  single: RecordingObject | undefined,
) {
  // The channel of the series goes before that of the event.
  const channelId = series?.channelId || event?.channelId;
  // The channel is bound only if the series itself names one. For a series without a channel and
  // an event that has one, the switch is therefore shown but off, and disabled because the series
  // already exists. Delete protection is offered only while nothing is recorded or planned, and
  // the starting season can be chosen only under All.
  return {
    currentSeason: series?.seedSeriesNumber,
    disableStartingSeasonOptions: option !== All,
    channelId,
    boundToChannel: Boolean(series?.channelId),
    showBoundToChannel: option !== Current && Boolean(channelId),
    showIsDeleteProtected: mw.configuration.isKeepFromExpiringEnabled && !single && !series,
    isDeleteProtected: single?.isDeleteProtected ?? false,
    disableBoundToChannel: option === Current || series !== undefined,
  };
}

export function calculateAdditionalPopupActions({
  singleRecording: single,
  seriesRecording: series,
}: RecordingSubject): RecordingPopupAdditionalAction[] {
  const {CancelSeries, CancelRecording, DeleteRecording} = RecordingPopupAdditionalAction;
  // A running recording is cancelled like a scheduled one, not deleted.
  const isAhead =
    single?.status === RecordingStatus.Scheduled || single?.status === RecordingStatus.Recording;
  // A scheduled episode led by its active series offers only CancelSeries. If it stands alone
  // beside that series, both cancel buttons appear, the series first.
  return [
    ...(isActive(series) ? [CancelSeries] : []),
    ...(isAhead && (!isActive(series) || isStandalone(single)) ? [CancelRecording] : []),
    ...(isFinished(single) ? [DeleteRecording] : []),
  ];
}

export function calculatePositiveActionLabel(
  option: RecordOption | undefined,
  {singleRecording, seriesRecording}: RecordingSubject,
): RecordingPopupPositiveActionLabel {
  // For any option but Current the series decides, and it has to be active: one that is no longer
  // so is recorded anew instead of updated.
  const exists = option === Current ? singleRecording !== undefined : isActive(seriesRecording);
  return exists ? RecordingPopupPositiveActionLabel.Update : RecordingPopupPositiveActionLabel.Record;
}

/** All that follows from the choice of an option. */
export const calculateOptionState = (subject: RecordingSubject, option: RecordOption | undefined) => ({
  currentOption: option,
  positiveActionLabel: calculatePositiveActionLabel(option, subject),
  ...calculateInitialGuardTimes(subject, option),
  ...calculateAdditionalOptionsState(option, subject.event, subject.seriesRecording, subject.singleRecording),
});

export function calculateInitialRecordingPopupState(subject: RecordingSubject): RecordingPopupState {
  const {recordOptions, currentOption} = calculateInitialRecordOptions(subject);
  // The recordings of the subject are kept in the state, so another option can be worked out from
  // it without reading them again.
  return {
    ...subject,
    recordOptions,
    ...calculateOptionState(subject, currentOption),
    additionalActions: calculateAdditionalPopupActions(subject),
    confirmationPopupState: null,
  };
}

/**
 * An undefined time in the dialog means no value was set and never counts as a change. Against a
 * recorded start of 5, undefined gives false and 10 gives true.
 */
const haveGuardTimesChanged = (
  recording: RecordingObject,
  {guardTimeStart, guardTimeEnd}: RecordingPopupState,
) =>
  (guardTimeStart !== undefined && guardTimeStart !== recording.guardTimeStart) ||
  (guardTimeEnd !== undefined && guardTimeEnd !== recording.guardTimeEnd);

/**
 * Without a single recording there is nothing to compare, so the answer is false.
 */
export const hasSingleRecordingSettingsChanged = (
  single: RecordingObject | undefined,
  popup: RecordingPopupState,
): boolean =>
  single !== undefined &&
  (haveGuardTimesChanged(single, popup) || popup.isDeleteProtected !== single.isDeleteProtected);

export function hasSeriesRecordingSettingsChanged(
  series: RecordingObject | undefined,
  popup: RecordingPopupState,
): boolean {
  // An inactive series has no settings to update, whatever the dialog holds.
  if (!series || !isActive(series)) return false;
  // The scope the series does not have now. For a series that records all with "new" configured
  // this is New, so choosing New is a change, while All with the same season and guard times is
  // not.
  const otherScope = recordsOnlyNewOrNext(series) ? All : mw.configuration.newOrNextEpisodesRecordOption;
  // The season is compared only under All, since it cannot be chosen for the other options.
  return (
    haveGuardTimesChanged(series, popup) ||
    (popup.currentOption === All && series.seedSeriesNumber !== popup.currentSeason) ||
    popup.currentOption === otherScope
  );
}
