/*
 * Decides where playback goes when time shift runs out, either at the end of the recorded content
 * or by winding up to the present. The first hook looks up the next event and plays it, with live
 * as the way out whenever none is usable. The second watches the position while the player winds
 * and hands the channel to its caller. Both act only while the player's content type is TSTV.
 */
import {isLivePosition} from '@/components/mediadetails/launcher/tvScreenHelpers';
import type {PlayerControlsHandlers} from '@/components/player/controls/playerControls';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain/guards';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {useEventListener, useFunction, useIsScreenFocused, useSafeAwait} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import {TAG} from './tvScreenParams';

/** At its end, time-shifted television goes on with the next programme, or else live. */
export function useEndOfContentHandler({goToLiveHandler, goToMedia}: PlayerControlsHandlers) {
  const safeAwait = useSafeAwait();

  // An event that cannot be replayed, one that has not begun and a failed lookup all come out as
  // nothing, which the caller answers by going live.
  const findSuccessor = async (event: EventObject): Promise<EventObject | void> => {
    try {
      const next = await safeAwait(mw.catalog.getNextEvent(event));
      if (!next.hasTstv || next.isFuture)
        return Log.info(TAG, 'onEndOfContent: next event has no TSTV - go to live');
      return next;
    } catch (error) {
      Log.error(TAG, 'onEndOfContent: failed to get next event', error);
    }
  };

  const exitTstv = useFunction(() => {
    Log.info(TAG, 'Tuning LiveTV playback');
    goToLiveHandler?.();
  });

  const onEndOfContent = useFunction(async ({media}: {media?: MediaObject | undefined}) => {
    const {main} = mw.players;
    if (main.contentType !== ContentType.TSTV) return;
    Log.info(TAG, 'End of TSTV playback detected');
    // Without an event there is nothing whose successor could be looked up.
    if (!isEvent(media)) return exitTstv();
    // The buffer may have run on into a later programme.
    const playing = main.getCurrentMedia();
    // The lookup takes time, so the player's media is noted before it and compared after it; a
    // late answer would otherwise replace what the viewer has since chosen. If the player held
    // nothing before, nothing is tuned either.
    const next = await findSuccessor(media);
    // The viewer has gone on by himself.
    if (!playing?.equals(main.getCurrentMedia())) return;
    if (!next) return exitTstv();
    Log.info(TAG, 'onEndOfContent: go to next TSTV event');
    goToMedia?.(next);
  });

  return {onEndOfContent, exitTstv};
}

/** Winding a time-shifted programme up to the present goes live. */
export function useRewindListener(goToLive: (channel: ChannelObject) => void, onRewind?: () => void): void {
  const {main} = mw.players;
  const {isScreenFocused} = useIsScreenFocused();

  const onPosition = ({position = 0, endPosition = 0, ad}: PositionChange) => {
    if (!main.isRewinding()) return;
    // Told of any winding, before the content type is checked, so the callback also runs outside
    // time shift.
    onRewind?.();
    const event = main.getCurrentMedia();
    if (main.contentType !== ContentType.TSTV || !isEvent(event)) return;
    if (!isLivePosition({event, position, endPosition, ad: !!ad})) return;
    const channel = mw.catalog.getChannelById(event.channelId);
    if (channel) goToLive(channel);
    else Log.error(TAG, `Cannot go to live, unable to find channel with id ${event.channelId}`);
  };
  useEventListener(PlayerEvent.PositionChanged, onPosition, main, isScreenFocused);
}
