/*
 * Sends requests through httpFetch to a faked fetch and checks time-outs, kinds of error, log
 * content, headers and interceptors. Before each test the clock is faked, the log spies are
 * emptied and silenced, and server and configuration return to their defaults, so a test states
 * only what differs. Two small helpers for parameters and status codes are checked at the end.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {networkInfo} from '@/foundation/device/networkInfo';
import {installMw} from '@/testing/installMw';
import {httpFetch, objectToRequestParams} from './httpFetch';
import {HttpRequestInterceptors} from './HttpRequestInterceptors';
import {isUnavailableErrorCode} from './vocabulary';

const logged = {debug: vi.spyOn(Log, 'debug'), warn: vi.spyOn(Log, 'warn'), error: vi.spyOn(Log, 'error')};
const logText = () =>
  JSON.stringify(Object.values(logged).flatMap(level => level.mock.calls.map(call => call.map(String))));
/**
 * A new Response for each call, since a body can be read only once.
 */
const answer = () => Promise.resolve(new Response('{}'));
const server = vi.fn<typeof fetch>();

const configure = (isOverwriteUserAgentEnabled = false) =>
  installMw({configuration: {httpRequestTimeout: 15_000, isOverwriteUserAgentEnabled}});

const sentHeaders = (): Headers => new Headers(server.mock.lastCall?.[1]?.headers);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', server);
  Object.values(logged).forEach(level => level.mockClear().mockImplementation(() => {}));
  // The reset also drops the answers that the previous test had set up.
  server.mockReset().mockImplementation(answer);
  configure();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

describe('httpFetch', () => {
  it.each([
    [undefined, 15_000],
    [2000, 2000],
  ])('with the time-out %s gives up after %i ms and ignores the late answer', async (timeout, expected) => {
    // The answer comes at 20 seconds, later than either time-out, so it is always the late one.
    server.mockImplementation(
      () => new Promise(resolve => setTimeout(() => resolve(new Response()), 20_000)),
    );
    let failure: unknown;
    // The failure is stored rather than awaited, so the test can look one millisecond before the
    // limit and again right at it.
    httpFetch('http://host/a', {}, {logId: 'x', timeout}).catch((error: unknown) => (failure = error));
    await vi.advanceTimersByTimeAsync(expected - 1);
    expect(failure).toBeUndefined();
    await vi.advanceTimersByTimeAsync(1);
    expect(failure).toMatchObject({type: ErrorType.HttpTimeout});
    expect(logText()).toContain(`because of a timeout (${expected / 1000}s)`);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(logged.warn.mock.lastCall?.[1]).toContain('resolved after timeout - ignoring response');
  });

  it('gives up an answer that stops half way, and lets its connection go', async () => {
    const cancel = vi.fn();
    // Sends the start of a JSON text and never closes, so the headers arrive but the end does not.
    const half = new ReadableStream({start: body => body.enqueue(new TextEncoder().encode('{"a":')), cancel});
    server.mockResolvedValue(new Response(half));
    // Attached before the clock moves, so the rejection finds a handler when it comes.
    const answered = expect(httpFetch('http://host/a')).rejects.toMatchObject({type: ErrorType.HttpTimeout});
    await vi.advanceTimersByTimeAsync(15_000);
    await answered;
    // The body was cloned to be read to its end, and the source is cancelled only when both copies
    // are given up. One call shows that both were.
    expect(cancel).toHaveBeenCalledOnce();
  });

  // In the last row the network lookup itself fails, which counts as no connection.
  it.each([
    [{isConnected: true, isInternetReachable: true}, ErrorType.NetworkRequestFailed],
    [{isConnected: true, isInternetReachable: false}, ErrorType.NetworkNoConnection],
    [{isConnected: false, isInternetReachable: false}, ErrorType.NetworkNoConnection],
    [undefined, ErrorType.NetworkNoConnection],
  ])('in the network state %j a failed call is %i', async (state, type) => {
    vi.spyOn(networkInfo, 'fetch').mockImplementation(async () => state ?? Promise.reject('unknown'));
    server.mockRejectedValue(new TypeError('Failed to fetch'));
    await expect(httpFetch('http://host/a', {}, {logId: 'x'})).rejects.toMatchObject({
      type,
      message: expect.stringContaining('Failed to fetch'),
    });
    // The timer of the time-out must be cleared after a failure too.
    expect(vi.getTimerCount()).toBe(0);
  });

  it('shows of a secret request neither address, headers nor body, also when it fails', async () => {
    const url = 'https://host/sso/reset/T0KEN?pin=1234';
    const init = {method: 'POST', headers: {'X-Secret': 'S3CRET'}, body: 'B0DY'};
    server.mockRejectedValue(new TypeError(`Failed to parse URL from ${url}`));
    await expect(httpFetch(url, init, {logId: 'x', secret: true})).rejects.toThrow('https://host/sso');
    expect(logText()).toContain('Secret content');
    // One mark for each place that could leak: path, query, header and body.
    expect(logText()).not.toMatch(/T0KEN|1234|S3CRET|B0DY/);
  });

  it('names credential headers in the log without their values', async () => {
    const headers = {XSSESSION: 'T0KEN', Authorization: 'Basic U1', 'X-LANGUAGE': 'en'};
    await httpFetch('http://host/a', {headers}, {logId: 'x'});
    // Case is ignored because Headers gives names in lower case.
    expect(logText()).toMatch(/xssession/i);
    expect(logText()).not.toMatch(/T0KEN|Basic/);
    // Only the logged copy is masked; the server gets the real value.
    expect(sentHeaders().get('XSSESSION')).toBe('T0KEN');
  });

  it('sends the product user agent only where the configuration asks for it and the request has none', async () => {
    await httpFetch('http://host/a');
    expect(logText()).toContain('Method: GET');
    expect(sentHeaders().has('User-Agent')).toBe(false);
    configure(true);
    await httpFetch('http://host/a', {}, {logId: 'x'});
    expect(sentHeaders().get('User-Agent')).toMatch(/^ZelvoX\/devBuild \(.*; .*; mobile; release\)$/);
    await httpFetch('http://host/a', {headers: {'User-Agent': 'own'}}, {logId: 'x'});
    expect(sentHeaders().get('User-Agent')).toBe('own');
  });

  it('passes each request through the interceptors in their order', async () => {
    const ids = ['1', '2'].map(mark => HttpRequestInterceptors.use((url, init) => ({url: url + mark, init})));
    await httpFetch('http://host/', {}, {logId: 'x'});
    expect(server.mock.lastCall?.[0]).toBe('http://host/12');
    // Interceptors are shared by all requests, so they are taken out again; otherwise later calls
    // would get the marks too.
    ids.forEach(id => HttpRequestInterceptors.eject(id));
    expect(logged.warn).not.toHaveBeenCalled();
    // Already removed above, so this second removal must warn.
    HttpRequestInterceptors.eject(ids[0] ?? '');
    expect(logged.warn).toHaveBeenCalledOnce();
  });
});

it('encodes the values of request parameters', () => {
  expect(objectToRequestParams({q: 'a b', n: 2})).toBe('q=a%20b&n=2');
});

it('takes 408, 451 and all from 500 on for unavailability', () => {
  // A 404 is missing here because it comes from a server that works; httpFetch uses this test to
  // tell outages from answers.
  expect([200, 404, 408, 451, 500, 503].filter(isUnavailableErrorCode)).toEqual([408, 451, 500, 503]);
});
