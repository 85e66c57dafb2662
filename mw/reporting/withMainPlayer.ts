import {mw} from '@/mw/mw';
import type {PlayerEventContext} from './Reporter';

/** For an event that has to wait: the player goes on meanwhile. */
export const withMainPlayer = (context: PlayerEventContext): PlayerEventContext => ({
  mainPlayerParameters: mw.players.main.getParameters(),
  ...context,
});
