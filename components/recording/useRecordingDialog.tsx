/*
 * Keeps the recording state in a reducer and draws the popup and the error dialog from it. Actions
 * from both dialogs, from the caller and from the middleware's change event go through the same
 * `dispatch`, and the resulting state reaches the dialogs on the next render.
 */
import {useAsyncReducer} from '@/components/reducer/useAsyncReducer';
import {PVREvent} from '@/foundation/domain';
import {useEventListener} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {useRecordingErrorPopup} from './popups/useRecordingErrorPopup';
import {useRecordingPopup} from './popups/useRecordingPopup';
import {RecordingPopupActionType as Type} from './RecordingPopupAction';
import {recordingReducer, toPopup} from './recordingReducer';
import {ActionType, UseRecording} from './RecordingState';

/**
 * What the viewer does about recordings, with its dialogs. Who reads recordings does so anew for each of the `changes`,
 * which also count what is done elsewhere.
 */
export function useRecordingDialog() {
  const [state, dispatch] = useAsyncReducer(UseRecording.initialState, recordingReducer, undefined);
  const {loading, popupState, event, error, changes} = state;
  useEventListener(
    PVREvent.PVRRecordingsChanged,
    () => dispatch({type: ActionType.RefreshEventData}),
    mw.pvr,
  );
  const renderPopup = useRecordingPopup({
    state: popupState,
    loading,
    // The popup speaks in its own actions, which `toPopup` wraps into the kind this reducer takes.
    dispatch: action => dispatch(toPopup(action)),
  });
  const renderError = useRecordingErrorPopup({
    error,
    event,
    onClose: () => dispatch({type: ActionType.DismissError}),
  });
  return {
    loading,
    changes,
    dispatch,
    // Dispatches only while there is a popup state, so callers may call it without checking first.
    closePopup: () => popupState && dispatch(toPopup({type: Type.Hide})),
    renderRecordingPopups: () => (
      <>
        {renderPopup()}
        {renderError()}
      </>
    ),
  };
}
