import {Log} from '@/foundation/core/log';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerType} from '../PlayerType';
import {VODPlayer} from './VODPlayer';

/** Plays from the device, without a word to any server. */
export class DownloadPlayer extends VODPlayer {
  override readonly needsNetwork = false;

  constructor(
    playerType: PlayerType,
    private readonly download: DownloadObject,
  ) {
    super(playerType);
  }

  override async initialize(
    viewId: number,
    media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<NativePlayerAnswer> {
    Log.debug('DownloadPlayer', 'initialize Download playback');
    this.viewId = viewId;
    this.setCurrentMedia(media);
    this.notify(PlayerEvent.Initialize, {position: playbackParameters.position});
    this.startAt(playbackParameters.position ?? 0);
    this.url = `download://${this.download.id}`;
    const parameters = {...this.convertParameters(playbackParameters), url: this.url};
    this.initialized = true;
    return this.setParameters(parameters);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return {
      allowPause: true,
      allowSkipForward: true,
      allowSkipBackward: true,
      allowFastForward: true,
      allowRewind: true,
    };
  }

  protected override getYouboraParameters(): undefined {
    return undefined;
  }
}
