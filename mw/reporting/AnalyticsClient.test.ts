/*
 * Checks the analytics client through a stubbed fetch, so the real requester, with its retries and
 * token handling, takes part. Each client is built from a faked configuration with two retries one
 * minute apart, and the fake clock steps through them. The proxy's token source is a mock that
 * counts how often a token is handed back.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AnalyticsClient, AnalyticsClientEvents} from './AnalyticsClient';

const server = vi.fn<typeof fetch>();
const feedback = [{eventId: 'e1', eventTimestamp: 1, profileId: 'p'}];

/**
 * The retry period of 1 is in minutes; with two retries a failing package makes three requests, at
 * 0, 60 and 120 seconds.
 */
const createClient = ({isGuest = false, reportingURL = 'http://analytics/own'} = {}) => {
  installMw({
    bo: {isLoggedIn: false},
    configuration: {
      reportingURL,
      reportingURLForGuestBrowsing: 'http://analytics/guest',
      reportingRetryNumber: 2,
      reportingRetryPeriod: 1,
      environment: {Tenant: 't1'},
      httpRequestTimeout: 15_000,
      isOverwriteUserAgentEnabled: false,
      uiLanguage: 'pl',
    },
  });
  return AnalyticsClient.fromMWConfiguration(isGuest);
};
/**
 * Builds a new Response per request, because a body can be read only once.
 */
const answerWith = (status: number) => server.mockImplementation(async () => new Response('', {status}));

const invalidateToken = vi.fn();

beforeEach(() => {
  invalidateToken.mockClear();
  // The frozen clock gives the packageTimestamp of 5000 expected below.
  vi.useFakeTimers({now: 5000});
  vi.stubGlobal('fetch', server);
  server.mockReset();
  answerWith(200);
  for (const level of ['debug', 'info', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  // Leaves the device without an id, which the package header reports as an empty deviceId.
  DeviceManager.getInstance().unintialize();
  // getToken keeps answering T1 even after an invalidation, which plays a server that refuses the
  // renewed token too.
  setBoProxy(fake<BOProxy>({sso: {getToken: async () => 'T1', getCountryCode: () => 'PL', invalidateToken}}));
});
afterEach(() => vi.unstubAllGlobals());

it.each([
  [false, 'http://analytics/own', 'T1'],
  [true, 'http://analytics/guest', null],
])('posts to exactly the configured address; guest: %s', async (isGuest, address, token) => {
  await createClient({isGuest}).sendFeedbackEvents(feedback);
  const [url, init] = server.mock.lastCall ?? [];
  // Comparing the whole address shows that nothing is appended to it. A guest sends no session
  // header, so reading it gives null.
  expect([url, init?.method, new Headers(init?.headers).get('XSSESSION')]).toEqual([address, 'POST', token]);
  const body = JSON.parse(String(init?.body));
  expect(Object.keys(body)).toEqual(['packageHeader', 'feedback']);
  expect(body).toMatchObject({
    packageHeader: {packageTimestamp: 5000, deviceId: '', protocolVersion: '3.3.0'},
    feedback,
  });
});

it('sends nothing without events and, without an address, not even those', async () => {
  const client = createClient({reportingURL: ''});
  // Resolves because a package without payload is dropped before the requester is involved.
  await client.sendPackage({});
  await expect(client.sendFeedbackEvents(feedback)).rejects.toMatchObject({
    type: ErrorType.ImproperConfiguration,
  });
  expect(server).not.toHaveBeenCalled();
});

it('hands back a refused token once, until one is accepted, and tells of it when the last retry has failed', async () => {
  answerWith(401);
  const client = createClient();
  const onUnauthorized = vi.fn();
  client.on(AnalyticsClientEvents.Unauthorized, onUnauthorized);
  const sending = expect(client.sendFeedbackEvents(feedback)).rejects.toMatchObject({
    type: ErrorType.BOInvalidAuthentication,
  });
  // One second short of the second retry: the requests at 0 and 60 seconds are out, and the
  // listener has heard nothing yet.
  await vi.advanceTimersByTimeAsync(119_000);
  expect([server.mock.calls.length, onUnauthorized.mock.calls.length]).toEqual([2, 0]);
  await vi.advanceTimersByTimeAsync(1000);
  await sending;
  expect([server.mock.calls.length, onUnauthorized.mock.calls.length]).toEqual([3, 1]);
  // Three refusals, yet a single invalidation.
  expect(invalidateToken.mock.calls).toEqual([['T1']]);
  answerWith(200);
  // The accepted package re-arms the invalidation, so the 401 that follows hands the token back a
  // second time.
  await client.sendFeedbackEvents(feedback);
  server.mockImplementationOnce(async () => new Response('', {status: 401}));
  const later = client.sendFeedbackEvents(feedback);
  // The refusal was for one request, so the retry after a minute succeeds.
  await vi.advanceTimersByTimeAsync(60_000);
  await later;
  expect(invalidateToken).toHaveBeenCalledTimes(2);
});

it('keeps the token and the details of its address out of the log', async () => {
  answerWith(403);
  const client = createClient({reportingURL: 'http://analytics/own/hidden?key=hidden'});
  await expect(client.sendFeedbackEvents(feedback)).rejects.toThrow();
  // Unlike 401, a 403 is not retried.
  expect(server).toHaveBeenCalledTimes(1);
  // Both the path below the first segment and the query must be gone, while the start of the
  // address stays readable.
  const logged = JSON.stringify([vi.mocked(Log.debug).mock.calls, vi.mocked(Log.error).mock.calls]);
  expect(logged).toContain('http://analytics/own');
  expect(logged).not.toMatch(/hidden|"T1"/);
});

it('sends nothing more once it is cleared', async () => {
  answerWith(401);
  const client = createClient();
  const sending = expect(client.sendFeedbackEvents(feedback)).rejects.toThrow('url not set');
  // Lets the first request fail, so that its retry is waiting when the client is cleared.
  await vi.advanceTimersByTimeAsync(1000);
  client.clear();
  // The retry falls due here and ends in an error instead of a second request.
  await vi.advanceTimersByTimeAsync(60_000);
  await sending;
  expect(server).toHaveBeenCalledTimes(1);
});
