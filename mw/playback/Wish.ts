import {ContentType, isChannel, isDownload, isEvent} from '@/foundation/domain';
import type {PlaybackController} from './PlaybackController';
import type {StartParameters, StartPlace} from './PlaybackParameters';
import {getContentType} from './playbackUtils';
import {PlayerEvent} from './PlayerEvent';
import type {PlaybackSource} from './playerRegistry';

/** The programme on air is one with its channel: it can be started over there. */
const getPlace = (source: PlaybackSource): string =>
  !isDownload(source) && isEvent(source) && source.isNow ? source.channelId : source.id;

/** What was asked for last, as it would have to be started again after an interruption. */
export class Wish {
  private contentType: ContentType | undefined;
  /** As asked for; once it plays, as far as it has come outside of ads. */
  position: StartPlace;
  /** As the viewer has set it. */
  playRate: number;
  hasEnded = false;
  /** Until then the player may still be busy with the one before. */
  isInHand = false;
  /** Of a film only its player knows whether it is kept on the device. */
  needsNetwork: boolean;
  /** Milliseconds since the epoch: since when it has been watched, however often it was started again. */
  readonly since: number;

  constructor(
    public source: PlaybackSource,
    public viewId: number,
    {position, playRate = 1}: StartParameters,
    before?: Wish,
  ) {
    this.since = before && getPlace(before.source) === getPlace(source) ? before.since : Date.now();
    this.contentType = getContentType(isDownload(source) ? undefined : source);
    this.position = position;
    this.playRate = playRate;
    this.needsNetwork = before?.source === source ? before.needsNetwork : !isDownload(source);
  }

  /** Without a place of its own: it comes back at the live point, playing. */
  get isLive(): boolean {
    return this.contentType === ContentType.LIVE || this.contentType === ContentType.NPLTV;
  }

  /** Only its own stream knows: the one before it may go on for a while. */
  follow(controller: PlaybackController): void {
    this.isInHand = true;
    this.contentType = controller.getContentType();
    this.needsNetwork = controller.needsNetwork;
    controller.on(PlayerEvent.PositionChanged, ({position, ad}) => {
      if (ad) return;
      this.position = position;
      // The buffer of a channel runs on into the next programme, from whose start positions then count.
      if (!isDownload(this.source)) this.source = controller.getCurrentMedia() ?? this.source;
    });
    controller.on(PlayerEvent.ParametersChanged, ({playRate, ignoreBookmark, url}) => {
      if (playRate !== undefined && !ignoreBookmark && !url) this.playRate = playRate;
    });
    // Only a channel has no end.
    controller.on(PlayerEvent.EndOfContent, () => (this.hasEnded = !isChannel(controller.getCurrentMedia())));
    controller.on(PlayerEvent.Seek, () => (this.hasEnded = false));
  }
}
