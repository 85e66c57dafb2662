/*
 * Sends requests to the sign-on server, gives back the JSON and turns failures into typed errors.
 * send wraps exchange in a RetryManager; exchange accepts status 200 alone, otherwise reads the
 * error code and throws what the mapping makes of it. The body of a good answer is read after the
 * retries, so one that is not JSON is not requested again.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  ContentTypeValues,
  HttpStatus,
  RequestHeadersKeys,
  RetryManager,
  httpFetch,
  isUnavailableErrorCode,
  randomizedRetryPeriod,
} from '@/foundation/http';
import {toObject, toText} from '@/foundation/utils/json';
import {OpenIdErrorCode} from './openId';

/** Empty where it gives none. Absent where something else has answered in the sign-on's place: that writes no JSON. */
const getErrorCode = async (response: Response): Promise<string | undefined> => {
  const contentType = response.headers.get(RequestHeadersKeys.ContentType);
  // Looks for a part of the header, as it may go on: application/json; charset=utf-8.
  if (!contentType?.includes(ContentTypeValues.ApplicationJson)) return undefined;
  try {
    return toText(toObject(await response.json())['error']);
  } catch {
    // JSON was announced but could not be read, which counts like an answer from something else.
    return undefined;
  }
};

/** Some gateway's on the way to the sign-on. */
const isPage = ({headers}: Response): boolean =>
  headers.get(RequestHeadersKeys.ContentType)?.includes('text/html') ?? false;

/** The operator has mistyped his own client's name or secret: that says nothing of the customer. */
const clientErrors = new Set<string | undefined>([
  OpenIdErrorCode.InvalidClient,
  OpenIdErrorCode.UnauthorizedClient,
]);

/**
 * Consulted for status 400 alone; a code that is not listed, or none, ends as SSOBadRequest.
 */
const badRequestErrors = new Map<string | undefined, ErrorType>([
  [OpenIdErrorCode.AccountNotActivated, ErrorType.AccountNotActivated],
  [OpenIdErrorCode.InvalidGrant, ErrorType.SSORefreshTokenUnauthorized],
]);

/**
 * Comes before the general test for unavailability, so 401, 408 and 429 keep their own meaning
 * whatever that test says.
 */
const statusErrors = new Map<number, ErrorType>([
  [HttpStatus.Unauthorized, ErrorType.SSOUnauthorized],
  [HttpStatus.RequestTimeout, ErrorType.HttpTimeout],
  [HttpStatus.TooManyRequests, ErrorType.SSOUnavailableError],
]);

const errorOfStatus = (status: number): ErrorType =>
  statusErrors.get(status) ??
  (isUnavailableErrorCode(status) ? ErrorType.SSOUnavailableError : ErrorType.SSOUnknownError);

/** What an answer other than 200 stands for. */
export const httpResponseToErrorCode = (status: number, code: string | undefined): Error => {
  // For example, 400 with invalid_grant gives SSORefreshTokenUnauthorized, 400 without a code
  // SSOBadRequest, and 401 SSOUnauthorized whatever the code.
  const type =
    status === HttpStatus.BadRequest
      ? (badRequestErrors.get(code) ?? ErrorType.SSOBadRequest)
      : errorOfStatus(status);
  return new Error(type, `Sign-on server answered ${status}`, code);
};

export interface OpenIdClientOptions {
  tag: string;
  /**
   * Counts the retries after the first attempt: the default of 3 allows 4 requests.
   */
  maxHttpRetries?: number;
  /** Milliseconds before the retry of that number, counted from 1. */
  retryPeriod?: (retry: number) => number;
  /**
   * The default mapping ignores isPage; a caller that must tell a gateway's page from a refusal
   * passes its own.
   */
  httpResponseToErrorCode?: (status: number, code: string | undefined, isPage: boolean) => Error;
}

/** Exchanges JSON with the sign-on server; time-outs and network failures are tried again. */
export class OpenIdClient {
  private readonly options: Required<OpenIdClientOptions>;

  constructor(options: OpenIdClientOptions) {
    // The given options come last and win. A key passed as undefined would overwrite its default
    // too, so leave it out instead.
    this.options = {
      maxHttpRetries: 3,
      retryPeriod: randomizedRetryPeriod,
      httpResponseToErrorCode,
      ...options,
    };
  }

  async send<Answer>(url: string, request: RequestInit): Promise<Partial<Answer> | null> {
    const {tag, maxHttpRetries, retryPeriod} = this.options;
    // One id for all attempts, so that they can be found together in the log.
    const logId = shortId();
    const prefix = httpRequestLogPrefix(logId);
    const retries = new RetryManager({
      // The same request object serves each attempt, so its body must be one that can be sent
      // repeatedly, such as a text, and not a stream.
      try: () => this.exchange(url, request, logId),
      maxRetries: () => maxHttpRetries,
      retryPeriod,
      beforeRetry: error => Log.warn(tag, prefix, 'Request failed, trying again', error),
      onMaxRetryExceeded: error => Log.error(tag, prefix, 'Request failed, retries are used up', error),
    });
    try {
      const response = await retries.try();
      // Without this await a failure of readJson would bypass the catch below and go unlogged.
      return await this.readJson<Answer>(response);
    } catch (error) {
      Log.error(tag, prefix, 'Request failed', error);
      throw error;
    }
  }

  private async exchange(url: string, request: RequestInit, logId: string): Promise<Response> {
    const response = await httpFetch(url, request, {logId, secret: true});
    if (response.status === HttpStatus.Ok) return response;
    const code = await getErrorCode(response);
    // Comes before the mapping, so a mistyped client does not look like refused credentials:
    // invalid_client with 401 gives SSOBadRequest, not SSOUnauthorized.
    throw clientErrors.has(code)
      ? new Error(ErrorType.SSOBadRequest, `Sign-on server answered ${code}`)
      : this.options.httpResponseToErrorCode(response.status, code, isPage(response));
  }

  private async readJson<Answer>(response: Response): Promise<Partial<Answer> | null> {
    try {
      return (await response.json()) as Partial<Answer> | null;
    } catch {
      // The parser's own message would quote the answer, which holds tokens.
      throw new Error(ErrorType.SSOInvalidResponse, 'The answer is not JSON');
    }
  }
}
