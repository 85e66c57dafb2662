import {useMemo} from 'react';
import {useAsyncReducer} from '@/components/reducer/useAsyncReducer';
import {Log} from '@/foundation/core/log';
import {PVREvent, RecordingStatus} from '@/foundation/domain';
import {useEventListener, useFunction, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import {useRecordingErrorPopup} from './popups/useRecordingErrorPopup';
import {useRecordingPopup} from './popups/useRecordingPopup';
import {recordingEnvironment} from './recordingEnvironment';
import {recordingReducer} from './recordingReducer';
import {ActionType, UseRecording} from './RecordingState';
import {isActive, isStandalone} from './recordingTraits';

export interface RecordingLimitations {
  channelId?: string | undefined;
  guardTimeStart?: number | undefined;
  guardTimeEnd?: number | undefined;
  startingSeason?: number | undefined;
  status?: RecordingStatus | undefined;
}

function getLimitations(single?: RecordingObject, series?: RecordingObject): RecordingLimitations {
  if (series && isActive(series) && !isStandalone(single)) {
    const {channelId, guardTimeStart, guardTimeEnd, seedSeriesNumber, status} = series;
    return {channelId, guardTimeStart, guardTimeEnd, startingSeason: seedSeriesNumber, status};
  }
  return {guardTimeStart: single?.guardTimeStart, guardTimeEnd: single?.guardTimeEnd, status: single?.status};
}

/** The record button of an event, and the popups behind it. */
export function useRecording(
  event: EventObject | null | undefined,
  {active = true}: {active?: boolean | undefined} = {},
) {
  const [state, dispatch] = useAsyncReducer(
    UseRecording.initialState,
    recordingReducer,
    recordingEnvironment,
  );
  const {loading, popupState, singleRecording, seriesRecording} = state;
  const {isScreenFocused} = useIsScreenFocused();

  useLazyEffect(() => {
    const wanted = (active && event) || null;
    if (isScreenFocused && wanted !== (state.event ?? null))
      dispatch({type: ActionType.SetEvent, event: wanted});
  }, [event, isScreenFocused, active]);

  useEventListener(
    PVREvent.PVRRecordingsChanged,
    () => isScreenFocused && !loading && !popupState && dispatch({type: ActionType.RefreshEventData}),
    mw.pvr,
  );

  const onPressRecordingButton = useFunction((pressed?: EventObject | null) => {
    const subject = pressed ?? (state.event ? undefined : event);
    if (loading) Log.info('useRecording', 'Recording state loading, ignoring button press.');
    else if (subject) dispatch({type: ActionType.ShowPopupWithEvent, event: subject});
    else if (state.event) dispatch({type: ActionType.ShowPopup});
  });

  const renderPopup = useRecordingPopup({
    state: popupState,
    loading,
    dispatch: popupAction => dispatch({type: ActionType.Popup, popupAction}),
  });
  const renderError = useRecordingErrorPopup({
    error: state.error,
    event: state.event,
    onClose: () => dispatch({type: ActionType.DismissError}),
  });

  return {
    recordingStateLoading: loading,
    recordingButtonState: state.recordingButtonState,
    playableRecording: singleRecording?.isPlayAllowed() ? singleRecording : undefined,
    failedRecordingErrorCode:
      singleRecording?.status === RecordingStatus.Failed ? singleRecording.errorCode : undefined,
    recordingLimitations: useMemo(
      () => getLimitations(singleRecording, seriesRecording),
      [singleRecording, seriesRecording],
    ),
    singleRecording,
    onPressRecordingButton,
    renderRecordingPopups: () => (
      <>
        {renderPopup()}
        {renderError()}
      </>
    ),
  };
}
