import {useLazyEntitlementCheck} from '@/components/entitlement/useLazyEntitlementCheck';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {DetailsNotAvailable} from '@/components/mediadetails/DetailsNotAvailable';
import {useDownloadActionsHandlers} from '@/components/mediadetails/downloads/useDownloadActionsHandlers';
import type {TvScreenParams} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {useDeepLinking} from '@/components/mediadetails/popups/useDeepLinking';
import {useLeaveScreen} from '@/components/mediadetails/useLeaveScreen';
import {usePurchase} from '@/components/mediadetails/usePurchase';
import {useOpenTitlePayment} from '@/components/payments/title/useOpenTitlePayment';
import {useSettledPayment} from '@/components/payments/title/useSettledPayment';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain';
import {useFunction, useNavigation} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {useSignInAndReturn} from '@/screens/links/useSignInAndReturn';
import type {SectionsData, SectionsDataHandlers} from './useSectionsData';

const TAG = 'useSectionsHandlers';

/** What the sections and their buttons can ask for, and the popups that come of it. */
export function useSectionsHandlers(
  data: SectionsData,
  {renderRecordingPopups, ...dataHandlers}: SectionsDataHandlers,
) {
  const {contentLocation, download} = data;
  const navigation = useNavigation();
  const goBack = useLeaveScreen();
  const launcher = usePlayerLauncher();
  const {openDeepLink, showDeepLinkingModal, renderDeepLinkingModal} = useDeepLinking();
  const {checkEntitlement, renderNotEntitledErrorPopup} = useLazyEntitlementCheck();
  const {renderDownloadPopup, ...downloads} = useDownloadActionsHandlers(data.media);

  // He may have watched on elsewhere since the page was read.
  const play = (source: MediaObject) =>
    void launcher.startPlayback({source, contentLocation, refreshBookmark: true});
  const tune = (target: TvScreenParams) => {
    goBack();
    void launcher.startPlayback({
      tvScreenParams: {...target, viewMode: ViewMode.OneChannelEpg},
      contentLocation,
    });
  };

  const startPlayback = useFunction((media: MediaObject) => {
    if (isTitle(media)) {
      // The player finds the download by itself.
      const isKept = download?.mediaId === media.id && download.isPlayable;
      if (isKept || media.isEntitled) play(media);
      else Log.error(TAG, `Unable to start playback - media ${media} is not entitled`);
    } else if (isChannel(media)) {
      tune({channelId: media.id});
    } else if (isEvent(media)) {
      if (media.hasTstv) play(media);
      else tune({eventId: media.id});
    } else if (isLiveEvent(media) || isRecording(media)) {
      play(media);
    } else {
      Log.error(TAG, `Unable to start playback - unexpected media type ${media.getType()} for media`, media);
    }
  });
  const {openBuyPopup, openRentPopup, renderPaymentFlow} = usePurchase({
    onPurchased: dataHandlers.updateMedia,
    // A programme is sold to be watched as it comes.
    onWatch: media => startPlayback((isEvent(media) && mw.catalog.getChannelById(media.channelId)) || media),
  });
  const openPayment = useOpenTitlePayment(data.media, paid => dataHandlers.updateMedia(paid));
  useSettledPayment(data.media, dataHandlers.updateMedia);

  const handlers = {
    ...dataHandlers,
    ...downloads,
    goBack,
    signIn: useSignInAndReturn(),
    startPlayback,
    checkEntitlement,
    openDeepLink,
    openBuyPopup,
    openRentPopup,
    startDeepLinkPlayback: (title: TitleObject) => showDeepLinkingModal(title, startPlayback),
    openMediaDetails: (media: MediaObject) =>
      openMediaDetails(navigation, media.id, media.getType(), ContentLocation.Other),
  };

  const renderHandlersComponents = () => (
    <>
      {launcher.renderPlayerLauncherComponent()}
      {renderDeepLinkingModal()}
      {renderRecordingPopups()}
      {renderDownloadPopup()}
      {renderPaymentFlow()}
      {openPayment}
      {data.contentNotAvailable && <DetailsNotAvailable onClose={goBack} />}
      {renderNotEntitledErrorPopup()}
    </>
  );
  return {handlers, renderHandlersComponents};
}

export type SectionsHandlers = ReturnType<typeof useSectionsHandlers>['handlers'];
