import {ContentType} from '@/foundation/domain';
import {PlaybackController} from '../PlaybackController';
import type {PlayerType} from '../PlayerType';

/** Plays like a title, but keeps no bookmark. */
export class PreviewPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.VOD);
  }
}
