import type {NativePlayerModule} from './NativePlayerModule';

/** A browser has no player of its own: ours comes with the first stream. */
export const findHostPlayer = async (): Promise<NativePlayerModule> => {
  const {BrowserPlayer} = await import('./BrowserPlayer');
  return new BrowserPlayer();
};
