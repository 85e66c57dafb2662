/*
 * Sends one HTTP request to the back office and returns the parsed answer or throws a typed error.
 * The headers are built from the token and the position, the body is read and parsed, and the
 * outcome is logged before the validators judge it. For a secret request the log lines and parser
 * errors written here carry a placeholder instead of the content.
 */
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log, stringify} from '@/foundation/core/log';
import {ContentTypeValues, httpFetch, RequestHeadersKeys} from '@/foundation/http';
import {isWebPage} from '@/foundation/http/isWebPage';
import {loggedHeaders} from '@/foundation/http/loggedRequests';
import {Profiler} from '@/mw/developer/Profiler';
import {Utils as SSOUtils} from '@/mw/sso/Utils';
import {Utils} from '../Utils';
import {
  errorBlockOf,
  validateAuthorizationError,
  validateBaseInternalError,
  validateHttpStatus,
} from './ErrorHandlers';
import type {RequestRecord} from './language/QueryDescription';
import {queryUtils} from './language/queryUtils';

export const TAG = 'VorlisAdapter';

/** Milliseconds that the server says it has worked. */
const longDuration = 500;

function headersOf(token: string): Headers {
  const headers = new Headers({[RequestHeadersKeys.ContentType]: ContentTypeValues.TextXml});
  if (token)
    headers.set(RequestHeadersKeys.Authorization, SSOUtils.getOstrevaAuthorizationHeader(token, 'personal'));
  const position = Utils.getGPSInfo();
  if (position) headers.set(RequestHeadersKeys.CrvGpsInfo, position);
  return headers;
}

async function parse(response: Response, secret: boolean, isReading: boolean): Promise<unknown> {
  // A connection can still break while the body is being read, after the headers have arrived;
  // that counts as a network failure, not as a parsing error.
  const text = await response.text().catch((failure: unknown) => {
    throw toError(failure, ErrorType.NetworkRequestFailed);
  });
  // Only a successful status is checked here. An empty body is refused just for reading requests;
  // for others it goes on to the parser.
  if (response.ok && (isWebPage(text) || (isReading && !text)))
    throw new Error(ErrorType.BOBadResponse, `${TAG}: something else came in place of the answer`);
  try {
    const isJson = response.headers.get(RequestHeadersKeys.ContentType) === ContentTypeValues.ApplicationJson;
    // The await keeps a rejection of parseXMLOrJSON inside this try; a bare return of the promise
    // would skip the catch below.
    return isJson && text ? JSON.parse(text) : await queryUtils.parseXMLOrJSON(text);
  } catch (error) {
    // A parser's complaint quotes the text too.
    const [complaint, shown] = secret ? ['unreadable answer', 'Secret content'] : [stringify(error), text];
    Log.error(TAG, 'Error while parsing response', shown, complaint);
    throw new Error(ErrorType.ParsingError, `${TAG}: ${complaint}: ${shown}`);
  }
}

/** One attempt of a request, up to the parsed answer. An error block that it does not know is the caller's to judge. */
export async function sendRequestImpl(
  url: string,
  {method, body, secret = false, isReading = false}: RequestRecord,
  token: string,
): Promise<unknown> {
  const logId = shortId();
  const started = performance.now();
  const response = await httpFetch(
    url,
    {method, headers: headersOf(token), ...(body && {body})},
    {logId, secret},
  );
  const answered = performance.now();
  const {ok, status, statusText, headers} = response;

  const duration = Number.parseInt(headers.get('duration') ?? '', 10);
  // Without a usable header parseInt gives NaN, and NaN > 500 is false, so nothing is recorded.
  if (duration > longDuration)
    Profiler.entry(TAG, `${httpRequestLogPrefix(logId)} long request duration`, duration);

  const answer = await parse(response, secret, isReading);
  const prefix = httpRequestLogPrefix(
    logId,
    Math.round(answered - started),
    Math.round(performance.now() - answered),
  );
  const details = [status, statusText, loggedHeaders(headers), secret ? 'Secret content' : answer];
  // Logging precedes the validators, so an answer that they reject is still in the log.
  if (ok) Log.debug(TAG, `${prefix} Got response`, ...details);
  else Log.error(TAG, `${prefix} Error sending query`, ...details);

  // The first validator that throws decides the type of the error, so their order matters. A
  // failing status that gets past all three still throws below, unless the body holds an error
  // block.
  await validateAuthorizationError(response, answer);
  await validateHttpStatus(response, answer, secret);
  await validateBaseInternalError(answer);
  if (!ok && !errorBlockOf(answer))
    throw new Error(ErrorType.BOBadResponse, `${TAG}: ${status} ${statusText}`);
  return answer;
}
