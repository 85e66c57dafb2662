import {EventEmitter} from '@/foundation/events';
import type {MWModulesEvents} from '@/mw/mw';
import {Player} from '@/mw/playback/Player';
import {PlayerType} from '@/mw/playback/PlayerType';
import {setUpPlayback} from '@/mw/playback/testing/setUpPlayback';

/** A real main player over the fakes of the host and the back office. */
export function setUpMainPlayer() {
  const main = new Player(PlayerType.MAIN);
  const modulesEmitter = new EventEmitter<MWModulesEvents>();
  const customer = {on: () => {}, off: () => {}};
  return {main, ...setUpPlayback({players: {main}, customer, modulesEmitter})};
}
