import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

export type Shaka = typeof shaka;

let library: Promise<Shaka> | undefined;

const load = async (): Promise<Shaka> => {
  const {default: loaded} = await import('shaka-player/dist/shaka-player.compiled-es2021.js');
  loaded.polyfill.installAll();
  return loaded;
};

/** The streaming library is large and comes on its own, never with the first load. */
export const loadShaka = (): Promise<Shaka> =>
  (library ??= load().catch((error: unknown) => {
    library = undefined;
    throw error;
  }));
