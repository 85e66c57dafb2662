/*
 * Follows the main player's events and turns them into two flags, one for parental control and one
 * for an unbought programme, by which a screen covers its player window. The parental flag is also
 * worked out anew when the lock changes, from the programme then playing. Along with the flags
 * comes a tunePip bound to the tag and to the life of the component.
 */
import {useState} from 'react';
import {useLock} from '@/components/kit/parentalControl/useLock';
import {DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain';
import {useChangeEffect, useDisposableCallback, useEventListener, useMounted} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {tunePip, type PipRequest} from './tunePip';

/**
 * The programme on screen: an event is returned as it is, a channel is looked up in the catalogue,
 * other media gives undefined.
 */
async function getPlayingEvent() {
  const {main} = mw.players;
  const media = main.getCurrentMedia();
  if (!isChannel(media)) return isEvent(media) ? media : undefined;
  // The position is in seconds and Date takes milliseconds, so 1,000 becomes 1,000,000. A position
  // of 0 or none means the present moment.
  const position = main.getParameters().position;
  return mw.catalog.getEvent(media, position ? new Date(position * DateUtils.msInSec) : new Date());
}

/** Keeps the main player in a window of the screen, and tells whether that window must be covered. */
export function usePipPlayerVisibility(tag: string) {
  const {main} = mw.players;
  const {isLocked} = useLock();
  const [isPlayerBlockedByParentalControl, setBlockedByParentalControl] = useState(false);
  const [isPlayerBlockedByPpv, setBlockedByPpv] = useState(false);
  const mounted = useMounted();

  // A block counts only if the programme is locked at this moment as well.
  useEventListener(
    PlayerEvent.BlockedByParentalControl,
    ({blocked, event}) => setBlockedByParentalControl(blocked && isLocked(event)),
    main,
  );
  useEventListener(
    PlayerEvent.BlockedByPayPerView,
    ({blocked}) => {
      Log.debug(tag, `setPlayerPpvVisibility: blocked=${blocked}`);
      setBlockedByPpv(blocked);
    },
    main,
  );
  // A block belongs to the media it was reported for, so a change of media lifts it.
  useEventListener(
    PlayerEvent.MediaUpdate,
    () => {
      Log.debug(tag, 'resetPpvStatus');
      setBlockedByPpv(false);
    },
    main,
  );

  // The player's event speaks of the moment it was sent. If the lock changes later, the flag has
  // to be worked out again here; without a playing event it stays as it was.
  useChangeEffect(async () => {
    try {
      const event = await getPlayingEvent();
      if (event) setBlockedByParentalControl(isLocked(event));
    } catch (error) {
      Log.debug(tag, 'Failed to get the playing event', error);
    }
  }, [isLocked]);

  return {
    isPlayerBlockedByParentalControl,
    isPlayerBlockedByPpv,
    tunePip: useDisposableCallback((request: PipRequest) => tunePip(request, tag, () => mounted.current)),
  };
}
