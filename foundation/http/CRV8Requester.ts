/*
 * Builds, sends and, where it makes sense, repeats requests to the back office. `prepare` merges
 * the descriptor once; after that each attempt gets its token, builds address and headers anew,
 * and turns the answer into a record or an error. A retry policy decides which failures are tried
 * again, and callbacks in the options hear of the final one. The object keeps only the address and
 * a group of retry managers, so one requester can serve many requests at a time.
 */
import {Error, ErrorType, isUnavailabilityErrorType, toError} from '@/foundation/core/errors';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log, stringify} from '@/foundation/core/log';
import {appendOptionsToUrl} from '@/foundation/core/urls';
import {deviceInfo} from '@/foundation/device/deviceInfo';
import {mw} from '@/mw/mw';
import {errorOfAnswer} from './crv8Answer';
import type {CRV8RequestDescriptor, PublicEndpoint} from './CRV8RequestDescriptor';
import {httpFetch} from './httpFetch';
import {loggedHeaders} from './loggedRequests';
import {getGPSInfo, getToken, getUserAccountGroups, getUserDomain} from './requestContext';
import {RetryManager, type RetryPolicy} from './RetryManager';
import {RetryManagerGroup} from './RetryManagerGroup';
import {isWorthRetry, randomizedRetryPeriod} from './retryPolicies';
import {ContentTypeValues, HttpMethods, HttpStatus, RequestHeadersKeys} from './vocabulary';
import {isWebPage} from './isWebPage';

export type CRV8RequesterOptions = {
  url?: string | undefined;
  tenant?: string | null | undefined;
  /** Requests carry the sign-on's session token. */
  useSSOToken?: boolean | undefined;
  publicEndpoints?: readonly PublicEndpoint[] | undefined;
  /** Hears which token the back office refused, and tells whether another try is worth it. */
  onInvalidateAuthorization?: ((token: string) => boolean) | undefined;
  onServiceUnauthorized?: ((error: Error) => void) | undefined;
  onServiceUnavailable?: ((error: Error) => void) | undefined;
  maxRetries?: ((error: Error) => number) | undefined;
  /** Milliseconds before each retry; by default random and growing. */
  retryPeriod?: number | undefined;
  /** `url` is the whole address. */
  urlOnly?: boolean | undefined;
  /** Asked after a final failure: resolves to send the request again. */
  onBOUserActionRequired?: ((error: Error) => Promise<void>) | undefined;
  /** Whether somebody may wait for a request that begins now; always, where nothing is said. */
  isViewerPresent?: (() => boolean) | undefined;
};

export type CRV8Answer<Body> = {json: Body; headers: Headers};

type PreparedRequest = Omit<CRV8RequestDescriptor, 'otherParams'>;

const TAG = 'CRV8Requester';

/**
 * Merges the extra parameters by method. For requests with a body they are spread last and win
 * over the request's own members; a GET takes only the headers from them. The content type comes
 * before the caller's headers, so that these can replace it.
 */
const prepare = ({otherParams, ...request}: CRV8RequestDescriptor): PreparedRequest => {
  const withBody = (): PreparedRequest => ({
    ...request,
    ...otherParams,
    additionalHeaders: {
      [RequestHeadersKeys.ContentType]: ContentTypeValues.ApplicationJson,
      ...otherParams?.additionalHeaders,
    },
  });
  switch (request.method) {
    case HttpMethods.POST:
    case HttpMethods.PUT:
    case HttpMethods.PATCH:
      return withBody();
    case HttpMethods.GET:
      return {...request, additionalHeaders: otherParams?.additionalHeaders};
    case HttpMethods.DELETE:
      return request.body ? withBody() : request;
    default:
      throw new Error(ErrorType.InvalidParameter, 'Unsupported HTTP method');
  }
};

/**
 * Text for the log. Body and token are taken out by name so that they don't end up in `details`; a
 * secret request shows only its method and service.
 */
const describe = ({method, api, secret, body: _body, token: _token, ...details}: PreparedRequest): string =>
  stringify(
    secret
      ? {method, api}
      : {method, api, ...details, additionalHeaders: loggedHeaders(new Headers(details.additionalHeaders))},
  );

