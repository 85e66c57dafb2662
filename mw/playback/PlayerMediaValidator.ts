/*
 * Looks the playing media up in the catalogue again and reports through a callback when it can no
 * longer be played. Channels are checked against the current lineup, titles and programmes are
 * loaded again, and other media, or none, passes without a notification.
 */
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isTitle} from '@/foundation/domain';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';

const TAG = 'PlayerMediaValidator';

type Notify = (event: PlayerEvent, payload?: unknown) => unknown;

/** Tells whether the playing media may still be played after the catalogue has been refreshed. */
export class PlayerMediaValidator {
  /** Calls `notify` at most once; rejects with its failure only. */
  async validateMedia(media: MediaObject | undefined, notify: Notify): Promise<void> {
    if (isChannel(media)) await this.validateChannel(media, notify);
    else if (await this.isGone(media)) await notify(PlayerEvent.MediaNotFound, media);
  }

  private async validateChannel(channel: ChannelObject, notify: Notify): Promise<void> {
    const current = mw.catalog.getChannelById(channel.id);
    if (current?.isAvailableByPolicy) return;
    // The channel still exists but policy bars it, which is reported as an event of its own and
    // not as an error.
    if (current) {
      await notify(PlayerEvent.ChannelNotAvailableByPolicy);
      return;
    }
    // Separates one missing channel from an empty lineup: ids ['x'] give
    // `PlaybackChannelNotAvailable`, no ids give `PlaybackNoChannelsAvailable`.
    const hasChannels = mw.catalog.getSortedChannelsIds().length > 0;
    const type = hasChannels ? ErrorType.PlaybackChannelNotAvailable : ErrorType.PlaybackNoChannelsAvailable;
    await notify(PlayerEvent.Error, new PlayerError(type, '', '', '', channel));
  }

  /**
   * A failed load counts as not gone, so a connection problem does not end playback. The lookups
   * must be awaited inside the `try`, or their rejections would escape the `catch`.
   */
  private async isGone(media: MediaObject | undefined): Promise<boolean> {
    try {
      if (isTitle(media)) return !(await mw.catalog.getTitleById(media.id)).getPlayable();
      if (isEvent(media)) {
        const event = await mw.catalog.getEventById(media.id);
        // A programme also needs its channel: even a playable one is gone once that channel has
        // left the catalogue.
        return !event.getPlayable() || !mw.catalog.getChannelById(event.channelId);
      }
    } catch (error) {
      Log.debug(TAG, 'Could not load the playing media', error);
    }
    return false;
  }
}
