import {useRef, useState} from 'react';
import {ContinueWatchingPopup} from '@/components/mediadetails/launcher/ContinueWatchingPopup';
import {mediaIsBeingBookmarked} from '@/components/mediadetails/launcher/startPosition';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {UpdateMediaParams} from '@/foundation/domain/mediaKinds';
import {useChangeEffect, useFunction, useIsScreenFocused, useSafeAwait} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {TAG} from './tvScreenParams';

export type TunePlayedMedia = (options?: {debounced?: boolean; position?: number | undefined}) => void;

const warn = (error: unknown) => Log.warn(TAG, 'Could not refresh the bookmark:', error);
const refreshBookmark = (media: MediaObject) =>
  mw.catalog.updateMedia(media, UpdateMediaParams.Bookmarks).catch(warn);

async function hasBookmark(media: MediaObject): Promise<boolean> {
  await refreshBookmark(media);
  if (!media.isPartiallyViewed() && !mediaIsBeingBookmarked(media)) return false;
  const stop = mw.players.main.getBookmarkedPlayerRunningStopRequest();
  if (stop?.mediaId === media.id) {
    await stop.promise.catch(warn);
    await refreshBookmark(media);
  }
  return true;
}

/** The first tune of a visit asks whether to go on from the bookmark; later ones do not, and zapping is debounced. */
export function useTuneWithBookmark(playedMedia: MediaObject | undefined, tunePlayedMedia: TunePlayedMedia) {
  const {isScreenFocused, inFocusedNavigationContext} = useIsScreenFocused();
  const safeAwait = useSafeAwait();
  const firstTune = useRef(true);
  const [isAsking, setAsking] = useState(false);
  const hideContinueWatchingPopup = useFunction(() => setAsking(false));

  useChangeEffect(() => {
    if (isScreenFocused) return;
    firstTune.current = true;
    setAsking(false);
  }, [isScreenFocused]);

  const tune: TunePlayedMedia = useFunction(options => {
    firstTune.current = false;
    setAsking(false);
    tunePlayedMedia(options);
  });
  const isStillWanted = useFunction(
    (media: MediaObject) => media === playedMedia && inFocusedNavigationContext,
  );

  const requestTune = useFunction(async (media: MediaObject, position: number | undefined) => {
    if (!firstTune.current || !isScreenFocused) return tune({debounced: isChannel(media), position});
    if (!isEvent(media) || position !== undefined) return tune({position});
    const mustAsk = await safeAwait(hasBookmark(media));
    if (!isStillWanted(media)) return;
    if (mustAsk) setAsking(true);
    else tune();
  });

  const bookmark = playedMedia?.bookmark ?? 0;
  const startPlaybackFromBeginning = () => tune({position: 0});
  const renderContinueWatchingPopup = () => (
    <ContinueWatchingPopup
      visible={isAsking}
      bookmark={bookmark}
      onPositive={() => tune({position: bookmark})}
      onNegative={startPlaybackFromBeginning}
      onModalClose={startPlaybackFromBeginning}
      onClose={hideContinueWatchingPopup}
    />
  );

  return {
    isFirstTune: useFunction(() => firstTune.current),
    requestTune,
    renderContinueWatchingPopup,
    hideContinueWatchingPopup,
  };
}
