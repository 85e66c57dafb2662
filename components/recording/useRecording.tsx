/*
 * Reads an event's single and series recordings, works out the button state and recording limits
 * from them, and turns presses into actions that open popups. The state and `dispatch` come from
 * `useRecordingDialog`; its `changes` is a dependency of the read, so a counted change leads to a
 * fresh read. What was read passes through `known`, which drops data belonging to another event,
 * and the values returned about recordings are derived from that.
 */
import {useMemo} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {RecordingStatus} from '@/foundation/domain';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {calculateRecordingButtonState} from './calculateRecordingButtonState';
import {readSubject} from './readSubject';
import {ErrorContext} from './RecordingError';
import {RecordingPopupActionType} from './RecordingPopupAction';
import {toPopup} from './recordingReducer';
import {ActionType} from './RecordingState';
import {isActive, isStandalone} from './recordingTraits';
import {useRecordingDialog} from './useRecordingDialog';

/**
 * `channelId` and `startingSeason` are filled only when the limits come from a series.
 */
export interface RecordingLimitations {
  channelId?: string | undefined;
  guardTimeStart?: number | undefined;
  guardTimeEnd?: number | undefined;
  startingSeason?: number | undefined;
  status?: RecordingStatus | undefined;
}

/**
 * An active series decides, unless the single recording is standalone. A series with
 * `seedSeriesNumber` 3 then gives `startingSeason` 3. With neither recording, the fields are all
 * undefined.
 */
function getLimitations(single?: RecordingObject, series?: RecordingObject): RecordingLimitations {
  if (series && isActive(series) && !isStandalone(single)) {
    const {channelId, guardTimeStart, guardTimeEnd, seedSeriesNumber, status} = series;
    return {channelId, guardTimeStart, guardTimeEnd, startingSeason: seedSeriesNumber, status};
  }
  return {guardTimeStart: single?.guardTimeStart, guardTimeEnd: single?.guardTimeEnd, status: single?.status};
}

/** The record button of an event, and the popups behind it. */
export function useRecording(event: EventObject | null | undefined) {
  const {loading, changes, dispatch, closePopup, renderRecordingPopups} = useRecordingDialog();
  const latest = useScreenData(async () => event && readSubject(event), [event?.id, changes], {
    enabled: !!event && mw.configuration.isNPVREnabled,
    keepsLast: true,
  });
  // The last data is kept while a new event loads, so the ids must be compared: data read for
  // event 5 gives no `known` for event 7.
  const known = event && latest.data?.event?.id === event.id ? latest.data : undefined;
  const {singleRecording, seriesRecording} = known ?? {};
  // What a change has outdated still gives the button its look, but no press may go by it.
  const recordingStateLoading = loading || latest.isLoading || (!!known && !!latest.error);

  // A popup carries the subject it was opened for, so it must not stay open over another event.
  useChangeEffect(closePopup, [event?.id]);
  // The recordings already read go along with the action, whereas `onRecordKey` sends the event
  // alone.
  const onPressRecordingButton = useFunction(() => {
    if (recordingStateLoading) Log.info('useRecording', 'Recording state loading, ignoring button press.');
    else if (event && known)
      dispatch({type: ActionType.ShowPopup, subject: {event, singleRecording, seriesRecording}});
  });
  /** For a key that is pressed on an event without a button here. */
  const onRecordKey = useFunction((subject: EventObject) => {
    // Passing no recordings asks whether the event would have a button if nothing were recorded;
    // `isRecorded` covers events that already are.
    const mayHaveButton = calculateRecordingButtonState(subject, undefined, undefined) || subject.isRecorded;
    // Until an order has come through, the back office would say that there is none.
    if (mw.configuration.isNPVREnabled && mayHaveButton && !loading)
      dispatch({type: ActionType.ShowPopupOf, event: subject});
  });

  /** Keeps the recording from expiring, or no longer. */
  const toggleDeleteProtection = useFunction(async () => {
    // A series recording alone is not enough here, as the protection is switched on the single
    // one.
    if (!singleRecording) return;
    try {
      await mw.pvr.updateRecording(singleRecording, {isDeleteProtected: !singleRecording.isDeleteProtected});
    } catch (failure) {
      // A failed update ends up in an error popup, so it does not reject the promise of this
      // function.
      const error = {context: ErrorContext.Updating, error: toError(failure)};
      dispatch(toPopup({type: RecordingPopupActionType.Error, error}));
    }
  });

  // While `known` is undefined, the button state is null and the values taken from a recording are
  // undefined.
  return {
    recordingStateLoading,
    recordingButtonState: known
      ? calculateRecordingButtonState(event, singleRecording, seriesRecording)
      : null,
    playableRecording: singleRecording?.isPlayAllowed() ? singleRecording : undefined,
    failedRecordingErrorCode:
      singleRecording?.status === RecordingStatus.Failed ? singleRecording.errorCode : undefined,
    recordingLimitations: useMemo(
      () => getLimitations(singleRecording, seriesRecording),
      [singleRecording, seriesRecording],
    ),
    singleRecording,
    onPressRecordingButton,
    onRecordKey,
    toggleDeleteProtection,
    renderRecordingPopups,
  };
}
