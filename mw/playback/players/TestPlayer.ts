/*
 * Runs the plain PlaybackController with content type TEST and adds nothing to it.
 */
import {ContentType} from '@/foundation/domain';
import {PlaybackController} from '../PlaybackController';
import type {PlayerType} from '../PlayerType';

export class TestPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.TEST);
  }
}
