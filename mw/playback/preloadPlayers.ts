import {delay} from '@/foundation/core/async';
import {doNothing} from '@/foundation/core/functions';
import {mw} from '@/mw/mw';
import {getPlayerModule} from '@/platform/player';

/** The first screen and its pictures come before. */
const headStartMs = 2000;

const load = async (): Promise<void> => {
  await Promise.all([
    getPlayerModule(),
    import('./players/LivePlayer'),
    import('./players/VODPlayer'),
    import('./cdn/BPKSessionManager'),
    import('./ads/advertisementHeaders'),
    mw.configuration.playbackAdServerURLs.length > 0 && import('./ads/AdSession'),
  ]);
};

/** Loads what the first channel or film would have to wait for, as soon as there is nothing else to do. */
export const preloadPlayers = async (): Promise<void> => {
  // Safari never tells when it is idle.
  const whenIdle = 'requestIdleCallback' in globalThis ? requestIdleCallback : setTimeout;
  // Outside a browser and a device nothing is ever played.
  if (whenIdle === setTimeout && typeof document === 'undefined') return;
  await delay(headStartMs);
  whenIdle(() => load().catch(doNothing));
};
