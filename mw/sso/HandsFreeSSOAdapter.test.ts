/*
 * Runs the login by serial number against a stubbed fetch. Requests reach the server mock as a
 * path and form fields; reply decides what /token answers, while the sign-on configuration and the
 * user info stay the same, and grants lists the forms that /token has received. A new adapter
 * stands for a new start of the application, and asyncStorage links one start to the next. It is
 * emptied before each test, so a test begins on a device without a login.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {BOType} from '@/mw/bo-proxy/BOType';
import {zvff} from '@/mw/configuration/zvff';
import {installMw} from '@/testing/installMw';
import {HandsFreeSSOAdapter} from './HandsFreeSSOAdapter';

const grantType = 'com:ostreva:sso-login:grant-type:step:serial_number';
/**
 * refresh_expires_in is so short that the refresh token has practically expired by the next login,
 * which is what "whatever its age" needs.
 */
const tokens = {
  access_token: 'access',
  token_type: 'Bearer',
  expires_in: 900,
  refresh_token: 'refresh',
  refresh_expires_in: 0.001,
};
const server = vi.fn<(path: string, form: Record<string, string>) => Response>();

const json = (body: unknown, status = 200) => Response.json(body, {status});
const grants = () => server.mock.calls.filter(([path]) => path === '/token').map(([, form]) => form);

/**
 * Changes the implementation alone: calls recorded so far remain, so grants spans several replies
 * within one test.
 */
const reply = (token: () => Response) =>
  server.mockImplementation(path => {
    // Takes a function and not a finished Response, because the body of a Response can be read
    // only once.
    if (path === '/token') return token();
    return json(
      path === '/userinfo'
        ? {accountId: 'A1'}
        : {token_endpoint: 'http://s/token', userinfo_endpoint: 'http://s/userinfo'},
    );
  });

beforeEach(async () => {
  // A request without a body arrives as an empty form.
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) =>
    server(new URL(url).pathname, Object.fromEntries(new URLSearchParams(String(init.body ?? '')))),
  );
  vi.spyOn(deviceInfo, 'getSerialNumber').mockReturnValue('KV-1');
  installMw({
    configuration: {
      environment: {
        SSOURL: 'http://s',
        BOURL: 'http://bo',
        BOType: BOType.CRV8,
        SSOClientId: undefined,
        SSOClientPassword: undefined,
      },
      backOfficeCode: 'Prod',
      ssoLogoutRequestRequired: false,
      httpRequestTimeout: 20,
      isOverwriteUserAgentEnabled: false,
    },
  });
  await asyncStorage.clear();
});
afterEach(() => {
  server.mockReset();
  // The retry test applies its own configuration, which would otherwise outlast it.
  zvff.resetConfig();
  vi.restoreAllMocks();
});

