/*
 * Runs the real location service, including its reporting part, against a stubbed `fetch`, a
 * mocked native module and plain emitters for the network and the back office. Fake timers let
 * retries and reporting intervals pass without waiting. The emitters are shared by the tests, so
 * each test's service has to be uninitialized to take its listeners off them.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {NetworkConnectionEvent, nativeLocationModule} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {SSOLocationEvent, SSOLocationService} from './LocationService';

const url = 'http://geo';
const network = new EventEmitter();
const bo = Object.assign(new EventEmitter(), {parametersSet: false});
const sendLocation = vi.fn();
const server = vi.fn<(headers: Headers) => Response | Promise<Response>>();
/**
 * The code is typed as unknown so that a test can also answer with something other than a string.
 */
const country = (geo_code: unknown) => new Response(JSON.stringify({geo_code}));

let service: SSOLocationService;
let codes: (string | null)[];
const configuration = {
  locationForceUpdateInterval: 0,
  httpRequestTimeout: 1000,
  isOverwriteUserAgentEnabled: false,
};

beforeEach(() => {
  vi.useFakeTimers();
  // Passes on only the request headers, which is all that the fake server needs to record.
  vi.stubGlobal('fetch', async (_url: string, init: RequestInit) => server(new Headers(init.headers)));
  // The native module fails to start in every test, so each of them also shows that the service
  // carries on without it.
  vi.spyOn(nativeLocationModule, 'initialize').mockRejectedValue('Location reporting is disabled');
  vi.spyOn(nativeLocationModule, 'isReportingAllowed').mockReturnValue(true);
  vi.spyOn(nativeLocationModule, 'getLastLocation').mockReturnValue({latitude: 52.25, longitude: 21});
  installMw({bo, networkConnectionManager: network, configuration});
  setBoProxy(fake<BOProxy>({bo: {sendLocation}}));
  service = new SSOLocationService();
  codes = [];
  // Records the code at the moment of each notification, so both the number of events and their
  // values can be compared.
  service.on(SSOLocationEvent.CountryCodeChanged, () => codes.push(service.getCountryCode()));
});
afterEach(() => {
  service.uninitialize();
  bo.parametersSet = false;
  vi.useRealTimers();
  vi.resetAllMocks();
  vi.restoreAllMocks();
});

const initialize = async (address?: string) => {
  // Not awaited yet: retry pauses run on the fake clock, so awaiting before advancing it would
  // hang.
  const done = service.initialize(address);
  await vi.advanceTimersByTimeAsync(60_000);
  await done;
};

describe('the country code', () => {
  const status = (code: number) => () => new Response('', {status: code});

  it.each([
    ['an answer', [() => country('PL')], 'PL', 1],
    ['a number', [() => country(48)], null, 1],
    ['two time-outs before an answer', [status(408), status(408), () => country('PL')], 'PL', 3],
    ['time-outs without end', Array(6).fill(status(408)), null, 4],
    ['a broken server', [status(500)], null, 1],
    ['a refused position', [status(400)], null, 1],
  ])('after %s', async (_case, answers, expected, attempts) => {
    // Queues one answer per attempt. For endless time-outs six are queued but four used: the first
    // attempt and three retries.
    for (const answer of answers) server.mockImplementationOnce(answer);
    await initialize(url);
    expect(service.getCountryCode()).toBe(expected);
    // A failed lookup is announced as well, with null.
    expect(codes).toEqual([expected]);
    expect(server).toHaveBeenCalledTimes(attempts);
  });

  it('is fetched again when the network comes back, with the position off Wi-Fi only', async () => {
    server.mockImplementation(() => country('PL'));
    await initialize(url);
    // The Wi-Fi change sends no request itself; it only makes the second one leave the position
    // out.
    network.notify(NetworkConnectionEvent.WifiStateChanged, true);
    network.notify(NetworkConnectionEvent.NetworkConnected);
    await vi.advanceTimersByTimeAsync(0);
    expect(server.mock.calls.map(([headers]) => headers.get('Crv-Gps-Info'))).toEqual([
      'lat_52.25#lon_21',
      null,
    ]);
  });

  it('does not arrive after the service has stopped', async () => {
    let answer = (_response: Response) => {};
    server.mockReturnValue(new Promise(resolve => (answer = resolve)));
    const done = service.initialize(url);
    // Lets the start-up reach the pending request, so that the service is stopped while the answer
    // is still outstanding.
    await vi.advanceTimersByTimeAsync(0);
    service.uninitialize();
    answer(country('PL'));
    await done;
    network.notify(NetworkConnectionEvent.NetworkConnected);
    expect(service.getCountryCode()).toBeNull();
    // The one call is the request from before the stop; the later network event must not add
    // another.
    expect(server).toHaveBeenCalledTimes(1);
  });

  it('is not asked for without a server', async () => {
    await initialize();
    network.notify(NetworkConnectionEvent.NetworkConnected);
    expect(server).not.toHaveBeenCalled();
    expect(codes).toEqual([]);
  });
});

describe('the position', () => {
  it('is reported again and again once the back office is ready', async () => {
    installMw({
      bo,
      networkConnectionManager: network,
      configuration: {...configuration, locationForceUpdateInterval: 600},
    });
    sendLocation.mockRejectedValue(new Error(ErrorType.NotSupported));
    const logged = vi.spyOn(Log, 'error');
    await initialize();
    expect(sendLocation).not.toHaveBeenCalled();
    logged.mockClear();
    bo.notify(BackOfficeEvent.parametersSet);
    // 1200 seconds hold two intervals of 600, which with the immediate report make three calls.
    await vi.advanceTimersByTimeAsync(1_200_000);
    expect(sendLocation).toHaveBeenCalledTimes(3);
    expect(logged).not.toHaveBeenCalled();
    service.uninitialize();
    await vi.advanceTimersByTimeAsync(1_200_000);
    expect(sendLocation).toHaveBeenCalledTimes(3);
  });

  it('stays here when no interval is configured', async () => {
    // With the parameters already set, reporting would start during `initialize`, so only the
    // interval of 0 holds it back.
    bo.parametersSet = true;
    await initialize();
    expect(sendLocation).not.toHaveBeenCalled();
  });
});
