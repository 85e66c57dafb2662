import {Log} from '@/foundation/core/log';
import {ContentType, isChannel, PlaybackStopReason} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {mw} from '@/mw/mw';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import type {AdvertisementFields} from '../ads/advertisementHeaders';
import {mediaSessionIds} from '../ads/MediaSessionIdCache';
import {PlaybackController} from '../PlaybackController';
import {addRegion} from '../playbackUtils';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import type {BlockingStatus} from '../PlayerEvents';
import type {PlayerType} from '../PlayerType';
import type {PlaybackSession} from '../sessions/PlaybackSession';
import type {PCManager} from '../updaters/LiveEventUpdater';
import {applyPCStatus} from './applyPCStatus';

const TAG = 'LivePlaybackController';

/** What all players of channels have in common. Their positions are seconds since the epoch. */
export abstract class LivePlaybackController extends PlaybackController implements PCManager {
  override readonly allowInternalRestart: boolean = false;
  /** The first position that was reported. */
  protected playbackStartTime: Date | null = null;
  private isRemembered = false;
  private readonly viewerId = mw.customer.currentProfile?.id;

  constructor(playerType: PlayerType) {
    super(playerType, ContentType.LIVE);
  }

  override getPlaybackStartTime(): Date | null {
    return this.playbackStartTime;
  }

  /** Who reloads the page just after a zap comes back to the new channel. */
  override async stop(info: PlaybackStopInfo): Promise<void> {
    if (!this.isRemembered && info.reason !== PlaybackStopReason.Error) this.storeLastPlayedChannel();
    await super.stop(info);
  }

  override onReady(record: NativeEventPayloads['ready']): void {
    this.storeLastPlayedChannel();
    super.onReady(record);
  }

  changePCStatus(status: BlockingStatus): Promise<void> {
    return applyPCStatus(this, status);
  }

  protected getDefaultPosition(): number {
    return Math.round(Date.now() / 1000);
  }

  protected override async createPlaybackSession(
    playable: Playable,
    media: MediaObject,
  ): Promise<PlaybackSession> {
    return addRegion(await super.createPlaybackSession(playable, media));
  }

  /** The id that the ad session of this start is going to have. */
  protected override addAdditionalAdvertisementHeaders(fields: AdvertisementFields): void {
    if (!this.currentMedia) return;
    fields.session_id = mediaSessionIds.getSessionId(this.contentType, this.currentMedia.id);
  }

  private storeLastPlayedChannel(): void {
    this.isRemembered = true;
    const media = this.currentMedia;
    // A start that can no longer be called off ends only when the next viewer is there.
    if (mw.customer.currentProfile?.id !== this.viewerId) return;
    if (!media) {
      Log.warn(TAG, 'onReady: Unable to set last played channel id - current media is missing');
    } else if (isChannel(media)) {
      mw.catalog.setLastPlayedChannelId(media.id).catch((error: unknown) => {
        Log.error(TAG, 'setLastPlayedChannelId failed', error);
      });
    }
  }
}
