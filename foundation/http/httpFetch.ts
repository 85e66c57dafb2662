import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing, httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log, stringify} from '@/foundation/core/log';
import {networkInfo} from '@/foundation/device/networkInfo';
import {mw} from '@/mw/mw';
import {HttpRequestInterceptors} from './HttpRequestInterceptors';
import {loggedHeaders, loggedUrl} from './loggedRequests';
import {outages} from './outages';
import {UserAgent} from './UserAgent';
import {HttpMethods, isUnavailableErrorCode, RequestHeadersKeys} from './vocabulary';

const TAG = 'HttpUtils';

export type HttpFetchOptions = {
  /** A short random id that all log lines of this request carry. */
  logId?: string | undefined;
  /** Keeps headers, body and the address's details out of the log. */
  secret?: boolean | undefined;
  /** Milliseconds; by default what the configuration says. */
  timeout?: number | undefined;
};

/** Resolves when the answer has come to its end. Where a host has no streams, it hands out whole answers only. */
const receive = (response: Response, expired: AbortSignal): Promise<void> | undefined => {
  if (!response.body) return undefined;
  const copy = response.clone().body;
  // Half an answer holds its connection until both copies are given up.
  const giveUp = () => void response.body?.cancel().catch(doNothing);
  if (expired.aborted) giveUp();
  else expired.addEventListener('abort', giveUp);
  return copy?.pipeTo(new WritableStream(), {signal: expired});
};

/** The one way to a server. Any answer that is there in time, whole, is a success, whatever its status. */
export const httpFetch = async (
  requestUrl: string,
  requestInit: RequestInit = {},
  options: HttpFetchOptions = {},
): Promise<Response> => {
  const timeout = options.timeout ?? mw.configuration.httpRequestTimeout;
  const {url, init} = HttpRequestInterceptors.apply({url: requestUrl, init: requestInit});
  const headers = new Headers(init.headers);
  const userAgent = UserAgent.value;
  if (userAgent && !headers.has(RequestHeadersKeys.UserAgent))
    headers.set(RequestHeadersKeys.UserAgent, userAgent);

  const prefix = httpRequestLogPrefix(options.logId ?? shortId());
  const shownUrl = loggedUrl(url, options.secret);
  const request = `${prefix} httpFetch: Request(url: "${shownUrl}")`;
  const content = options.secret
    ? 'Secret content'
    : `Headers: ${stringify(loggedHeaders(headers))}\nBody: ${stringify(init.body)}`;
  Log.debug(
    TAG,
    `${prefix} Send request\nURL: ${shownUrl}\nMethod: ${init.method ?? HttpMethods.GET}\n${content}`,
  );

  let timedOut = false;
  const expired = new AbortController();
  const answer = async (): Promise<Response> => {
    try {
      const response = await fetch(url, {...init, headers});
      if (timedOut) {
        Log.warn(TAG, `${request} resolved after timeout - ignoring response`);
        void response.body?.cancel().catch(() => {});
      } else await receive(response, expired.signal);
      return response;
    } catch (failure) {
      const state = await networkInfo.fetch().catch(() => undefined);
      // The host's own text may repeat the address.
      const reason = stringify(failure).replaceAll(url, shownUrl);
      const late = timedOut ? ' after timeout expired' : '';
      Log.error(TAG, `${request} failed${late} with an error:`, reason, 'network state:', state);
      const reachable = state?.isConnected && state.isInternetReachable;
      throw new Error(reachable ? ErrorType.NetworkRequestFailed : ErrorType.NetworkNoConnection, reason);
    }
  };

  let timer: ReturnType<typeof setTimeout> | undefined;
  const expiry = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      timedOut = true;
      expired.abort();
      Log.error(TAG, `${prefix} httpFetch: Request failed because of a timeout (${timeout / 1000}s)`);
      reject(new Error(ErrorType.HttpTimeout));
    }, timeout);
  });
  try {
    const response = await Promise.race([expiry, answer()]);
    outages.note(!isUnavailableErrorCode(response.status));
    return response;
  } catch (failure) {
    outages.note(false);
    throw failure;
  } finally {
    clearTimeout(timer);
  }
};

export const objectToRequestParams = (parameters: Record<string, string | number>): string =>
  Object.entries(parameters)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&');
