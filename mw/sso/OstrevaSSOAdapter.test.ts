/*
 * Runs the adapter against an operator server started for these tests, which plays both sign-on
 * and back office. Each test gets an address of its own and an empty asyncStorage; control changes
 * the server's settings, plants answers in place of its own and reads the requests that came in. A
 * new adapter stands for a new start of the application or another browser tab, and adapters meet
 * through the stored login. Many tests therefore compare what the adapter holds, what the store
 * holds and what the server accepts.
 */
import {afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {BOType} from '@/mw/bo-proxy/BOType';
import {startOperator, type Operator} from '@/operator/startOperator';
import {installMw} from '@/testing/installMw';
import type {CustomSSOActionRequest} from './CustomSSOActionRequest';
import {OstrevaSSOAdapter} from './OstrevaSSOAdapter';
import {SSOEvent} from './SSOEvent';
import {Utils} from './Utils';

const anna = {username: 'anna@kavrin.example', password: 'sunflower'};
const ben = {username: 'ben@kavrin.example', password: 'paperboat'};
/**
 * Her registration is incomplete, which makes each token refresh read the user info as well.
 */
const greta = {username: 'greta@kavrin.example', password: 'orchard'};
/**
 * Spread into planted answers that are to replace those of the token endpoint.
 */
const token = {path: '/sso/token', method: 'POST'};

let operator: Operator;
let url: string;
/**
 * Counts on over the whole file, so that settings, planted answers and request lists of one test
 * do not reach the next.
 */
let run = 0;

/**
 * Throws when the server refuses the control request: a test would otherwise go on with a server
 * that was never changed.
 */
const control = async (method: string, path: string, body?: unknown): Promise<unknown> => {
  const response = await fetch(`${url}/control/${path}`, {
    method,
    headers: {'Content-Type': 'application/json'},
    ...(body ? {body: JSON.stringify(body)} : {}),
  });
  if (!response.ok) throw new TypeError(`${path}: ${response.status}`);
  return response.json();
};

/**
 * Gives what follows sso/ in the address, in order of arrival: an address that ends in /sso/token
 * becomes token.
 */
const requestedPaths = async (): Promise<string[]> => {
  const requests = (await control('GET', 'requests?path=sso/')) as {address: string}[];
  return requests.map(({address}) => address.replace(/^.*sso\//, ''));
};

/**
 * Asks the back office itself whether a session token is good, independent of what the adapter
 * believes: 200 if so, 401 if it has expired.
 */
const askBackOffice = async (sessionToken: string): Promise<number> => {
  const headers = {XSSESSION: sessionToken};
  return (await fetch(`${url}/bo/accounts/kavrin/accounts/profiles`, {headers})).status;
};

/** The operator has mistyped it. */
const unknownClient = {error: 'invalid_client'};

/**
 * Retries wait 0 milliseconds, so repeated requests do not slow the tests down.
 */
const createAdapter = (signal?: AbortSignal) =>
  new OstrevaSSOAdapter(signal, {tag: 'Test', retryPeriod: () => 0});

/**
 * The adapter's own key: tests put changed or broken logins under it, so it must agree with what
 * the adapter reads.
 */
const storageKey = 'OstrevaSSOAdapter-LoginInfo';
const readStoredLogin = () => asyncStorage.getSecureItem(storageKey);

/**
 * Reads url at the time of the call, so url has to be set first. Tests call it again to change a
 * part of the configuration.
 */
const install = (
  options: {ssoLogoutRequestRequired?: boolean; SSOURL?: string; backOfficeCode?: string} = {},
) =>
  installMw({
    configuration: {
      environment: {
        SSOURL: options.SSOURL ?? `${url}/sso`,
        BOURL: `${url}/bo`,
        BOType: BOType.CRV8,
        SSOClientId: 'television-client',
        SSOClientPassword: undefined,
        SSOCustomerIDClaim: 'sub',
      },
      backOfficeCode: options.backOfficeCode ?? 'Prod',
      ssoLogoutRequestRequired: options.ssoLogoutRequestRequired ?? false,
      httpRequestTimeout: 2000,
      isOverwriteUserAgentEnabled: false,
    },
  });

beforeAll(async () => {
  // Port 0 lets the system pick a free one.
  operator = await startOperator({port: 0});
});
afterAll(() => operator.close());

beforeEach(async () => {
  url = operator.runUrl(`sso-${run++}`);
  install();
  await asyncStorage.clear();
});

describe('signing in with a password', () => {
  it('gives a session that the back office accepts, and the customer', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);

    expect(adapter.getIdentity().get()).toEqual({CustomerId: 'A1001'});
    expect(adapter.getUserDetails()).toEqual({
      name: anna.username,
      email: anna.username,
      customerId: 'A1001',
    });
    expect(adapter.isRegistrationCompleted()).toBe(true);
    expect(adapter.getUserAccountGroups()).toBe('residential');
    expect(await askBackOffice(await adapter.getToken())).toBe(200);
    // A login takes exactly these three requests in this order. The back office call above is not
    // listed, as its address has no sso/ in it.
    expect(await requestedPaths()).toEqual(['.well-known/openid-configuration', 'token', 'userinfo']);
  });

  // In the last two rows the account is the reason, not the password.
  it.each([
    ['a wrong password', {...anna, password: 'wrong'}, ErrorType.SSOUnauthorized],
    ['an empty password', {...anna, password: ''}, ErrorType.SSONoCredentials],
    ['nothing to log in with', undefined, ErrorType.SSONoCredentials],
    [
      'an account that awaits activation',
      {username: 'dora@kavrin.example', password: 'raincoat'},
      ErrorType.AccountNotActivated,
    ],
    [
      'an account without subscription',
      {username: 'finn@kavrin.example', password: 'harvest'},
      ErrorType.SSOCustomerNotSubscribed,
    ],
  ])('fails for %s', async (_case, credentials, type) => {
    const adapter = createAdapter();
    await expect(adapter.login(credentials)).rejects.toMatchObject({type});
    expect(adapter.isLoggedIn()).toBe(false);
  });

  // The columns are the planted answer, the expected error and the number of token requests. 408
  // is tried again: one attempt and three retries use up the four planted answers. The others fail
  // at once. The same invalid_grant is a refusal when it comes as JSON, but an unexpected error as
  // plain text.
  it.each([
    [{status: 408, times: 4}, ErrorType.SSOTokenEndpointNotResponding, 4],
    [{status: 451}, ErrorType.SSOTokenEndpointNotAccessible, 1],
    [{status: 429}, ErrorType.SSOTokenEndpointNotAccessible, 1],
    [{status: 503}, ErrorType.SSOTokenEndpointNotAccessible, 1],
    [{status: 404}, ErrorType.SSOTokenEndpointUnexpectedError, 1],
    [{status: 201, body: {}}, ErrorType.SSOTokenEndpointUnexpectedError, 1],
    [
      {status: 200, body: {access_token: 'a', token_type: 'Bearer', expires_in: 0}},
      ErrorType.SSOTokenInfoInvalid,
      1,
    ],
    [{status: 200, body: {token_type: 'Bearer', expires_in: 9}}, ErrorType.SSOTokenInfoNoAccessToken, 1],
    [
      {status: 400, body: 'invalid_grant', headers: {'Content-Type': 'text/plain'}},
      ErrorType.SSOTokenEndpointUnexpectedError,
      1,
    ],
    [{status: 400, body: {error: 'invalid_grant'}}, ErrorType.SSOUnauthorized, 1],
    [{status: 401, body: '<html>'}, ErrorType.SSOUnauthorized, 1],
  ])('turns the token answer %j into its error', async (answer, type, attempts) => {
    await control('POST', 'answers', {...token, ...answer});
    await expect(createAdapter().login(anna)).rejects.toMatchObject({type});
    expect((await requestedPaths()).filter(path => path === 'token')).toHaveLength(attempts);
  });

  it('tells a server out of reach from a device without network', async () => {
    // Here the connection itself fails, so there is no status to go by: what networkInfo reports
    // decides between the two errors.
    install({SSOURL: 'http://127.0.0.1:1/sso'});
    const {networkInfo} = await import('@/foundation/device');
    const state = vi.spyOn(networkInfo, 'fetch');
    state.mockResolvedValue({isConnected: true, isInternetReachable: true});
    await expect(createAdapter().login(anna)).rejects.toMatchObject({
      type: ErrorType.SSOConfigurationNotAccessible,
    });
    state.mockResolvedValue({isConnected: false, isInternetReachable: false});
    await expect(createAdapter().login(anna)).rejects.toMatchObject({type: ErrorType.NetworkNoConnection});
    // Restored by hand, since this group has no afterEach that would do it.
    state.mockRestore();
  });

  it('leads through the interactive steps of the login', async () => {
    const adapter = createAdapter();
    // One answer for each step id: a single choice, several choices and a typed text. Its quotes
    // and ampersand would arrive damaged if they were not encoded on the way.
    const answers: Record<string, string[]> = {
      contract: ['cottage'],
      rooms: ['living', 'bedroom'],
      nickname: ['The "old" one & only'],
    };
    const asked: string[] = [];
    // Answers from within the event handler, so the adapter must be ready for a response before
    // the emit has returned.
    adapter.on(SSOEvent.SSOUserActionNeeded, ({id, onUserResponse}: CustomSSOActionRequest) => {
      asked.push(id);
      onUserResponse({selectedChoices: answers[id] ?? []});
    });
    await adapter.login({username: 'emil@kavrin.example', password: 'compass'});
    expect(asked).toEqual(['contract', 'rooms', 'nickname']);
    expect(adapter.getIdentity().id).toBe('A1005');
  });

  it('fails when the user gives a step up', async () => {
    const adapter = createAdapter();
    // Giving up one step ends the whole login, with an error that differs from a refusal.
    adapter.on(SSOEvent.SSOUserActionNeeded, ({onUserCancel}: CustomSSOActionRequest) => onUserCancel());
    await expect(adapter.login({username: 'emil@kavrin.example', password: 'compass'})).rejects.toMatchObject(
      {
        type: ErrorType.SSOCanceledByUser,
      },
    );
  });
});

describe('keeping the session', () => {
  it('fetches one new token for any number of requests refused for a stale one', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);
    const stale = await adapter.getToken();
    // Moves the server's clock on by an hour, 3 600 000 milliseconds: the token has expired there,
    // while the device's clock has hardly moved.
    await control('PATCH', 'settings', {clockOffset: 3_600_000});
    expect(await askBackOffice(stale)).toBe(401);
    // Fifty callers at once, as when many requests are refused together. Each names the stale
    // token and asks for a new one, and they have to share a single renewal.
    const tokens = await Promise.all(
      Array.from({length: 50}, () => {
        adapter.invalidateToken(stale);
        return adapter.getToken();
      }),
    );
    expect(new Set(tokens).size).toBe(1);
    expect(await askBackOffice(tokens[0] ?? '')).toBe(200);
    // Naming a token that has already been replaced must change nothing; otherwise a request
    // refused late would throw away the fresh one.
    adapter.invalidateToken(stale);
    expect(await adapter.getToken()).toBe(tokens[0]);
    // The login and one renewal.
    expect((await requestedPaths()).filter(path => path === 'token')).toHaveLength(2);
  });

  it('logs in again at the next start, until the refresh token expires', async () => {
    await createAdapter().login(anna);
    const nextStart = createAdapter();
    // Without credentials, the adapter depends on the login that the first one has stored.
    await nextStart.login();
    expect(nextStart.getIdentity().id).toBe('A1001');

    // The setting needs a new login to show, since the earlier refresh token was issued with the
    // old lifetime.
    await control('PATCH', 'settings', {refreshTokenLifetime: 0.001});
    await createAdapter().login(anna);
    await expect(createAdapter().login()).rejects.toMatchObject({type: ErrorType.SSORefreshTokenExpired});
  });

  it('goes on where the sign-on has moved, whatever its old address says', async () => {
    await createAdapter().login(anna);
    const stored = JSON.parse((await readStoredLogin()) ?? '') as object;
    // The stored login is made to point at an old endpoint that answers with an error. Even
    // invalid_grant from there says nothing of the customer, so the adapter has to find the
    // present endpoint, use it and store it.
    for (const status of [400, 404, 503]) {
      const tokenEndpoint = `${url}/sso/old`;
      // Planted nine times, so that repeated requests to the old address do not get past it.
      const answer = {path: '/sso/old', method: 'POST', status, body: {error: 'invalid_grant'}, times: 9};
      await control('POST', 'answers', answer);
      // The login read before the loop is put back each time, so the three rounds start from the
      // same refresh token.
      await asyncStorage.setSecureItem(storageKey, JSON.stringify({...stored, tokenEndpoint}));
      const adapter = createAdapter();
      await adapter.login();
      expect(await askBackOffice(await adapter.getToken())).toBe(200);
      expect(await readStoredLogin()).toContain(`"tokenEndpoint":"${url}/sso/token"`);
    }
  });

  // 400 days in milliseconds. The device's clock is set back by that much during the login, and
  // the server's offset of the same size makes up for it.
  it('does not end because the clock was wrong when it began', async () => {
    const late = 400 * 86_400_000;
    vi.useFakeTimers({toFake: ['Date'], now: Date.now() - late});
    await control('PATCH', 'settings', {clockOffset: late});
    await createAdapter().login(anna);
    vi.useRealTimers();
    // Both clocks are right again, so a date noted by the device at login is now 400 days off.
    // That must not make the refresh token count as expired.
    await control('PATCH', 'settings', {clockOffset: 0});
    const nextStart = createAdapter();
    await nextStart.login();
    expect(nextStart.getIdentity().id).toBe('A1001');
  });

  it('that was stored badly does not keep the user out', async () => {
    // JSON that breaks off counts as no login at all: the error is that of an empty store, and a
    // login by password works afterwards.
    await asyncStorage.setSecureItem(storageKey, '{"refreshToken":');
    await expect(createAdapter().login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
    await createAdapter().login(anna);
  });

  it('reports a refresh token that the server refuses, and whose it was', async () => {
    await createAdapter().login(anna);
    await control('POST', 'answers', {...token, status: 400, body: {error: 'invalid_grant'}});
    const nextStart = createAdapter();
    await expect(nextStart.login()).rejects.toMatchObject({
      type: ErrorType.SSORefreshTokenUnauthorized,
    });
    // The adapter still tells the customer id after the refusal, though the rest of the details is
    // gone.
    expect(await nextStart.extractUserDetails()).toEqual({customerId: 'A1001'});
  });

  // None of these answers is the sign-on's own word about the refresh token, so the stored login
  // has to stay. A 401 with a page is judged differently here than in a login by password, where
  // it gives SSOUnauthorized.
  it.each([
    ['a firewall', {path: '/sso/.well-known*', status: 401}, ErrorType.SSOConfigurationUnexpectedError],
    ['a page', {...token, status: 200, body: '<html>'}, ErrorType.SSOTokenEndpointUnexpectedError],
    ['a firewall', {...token, status: 403}, ErrorType.SSOTokenEndpointUnexpectedError],
    ['a gateway', {...token, status: 401, body: '<html>'}, ErrorType.SSOTokenEndpointUnexpectedError],
    [
      'a client unknown',
      {...token, status: 400, body: unknownClient},
      ErrorType.SSOTokenEndpointUnexpectedError,
    ],
    [
      'a client unknown',
      {...token, status: 401, body: unknownClient},
      ErrorType.SSOTokenEndpointUnexpectedError,
    ],
  ])('does not end with the answer of %s', async (_case, answer, type) => {
    await createAdapter().login(anna);
    // An answer planted without times serves one request. The last login below therefore meets the
    // real server again and shows that the stored login is still there.
    await control('POST', 'answers', answer);
    await expect(createAdapter().login()).rejects.toMatchObject({type});
    await createAdapter().login();
  });

  it('does not end because the device slept between two requests of its start', async () => {
    await createAdapter().login(anna);
    // Hits the user info, after the token request has gone well; the login has to get over it
    // without the caller noticing.
    await control('POST', 'answers', {path: '/sso/userinfo', status: 401});
    await createAdapter().login();
  });

  it('outlives a loss of the network', async () => {
    const adapter = createAdapter();
    // With greta the refresh also reads the user info, so the failure planted below comes after
    // the server has already issued new tokens.
    await adapter.login(greta);
    adapter.invalidateToken(await adapter.getToken());
    // While the registration is incomplete, each refresh also reads the user info.
    await control('POST', 'answers', {path: '/sso/userinfo', status: 451});
    await expect(adapter.getToken()).rejects.toMatchObject({type: ErrorType.SSOUserInfoNotAccessible});
    expect(adapter.isLoggedIn()).toBe(true);

    await adapter.getToken();
    const refreshes = (await control('GET', 'requests?path=sso/token')) as {body: string}[];
    // The first request is the login by password and has no refresh token. If third equalled
    // second, the token from the half-failed renewal would have been lost and the old one sent
    // again.
    const [, second, third] = refreshes.map(({body}) => new URLSearchParams(body).get('refresh_token'));
    expect(second).toBeTruthy();
    expect(third).toBeTruthy();
    expect(third).not.toBe(second);
  });
});

