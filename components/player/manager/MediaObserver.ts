import {isChannel, isEvent} from '@/foundation/domain/guards';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {followMainPlayer} from './followMainPlayer';

/** Remembers what the main player plays, and the channel before it. */
export class MediaObserver {
  currentMedia: MediaObject | null = null;
  lastChannel: MediaObject | null = null;
  private currentChannel: MediaObject | null = null;

  private readonly forget = (): void => {
    this.currentMedia = null;
    this.lastChannel = null;
    this.currentChannel = null;
  };

  readonly observe = followMainPlayer((player, listen) => {
    listen(mw.customer, CustomerEvent.ProfileChangeFinished, this.forget);
    listen(player, PlayerEvent.Ready, () => this.onTuned(player.getCurrentMedia()));
  }, this.forget);

  onTuned(media: MediaObject | undefined): void {
    if (!media || media.equals(this.currentMedia)) return;
    this.currentMedia = media;
    // A film between two channels is none of them, a programme belongs to its own.
    const channel = isEvent(media) ? mw.catalog.getChannelById(media.channelId) : media;
    if (!isChannel(channel) || channel.equals(this.currentChannel)) return;
    this.lastChannel = this.currentChannel;
    this.currentChannel = channel;
  }

  /** As the catalog holds it now. */
  getLastChannel(): ChannelObject | undefined {
    return this.lastChannel ? mw.catalog.getChannelById(this.lastChannel.id) : undefined;
  }
}
