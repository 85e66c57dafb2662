/*
 * Gives a banner its callbacks for details, start and restart, together with the component of the
 * player launcher they use. Start and restart run through ifEntitled, which asks checkEntitlement
 * first and sends a refusal to onMoreInfo. What passes goes to startPlayback in a form that
 * depends on the media: a title or a restarted event as the source, a running event as its
 * channel.
 */
import {useLazyEntitlementCheck} from '@/components/entitlement/useLazyEntitlementCheck';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {Log} from '@/foundation/core/log';
import {isEvent, isTitle} from '@/foundation/domain';
import {useFunction, useLazyValue, useNavigation} from '@/foundation/hooks';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {BannerActionHandlers} from '../BannerProps';

const TAG = 'PromotionalBannerActionsHooks';

/** What cannot be played opens its details, which say why. The caller draws the launcher's component. */
export const usePromotionalBannerActionsHandlers = (
  contentLocation: ContentLocation = ContentLocation.Other,
) => {
  const navigation = useNavigation();
  const {checkEntitlement} = useLazyEntitlementCheck();
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();

  const onMoreInfo = useFunction((media: MediaObject) =>
    openMediaDetails(navigation, media.id, media.getType(), contentLocation),
  );

  const start = async (media: MediaObject, fullScreen?: boolean) => {
    // The lists that banners come from know no bookmarks.
    if (isTitle(media))
      return startPlayback({source: media, contentLocation, fullScreen, refreshBookmark: true});
    if (!isEvent(media))
      return Log.debug(TAG, 'Unable to start playback of unsupported media type', media.getType());
    if (isOnAir(media))
      return startPlayback({tvScreenParams: {channelId: media.channelId}, contentLocation, fullScreen});
    // Reached by an event that ended after its button was drawn, or by one pressed on a tile,
    // whose action is chosen without a look at the clock.
    Log.warn(
      TAG,
      `Unable to start playback of an event ${media.id} - only currently airing events are supported`,
    );
    return onMoreInfo(media);
  };

  const restart = async (media: MediaObject, fullScreen?: boolean) => {
    // Restart is for events alone; other media are logged and no details open.
    if (!isEvent(media))
      return Log.debug(TAG, 'Unable to restart playback of unsupported media type', media.getType());
    if (media.hasTstv) return startPlayback({source: media, contentLocation, fullScreen});
    Log.warn(TAG, `Unable to restart playback of an event ${media.id} - event has no TSTV support`);
    return onMoreInfo(media);
  };

  // The callback returns nothing, so its caller cannot wait for playback or see it fail. Because
  // the promise of play is returned into the chain, the catch takes failures of the check and of
  // the start alike.
  const ifEntitled = (play: typeof start) => (media: MediaObject, fullScreen?: boolean) => {
    checkEntitlement(media)
      .then(isEntitled => (isEntitled ? play(media, fullScreen) : onMoreInfo(media)))
      .catch((error: unknown) => Log.error(TAG, `Failed to start playback of ${media.id}`, error));
  };
  const onStartPlayback = useFunction(ifEntitled(start));
  const onRestartPlayback = useFunction(ifEntitled(restart));

  const handlers = useLazyValue<BannerActionHandlers>(() => ({
    onMoreInfo,
    onStartPlayback,
    onRestartPlayback,
  }));
  return {handlers, renderPlayerLauncherComponent};
};