describe('changing the customer', () => {
  it('leaves nothing of the first one', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);
    await adapter.login(ben);
    expect(adapter.getIdentity().id).toBe('A1002');
    expect(adapter.getUserDetails()).toMatchObject({customerId: 'A1002', name: ben.username});

    // The store must have changed hands too, not just the memory of the first adapter.
    const nextStart = createAdapter();
    await nextStart.login();
    expect(nextStart.getIdentity().id).toBe('A1002');
  });

  it('does not go on with the stored refresh token of the first one after a new start', async () => {
    await createAdapter().login(anna);
    const own = createAdapter();
    // Fetches a real token for ben past the adapter. The planted answer then repeats it without a
    // refresh token, so own logs in as ben while the only refresh token ever stored is anna's.
    const bensToken = await fetch(`${url}/sso/token`, {
      method: 'POST',
      headers: {Authorization: Utils.createAuthorizationHeader('television-client', '')},
      body: new URLSearchParams({...ben, grant_type: 'password', scope: 'openid profile'}),
    });
    const {access_token, expires_in, token_type} = await bensToken.json();
    await control('POST', 'answers', {...token, status: 200, body: {access_token, expires_in, token_type}});
    await own.login(ben);
    own.invalidateToken(await own.getToken());
    // There is nothing of ben's to renew with. A success here would mean that anna's refresh token
    // had been used in his session.
    await expect(own.getToken()).rejects.toBeDefined();
  });

  it('still gives the first one a token when the second has mistyped his password meanwhile', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);
    adapter.invalidateToken(await adapter.getToken());
    // Not awaited, so that ben's failing login and anna's renewal overlap.
    const attempt = adapter.login({...ben, password: 'wrong'});
    const renewal = adapter.getToken();
    await expect(attempt).rejects.toMatchObject({type: ErrorType.SSOUnauthorized});
    // The token names its account, which proves whose session was renewed.
    expect(Utils.getPayloadFromJWTToken(await renewal)).toMatchObject({accountId: 'A1001'});
  });

  it('keeps the session of the first one while the second cannot log in', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);
    // ben's token request succeeds and just the user info fails. His tokens are therefore already
    // at hand when the login breaks off, and must not take the place of anna's.
    await control('POST', 'answers', {path: '/sso/userinfo', status: 500});
    await expect(adapter.login(ben)).rejects.toMatchObject({type: ErrorType.SSOUserInfoNotAccessible});
    adapter.invalidateToken(await adapter.getToken());
    expect(Utils.getPayloadFromJWTToken(await adapter.getToken())).toMatchObject({accountId: 'A1001'});
    expect(adapter.getIdentity().id).toBe('A1001');
  });

  it('drops a login that a logout overtakes', async () => {
    const start = new AbortController();
    const adapter = createAdapter(start.signal);
    await adapter.login(anna);
    // Holds the renewal back for 100 milliseconds, so that abort and logout come while it is under
    // way.
    await control('POST', 'answers', {...token, delay: 100});
    adapter.invalidateToken(await adapter.getToken());
    const refresh = adapter.getToken();
    start.abort();
    await adapter.logout();
    // With the store emptied here, a login found below could come only from the late renewal.
    await asyncStorage.clear();

    await expect(refresh).rejects.toBeDefined();
    expect(adapter.isLoggedIn()).toBe(false);
    await expect(createAdapter().login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
  });

  it('ends the session at the server where that is asked for', async () => {
    install({ssoLogoutRequestRequired: true});
    const adapter = createAdapter();
    await adapter.login(anna);
    // Put aside and restored after the logout, to see whether the server still takes the refresh
    // token: it must be refused there, and not merely be forgotten on the device.
    const login = await readStoredLogin();
    await adapter.logout();
    // Polled, because the request may arrive after logout has finished.
    await expect.poll(requestedPaths).toContain('end-session');
    await asyncStorage.setSecureItem(storageKey, login ?? '');
    await expect(createAdapter().login()).rejects.toMatchObject({
      type: ErrorType.SSORefreshTokenUnauthorized,
    });
  });
});

