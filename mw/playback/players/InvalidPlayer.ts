import {Errors} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import {getContentType} from '../playbackUtils';
import {PlaybackController} from '../PlaybackController';
import {PlayerType} from '../PlayerType';

const TAG = 'InvalidPlayer';

/** Stands for the absence of a player: while nothing plays, and for what cannot be played. */
export class InvalidPlayer extends PlaybackController {
  private static readonly instance = new InvalidPlayer();

  private constructor() {
    super(PlayerType.MAIN, ContentType.UNKNOWN);
  }

  static getInstance(): InvalidPlayer {
    return this.instance;
  }

  override async initialize(
    _viewId: number,
    _media: MediaObject | undefined,
    playbackParameters: PlaybackParameters,
  ): Promise<never> {
    Log.debug(TAG, 'initialize', playbackParameters);
    throw Errors.PlayerNotSupportedSource;
  }

  override async changeParameters(change: PlaybackParameters): Promise<undefined> {
    Log.debug(TAG, 'changeParameters', change);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return {};
  }

  override async stop(): Promise<void> {
    Log.debug(TAG, 'stop');
  }

  override async setDebugViewEnabled(): Promise<void> {}

  /** Each start sets it anew; the host's player need not be loaded for it before. */
  override setLogLevel(): void {}

  override setCurrentMedia(media: MediaObject | undefined): void {
    super.setCurrentMedia(media);
    this.contentType = getContentType(media) ?? ContentType.UNKNOWN;
  }
}
