/*
 * Collects the buttons that suit an item and hands them to the menu as one list, in the order in
 * which they are pushed. Titles are judged by the freshly read object, which is undefined while an
 * episode is being read; events are judged by the object passed in. Recording and watch list state
 * come from hooks that get undefined for anything but an event.
 */
import {useTranslation} from 'react-i18next';
import type {ZelvoButtonProps} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import type {DetailButtonsHandlers} from '@/components/mediaplayer/overlay/MediaOverlayProps';
import {useWatchListToggle} from '@/components/mediaplayer/useWatchListToggle';
import {
  iconTypeForRecordingButtonState,
  translationKeyForRecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {useRecording} from '@/components/recording/useRecording';
import {isEvent, isTitle} from '@/foundation/domain/guards';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {DetailsSeparator} from './DetailsSeparator';
import {useFreshEpisode} from './useFreshEpisode';
import {usePurchaseActions} from './usePurchaseActions';
import {ZelvoButtonsMenu} from './ZelvoButtonsMenu';

interface Props {
  media: MediaObject;
  isPlaying: boolean;
  handlers: DetailButtonsHandlers;
  /** Counts up with each purchase. */
  purchases: number;
}

/** The buttons under the details of the item in view. */
export function PanelActions({media, isPlaying, handlers, purchases}: Props) {
  const {t} = useTranslation();
  // A purchase raises the count, which makes the hook read the episode again, so that the buttons
  // match what may now be played or bought.
  const fresh = useFreshEpisode(media, {revision: purchases});
  const purchaseActions = usePurchaseActions(fresh, handlers);
  const recording = useRecording(isEvent(media) ? media : undefined);
  const watchList = useWatchListToggle(isEvent(media) ? media : undefined);
  const state = recording.recordingButtonState;

  const actions: ZelvoButtonProps[] = [];
  // The item that already plays gets no such button. While `fresh` is undefined none is added
  // either, and the menu shows its spinner.
  if (isTitle(fresh) && !isPlaying && fresh.isPlayAllowed()) {
    actions.push({text: t('zapper.watch'), onPress: () => handlers.onWatch(fresh)});
  }
  if (isEvent(media) && media.hasTstv) {
    actions.push({text: t(media.isPast ? 'zapper.goBack' : 'zapper.restart'), onPress: handlers.onRestart});
  }
  if (isEvent(media) && isOnAir(media)) {
    actions.push({text: t('zapper.watch'), onPress: () => handlers.onWatch(media)});
  }
  if (isEvent(media) && state) {
    actions.push({
      text: t(translationKeyForRecordingButtonState[state]),
      icon: {type: iconTypeForRecordingButtonState[state]},
      loading: recording.recordingStateLoading,
      onPress: () => recording.onPressRecordingButton(),
    });
  }
  if (watchList) {
    const {icon, toggle} = watchList;
    actions.push({
      text: t('zapper.watchList'),
      icon: {type: icon},
      loading: watchList.loading,
      onPress: toggle,
    });
  }
  actions.push(...purchaseActions);
  // A recording state that loads for the first time holds back the whole menu. Once a state is
  // known, a later change shows as loading on the recording button alone, and the others stay
  // usable.
  const loading = !fresh || (recording.recordingStateLoading && !state);

  return (
    <>
      {(loading || actions.length > 0) && <DetailsSeparator />}
      <FocusParent enterStrategy="topLeft">
        <ZelvoButtonsMenu actions={actions} loading={loading} />
      </FocusParent>
      {recording.renderRecordingPopups()}
    </>
  );
}
