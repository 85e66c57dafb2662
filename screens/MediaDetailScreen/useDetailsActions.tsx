import {useTranslation} from 'react-i18next';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {useAnyModalVisible} from '@/components/kit/portals';
import {Action, CustomActionKeys} from '@/components/mediadetails/actions/Action';
import {getMediaActions} from '@/components/mediadetails/actions/getMediaActions';
import type {ButtonHandlers} from '@/components/mediadetails/buttons/describeButton';
import {useDownloadActionsHandlers} from '@/components/mediadetails/downloads/useDownloadActionsHandlers';
import {useMediaDownload} from '@/components/mediadetails/downloads/useMediaDownload';
import {useDeepLinking} from '@/components/mediadetails/popups/useDeepLinking';
import {useActionsRefresh} from '@/components/mediadetails/useActionsRefresh';
import {useDetailsPlayback} from '@/components/mediadetails/useDetailsPlayback';
import {usePurchase} from '@/components/mediadetails/usePurchase';
import {useOpenTitlePayment} from '@/components/payments/title/useOpenTitlePayment';
import {useSettledPayment} from '@/components/payments/title/useSettledPayment';
import {useShareMedia} from '@/components/mediadetails/useShareMedia';
import {useRecording} from '@/components/recording/useRecording';
import {isEpisode, isEvent, isTitle, type MediaType} from '@/foundation/domain';
import {useEventListener, useIsScreenFocused, useNativeActionHandler} from '@/foundation/hooks';
import {addToWatchList, removeFromWatchList} from '@/foundation/media';
import {KeyState, NativeActions} from '@/foundation/nativeActions';
import {DownloadEvent} from '@/mw/downloads/DownloadEvent';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {useSignInAndReturn} from '@/screens/links/useSignInAndReturn';

/** What a press on an episode does: the first of these that the episode offers. */
const playbackActions = [
  [Action.WATCH_NOW, 'onStartLivePlayback'],
  [Action.RESTART, 'onStartPlayback'],
  [Action.WATCH, 'onStartPlayback'],
  [Action.WATCH_ON, 'onWatchOnPress'],
  [Action.WATCH_RECORDING, 'onStartRecordingPlayback'],
] as const;

function useRecordKey(onPress: () => void, isOffered: boolean): void {
  const anyModalVisible = useAnyModalVisible();
  const {isScreenBlurred} = useIsScreenFocused();
  useNativeActionHandler({
    actionType: NativeActions.Record,
    requestedKeyState: KeyState.KeyUp,
    handler: () => onPress(),
    active: isOffered && !anyModalVisible && !isScreenBlurred,
  });
}

interface Options {
  /** The item that the buttons act on: on a series its loaded episode. */
  focusedMedia: MediaObject;
  parentMediaType: MediaType;
  isLocked: boolean;
  contentLocation: ContentLocation;
  unlockMedia: () => Promise<void>;
  updateMedia: (media: MediaObject) => void;
}

/** What can be done with the focused item, the handlers that do it, and their popups. */
export function useDetailsActions({
  focusedMedia,
  parentMediaType,
  isLocked,
  contentLocation,
  unlockMedia,
  updateMedia,
}: Options) {
  const {t} = useTranslation();
  const recording = useRecording(isEvent(focusedMedia) ? focusedMedia : null);
  const {recordingButtonState, recordingStateLoading, playableRecording, singleRecording} = recording;
  const {download, status} = useMediaDownload(focusedMedia);
  const downloads = useDownloadActionsHandlers(focusedMedia);
  const playback = useDetailsPlayback({contentLocation, download});
  const purchase = usePurchase({onPurchased: updateMedia, onWatch: playback.startPlayback});
  const openPayment = useOpenTitlePayment(focusedMedia, paid => updateMedia(paid));
  useSettledPayment(focusedMedia, updateMedia);
  const deepLinking = useDeepLinking();
  const shareMedia = useShareMedia();
  useActionsRefresh(focusedMedia);
  useRecordKey(recording.onPressRecordingButton, !!recordingButtonState);

  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const showStorageLow = () =>
    showError({
      title: t('download.errors.deviceStorageLow.title'),
      message: t('download.errors.deviceStorageLow.message'),
    });
  useEventListener(DownloadEvent.DeviceStorageLow, showStorageLow, mw.downloadManager);

  const actions = getMediaActions(
    focusedMedia,
    recordingButtonState,
    recordingStateLoading,
    playableRecording,
    isLocked && isEpisode(focusedMedia) ? [Action.UNLOCK] : [],
    {id: download?.id, status: downloads.requestedStatus ?? status},
    parentMediaType,
    singleRecording,
  );

  const handlers: Omit<ButtonHandlers, 'onSelectSeasonPress'> = {
    onStartPlayback: playback.startPlayback,
    onStartLivePlayback: playback.startLivePlayback,
    onStartRecordingPlayback: () => playableRecording && playback.startPlayback(playableRecording),
    onWatchOnPress: media =>
      isTitle(media) && deepLinking.showDeepLinkingModal(media, playback.startPlayback),
    onCustomActionPress: (key, link) =>
      key === CustomActionKeys.DEEPLINKING && deepLinking.openDeepLink(link),
    onBuyPress: purchase.openBuyPopup,
    onRentPress: purchase.openRentPopup,
    onAddToWatchListPress: addToWatchList,
    onRemoveFromWatchListPress: media => removeFromWatchList([media]),
    onToggleDeleteProtectedFlag: recording.toggleDeleteProtection,
    onDownloadPress: downloads.startDownload,
    onDownloadingPress: downloads.openCancelDownloadPopup,
    onDownloadFailedPress: downloads.openRestartDownloadPopup,
    onAdultContentUnlock: unlockMedia,
    onSharePress: shareMedia,
    onRecordPress: () => recording.onPressRecordingButton(),
    onSignUpSignInPress: useSignInAndReturn(),
  };
  const preferredHandler = playbackActions.find(([action]) => actions.includes(action))?.[1];

  return {
    actions,
    handlers,
    recording,
    /** Absent when the item cannot be played. */
    startPreferredPlayback: preferredHandler && (() => handlers[preferredHandler](focusedMedia)),
    startPlayback: playback.startPlayback,
    openPaymentPopup: purchase.openPaymentPopup,
    popups: (
      <>
        {playback.renderPlayerLauncherComponent()}
        {deepLinking.renderDeepLinkingModal()}
        {recording.renderRecordingPopups()}
        {error && <ErrorPopup error={error} onClose={onCloseErrorPopup} />}
        {downloads.renderDownloadPopup()}
        {purchase.renderPaymentFlow()}
        {openPayment}
      </>
    ),
  };
}
