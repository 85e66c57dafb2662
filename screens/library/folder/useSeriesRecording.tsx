import {useTranslation} from 'react-i18next';
import {useRecordingConfirmationPopup} from '@/components/recording/popups/useRecordingConfirmationPopup';
import {useRecordingErrorPopup} from '@/components/recording/popups/useRecordingErrorPopup';
import {useRecordingPopup} from '@/components/recording/popups/useRecordingPopup';
import {useAsyncReducer} from '@/components/reducer/useAsyncReducer';
import {PVREvent} from '@/foundation/domain';
import {useEventListener, useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {seriesRecordingEnvironment} from './seriesRecordingEnvironment';
import {seriesRecordingReducer} from './seriesRecordingReducer';
import {
  initialSeriesRecordingState,
  SeriesRecordingActionType as Type,
  type SeriesRecordingManagementAction,
} from './SeriesRecordingState';

const labelKeys: Record<SeriesRecordingManagementAction, string> = {
  Resume: 'common.resumeSeries',
  Cancel: 'recordings.cancelSeries',
  Update: 'recordings.updateSeries',
};

/** Resumes, cancels and changes one series recording. */
export function useSeriesRecording(id: string | undefined) {
  const {t} = useTranslation();
  const {isScreenFocused} = useIsScreenFocused();
  const [{loading, actions, popupState, confirmationPopup, error}, dispatch] = useAsyncReducer(
    initialSeriesRecordingState,
    seriesRecordingReducer,
    seriesRecordingEnvironment,
  );
  const load = () => {
    if (isScreenFocused) dispatch({type: Type.FetchSeriesRecording, id});
  };
  useLazyEffect(load, [id, isScreenFocused]);
  useEventListener(
    PVREvent.PVRRecordingsChanged,
    () => !loading && !popupState && !confirmationPopup && load(),
    mw.pvr,
  );

  const renderConfirmation = useRecordingConfirmationPopup({
    title: confirmationPopup && 'recordings.confirmationPopup.cancelSeries.title',
    message: 'recordings.confirmationPopup.cancelSeries.message',
    onConfirm: () => dispatch({type: Type.OnConfirmCancelling}),
    closeConfirmation: () => dispatch({type: Type.HideConfirmation}),
  });
  const renderPopup = useRecordingPopup({
    state: popupState,
    loading,
    dispatch: popupAction => dispatch({type: Type.Popup, popupAction}),
  });
  const renderError = useRecordingErrorPopup({error, onClose: () => dispatch({type: Type.DismissError})});

  return {
    loading,
    recordingsManagementActions: actions.map(action => ({
      key: action,
      text: t(labelKeys[action]),
      onPress: () => dispatch({type: Type.OnManagementActionPress, action}),
    })),
    renderRecordingPopups: () => (
      <>
        {renderConfirmation()}
        {renderPopup()}
        {renderError()}
      </>
    ),
  };
}
