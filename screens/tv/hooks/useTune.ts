import {useContext} from 'react';
import {useCastMedia} from '@/components/chromecast/useCastMedia';
import {ChromecastContext} from '@/components/kit/contexts';
import {toSeconds} from '@/components/mediadetails/launcher/startPosition';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {TuneRequestState, type TuneOptions, type TuneRequest} from '@/components/player/manager/TuneRequest';
import {tvScreenConstants} from '@/components/zapper/channelBar/tvScreenConstants';
import {Log} from '@/foundation/core/log';
import {
  useChangeEffect,
  useEventListener,
  useFunction,
  useIsScreenFocused,
  useLeadingPassDebounce,
} from '@/foundation/hooks';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {TAG, useTvScreenParams, useUpdateTvScreenParams} from './tvScreenParams';

interface ScreenTuneRequest {
  media: MediaObject | undefined;
  params?: TuneOptions;
}

export type Tune = (request: ScreenTuneRequest) => void;

function getPositionToHandOver(): number {
  const {main} = mw.players;
  const {position, beginPosition = 0} = main.getParameters();
  return main.isPlayerInitialized() && position ? position - beginPosition : 0;
}

const stopForCasting = () =>
  mw.players.main
    .stop()
    .catch((error: unknown) => Log.error(TAG, 'useTune: failed to stop playback:', error));

interface Options {
  /** Asked when the request goes out: the picture may have moved during the wait. */
  getPlayerView: () => PlayerViews;
  onUnblocked: () => void;
  onTuneFinished?: () => void;
}

/** Every start of the TV screen: to the receiver while casting, else to the queue. */
export function useTune({getPlayerView, onUnblocked, onTuneFinished}: Options) {
  const routeParams = useTvScreenParams();
  const {updatePosition, updateRequestedByRoute} = useUpdateTvScreenParams(routeParams);
  const {isScreenFocused, inFocusedNavigationContext} = useIsScreenFocused();
  const cast = useContext(ChromecastContext);
  const castMedia = useCastMedia();

  const handOverToReceiver = (media: MediaObject, place: StartPlace): boolean => {
    const position = place === undefined ? getPositionToHandOver() : toSeconds(media, place);
    if (cast.isChromecastConnected && cast.media?.id === media.id) {
      Log.info(TAG, 'useTune: Already casting the same media, ignoring tune request');
      return true;
    }
    if (!castMedia(media, position, stopForCasting)) return false;
    Log.info(TAG, 'useTune: Stopped sender playback, and started casting to receiver');
    return true;
  };

  const onState = useFunction((state: TuneRequestState, {media}: TuneRequest) => {
    if (!isScreenFocused || state === TuneRequestState.Accepted) return;
    if (state === TuneRequestState.Completed && !routeParams.eventId) updatePosition(undefined);
    if (state === TuneRequestState.Rejected)
      Log.info('useTune', `Tune request for media ${media.id} rejected`);
    onTuneFinished?.();
  });

  const tuneNow: Tune = useFunction(
    ({media, params: {parameters, restart, retune} = {}}: ScreenTuneRequest) => {
      if (!media) return Log.error(TAG, 'Tune failed due to lack of playable media');
      if (isChromecastSupported() && handOverToReceiver(media, parameters?.position)) return;

      updateRequestedByRoute(undefined);
      const options = restart
        ? {restart}
        : {parameters: {playRate: 1, contentLocation: routeParams.contentLocation, ...parameters}, retune};
      PlayerManager.tune(media, getPlayerView(), options, onState);
    },
  );

  const scheduleTune = useLeadingPassDebounce(tuneNow, {
    delay: tvScreenConstants.tuneDelay,
    leadingPassAfter: tvScreenConstants.immediateTuneAfter,
  });
  const tune: Tune = useFunction((request: ScreenTuneRequest) => {
    scheduleTune.abort();
    tuneNow(request);
  });
  useChangeEffect(() => inFocusedNavigationContext || scheduleTune.abort(), [inFocusedNavigationContext]);

  useEventListener(
    PlayerEvent.BlockedByParentalControl,
    ({blocked}) => blocked || onUnblocked(),
    mw.players.main,
    inFocusedNavigationContext,
  );

  return {tune, scheduleTune};
}
