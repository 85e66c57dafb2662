/*
 * Drives a real requester against a mocked `fetch`, sign-on and configuration, and checks what is
 * sent, how answers turn into results or errors, and when a request is repeated. Fake timers stand
 * in for request timeouts and for the pauses between retries, so a test that expects either has to
 * pass its promise through `settle`. The mocks are shared by the whole file and set back before
 * each test to a server that answers 200 and a sign-on that gives `T1`; a test overrides only what
 * it needs.
 */
import {afterEach, beforeEach, describe, expect, it, vi, type MockInstance} from 'vitest';
import {Error, ErrorType, toError, ValidationError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {nativeLocationModule} from '@/foundation/device/nativeLocationModule';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {CRV8Requester, type CRV8RequesterOptions} from './CRV8Requester';
import type {CRV8RequestDescriptor} from './CRV8RequestDescriptor';
import {defaultMaxRetries} from './retryPolicies';

const server = vi.fn<(url: string, init: RequestInit & {headers: Headers}) => Promise<Response>>();
const getToken = vi.fn(async () => 'T1');
let errorLog: MockInstance<typeof Log.error>;
const get: CRV8RequestDescriptor = {method: 'GET', api: 'catalogue', query: 'a/b'};

/**
 * The charset suffix makes sure that the content type is recognised by what it contains, not by an
 * exact match.
 */
const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), {status, headers: {'Content-Type': 'application/json;charset=utf-8'}});

const requester = (options: CRV8RequesterOptions = {}) =>
  new CRV8Requester({url: 'http://bo', tenant: 't1', useSSOToken: true, ...options});

const lastSent = () => {
  // The fallback only satisfies the types when nothing was sent; it gives an empty address and no
  // headers.
  const [url, {method, headers, body}] = server.mock.lastCall ?? ['', {headers: new Headers()}];
  return {url, method, body, header: (name: string) => headers.get(name)};
};

