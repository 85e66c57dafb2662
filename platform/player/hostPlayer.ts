import {doNothing} from '@/foundation/core/functions';
import {loadShaka} from './loadShaka';
import type {NativePlayerModule} from './NativePlayerModule';

/** A browser has no player of its own: ours comes with the first stream, and the streaming library beside it. */
export const findHostPlayer = async (): Promise<NativePlayerModule> => {
  const library = loadShaka();
  library.catch(doNothing);
  const {BrowserPlayer} = await import('./BrowserPlayer');
  const player = new BrowserPlayer();
  library.then(() => player.prepare()).catch(doNothing);
  return player;
};
