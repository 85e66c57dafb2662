/*
 * Decides what the player does next and hands the overlay the handlers for it. Choices made on the
 * detail buttons, finished purchases and the end of the content lead to a new start of playback,
 * or to navigation away from the player. Two refs link a choice to the end events that follow it,
 * so that one choice does not start playback twice. The binge state is changed through the binge
 * controls passed in, and the purchase flow is returned for the caller to render.
 */
import {StackActions} from '@react-navigation/native';
import {useRef} from 'react';
import {useEntitlementStateChangeNotifier} from '@/components/entitlement/useEntitlementStateChangeNotifier';
import {useNativeActionListener} from '@/components/kit/focus';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {usePurchase} from '@/components/mediadetails/usePurchase';
import {toMedia} from '@/components/mediaplayer/PlayerSource';
import {BingeWatchingState} from '@/components/mediaplayer/series/bingeState';
import type {MediaPlayerParams} from '@/components/navigation/routeParams';
import {useStableHandlers} from '@/components/player/hooks/useStableHandlers';
import {Log} from '@/foundation/core/log';
import {isEvent, isSingleRecording, isTitle} from '@/foundation/domain/guards';
import {useEventListener, useFunction, useIntId, useNavigation, useSafeAwait} from '@/foundation/hooks';
import {useRouteParams} from '@/foundation/hooks/navigation';
import {NativeActions} from '@/foundation/nativeActions';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {DetailButtonsHandlers, MediaOverlayProps} from './MediaOverlayProps';

const TAG = 'MediaOverlay';

/** The details of a recording are those of its programme. */
const toSubject = (media: MediaObject) => (isSingleRecording(media) ? media.event : media);

/** What comes after the source: the viewer's choice, a purchase, the next episode, or the way out at its end. */
export function useOverlayWatching({
  source,
  binge,
  contentLocation,
  startPlayback,
  ctaPlaybackRunning,
  handlers,
  hide,
}: MediaOverlayProps) {
  const navigation = useNavigation();
  const {prevScreen} = useRouteParams<MediaPlayerParams>();
  const safeAwait = useSafeAwait();
  const {watchEntitlement} = useEntitlementStateChangeNotifier();
  const {id: purchases, increment: countPurchase} = useIntId();
  // True from a choice that waits for the post-roll ad until the next end of content, which
  // belongs to that choice and must not cause navigation.
  const isWaitingForPostroll = useRef(false);
  // Keeps a repeated end event from starting the next episode again.
  const hasStartedNext = useRef(false);

  // The ref is set before startPlayback, so an end event that comes right after finds it ready.
  // The overlay hides without waiting for the start to finish. Media that is no title starts
  // nothing and leaves the overlay as it is.
  const watch = useFunction((media: MediaObject, waitForPostroll: boolean) => {
    if (binge.bingeActive) binge.setBingeState(BingeWatchingState.WaitingForEpisodeEnd);
    if (!isTitle(media)) return;
    isWaitingForPostroll.current = waitForPostroll;
    void startPlayback({source: media, contentLocation, waitForPostroll});
    hide();
  });

  /** A programme that is on now goes on live, on the TV screen. */
  const watchLive = useFunction((media: MediaObject | undefined) => {
    const channel = isEvent(media) && mw.catalog.getChannelById(media.channelId);
    if (channel) void startPlayback({source: channel, contentLocation});
  });

  // A purchase without immediate playback: the next episode is refreshed after the wait for the
  // entitlement, and the counter returned as purchases moves on.
  const onPurchased = async (media: MediaObject) => {
    Log.debug(TAG, 'Payment was successful - refreshing next episode');
    if (isTitle(media)) await safeAwait(watchEntitlement(media));
    binge.refreshNextEpisode();
    countPurchase();
  };
  // The title is fetched again after the wait for the entitlement. If that fails, the error is
  // logged and the title already at hand is played instead.
  const watchPurchased = async (media: MediaObject) => {
    if (!isTitle(media)) return;
    await safeAwait(watchEntitlement(media));
    const reloaded = mw.catalog.getTitleById(media.id).catch((error: unknown) => {
      Log.error(TAG, 'Error while refreshing title', `${media}`, error);
      return media;
    });
    watch(await safeAwait(reloaded), false);
  };
  const {openBuyPopup, openRentPopup, renderPaymentFlow} = usePurchase({
    onPurchased,
    onWatch: watchPurchased,
  });

  // Going back when the details are the previous screen avoids a second copy of them on the stack.
  // Otherwise they replace the player, so that back does not lead into finished playback.
  const leaveForDetails = (media: MediaObject) => {
    if (prevScreen === AppRoutes.MediaDetail) return navigation?.goBack();
    const subject = toSubject(media);
    const parameters = {mediaId: subject.id, mediaType: subject.getType(), contentLocation};
    navigation?.dispatch(StackActions.replace(AppRoutes.MediaDetail, parameters));
  };

  // The order of the branches matters: a pending post-roll comes first, then a running CTA
  // playback, and only then the ways out. With a next episode on a phone or tablet, or with one
  // that may not be played, nothing happens here.
  const onVideoFinished = () => {
    const media = toMedia(source);
    const log = (message: string) => Log.info(TAG, `onVideoFinished: ${message}`);
    if (isWaitingForPostroll.current) {
      isWaitingForPostroll.current = false;
      // The chosen media has already been handed to startPlayback, so the end event after the ad
      // must not start the next episode too.
      hasStartedNext.current = true;
      log('waiting for post roll ad');
    } else if (ctaPlaybackRunning) {
      log('ctaPlaybackRunning: true');
    } else if (!media) {
      log('go back from download');
      navigation?.goBack();
    } else if (!binge.nextEpisode) {
      if (binge.isEpisode) log('go back from last episode');
      leaveForDetails(media);
    } else if (isBigScreen && binge.nextEpisode.isPlayAllowed() && !hasStartedNext.current) {
      log('next episode');
      hasStartedNext.current = true;
      watch(binge.nextEpisode, false);
    }
  };
  useEventListener(PlayerEvent.EndOfContent, onVideoFinished, mw.players.main);

  // With a next episode this action moves the binge state on instead of leaving the player.
  useNativeActionListener(NativeActions.EndPlayback, () =>
    binge.nextEpisode ? binge.setBingeState(BingeWatchingState.SkipEpisode) : navigation?.goBack(),
  );

  const detailButtonsHandlers: DetailButtonsHandlers = useStableHandlers({
    // While binge watching is active the choice waits for the post-roll ad; otherwise it starts
    // without that wait.
    onWatch: (media: MediaObject) => (isEvent(media) ? watchLive(media) : watch(media, binge.bingeActive)),
    onShowDetails: (media: MediaObject) => {
      const subject = toSubject(media);
      openMediaDetails(navigation, subject.id, subject.getType(), contentLocation);
    },
    onRestart: () => handlers.restartHandler?.(),
    onBuyPress: openBuyPopup,
    onRentPress: openRentPopup,
    onBingeBack: binge.onBingeBack,
    onBingeStop: binge.onBingeStop,
  });

  // Does nothing unless the source is a programme whose channel the catalog knows.
  const goToLiveHandler = useFunction(() => watchLive(toMedia(source)));

  return {detailButtonsHandlers, goToLiveHandler, renderPaymentFlow, purchases};
}
