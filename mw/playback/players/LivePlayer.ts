/*
 * Gives LiveBasePlayer the plain LiveEventUpdater; with `npltvAllowed` false the buffer is never
 * used.
 */
import type {PlayerType} from '../PlayerType';
import {LiveEventUpdater} from '../updaters/LiveEventUpdater';
import {LiveBasePlayer} from './LiveBasePlayer';

export class LivePlayer extends LiveBasePlayer {
  constructor(playerType: PlayerType, npltvAllowed = true) {
    super(playerType, LiveEventUpdater, npltvAllowed);
  }
}
