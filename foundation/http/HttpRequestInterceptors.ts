/*
 * Keeps a global register of functions that can rewrite a request, each stored under an id that is
 * needed to remove it again.
 */
import {Log} from '@/foundation/core/log';

type HttpRequest = {url: string; init: RequestInit};
export type HttpRequestInterceptor = (url: string, init: RequestInit) => HttpRequest;

const interceptors = new Map<string, HttpRequestInterceptor>();
let counter = 0;

/** Functions that every request of the application passes through before it is sent. */
export const HttpRequestInterceptors = {
  use(interceptor: HttpRequestInterceptor): string {
    // The counter only grows, so an id isn't given out again after its removal.
    const id = `HttpRequestInterceptor-${counter++}`;
    interceptors.set(id, interceptor);
    Log.debug('HttpUtils', 'Added request interceptor', id);
    return id;
  },

  eject(id: string): void {
    if (!interceptors.delete(id)) {
      Log.warn('HttpUtils', 'Failed to eject request interceptor - unknown id:', id);
    }
  },

  apply(request: HttpRequest): HttpRequest {
    // Runs in order of registration, each on the result of the one before.
    return [...interceptors.values()].reduce(({url, init}, interceptor) => interceptor(url, init), request);
  },
};
