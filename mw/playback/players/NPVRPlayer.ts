import {ContentType} from '@/foundation/domain';
import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlayerType} from '../PlayerType';
import {BookmarkedPlayer} from './BookmarkedPlayer';

/** Plays a network recording, which always starts at a named position: it may still be growing. */
export class NPVRPlayer extends BookmarkedPlayer {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.NPVR);
  }

  protected override startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    request.playbackParameters.position ||= 0;
    return super.startPlayback(request);
  }
}
