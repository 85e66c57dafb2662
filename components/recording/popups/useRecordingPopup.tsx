import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {RecordOption} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {
  RecordingConfirmationPopupActionType as Answer,
  RecordingPopupActionType as Type,
  type RecordingPopupAction,
} from '../RecordingPopupAction';
import {
  iconTypeForRecordingAdditionalAction,
  translationKeyForRecordingAdditionalAction,
} from '../RecordingPopupAdditionalAction';
import type {RecordingPopupState} from '../RecordingPopupState';
import {getStartingSeasonLabel} from './optionLabels';
import {RecordingConfigPopup} from './RecordingConfigPopup';
import {useRecordingConfirmationPopup} from './useRecordingConfirmationPopup';

/**
 * The first choice has no number: it stands for all seasons. The others come in when they are known, which neither the
 * dialog nor the recording waits for.
 */
function useStartingSeasons(popup: RecordingPopupState | null): (number | undefined)[] {
  const seriesId = popup?.event?.title.episode?.seriesId ?? popup?.seriesRecording?.series?.id;
  const isOffered = !!seriesId && mw.configuration.isRecordingFromStartingSeasonEnabled;
  const {data: seasons} = useScreenData(
    async () => (seriesId ? mw.catalog.getSeriesSeasonsById(seriesId) : []),
    [seriesId],
    {enabled: isOffered},
  );
  if (!isOffered || seasons?.length === 0 || popup?.currentOption === RecordOption.Current) return [];
  return [undefined, ...new Set(seasons?.map(({seasonNumber}) => seasonNumber).filter(Boolean))];
}

const getShownOptions = ({recordOptions}: RecordingPopupState) =>
  recordOptions.some(option => option !== RecordOption.Current) ? recordOptions : [];

interface Options {
  state: RecordingPopupState | null;
  loading: boolean;
  dispatch: (action: RecordingPopupAction) => void;
}

/** Draws the options of a recording, and the question before it is cancelled or deleted. */
export function useRecordingPopup({state, loading, dispatch}: Options): () => ReactNode {
  const {t} = useTranslation();
  const startingSeasons = useStartingSeasons(state);
  const hide = () => dispatch({type: Type.Hide});
  const answer = (type: Answer) => dispatch({type: Type.ConfirmationPopup, confirmationPopupAction: {type}});
  const confirmation = state?.confirmationPopupState;
  const renderConfirmation = useRecordingConfirmationPopup({
    title: confirmation?.title,
    message: confirmation?.message,
    onConfirm: () => {
      answer(Answer.Confirm);
      answer(Answer.Hide);
      hide();
    },
    closeConfirmation: () => answer(Answer.Hide),
  });

  return () =>
    state && (
      <>
        <RecordingConfigPopup
          visible
          loading={loading || !!state.isReading}
          recordOption={state.currentOption}
          recordOptions={getShownOptions(state).map(option => ({
            key: option,
            text: t(option),
            selected: option === state.currentOption,
            onPress: () => dispatch({type: Type.SelectOption, option}),
          }))}
          startingSeasonOptions={startingSeasons.map(number => ({
            number,
            text: getStartingSeasonLabel(t, number),
          }))}
          startingSeason={state.currentSeason}
          disableStartingSeasonOptions={state.disableStartingSeasonOptions}
          onSelectStartingSeason={number => dispatch({type: Type.SelectSeason, number})}
          actions={state.additionalActions.map(action => {
            const type = iconTypeForRecordingAdditionalAction[action];
            return {
              key: action,
              text: t(translationKeyForRecordingAdditionalAction[action]),
              icon: type && {type, size: dimensions.icon.xxsmall, overrideSize: true},
              selected: false,
              onPress: () => dispatch({type: Type.OnPressAdditionalAction, action}),
            };
          })}
          channelId={state.channelId}
          showBoundToChannel={state.showBoundToChannel}
          disableBoundToChannel={state.disableBoundToChannel}
          boundToChannel={state.boundToChannel}
          onBoundToChannelPress={() => dispatch({type: Type.ToggleBoundToChannel})}
          showIsDeleteProtected={state.showIsDeleteProtected}
          isDeleteProtected={state.isDeleteProtected}
          onIsDeleteProtectedPress={() => dispatch({type: Type.ToggleIsDeleteProtected})}
          availableGuardTimes={state.availableGuardTimes}
          initialGuardTimeStart={state.guardTimeStart}
          initialGuardTimeEnd={state.guardTimeEnd}
          disableGuardTimes={state.guardTimesDisabled}
          onGuardTimeStartChanged={start => dispatch({type: Type.SetGuardTime, start})}
          onGuardTimeEndChanged={end => dispatch({type: Type.SetGuardTime, end})}
          positiveLabel={t(state.positiveActionLabel)}
          onPositive={() => {
            dispatch({type: Type.Apply});
            hide();
          }}
          onCancel={hide}
          onClose={hide}
        />
        {renderConfirmation()}
      </>
    );
}