/** Lets all waits between retries pass. */
const settle = async <T>(work: Promise<T>): Promise<T> => {
  // Without this handler a rejection that comes while the timers run would be reported as
  // unhandled. The original promise is still returned, so the caller sees the failure.
  work.catch(() => {});
  await vi.runAllTimersAsync();
  return work;
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', server);
  // Makes a new `Response` for each call, because the body of one can be read only once.
  server.mockReset().mockImplementation(async () => json(200, {ok: true}));
  getToken.mockReset().mockImplementation(async () => 'T1');
  for (const level of ['debug', 'info', 'warn'] as const) vi.spyOn(Log, level).mockImplementation(() => {});
  // Kept in a variable, unlike the other levels, because a test searches the logged errors for
  // secrets.
  errorLog = vi.spyOn(Log, 'error').mockImplementation(() => {});
  setBoProxy(
    fake<BOProxy>({sso: {getToken, getCountryCode: () => 'PL', getUserAccountGroups: () => 'gold,silver'}}),
  );
  installMw({
    bo: {isLoggedIn: true, isLoggedIntoAnIncompleteAccount: () => false},
    configuration: {httpRequestTimeout: 15_000, isOverwriteUserAgentEnabled: false, uiLanguage: 'pl'},
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

describe('requests', () => {
  it('carry the address, the context and the token', async () => {
    vi.spyOn(nativeLocationModule, 'isReportingAllowed').mockReturnValue(true);
    // So small a number turns into `-1e-7` as plain text; the header must carry it in decimal
    // notation.
    vi.spyOn(nativeLocationModule, 'getLastLocation').mockReturnValue({latitude: 52.25, longitude: -1e-7});
    // The first header may replace the default made from the UI language. The other two must lose
    // to the values that the requester sets after them.
    const additionalHeaders = {'X-LANGUAGE': 'en', XSSESSION: 'forged', 'Crv-Gps-Info': 'forged'};
    // A parameter that is undefined must vanish from the address instead of being sent as text.
    const request = {...get, queryParams: {q: 'a b', none: undefined}, otherParams: {additionalHeaders}};
    await expect(requester().sendRequest(request)).resolves.toEqual({ok: true});
    const {url, header} = lastSent();
    expect(url).toBe('http://bo/catalogue/t1/a/b?q=a%20b');
    const names = [
      'Accept-Language',
      'X-LANGUAGE',
      'X-USER-DEVICE',
      'x-user-domain',
      'x-user-account-groups',
    ];
    expect(names.map(header)).toEqual(['pl', 'en', 'web', 'PL', 'gold,silver']);
    expect(header('XSSESSION')).toBe('T1');
    expect(header('Crv-Gps-Info')).toBe('lat_52.25#lon_-0.0000001');
  });

  // Only part of this service is public: paths that start with `mine` still need a token.
  const publicEndpoints = [{api: 'search', isQueryPublic: (query: string) => !query.startsWith('mine')}];
  // Each case is laid over `get` for a requester that sends tokens by default, so `useSSOToken:
  // false` shows that the request outranks the options, and `own` that a given token is taken
  // instead of `T1`.
  it.each([
    ['nothing on a public path', {api: 'search', query: 'all'}, null],
    ['the token on another path of that service', {api: 'search', query: 'mine'}, 'T1'],
    ['nothing when the request says so', {useSSOToken: false}, null],
    ['its own token', {token: 'own'}, 'own'],
  ])('carry %s', async (_, request, token) => {
    await requester({publicEndpoints}).sendRequest({...get, ...request});
    expect(lastSent().header('XSSESSION')).toBe(token);
  });

  it('with a body carry JSON unless they say otherwise, and never an empty body', async () => {
    await requester().sendRequest({method: 'POST', api: 'accounts', body: '{}'});
    expect([lastSent().header('Content-Type'), lastSent().body]).toEqual(['application/json', '{}']);
    const otherParams = {additionalHeaders: {'Content-Type': 'text/plain'}};
    // An empty string counts as no body, so the field is left out of the call, while the caller's
    // content type still replaces the JSON one.
    await requester().sendRequest({method: 'PUT', api: 'accounts', body: '', otherParams});
    expect([lastSent().header('Content-Type'), lastSent().body]).toEqual(['text/plain', undefined]);
  });

  it('go to the bare address with `urlOnly`', async () => {
    // Service, tenant and path are all dropped here, but query parameters are still appended.
    await requester({urlOnly: true}).sendRequest({...get, queryParams: {n: 1}});
    expect(lastSent().url).toBe('http://bo?n=1');
  });

  it('fail before anything is sent when they cannot be', async () => {
    // The cast gets a method past the type check that the requester has no case for.
    const head = {method: 'HEAD'} as unknown as CRV8RequestDescriptor;
    await expect(requester().sendRequest(head)).rejects.toMatchObject({type: ErrorType.InvalidParameter});
    // The address is built within the attempt, so this failure passes through the retry logic too;
    // it must come back without any timer being advanced.
    await expect(requester({url: undefined}).sendRequest(get)).rejects.toMatchObject({
      type: ErrorType.ImproperConfiguration,
      message: 'url not set',
    });
    expect(server).not.toHaveBeenCalled();
  });
});

describe('answers', () => {
  // The first entry has an empty code, so the expected `E1` shows that entries without a code are
  // passed over.
  const errors = [{errorCode: ''}, {errorCode: 'E1', message: 'first'}];
  // The columns are status, body, then the type, message, code and extra of the error. The body's
  // shape matters as well as the status: a 400 with `statusCode` and `errors` is a bad request,
  // while one with only `code` and `message` is a bad response. For 409 the `error` field wins
  // over `message`, and for 500 the server's message is not passed on.
  it.each([
    [400, {statusCode: 400, message: 'm', errors}, ErrorType.HttpBadRequest, 'm', 'E1', errors[1]],
    [400, {code: 77, message: 'm'}, ErrorType.BOBadResponse, 'm', undefined, undefined],
    [403, {message: 'm', status: 's', errors}, ErrorType.HttpForbidden, 'm', 'E1', 's'],
    [404, {message: 'm', errors}, ErrorType.HttpNotFound, 'm', 'E1', undefined],
    [409, {error: 'e', message: 'm', errors}, ErrorType.HttpConflict, 'e', 'E1', undefined],
    [422, {}, ErrorType.HttpUnprocessableEntity, '', undefined, undefined],
    [500, {message: 'm'}, ErrorType.BOBadResponse, '', undefined, undefined],
    [502, null, ErrorType.BOBadResponse, '', undefined, undefined],
  ])('of status %i with %j fail once with type %i', async (status, body, type, message, code, extra) => {
    server.mockImplementation(async () => json(status, body));
    const callbacks = {onServiceUnavailable: vi.fn(), onServiceUnauthorized: vi.fn()};
    // Running all timers gives a wrongly planned retry the chance to be sent, which the call count
    // below would show.
    const failure = await settle(requester(callbacks).sendRequest(get)).catch((error: unknown) => error);
    expect(failure).toMatchObject({type, message, code, extra});
    expect(server).toHaveBeenCalledOnce();
    // None of these errors means that the service is down or that the user was refused, so neither
    // callback may hear of them.
    expect([
      ...callbacks.onServiceUnavailable.mock.calls,
      ...callbacks.onServiceUnauthorized.mock.calls,
    ]).toEqual([]);
  });

  it('of status 422 with field errors are validation errors', async () => {
    // The same status with an empty body gives a plain error in the table above; the list of field
    // errors makes the difference.
    server.mockImplementation(async () => json(422, {errors}));
    const failure = await requester()
      .sendRequest(get)
      .catch((error: unknown) => error);
    expect(failure).toBeInstanceOf(ValidationError);
    expect(failure).toMatchObject({errors});
  });

  it('without JSON count as an empty record; broken JSON is a parsing error', async () => {
    // Status 204 is the one case where a GET may come back without a body.
    server.mockResolvedValueOnce(new Response(null, {status: 204}));
    await expect(requester().sendRequest(get)).resolves.toEqual({});
    const headers = {'Content-Type': 'application/json'};
    // The answer claims to be JSON and has status 200, so broken text can't be passed off as an
    // empty record.
    server.mockResolvedValueOnce(new Response('{', {headers}));
    await expect(requester().sendRequest(get)).rejects.toMatchObject({type: ErrorType.ParsingError});
  });

  // Two web pages, a plain text and an empty JSON answer, all with status 200. A reading needs
  // data and fails on each of them. A change has succeeded even if the answer says nothing useful,
  // but a web page means that something other than the service answered.
  it.each([
    ['text/html', '\n<!DOCTYPE html><html lang="en">Back soon</html>'],
    ['text/html', '<?xml version="1.0"?><html>Back soon</html>'],
    ['text/plain', 'Back soon'],
    ['application/json', ''],
  ])('that are no answer are none: %s %s', async (type, body) => {
    // Each case sends two requests, so one shared `Response` would already be used up at the
    // second.
    server.mockImplementation(async () => new Response(body, {headers: {'Content-Type': type}}));
    await expect(requester().sendRequest(get)).rejects.toMatchObject({type: ErrorType.BOBadResponse});
    const isPage = body.includes('html');
    const change = requester().sendRequest({method: 'POST', api: 'accounts'});
    if (isPage) await expect(change).rejects.toMatchObject({type: ErrorType.BOBadResponse});
    else await expect(change).resolves.toEqual({});
  });

  it('of status 400 are a no, whatever they say', async () => {
    // The body is empty, so the status alone must mark the refusal as lasting and not as an error
    // that may pass.
    server.mockImplementation(async () => json(400, {}));
    const refusal = await requester().sendRequest(get).catch(toError);
    expect([isPassingError(refusal), refusal]).toMatchObject([false, {type: ErrorType.BOBadResponse}]);
  });
});

describe('retries', () => {
  it('fetch a new token after each refusal, then report it without secrets', async () => {
    let count = 0;
    // Numbers the tokens so that the test can tell which one went out with each attempt.
    getToken.mockImplementation(async () => `T${++count}`);
    server.mockImplementation(async () => json(401, {message: 'stale'}));
    const options = {
      // An allowance of 3 retries makes 4 requests in all.
      maxRetries: (error: Error) => defaultMaxRetries(error, 3),
      onInvalidateAuthorization: vi.fn(() => true),
      onServiceUnauthorized: vi.fn(),
    };
    const failure = settle(requester(options).sendRequest({method: 'POST', api: 'accounts', body: '"B0DY"'}));
    await expect(failure).rejects.toMatchObject({type: ErrorType.BOInvalidAuthentication, message: 'stale'});
    expect(server).toHaveBeenCalledTimes(4);
    // The fourth token is reported too, though no retry follows, so that the sign-on doesn't keep
    // a refused one.
    expect(options.onInvalidateAuthorization.mock.calls.flat()).toEqual(['T1', 'T2', 'T3', 'T4']);
    expect(options.onServiceUnauthorized).toHaveBeenCalledOnce();
    const text = JSON.stringify(errorLog.mock.calls);
    expect(text).toContain('Failed request params');
    // Looks for the body and for a token at the end of a logged string; the parameters of the
    // failed request are logged, but without these.
    expect(text).not.toMatch(/B0DY|T[1-4]"/);
  });

  it('refresh a stale token once for fifty requests that were refused together', async () => {
    // A small sign-on: `valid` is the current token, empty once refused, and `refreshing` is the
    // promise that all callers share while it is fetched.
    let valid = 'T1';
    let refreshes = 0;
    let refreshing: Promise<string> | undefined;
    getToken.mockImplementation(() => {
      // Only an empty `valid` leads to a refresh; the first one raises the counter to 1 and gives
      // `T2`.
      refreshing ??= Promise.resolve(valid || `T${++refreshes + 1}`).then(token => (valid = token));
      return refreshing;
    });
    const onInvalidateAuthorization = (token: string) => {
      // Of the fifty refusals of `T1` only the first matches and clears the token. The later ones
      // name a token that is no longer current, so they can't throw away its replacement.
      if (token === valid) {
        valid = '';
        refreshing = undefined;
      }
      return true;
    };
    server.mockImplementation(async (_, {headers}) =>
      headers.get('XSSESSION') === 'T1' ? json(401, {}) : json(200, {}),
    );
    const one = requester({onInvalidateAuthorization});
    await settle(Promise.all(Array.from({length: 50}, () => one.sendRequest(get))));
    expect(refreshes).toBe(1);
    // Fifty requests refused with `T1` and fifty repeated with `T2`.
    expect(server).toHaveBeenCalledTimes(100);
  });

  it('send no more than the allowance while a server is down, at random times', async () => {
    const times: number[] = [];
    const start = Date.now();
    server.mockImplementation(() => {
      times.push(Date.now() - start);
      // Never settles, so each attempt ends by the configured request timeout of 15 seconds.
      return new Promise(() => {});
    });
    const onServiceUnavailable = vi.fn();
    const failure = settle(requester({onServiceUnavailable}).sendRequest(get));
    await expect(failure).rejects.toMatchObject({type: ErrorType.HttpTimeout});
    // One first attempt and three retries, the default allowance.
    expect(times).toHaveLength(4);
    // The gap between two sends minus the 15 seconds of timeout leaves the pause alone. After
    // `slice(1)`, `times[index]` is the send before `time`.
    const waits = times.slice(1).map((time, index) => (time - (times[index] ?? 0)) / 1000 - 15);
    waits.forEach((wait, index) => {
      // The pauses must lie within 1 to 2, 2 to 4 and 4 to 8 seconds; the small surplus allows for
      // rounding.
      expect(wait).toBeGreaterThanOrEqual(2 ** index);
      expect(wait).toBeLessThanOrEqual(2 ** (index + 1) + 0.01);
    });
    expect(onServiceUnavailable).toHaveBeenCalledOnce();
  });

  it('ask the user when the sign-on fails, and tell who was refused', async () => {
    // Fails once only, so the attempt after the user's consent finds a working sign-on.
    getToken.mockRejectedValueOnce(new Error(ErrorType.SSOTokenEndpointNotResponding));
    const onBOUserActionRequired = vi.fn(async () => {});
    await expect(requester({onBOUserActionRequired}).sendRequest(get)).resolves.toEqual({ok: true});
    expect(onBOUserActionRequired).toHaveBeenCalledOnce();

    getToken.mockRejectedValue(new Error(ErrorType.SSORefreshTokenExpired));
    const onServiceUnauthorized = vi.fn();
    await expect(requester({onServiceUnauthorized}).sendRequest(get)).rejects.toMatchObject({
      type: ErrorType.SSORefreshTokenExpired,
    });
    // The requester itself reports only refusals by the back office; this call comes from the
    // token lookup, which is handed the same callback.
    expect(onServiceUnauthorized).toHaveBeenCalledOnce();
  });

  it('that nobody waits for ask nothing, and go out beside a question that is open', async () => {
    const unavailable = new Error(ErrorType.SSOTokenEndpointNotResponding);
    // A question that is never answered, as when nobody is in front of the screen.
    const onBOUserActionRequired = vi.fn(() => new Promise<void>(() => {}));
    let isThere = true;
    const sent = requester({onBOUserActionRequired, isViewerPresent: () => isThere});
    getToken.mockRejectedValueOnce(unavailable);
    // Not awaited, because this request stays pending behind the open question.
    void sent.sendRequest(get);
    await vi.waitFor(() => expect(onBOUserActionRequired).toHaveBeenCalledOnce());

    const keepAlive = {...get, isUnattended: true};
    getToken.mockRejectedValueOnce(unavailable);
    // The very same error object must come back, without a second question.
    await expect(sent.sendRequest(keepAlive)).rejects.toBe(unavailable);
    await expect(sent.sendRequest(keepAlive)).resolves.toEqual({ok: true});
    // From here on an ordinary request is treated like an unattended one and is no longer held
    // back.
    isThere = false;
    await expect(sent.sendRequest(get)).resolves.toEqual({ok: true});
    expect(onBOUserActionRequired).toHaveBeenCalledOnce();
  });
});
