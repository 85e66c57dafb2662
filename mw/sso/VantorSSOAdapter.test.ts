/*
 * Runs the adapter through its public methods against a faked fetch, so that the request XML, the
 * answer parsing and the stored login info are all exercised together. The storage outlives a
 * single adapter: a second instance stands for the next start of the app or for another tab, and
 * finds what the first one saved. Tests set the server's answer, act, and then look at the errors,
 * at the PINs or at the recorded requests.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {installMw} from '@/testing/installMw';
import {isLoginInfoKey} from './SecureStorage';
import {SSOEvent} from './SSOEvent';
import {VantorSSOAdapter} from './VantorSSOAdapter';

const anna = {username: 'anna', password: 'sun & <flower>'};
const server = vi.fn<(url: string, body: string) => {status?: number; text: string}>();

/**
 * Builds a successful login answer whose fields a test can override. An empty string leaves the
 * element out altogether: answer({pay_code: ''}) has no pay_code element. The key customer sets
 * the public_id of the account, which becomes the identity, with C1 as the default.
 */
const answer = (members: Record<string, string> = {}) => {
  const all = {
    error_code: '0000',
    session_id: 'session-1',
    persist_cookie: 'cookie-1',
    pin_code: '1234',
    pay_code: '5678',
    app_id: 'app-1',
    ...members,
  };
  const texts = Object.entries(all).map(([name, value]) => (value ? `<${name}>${value}</${name}>` : ''));
  return {
    text: `<answer>${texts.join('')}<account><public_id>${members.customer ?? 'C1'}</public_id></account><device><public_id>device-1</public_id></device></answer>`,
  };
};
/**
 * Lists the recorded calls in order, with the op parameter cut out up to the next ampersand, so
 * PIN changes appear as UserManagement/SetAdminPaymentCode and the like.
 */
const requests = () =>
  server.mock.calls.map(([url, body]) => ({operation: /op=([^&]*)/.exec(url)?.[1], url, body}));

// The storage must be emptied before each test, since a cookie left by the former one would let
// login() succeed without credentials. Resetting the mock drops both its recorded calls and any
// implementation that a test has given it.
beforeEach(async () => {
  server.mockReset();
  server.mockReturnValue(answer());
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const {status = 200, text} = server(url, String(init.body ?? ''));
    return new Response(text, {status});
  });
  vi.spyOn(deviceInfo, 'getSerialNumber').mockReturnValue('');
  installMw({
    configuration: {
      environment: {SSOURL: 'http://sso', BOURL: 'http://bo'},
      backOfficeCode: 'Prod',
      httpRequestTimeout: 1000,
      isOverwriteUserAgentEnabled: false,
    },
  });
  await asyncStorage.clear();
});