it('forgets who is no subscriber any more: he would keep guests out', async () => {
  await createAdapter().login(anna);
  // The refresh token is still good, but the user info now denies the subscription. Unlike the
  // passing failures above, this has to empty the store.
  await control('POST', 'answers', {path: '/sso/userinfo', status: 200, body: {sub_is_subscriber_id: false}});
  await expect(createAdapter().login()).rejects.toMatchObject({type: ErrorType.SSOCustomerNotSubscribed});
  expect(await createAdapter().hasSavedLogin()).toBe(false);
});

it('an adapter that has been dropped keeps nothing of a login under way', async () => {
  const start = new AbortController();
  // Not awaited, so that the abort finds the login still under way.
  const login = createAdapter(start.signal).login(anna);
  start.abort();
  await expect(login).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
  expect(await readStoredLogin()).toBeNull();
});

describe('in several tabs of one browser', () => {
  /** Two that share the store, the second with its token just refused. */
  const openTabs = async () => {
    const [first, second] = [createAdapter(), createAdapter()];
    await first.login(anna);
    await second.login();
    second.invalidateToken(await second.getToken());
    return {first, second};
  };

  it("a renewed login is stored in place of the same customer's", async () => {
    const {second} = await openTabs();
    const before = await readStoredLogin();
    await second.getToken();
    // The renewal writes a new login over the old one, so the text differs although the customer
    // is the same.
    expect(await readStoredLogin()).not.toBe(before);
    const nextStart = createAdapter();
    await nextStart.login();
    expect(nextStart.getIdentity().id).toBe('A1001');
  });

  // first logs out, which empties the store, and in two of the rows someone logs in afresh. Even a
  // new login of anna is not the one that second has held.
  it.each(['nobody', 'the same customer', 'another customer'])(
    'one whose login is gone leaves the store to %s',
    async next => {
      const {first, second} = await openTabs();
      const onReplaced = vi.fn();
      second.on(SSOEvent.SSOLoginReplaced, onReplaced);
      await first.logout();
      if (next !== 'nobody') await createAdapter().login(next === 'another customer' ? ben : anna);
      // Taken after the change, so that the last check can show that the logout of second leaves a
      // login alone that is not its own.
      const stored = await readStoredLogin();
      expect(await second.isLoginCurrent()).toBe(false);
      await expect(second.getToken()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
      expect(onReplaced).toHaveBeenCalled();
      await second.logout();
      expect(await readStoredLogin()).toBe(stored);
    },
  );

  /** Between the server's answer to the next renewal and its arrival. */
  const duringRenewal = (run: () => Promise<unknown>) => {
    // Kept before the stub takes its place, so that the stub calls the real one and not itself.
    const {fetch} = globalThis;
    vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
      const answer = await fetch(address, init);
      // Matches the form field of a refresh; other requests pass through and leave the stub in
      // place for the next one.
      if (!String(init?.body).includes('refresh_token=')) return answer;
      // Removed before run, as the requests made in there must not end up in the stub again.
      vi.unstubAllGlobals();
      await run();
      return answer;
    });
  };

  it.each(['nobody', 'another customer'])('a late renewal does not take the place of %s', async next => {
    const {first, second} = await openTabs();
    let stored: string | null = null;
    // By the time the answer reaches second, the store is empty or ben's. Writing the renewed
    // login now would bring anna back.
    duringRenewal(async () => {
      await first.logout();
      if (next !== 'nobody') await createAdapter().login(ben);
      stored = await readStoredLogin();
    });
    await expect(second.getToken()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
    expect(await readStoredLogin()).toBe(stored);
    // Guards the test itself: the store must really be empty in the one row and filled in the
    // other.
    expect(stored === null).toBe(next === 'nobody');
  });

  it('a late renewal does not bring back who has signed out in the same one', async () => {
    const {second} = await openTabs();
    // Here the adapter logs out while its own renewal is still waiting for the answer.
    duringRenewal(() => second.logout());
    // Whether the token request fails is left open; what counts is that nothing gets stored.
    await second.getToken().catch(() => {});
    // Nobody else has taken its place, so the login counts as current even though nothing is
    // saved.
    expect(await second.isLoginCurrent()).toBe(true);
    expect(await second.hasSavedLogin()).toBe(false);
  });

  it('each goes on with the newest login where the server takes one only once', async () => {
    // A refresh token now works once. The five tabs start together from one stored login, so a tab
    // that sent a token already used by another would be refused.
    await control('PATCH', 'settings', {refreshTokenUses: 1});
    await createAdapter().login(anna);
    const tabs = Array.from({length: 5}, createAdapter);
    await Promise.all(tabs.map(tab => tab.login()));
    // One after the other, so that each tab has lost its token before they renew at the same time.
    for (const tab of tabs) tab.invalidateToken(await tab.getToken());
    await Promise.all(tabs.map(tab => tab.getToken()));
    // Shows that the store has ended up with a refresh token not yet used.
    await createAdapter().login();
  });
});

