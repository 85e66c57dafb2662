import type {Shaka} from './loadShaka';
import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

export interface StreamRequest {
  url: string;
  headers: Record<string, string>;
}

/** Files that are packaged with the application lie beside its page. */
export const toWebAddress = (url: string): string => {
  const [, path] = /^file:\/*(.*)$/i.exec(url) ?? [];
  return path === undefined ? url : new URL(path, document.baseURI).href;
};

const originOf = (url: string): string => new URL(url, location.href).origin;

/** Browsers set this one themselves. */
const isForbidden = (name: string): boolean => name.toLowerCase() === 'user-agent';

/**
 * Lets the stream's own headers go with its manifests. They tell of the viewer, and each costs a question ahead of
 * the request: neither other servers nor the fragments get them.
 */
export const addStreamHeaders = (
  {net}: Shaka,
  player: shaka.Player,
  current: () => StreamRequest | undefined,
): void => {
  player.getNetworkingEngine()?.registerRequestFilter((type, request) => {
    const stream = current();
    if (!stream || type !== net.NetworkingEngine.RequestType.MANIFEST) return;
    const [address] = request.uris;
    if (address === undefined || originOf(address) !== originOf(stream.url)) return;
    for (const [name, value] of Object.entries(stream.headers)) {
      if (!isForbidden(name)) request.headers[name] = value;
    }
  });
};
