/*
 * Decides whether media is tuned at once or only after the viewer has been asked about resuming.
 * Channels, explicit positions and later requests go straight to the given tune function. For an
 * event without a position the places are refreshed first, and if it turns out to be partially
 * viewed, the popup opens and its answer does the tuning. Losing the screen focus closes the popup
 * and makes the next tune a first one again.
 */
import {useRef, useState} from 'react';
import {ContinueWatchingPopup} from '@/components/mediadetails/launcher/ContinueWatchingPopup';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {useChangeEffect, useFunction, useIsScreenFocused, useSafeAwait} from '@/foundation/hooks';
import {places} from '@/mw/customer/places';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';

export type TunePlayedMedia = (options?: {debounced?: boolean; position?: StartPlace}) => void;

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
    // Cleared by the tune itself and not by the request, so while the popup waits for an answer a
    // newly requested event still counts as the first.
    firstTune.current = false;
    setAsking(false);
    tunePlayedMedia(options);
  });
  const isStillWanted = useFunction(
    (media: MediaObject) => media === playedMedia && inFocusedNavigationContext,
  );

  const requestTune = useFunction(async (media: MediaObject, position: StartPlace) => {
    if (!firstTune.current || !isScreenFocused) return tune({debounced: isChannel(media), position});
    if (!isEvent(media) || position !== undefined) return tune({position});
    await safeAwait(places.refresh(media));
    // The refresh takes time, and by then other media may have been chosen or the screen left; a
    // popup about the old event must not open.
    if (!isStillWanted(media)) return;
    if (media.isPartiallyViewed()) setAsking(true);
    else tune();
  });

  const bookmark = playedMedia?.bookmark ?? 0;
  // Closing the modal without an answer also lands here, so playback starts either way.
  const startPlaybackFromBeginning = () => tune({position: 'beginning'});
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