describe('a device that logs in by its serial number', () => {
  it('asks for no credentials, and later sends its refresh token whatever its age', async () => {
    reply(() => json(tokens));
    // The credentials must not turn up in the form, which carries serial number, scope and grant
    // type alone.
    await new HandsFreeSSOAdapter().login({username: 'ignored', password: 'ignored'});
    await new HandsFreeSSOAdapter().login();
    expect(grants()).toEqual([
      {serial_number: 'KV-1', scope: 'openid profile', grant_type: grantType},
      {refresh_token: 'refresh', serial_number: 'KV-1', scope: 'openid profile', grant_type: 'refresh_token'},
    ]);
  });

  it.each([
    ['by the book', () => json({error: 'invalid_grant'}, 400)],
    ['without a word', () => new Response('', {status: 400})],
  ])('uses its number again once its refresh token is refused %s', async (_, refuse) => {
    reply(() => json(tokens));
    await new HandsFreeSSOAdapter().login();
    // The mock records a call before it runs, so the last form in grants is the one being
    // answered. Just a form with a refresh token is refused.
    reply(() => (grants().at(-1)?.refresh_token ? refuse() : json(tokens)));
    await new HandsFreeSSOAdapter().login();
    // The second and third request belong to one login call: loginImpl meets the refusal and runs
    // the inherited login again.
    expect(grants().map(({grant_type}) => grant_type)).toEqual([grantType, 'refresh_token', grantType]);
  });

  // 403 becomes HttpForbidden first, and mapTokenErrors then makes it the error about the device.
  // With the default configuration even 408 is not tried again, hence one request.
  it.each([
    [400, ErrorType.SSOUnauthorized],
    [401, ErrorType.SSOUnauthorized],
    [403, ErrorType.SSODeviceNotRegisteredOrAlreadyActivated],
    [408, ErrorType.SSOTokenEndpointNotResponding],
    [451, ErrorType.SSOTokenEndpointNotAccessible],
    [500, ErrorType.SSOTokenEndpointNotAccessible],
  ])('hears of status %i as %s, after one request', async (status, type) => {
    reply(() => json({error: 'invalid_grant'}, status));
    await expect(new HandsFreeSSOAdapter().login()).rejects.toMatchObject({type});
    expect(grants()).toHaveLength(1);
  });

  it.each([400, 401, 403])(
    "does not take a gateway's page (%d) for a refusal, and keeps its login",
    async status => {
      // One round: a login that meets a page and fails, then one that meets a working server.
      const refuse = async () => {
        reply(() => new Response('<html>', {status, headers: {'Content-Type': 'text/html'}}));
        await expect(new HandsFreeSSOAdapter().login()).rejects.toMatchObject({
          type: ErrorType.SSOTokenEndpointUnexpectedError,
        });
        reply(() => json(tokens));
        await new HandsFreeSSOAdapter().login();
      };
      await refuse();
      await refuse();
      // In the first round nothing is stored yet, so both requests use the serial number. In the
      // second the stored login survives the page and both send the refresh token. A page taken
      // for a refusal would have added another request by serial number.
      expect(grants().map(({grant_type}) => grant_type)).toEqual([
        grantType,
        grantType,
        'refresh_token',
        'refresh_token',
      ]);
    },
  );

  it('keeps its login when the operator has mistyped the client', async () => {
    // OpenIdClient looks for client errors before it calls the adapter's own mapping, which would
    // have made this 400 an SSOUnauthorized.
    reply(() => json({error: 'invalid_client'}, 400));
    await expect(new HandsFreeSSOAdapter().login()).rejects.toMatchObject({
      type: ErrorType.SSOTokenEndpointUnexpectedError,
    });
  });

  // Random is fixed at 0.5. In the first row the waits are 10 + 0 × 5 + 0.5 × 4 = 12 and 10 + 1 ×
  // 5 + 2 = 17 seconds, so requests go out at 0, 12 and 29. In the second row the default delays
  // fill the gaps and give 12.5 seconds each time.
  it.each([
    [{RetryNumber: 2, RetryBaseDelay: 10, RetryDelayChange: 5, RetryTolerance: 4}, [0, 12, 29]],
    [{RetryNumber: 2}, [0, 12.5, 25]],
  ])(
    'tries again as often, and waits as long, as configured: %o',
    async (HandsFreeAuthorization, expected) => {
      zvff.applyConfig({SSO: {HandsFreeAuthorization}});
      vi.useFakeTimers();
      const start = Date.now();
      const times: number[] = [];
      reply(() => {
        times.push((Date.now() - start) / 1000);
        return json({}, 408);
      });
      // Caught right here, before the timers run: otherwise the rejection would count as unhandled
      // while they are awaited.
      const login = new HandsFreeSSOAdapter(undefined, () => 0.5).login().catch((error: unknown) => error);
      await vi.runAllTimersAsync();
      vi.useRealTimers();
      expect(await login).toMatchObject({type: ErrorType.SSOTokenEndpointNotResponding});
      expect(times).toEqual(expected);
    },
  );
});