/**
 * Reads the text first, since the log needs it even when it isn't JSON. `mayBeEmpty` lets a
 * successful answer without JSON pass as `{}`, unless it is a web page: with status 200 and the
 * text `Back soon`, a GET throws and a POST gives `{}`.
 */
const readBody = async (response: Response, mayBeEmpty: boolean): Promise<{text: string; json: unknown}> => {
  const text = await response.text().catch((failure: unknown) => {
    throw toError(failure, ErrorType.NetworkRequestFailed);
  });
  const isJson = response.headers
    .get(RequestHeadersKeys.ContentType)
    ?.includes(ContentTypeValues.ApplicationJson);
  const isAnswer = isJson && text !== '';
  if (response.ok && !isAnswer && !(mayBeEmpty && !isWebPage(text)))
    throw new Error(ErrorType.BOBadResponse, 'Something else came in place of the answer');
  // Reached by failed answers too, whose status is turned into an error later.
  if (!isAnswer) return {text, json: {}};
  try {
    return {text, json: JSON.parse(text)};
  } catch (error) {
    // A failed answer still tells its status.
    if (response.ok) throw toError(error, ErrorType.ParsingError);
    return {text, json: {}};
  }
};

/** Sends requests to a service of the version-8 back office; every failure is an `Error`. */
export class CRV8Requester {
  private readonly retryManagers = new RetryManagerGroup();
  private url: string | undefined;

  public constructor(private readonly options: CRV8RequesterOptions) {
    this.url = options.url;
  }

  public setUrl(url: string): void {
    // The address is read at each attempt, so a request that is being retried goes to the new one.
    this.url = url;
  }

  /** An answer that is not JSON counts as an empty record. */
  public async sendRequest<Body = unknown>(request: CRV8RequestDescriptor): Promise<Body> {
    return (await this.sendRequestExtended<Body>(request)).json;
  }

  public async sendRequestExtended<Body = unknown>(
    request: CRV8RequestDescriptor,
  ): Promise<CRV8Answer<Body>> {
    // Stands outside the `try` below: an unsupported method rejects at once, without a retry or a
    // callback.
    const prepared = prepare(request);
    const {
      maxRetries = () => 3,
      retryPeriod = randomizedRetryPeriod,
      onInvalidateAuthorization,
      onBOUserActionRequired,
    } = this.options;
    // Remembers the token of the latest attempt, because the refusal has to be reported for
    // exactly that one. Another request may have renewed the current token in the meantime.
    let sentToken: string | null = null;
    const policy: RetryPolicy<CRV8Answer<Body>> = {
      try: async () => {
        sentToken = await this.getToken(prepared);
        return this.send<Body>(prepared, sentToken);
      },
      // A refused token is worth another try unless the callback says no, as the next attempt asks
      // for a token again. A refusal without a token can't be cured that way and is judged like
      // other errors.
      isRetryNeeded: error =>
        error.type === ErrorType.BOInvalidAuthentication && sentToken
          ? (onInvalidateAuthorization?.(sentToken) ?? true)
          : isWorthRetry(error),
      maxRetries: prepared.maxRetries ?? maxRetries,
      isOnce: prepared.maxRetries !== undefined,
      retryPeriod,
      beforeRetry: () => Log.error(TAG, 'retry sendRequest failed'),
      onMaxRetryExceeded: error => {
        Log.error(TAG, 'retry sendRequest undone: max retries exceeded');
        if (error.type === ErrorType.BOInvalidAuthentication) {
          const reason = 'retry sendRequest undone: Service unauthorized out due to authentication error.';
          Log.error(TAG, `${reason} Failed request params: ${describe(prepared)}`);
        }
      },
    };
    // What nobody waits for neither asks nor is held back by a question that may stay open all night.
    const isAwaited = !prepared.isUnattended && (this.options.isViewerPresent?.() ?? true);
    const manager = isAwaited
      ? this.retryManagers.createManager({...policy, shouldRunAgain: onBOUserActionRequired})
      : new RetryManager(policy);
    try {
      return await manager.try();
    } catch (failure) {
      const error = toError(failure);
      Log.error(TAG, 'sendRequest: httpFetch failed', error);
      // Runs after the retries are over, so the callbacks hear of a failure once per request and
      // not once per attempt.
      if (isUnavailabilityErrorType(error.type)) this.options.onServiceUnavailable?.(error);
      if (error.type === ErrorType.BOInvalidAuthentication) this.options.onServiceUnauthorized?.(error);
      throw error;
    }
  }

