/*
 * Decides what to play as the preview of a title or an event. Titles resolve to a clip of their
 * own that starts at 0, events to the channel that is showing them, without a position. When
 * nothing fits, the reason is logged and the result is undefined, so callers need no error
 * handling for a failed title request.
 */
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain/guards';
import {promptExtra} from '@/mw/bo-proxy/bo/extra';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

const TAG = 'MediaPreview';

export interface Preview {
  playable: MediaObject;
  /** None for the live point. */
  position?: number;
}

/**
 * Previews go before trailers, and the first one that may be played wins, so a playable trailer is
 * used only if no preview is playable.
 */
const findClip = ({previews, trailers}: TitleObject): MediaObject | undefined =>
  [...previews, ...trailers].find(clip => clip.isPlayAllowed());

async function findTitlePreview(title: TitleObject): Promise<Preview | undefined> {
  try {
    // The catalog is asked only when the title at hand has no playable clip, since it may have
    // been loaded without these extras.
    const playable = findClip(title) ?? findClip(await mw.catalog.getTitleById(title.id, promptExtra));
    if (playable) return {playable, position: 0};
    const reason = 'there are neither playable previews nor trailers for title';
    Log.info(TAG, `Unable to start title preview playback - ${reason}`, title.id);
  } catch (error) {
    Log.error(TAG, 'Failed to fetch title required for title preview - got error', error);
  }
  return undefined;
}

function findEventPreview(event: EventObject): Preview | undefined {
  // Returns undefined explicitly, so that a check can log its reason and leave the function in one
  // statement.
  const refuse = (reason: string): undefined => {
    Log.warn(TAG, `Unable to start preview of event ${event.id} - ${reason}`);
  };
  // The preview is the channel's live stream, which shows this event only while it is on.
  if (!event.isNow) return refuse('it is available only for currently ongoing events');
  const channel = mw.catalog.getChannelById(event.channelId);
  if (!channel) return refuse('its channel is missing in the line-up');
  return channel.isPlayAllowed() ? {playable: channel} : refuse('its channel is not playable');
}

/** A title's clip or trailer, or the channel of a programme that is on now. */
export const findPreview = async (media: TitleObject | EventObject): Promise<Preview | undefined> =>
  isEvent(media) ? findEventPreview(media) : findTitlePreview(media);
