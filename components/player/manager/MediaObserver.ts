import {isChannel, isEvent} from '@/foundation/domain/guards';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import type {PositionChange} from '@/mw/playback/PlayerEvents';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {followMainPlayer} from './followMainPlayer';

export interface LastStart {
  media: MediaObject;
  playerView: PlayerViews;
  /** As asked for; once it plays, as far as it has come outside of ads. */
  position: number | undefined;
  /** Until then the player may still hold what was played before. */
  hasPlayed: boolean;
}

/** Remembers what the main player plays, and the channel before it. */
export class MediaObserver {
  currentMedia: MediaObject | null = null;
  lastChannel: MediaObject | null = null;
  private currentChannel: MediaObject | null = null;
  /** A player that was stopped, or whose start failed, no longer knows any of this. */
  lastStart: LastStart | null = null;

  readonly observe = followMainPlayer(player => {
    const {customer} = mw;
    const onReady = () => this.onTuned(player.getCurrentMedia());
    const onPosition = ({position, ad}: PositionChange) => {
      const {lastStart} = this;
      if (!lastStart?.media.equals(player.getCurrentMedia())) return;
      lastStart.hasPlayed = true;
      if (!ad) lastStart.position = position;
    };
    const forget = () => {
      this.currentMedia = null;
      this.lastChannel = null;
      this.currentChannel = null;
      this.lastStart = null;
    };
    customer.on(CustomerEvent.ProfileChangeFinished, forget);
    player.on(PlayerEvent.Ready, onReady);
    player.on(PlayerEvent.PositionChanged, onPosition);
    return () => {
      customer.off(CustomerEvent.ProfileChangeFinished, forget);
      player.off(PlayerEvent.Ready, onReady);
      player.off(PlayerEvent.PositionChanged, onPosition);
      forget();
    };
  });

  /** Who starts the main player past the queue, and wants it restored after a failure, tells so here. */
  noteStart(media: MediaObject | undefined, playerView: PlayerViews, parameters?: PlaybackParameters): void {
    this.observe();
    this.lastStart = media ? {media, playerView, position: parameters?.position, hasPlayed: false} : null;
  }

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