  /**
   * A public path wins over everything, even a token given in the request. Next the request's own
   * `useSSOToken` outranks the option. An empty `token` counts as none and leads to the sign-on.
   */
  private async getToken({api, query = '', token, useSSOToken}: PreparedRequest): Promise<string | null> {
    const {publicEndpoints = [], onServiceUnauthorized} = this.options;
    const isPublic = publicEndpoints.some(
      endpoint => endpoint.api === api && (endpoint.isQueryPublic?.(query) ?? true),
    );
    if (isPublic || !(useSSOToken ?? this.options.useSSOToken)) return null;
    return token || getToken(onServiceUnauthorized);
  }

  private getAddress({api, query, queryParams}: PreparedRequest): string {
    const {tenant, urlOnly} = this.options;
    if (!this.url) throw new Error(ErrorType.ImproperConfiguration, 'url not set');
    const address = urlOnly ? this.url : [this.url, api, tenant, query].filter(Boolean).join('/');
    return appendOptionsToUrl(address, queryParams ?? {});
  }

  private getHeaders({additionalHeaders}: PreparedRequest, token: string | null): Headers {
    const {uiLanguage} = mw.configuration;
    const headers = new Headers();
    // A later one replaces an earlier one of its name.
    const inOrder: [string, string | null | undefined][] = [
      [RequestHeadersKeys.AcceptLanguage, uiLanguage],
      [RequestHeadersKeys.XUserDevice, deviceInfo.deviceType],
      [RequestHeadersKeys.XLanguage, uiLanguage],
      [RequestHeadersKeys.XUserDomain, getUserDomain()],
      [RequestHeadersKeys.XUserAccountGroups, getUserAccountGroups()],
      ...Object.entries(additionalHeaders ?? {}),
      [RequestHeadersKeys.XSSession, token],
      [RequestHeadersKeys.CrvGpsInfo, getGPSInfo()],
    ];
    // `set` ignores letter case when it replaces a name. Null and empty values are skipped, as
    // they would otherwise go out as the text `null` or as a blank header.
    for (const [name, value] of inOrder) if (value) headers.set(name, value);
    return headers;
  }

  /**
   * Makes one attempt. It logs the answer before it throws for a bad status, so the server's text
   * is on record even when the error doesn't carry it.
   */
  private async send<Body>(request: PreparedRequest, token: string | null): Promise<CRV8Answer<Body>> {
    const {method, body, secret, timeout} = request;
    const address = this.getAddress(request);
    const logId = shortId();
    const started = performance.now();
    const response = await httpFetch(
      address,
      {method, headers: this.getHeaders(request, token), ...(body && {body})},
      {logId, secret, timeout},
    );
    // Splits the time: up to here the wait for the response, from here the reading of its body.
    const answered = performance.now();
    const {text, json} = await readBody(
      response,
      method !== HttpMethods.GET || request.isAction || response.status === HttpStatus.NoContent,
    );
    const prefix = httpRequestLogPrefix(
      logId,
      Math.round(answered - started),
      Math.round(performance.now() - answered),
    );
    const log = response.ok ? Log.debug : Log.error;
    const {status, statusText, headers} = response;
    if (secret) log(TAG, `${prefix} Got secret response`, status, statusText);
    else log(TAG, `${prefix} Got response`, status, statusText, loggedHeaders(headers), text);
    if (!response.ok) throw errorOfAnswer(status, json);
    // The cast is unchecked: the caller vouches for the shape of the record.
    return {json: json as Body, headers};
  }
}
