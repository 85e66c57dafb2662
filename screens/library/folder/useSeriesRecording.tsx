/*
 * Offers the management of one series recording to a screen. It reads the series, derives the
 * possible actions from its status, and sends the chosen step to the shared recording dialog,
 * whose change marker then causes a new read. The caller must also render the popups returned
 * here, as confirmations and errors appear through them.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {useRecordingConfirmationPopup} from '@/components/recording/popups/useRecordingConfirmationPopup';
import {ActionType} from '@/components/recording/RecordingState';
import {cancelSeries, resumeSeries, type RecordingStep} from '@/components/recording/recordingSteps';
import {useRecordingDialog} from '@/components/recording/useRecordingDialog';
import {RecordingStatus} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {findRecording} from './findRecording';

/** Resumes, cancels and changes one series recording. */
export function useSeriesRecording(id: string) {
  const {t} = useTranslation();
  const {loading, changes, dispatch, renderRecordingPopups} = useRecordingDialog();
  // A change made through the dialog alters changes and so repeats the read; keepsLast holds on to
  // the previous series meanwhile, so the buttons need not vanish.
  const {
    data: series,
    isLoading,
    error,
  } = useScreenData(() => findRecording(id), [id, changes], {keepsLast: true});
  // Holds the very recording the viewer was asked about, so a re-read behind the popup does not
  // alter what gets cancelled. While undefined, the popup has no title.
  const [seriesToCancel, askToCancel] = useState<RecordingObject | undefined>(undefined);
  const run = (step: RecordingStep) => dispatch({type: ActionType.Run, step});

  const renderConfirmation = useRecordingConfirmationPopup({
    title: seriesToCancel && 'recordings.confirmationPopup.cancelSeries.title',
    message: 'recordings.confirmationPopup.cancelSeries.message',
    onConfirm: () => {
      if (seriesToCancel) run(cancelSeries(seriesToCancel));
      askToCancel(undefined);
    },
    closeConfirmation: () => askToCancel(undefined),
  });

  // Suspended gives resume, active gives cancel and update. A series that is not loaded, was not
  // found or has another status gives no buttons.
  const getActions = () => {
    if (series?.status === RecordingStatus.Suspended)
      return [{key: 'Resume', text: t('common.resumeSeries'), onPress: () => run(resumeSeries(series))}];
    if (series?.status !== RecordingStatus.Active) return [];
    return [
      {key: 'Cancel', text: t('recordings.cancelSeries'), onPress: () => askToCancel(series)},
      {
        key: 'Update',
        text: t('recordings.updateSeries'),
        onPress: () => dispatch({type: ActionType.ShowPopup, subject: {seriesRecording: series}}),
      },
    ];
  };

  // Counts as loading only on the first read or while a step runs. A repeated read shows up in
  // isOutdated instead, which also stays true after a failed one.
  return {
    loading: loading || (isLoading && !series),
    /** What has changed is not known yet. */
    isOutdated: isLoading || error !== undefined,
    recordingsManagementActions: getActions(),
    renderRecordingPopups: () => (
      <>
        {renderConfirmation()}
        {renderRecordingPopups()}
      </>
    ),
  };
}
