import {useLazyEntitlementCheck} from '@/components/entitlement/useLazyEntitlementCheck';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {DetailsNotAvailable} from '@/components/mediadetails/DetailsNotAvailable';
import {useDownloadActionsHandlers} from '@/components/mediadetails/downloads/useDownloadActionsHandlers';
import {useDeepLinking} from '@/components/mediadetails/popups/useDeepLinking';
import {useDetailsPlayback} from '@/components/mediadetails/useDetailsPlayback';
import {useLeaveScreen} from '@/components/mediadetails/useLeaveScreen';
import {usePurchase} from '@/components/mediadetails/usePurchase';
import {useOpenTitlePayment} from '@/components/payments/title/useOpenTitlePayment';
import {useSettledPayment} from '@/components/payments/title/useSettledPayment';
import {useNavigation} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {useSignInAndReturn} from '@/screens/links/useSignInAndReturn';
import type {SectionsData, SectionsDataHandlers} from './useSectionsData';

/** What the sections and their buttons can ask for, and the popups that come of it. */
export function useSectionsHandlers(
  data: SectionsData,
  {renderRecordingPopups, ...dataHandlers}: SectionsDataHandlers,
) {
  const {contentLocation, download} = data;
  const navigation = useNavigation();
  const goBack = useLeaveScreen();
  const {startPlayback, startLivePlayback, renderPlayerLauncherComponent} = useDetailsPlayback({
    contentLocation,
    download,
    beforeTuning: goBack,
  });
  const {openDeepLink, showDeepLinkingModal, renderDeepLinkingModal} = useDeepLinking();
  const {checkEntitlement, renderNotEntitledErrorPopup} = useLazyEntitlementCheck();
  const {renderDownloadPopup, ...downloads} = useDownloadActionsHandlers(data.media);

  const {openBuyPopup, openRentPopup, renderPaymentFlow} = usePurchase({
    onPurchased: dataHandlers.updateMedia,
    onWatch: startPlayback,
  });
  const openPayment = useOpenTitlePayment(data.media, paid => dataHandlers.updateMedia(paid));
  useSettledPayment(data.media, dataHandlers.updateMedia);

  const handlers = {
    ...dataHandlers,
    ...downloads,
    goBack,
    signIn: useSignInAndReturn(),
    startPlayback,
    startLivePlayback,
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
      {renderPlayerLauncherComponent()}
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