describe('logging in', () => {
  // The second adapter gets no credentials, so it can only succeed with the cookie, device id and
  // app id that the first login has stored. The pattern for the password accepts the closing angle
  // bracket escaped or plain, since XML text allows both.
  it('sends the password once and the cookie from then on', async () => {
    await new VantorSSOAdapter().login(anna);
    const nextStart = new VantorSSOAdapter();
    await nextStart.login();
    expect(nextStart.getIdentity().id).toBe('C1');
    expect(nextStart.getDevicePublicId()).toBe('device-1');

    const [first, second] = requests();
    expect(first?.url).toBe('http://sso?op=AuthenticateUserDeviceRequest&namespace_id=2&vas_id=1000');
    expect(first?.body).toMatch(
      /^<AuthenticateUserDeviceRequest version="4.7"><request><cred_type>1<\/cred_type><user><u>anna<\/u><p>sun &amp; &lt;flower(>|&gt;)<\/p><\/user><device><info>manufacturer:[^<]*<\/info><\/device>/,
    );
    expect(second?.operation).toBe('LoginPersistUserDeviceRequest');
    expect(second?.body).toContain('<user><persist_cookie>cookie-1</persist_cookie></user>');
    expect(second?.body).toContain('<public_id>device-1</public_id><app_id>app-1</app_id></device>');
  });

  // Each row holds a reply, the expected error type and the exact message. The HTTP status is
  // judged first, then whether the body parses, then error_code, and only at code 0000 the
  // required fields. That is why the last row, which lacks just the pay PIN, gets as far as the
  // field check.
  it.each([
    [{status: 503, text: ''}, ErrorType.SSOUnavailableError, 'SSO connection problem: 503'],
    [{status: 404, text: ''}, ErrorType.SSOInvalidResponse, 'Failed to retrieve SSO token: 404'],
    [{text: 'no XML'}, ErrorType.SSOInvalidResponse, 'Failed to parse SSO response: 200'],
    [answer({error_code: ''}), ErrorType.SSOUnknownError, ''],
    [answer({error_code: '0027'}), ErrorType.LoginError, '0027'],
    [answer({error_code: '0032'}), ErrorType.SSOServerError, '0032'],
    [answer({error_code: '0033'}), ErrorType.SSOTimeout, '0033'],
    [answer({error_code: '0501'}), ErrorType.SSONoDeviceSlotsRemaining, '0501'],
    [answer({error_code: '0016'}), ErrorType.SSOUnknownError, '0016'],
    [answer({pay_code: ''}), ErrorType.SSOInvalidResponse, "Response doesn't contain pay PIN"],
  ])('fails on %j', async (reply, type, message) => {
    server.mockReturnValue(reply);
    await expect(new VantorSSOAdapter().login(anna)).rejects.toMatchObject({type, message});
  });

  // Anna's cookie is in the storage by now, but must not stand in for Ben's missing password. The
  // refusal comes before any request, so the server has seen Anna's login alone.
  it('needs a password beside a new user name', async () => {
    await new VantorSSOAdapter().login(anna);
    await expect(new VantorSSOAdapter().login({username: 'ben', password: ''})).rejects.toMatchObject({
      type: ErrorType.SSONoCredentials,
    });
    expect(server).toHaveBeenCalledTimes(1);
  });

  // Ben's answer brings no cookie. Saving his login must therefore remove Anna's, or the login
  // without credentials would sign her in again.
  it('never signs the former user in under the name of the next', async () => {
    await new VantorSSOAdapter().login(anna);
    server.mockReturnValue(answer({persist_cookie: '', customer: 'C2'}));
    await new VantorSSOAdapter().login({username: 'ben', password: 'paperboat'});
    await expect(new VantorSSOAdapter().login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
  });
});

describe('the session', () => {
  // The second adapter keeps its identity in memory while the first one logs out, so its renewal
  // gets as far as the stored login and must be turned down there. Once Ben has signed in, the
  // second one may neither renew with his cookie nor, by its own logout, delete it: the next start
  // still sends cookie-2.
  it('is renewed without signing in again whom another tab has signed out', async () => {
    const [first, second] = [new VantorSSOAdapter(), new VantorSSOAdapter()];
    await first.login(anna);
    await second.login();
    await first.logout();
    await expect(second.renewToken()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
    await expect(new VantorSSOAdapter().login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});

    server.mockReturnValue(answer({customer: 'C2', persist_cookie: 'cookie-2'}));
    await first.login({username: 'ben', password: 'paperboat'});
    await expect(second.renewToken()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
    await second.logout();
    const nextStart = new VantorSSOAdapter();
    await nextStart.login();
    expect(requests().at(-1)?.body).toContain('cookie-2');
  });

  // Pins down the storage key and the JSON shape: user name, cookie, and the ids of the device by
  // user name. Renaming any of them would sign out whoever has such an entry.
  it('of an earlier version goes on', async () => {
    const accounts = {anna: {appId: 'app-0', deviceId: 'device-0'}};
    const stored = JSON.stringify({username: 'anna', persistCookie: 'cookie-0', accounts});
    await asyncStorage.setSecureItem('VantorSSOAdapter-LoginInfo', stored);
    await new VantorSSOAdapter().login();
    expect(requests()[0]?.body).toContain('<persist_cookie>cookie-0</persist_cookie>');
    expect(requests()[0]?.body).toContain('<public_id>device-0</public_id>');
  });

  // Each successful login makes the former cookie worthless, so renewals that overlap must take
  // turns and each read what the one before has stored. The password login yields cookie-1, the
  // two other tabs 2 and 3, and two rounds of three renewals lead to 9, which the last login
  // sends. A tab that sent an older one would get 0027 and fail the test.
  it('is renewed in each tab with the newest cookie, where the server takes no older one', async () => {
    let newest = 0;
    server.mockImplementation((_url, body) => {
      const given = /<persist_cookie>cookie-(\d+)</.exec(body)?.[1];
      if (given !== undefined && Number(given) !== newest) return answer({error_code: '0027'});
      return answer({persist_cookie: `cookie-${++newest}`});
    });
    const tabs = Array.from({length: 3}, () => new VantorSSOAdapter());
    await tabs[0]?.login(anna);
    await Promise.all(tabs.slice(1).map(tab => tab.login()));
    for (let round = 0; round < 2; round++) await Promise.all(tabs.map(tab => tab.renewToken()));
    await new VantorSSOAdapter().login();
  });

  // The first login announces nothing; the event is for renewals alone. Invalidating a token that
  // is not the present one leaves session-2 in place, whereas naming session-2 itself makes the
  // next getToken log in again. That renewal is reported with forced false, as nobody called
  // renewToken.
  it('is renewed on request and says so', async () => {
    const adapter = new VantorSSOAdapter();
    const renewals: boolean[] = [];
    adapter.on(SSOEvent.SSOTokenRenewed, ({forced}) => renewals.push(forced));
    await expect(adapter.getToken()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
    await adapter.login(anna);
    expect(renewals).toEqual([]);

    server.mockReturnValue(answer({session_id: 'session-2'}));
    expect(await adapter.renewToken()).toEqual({renewed: true});
    adapter.invalidateToken('another');
    expect(await adapter.getToken()).toBe('session-2');
    adapter.invalidateToken('session-2');
    await adapter.getToken();
    expect(renewals).toEqual([true, false]);
  });

  // The same code 0501 gives SSONoDeviceSlotsRemaining from login(). During a renewal it passes
  // through mapRequestTokenError, which turns it into SSOUnauthorized.
  it('that needs a login the server refuses is unauthorised', async () => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    server.mockReturnValue(answer({error_code: '0501'}));
    await expect(adapter.renewToken()).rejects.toMatchObject({type: ErrorType.SSOUnauthorized});
  });

  // Logging out removes the cookie but keeps the device and app ids by user name, and these also
  // outlast the clearing with isLoginInfoKey. Anna's next password login sends them again, so the
  // server can recognise the same device.
  it('leaves the ids of this device when it ends, but no way back in', async () => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    await adapter.logout();
    expect(adapter.isLoggedIn()).toBe(false);
    expect(adapter.getMasterPin()).toBe('');
    await asyncStorage.clear(isLoginInfoKey);

    const nextStart = new VantorSSOAdapter();
    await expect(nextStart.login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
    await nextStart.login(anna);
    expect(requests().at(-1)?.body).toContain('<public_id>device-1</public_id><app_id>app-1</app_id>');
  });
});

describe('the PINs', () => {
  // The master PIN 1234 must not pass as the purchase PIN 5678. After the change, the new PIN is
  // compared in memory, because the last login is less than a minute old; hence the latest request
  // is still the change itself, with its ampersand and equals sign encoded. An unknown PIN such as
  // 9999 triggers a login first, which brings the changed one.
  it('are checked here and changed at the server', async () => {
    const adapter = new VantorSSOAdapter();
    await expect(adapter.verifyPurchasePin('')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    await adapter.login(anna);
    await adapter.verifyPurchasePin('5678');
    await expect(adapter.verifyPurchasePin('1234')).rejects.toMatchObject({type: ErrorType.IncorrectPin});

    await adapter.setPurchasePin('1&a=2');
    await adapter.verifyPurchasePin('1&a=2');
    expect(requests().at(-1)?.url).toBe(
      'http://sso?op=UserManagement/SetAdminPaymentCode&acc_pubid=C1&usr_pay_code=1%26a%3D2',
    );
    await adapter.setMasterPin('4321');
    expect(adapter.getMasterPin()).toBe('4321');

    server.mockReturnValue(answer({pay_code: '9999'}));
    await adapter.verifyPurchasePin('9999');
  });

  // The clock is set 61 seconds ahead, just past the minute for which a known PIN counts unasked.
  // While the server is down, the known 5678 still passes and 9999 is wrong; once it answers with
  // 9999, the old PIN is refused.
  it('count no more a minute after another device has changed them, unless nobody can tell', async () => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    await adapter.verifyPurchasePin('5678');
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 61_000);
    server.mockReturnValue({status: 503, text: ''});
    await adapter.verifyPurchasePin('5678');
    await expect(adapter.verifyPurchasePin('9999')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    server.mockReturnValue(answer({pay_code: '9999'}));
    await expect(adapter.verifyPurchasePin('5678')).rejects.toMatchObject({type: ErrorType.IncorrectPin});
  });

  // The second column is the PIN that the server really holds after the lost answer: 4321 if the
  // change took effect, 1234 if not.
  it.each([
    ['done', '4321'],
    ['not done', '1234'],
  ])('are asked for again after a change whose answer was lost, be it %s', async (_, present) => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    server.mockImplementation(url =>
      url.includes('SetAdmin') ? {status: 503, text: ''} : answer({pin_code: present, pay_code: present}),
    );
    await expect(adapter.setPurchasePin('4321')).rejects.toMatchObject({type: ErrorType.SSOUnavailableError});
    // The other one is still known, also without a connection.
    expect(adapter.getMasterPin()).toBe('1234');
    // The PIN that must fail: the former 5678 if the change went through, otherwise the 4321 that
    // never arrived.
    const other = present === '4321' ? '5678' : '4321';
    await expect(adapter.verifyPurchasePin(other)).rejects.toMatchObject({type: ErrorType.IncorrectPin});
    await adapter.verifyPurchasePin(present);

    await expect(adapter.setMasterPin('4321')).rejects.toMatchObject({type: ErrorType.SSOUnavailableError});
    expect(adapter.getMasterPin()).toBe('');
    await adapter.renewToken();
    expect(adapter.getMasterPin()).toBe(present);
  });

  // The failed change has emptied the known PIN and the login that should bring it fails as well.
  // The connection error is passed on, as IncorrectPin would be a claim without any ground.
  it('are called wrong by nobody who knows none', async () => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    server.mockReturnValue({status: 503, text: ''});
    const unavailable = {type: ErrorType.SSOUnavailableError};
    await expect(adapter.setPurchasePin('4321')).rejects.toMatchObject(unavailable);
    await expect(adapter.verifyPurchasePin('4321')).rejects.toMatchObject(unavailable);
  });

  // An expired session is a clear answer, so the known PIN is kept, unlike after a lost one. The
  // first attempt uses the token at hand and each of the three retries logs in first, which makes
  // four changes sent and three logins.
  it('stay as they are when the session keeps expiring', async () => {
    const adapter = new VantorSSOAdapter();
    await adapter.login(anna);
    server.mockClear();
    server.mockImplementation(url => answer({error_code: url.includes('SetAdmin') ? '0016' : '0000'}));
    await expect(adapter.setMasterPin('4321')).rejects.toMatchObject({type: ErrorType.SSOUnauthorized});
    expect(adapter.getMasterPin()).toBe('1234');
    const operations = requests().map(({operation}) => operation);
    expect(operations.filter(operation => operation === 'UserManagement/SetAdminParentalCode')).toHaveLength(
      4,
    );
    expect(operations.filter(operation => operation === 'LoginPersistUserDeviceRequest')).toHaveLength(3);
  });
});
