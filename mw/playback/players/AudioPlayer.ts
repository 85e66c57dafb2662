import {ContentType} from '@/foundation/domain';
import {PlaybackController} from '../PlaybackController';
import type {PlayerType} from '../PlayerType';

export class AudioPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.AUDIO);
  }
}