describe('a store', () => {
  const {secure} = asyncStorage;
  // Some mocks below hold for more than one call and would break the store for the tests that
  // follow.
  afterEach(() => void vi.restoreAllMocks());

  it('that fails once costs nobody the login', async () => {
    const failure = new TypeError('The disk is busy');
    // Fails for one call. The login at the end of the test has no credentials, so it works only if
    // the first login was stored after all.
    vi.spyOn(secure, 'setItem').mockRejectedValueOnce(failure);
    await createAdapter().login(anna);
    vi.spyOn(secure, 'getItem').mockRejectedValueOnce(failure);
    await createAdapter().login();
  });

  it('that takes nothing more does not throw out who is in', async () => {
    // Each refresh token works once, and the store cannot take its successor. The three renewals
    // succeed only if the adapter goes on with the newest token in memory and not with the used
    // one in the store.
    await control('PATCH', 'settings', {refreshTokenUses: 1});
    const adapter = createAdapter();
    await adapter.login(anna);
    vi.spyOn(secure, 'setItem').mockRejectedValue(new TypeError('The disk is full'));
    for (let renewal = 0; renewal < 3; renewal++) {
      adapter.invalidateToken(await adapter.getToken());
      await adapter.getToken();
    }
  });

  it('that answers late does not speak against a login made meanwhile', async () => {
    const adapter = createAdapter();
    await adapter.login(anna);
    const onReplaced = vi.fn();
    adapter.on(SSOEvent.SSOLoginReplaced, onReplaced);
    const before = await readStoredLogin();
    // ben logs in while the store is being read, and the read then delivers anna's old login. The
    // adapter must not take that for a sign that its own login was replaced.
    vi.spyOn(secure, 'getItem').mockImplementationOnce(async () => {
      await adapter.login(ben);
      return before;
    });
    expect(await adapter.hasSavedLogin()).toBe(true);
    expect(onReplaced).not.toHaveBeenCalled();
  });

  it('that cannot be read is not an empty one', async () => {
    await createAdapter().login(anna);
    // Fails on each read, so trying again does not help. The failure must reach the caller as it
    // is, since SSONoCredentials would claim that nothing is stored.
    vi.spyOn(secure, 'getItem').mockRejectedValue(new TypeError('The disk is away'));
    const login = createAdapter().login();
    await expect(login).rejects.toThrow('The disk is away');
    await expect(login).rejects.not.toMatchObject({type: ErrorType.SSONoCredentials});
  });

  it.each([true, false])(
    'is empty after a sign-out at the very start, also if unreadable: %s',
    async isReadable => {
      await createAdapter().login(anna);
      // Forgetting must work even if the stored text cannot be read first.
      if (!isReadable) vi.spyOn(secure, 'getItem').mockRejectedValue(new TypeError('The key is lost'));
      await createAdapter().forgetSavedLogin();
      // Has to come before the check, which reads the store itself.
      vi.restoreAllMocks();
      expect(await readStoredLogin()).toBeNull();
    },
  );

  it('holds the login of an earlier version, which is taken over', async () => {
    await createAdapter().login(anna);
    const {refreshToken, refreshTokenExpiration} = JSON.parse((await readStoredLogin()) ?? '');
    // The earlier format holds just these three fields. The first tab takes it over, and the
    // second must still end up with the same login, so that neither regards the other's as
    // foreign.
    await asyncStorage.setSecureItem(
      storageKey,
      JSON.stringify({refreshToken, refreshTokenExpiration, customerId: 'A1001'}),
    );
    const tabs = [createAdapter(), createAdapter()];
    for (const tab of tabs) await tab.login();
    expect(await Promise.all(tabs.map(tab => tab.isLoginCurrent()))).toEqual([true, true]);
  });

  it('keeps a login for its own back office', async () => {
    await createAdapter().login(anna);
    // The login made for Prod must not serve Staging, nor be deleted by the failed attempt there:
    // the last login finds it again.
    install({backOfficeCode: 'Staging'});
    await expect(createAdapter().login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
    install();
    await createAdapter().login();
  });
});

it('writes neither password nor token to the log', async () => {
  // Collects what goes to the log and also the errors handed to the caller, who may log them in
  // turn.
  const written: unknown[] = [];
  const methods = ['debug', 'info', 'warn', 'error'] as const;
  const spies = methods.map(method =>
    vi.spyOn(Log, method).mockImplementation((...values) => void written.push(...values)),
  );
  const adapter = createAdapter();
  await adapter.login(anna);
  await adapter.login({...anna, password: 'moonflower'}).catch((error: unknown) => written.push(error));
  await createAdapter()
    .login({username: 'dora@kavrin.example', password: 'raincoat'})
    .catch((error: unknown) => written.push(error, JSON.stringify(error), String(error)));
  spies.forEach(spy => spy.mockRestore());

  // JSON.stringify would turn an Error into {}, so its stack, which holds the message too, is
  // taken instead.
  const log = written.map(value => (value instanceof Error ? value.stack : JSON.stringify(value))).join('\n');
  // Guards the test itself: with nothing collected, the checks below would pass without proving a
  // thing.
  expect(log).toContain('sso');
  for (const secret of ['sunflower', 'moonflower', 'raincoat', await adapter.getToken()]) {
    expect(log).not.toContain(secret);
  }
});
