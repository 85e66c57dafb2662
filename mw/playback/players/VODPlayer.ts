/*
 * Fixes content type VOD and leaves all the rest to BookmarkedPlayer.
 */
import {ContentType} from '@/foundation/domain';
import type {PlayerType} from '../PlayerType';
import {BookmarkedPlayer} from './BookmarkedPlayer';

export class VODPlayer extends BookmarkedPlayer {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.VOD);
  }
}
