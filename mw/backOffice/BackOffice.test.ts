/*
 * Drives a real `BackOffice` against a mocked sign-on, proxy, network, cookie store and customer,
 * and compares the events it raises. `sso` and `bo` are real emitters with mocked methods, so a
 * test can also speak as the adapters do. `setUp` installs a configuration, creates the object and
 * records its events in `events`; a test calls it again to run under other settings. Storage,
 * emitters and mocks are shared by all tests, and `beforeEach` resets them before it calls
 * `setUp`.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {AccountNotActivatedError, Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import {asyncStorage} from '@/foundation/storage';
import {BOEvent, BOUserActionRequiredPayload, type BOEventPayloads} from '@/mw/bo-proxy/bo/BOEvent';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {environment, KnownVarsValues} from '@/mw/configuration/environment';
import {LoginInfoKey} from '@/mw/sso/SecureStorage';
import type {SSOEventPayloads} from '@/mw/sso/SSOAdapter';
import {SSOEvent} from '@/mw/sso/SSOEvent';
import {SSOFactory} from '@/mw/sso/SSOFactory';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {BackOffice} from './BackOffice';
import {BackOfficeEvent} from './BackOfficeEvent';
import {CookieName} from './CookieName';

const profile = {Profile: 'kavrintv', BackOffice: 'Prod'};
const credentials = {username: 'anna', password: 'sunflower'};
/**
 * Both flags count: a later test leaves `isInternetReachable` undefined and expects the login to
 * be refused.
 */
const online = {isConnected: true, isInternetReachable: true};

const sso = Object.assign(new EventEmitter<SSOEventPayloads>(), {
  login: vi.fn(),
  logout: vi.fn(),
  hasSavedLogin: vi.fn(),
  isLoginCurrent: vi.fn(),
  forgetSavedLogin: vi.fn(),
  renewToken: vi.fn(),
  getToken: vi.fn(),
  isLoggedIn: vi.fn(),
  isRegistrationCompleted: vi.fn(),
});
const bo = Object.assign(new EventEmitter<BOEventPayloads>(), {
  setParameters: vi.fn(),
  finishAccountRegistration: vi.fn(),
});
/**
 * Serves as `initialize` of the proxy, so its calls show when, and how often, the adapters are
 * made.
 */
const createAdapters = vi.fn();
const cookies = {setCookie: vi.fn(), clearCookie: vi.fn(), getCookie: vi.fn()};
const networkInfo = {fetch: vi.fn()};
const otherTabs = {tell: vi.fn(), listen: vi.fn()};
const customer = {refreshProfiles: vi.fn(), setConsent: vi.fn()};
/**
 * A template that `setUp` copies one level deep. The mocked functions are shared with the copy, so
 * tests may check them here; plain values such as `backOfficeCode` must be read from `installed`.
 */
const configuration = {
  setZvffProfile: vi.fn(),
  setBackOffice: vi.fn(),
  selectableBackOffices: [] as {code: string; name: string}[],
  defaultBO: '',
  backOfficeCode: 'Prod',
  enabledBOSelection: false,
  isLogoutEnabled: true,
  handsFreeAuthenticationEnabled: false,
};

let backOffice: BackOffice;
let installed: typeof configuration;
let events: [BackOfficeEvent, unknown?][];

/**
 * Replaces `installed`, `backOffice` and `events` together. Whatever was recorded or registered on
 * the earlier object is left behind.
 */
const setUp = (changes: Partial<typeof configuration> = {}) => {
  installed = {...configuration, ...changes};
  installMw({
    configuration: installed,
    options: {isChromeCast: false, isAnonymous: false},
    customer,
  });
  backOffice = new BackOffice(cookies, networkInfo, otherTabs);
  events = [];
  // Subscribes to every event, so a comparison with the whole list also proves that nothing else
  // was raised.
  for (const event of Object.values(BackOfficeEvent)) {
    // An event without payload is recorded as a tuple of one, which lets the expectations leave
    // the payload out.
    backOffice.on(event, (payload: unknown) =>
      events.push(payload === undefined ? [event] : [event, payload]),
    );
  }
};
const eventNames = () => events.map(([event]) => event);
/**
 * Returns a function that makes a new error at each call, so one test run does not hand the same
 * object to several logins.
 */
const failWith = (type: ErrorType) => () => Promise.reject(new Error(type, 'reason'));

beforeEach(async () => {
  // Drops the return values along with the calls, which is why the defaults have to be given again
  // below. A mock without a default, such as `hasSavedLogin`, then answers undefined.
  vi.resetAllMocks();
  // The emitters outlive the tests; without this, the `BackOffice` objects of earlier tests would
  // still react to them.
  sso.clear();
  bo.clear();
  networkInfo.fetch.mockResolvedValue(online);
  sso.isLoggedIn.mockReturnValue(true);
  sso.isRegistrationCompleted.mockReturnValue(true);
  setBoProxy(
    fake<BOProxy>({
      sso,
      bo,
      reportingManager: null,
      initialize: createAdapters,
      uninitialize: async () => {},
    }),
  );
  await asyncStorage.clear();
  setUp();
});

describe('a failed login', () => {
  const {loginInProgress, loginError, loginRequired, showLogoutPrompt} = BackOfficeEvent;
  const all = [loginError, loginRequired];

  // Each row holds the error type and the events expected from login, autologin, registration and,
  // if it differs, the finishing of a registration. No login is saved here. For
  // `AccountNotActivated`, for example, a login raises `loginError`, an autologin `loginRequired`,
  // a registration nothing and its finishing `loginRequired`.
  it.each([
    [ErrorType.SSORefreshTokenUnauthorized, [showLogoutPrompt], [showLogoutPrompt], [showLogoutPrompt]],
    [
      ErrorType.SSODeviceNotRegisteredOrAlreadyActivated,
      [showLogoutPrompt],
      [showLogoutPrompt],
      [showLogoutPrompt],
    ],
    [ErrorType.SSOTokenEndpointNotResponding, all, all, all],
    [ErrorType.NetworkNoConnection, all, all, all],
    [ErrorType.SSOUnauthorized, all, all, all],
    [ErrorType.AccountNotActivated, [loginError], [loginRequired], [], [loginRequired]],
    [ErrorType.SSONoCredentials, all, [loginRequired], [loginRequired]],
  ])(
    'of type %s is told as login, autologin and registration do',
    async (type, login, autologin, registration, finishing = registration) => {
      sso.login.mockImplementation(failWith(type));
      // All four run on the same object, one after the other, with the events emptied in between.
      // `registerLogin` is the one that does not announce `loginInProgress`.
      for (const [run, expected] of [
        [() => backOffice.login(credentials), [loginInProgress, ...login]],
        [() => backOffice.autologin(), [loginInProgress, ...autologin]],
        [() => backOffice.registerLogin(credentials), registration],
        [() => backOffice.finishRegistration(), [loginInProgress, ...finishing]],
      ] as const) {
        events = [];
        await expect(run()).rejects.toMatchObject({type});
        expect(eventNames()).toEqual(expected);
      }
    },
  );

  it('shows all unavailable servers as one error', async () => {
    sso.login.mockImplementation(failWith(ErrorType.SSOUserInfoNotAccessible));
    await backOffice.login(credentials).catch(() => {});
    // Index 1 is `loginError`, right after `loginInProgress`. The type is replaced by the common
    // one while the message is kept.
    expect(events[1]?.[1]).toMatchObject({type: ErrorType.SSOUnavailableError, message: 'reason'});
  });

  // The second column tells whether a login is saved. The same unreachable token endpoint gives
  // `loginDelayed` with a saved login, but `loginError` and `loginRequired` without one. An
  // expired refresh token asks for the password even though a login is saved.
  it.each([
    [ErrorType.SSOTokenEndpointNotAccessible, true, [BackOfficeEvent.loginDelayed]],
    [ErrorType.SSOConfigurationUnexpectedError, true, [BackOfficeEvent.loginDelayed]],
    [ErrorType.SSOTokenEndpointNotAccessible, false, all],
    [ErrorType.SSOTokenEndpointUnexpectedError, true, [BackOfficeEvent.loginDelayed]],
    [ErrorType.SSOUserInfoInvalid, true, [BackOfficeEvent.loginDelayed]],
    [ErrorType.SSOServerError, true, [BackOfficeEvent.loginDelayed]],
    [ErrorType.SSORefreshTokenExpired, true, [loginRequired]],
  ])(
    'of type %s asks a signed-in customer (%s) for a password only when refused',
    async (type, saved, expected) => {
      sso.hasSavedLogin.mockResolvedValue(saved);
      sso.login.mockImplementation(failWith(type));
      await expect(backOffice.autologin()).rejects.toMatchObject({type});
      expect(eventNames()).toEqual([loginInProgress, ...expected]);
      const delay = events.find(([event]) => event === BackOfficeEvent.loginDelayed);
      // The listener gets the common type, and the exact one remains readable as its cause.
      if (delay) expect(delay[1]).toMatchObject({type: ErrorType.SSOUnavailableError, cause: {type}});
    },
  );

  // The registration fails on a server that does not respond, so its consents are not sent yet.
  // They must be kept until the next successful login, here an autologin, which sends them.
  it('sends nobody back into a registration that he has finished', async () => {
    sso.hasSavedLogin.mockResolvedValue(true);
    sso.login.mockImplementation(failWith(ErrorType.SSOTokenEndpointNotResponding));
    const consents = new Map([[{name: 'terms', version: '2'}, true]]);
    await expect(backOffice.finishRegistration(consents)).rejects.toBeDefined();
    expect(eventNames()).toEqual([loginInProgress, BackOfficeEvent.loginDelayed]);

    sso.login.mockResolvedValue(undefined);
    await backOffice.autologin();
    // Compares the full list of calls, so a consent sent twice would fail here.
    expect(customer.setConsent.mock.calls).toEqual([['terms', '2', true]]);
    expect(events.at(-1)).toEqual([BackOfficeEvent.loggedIn, true]);
  });

  // Consents left over from a failed finish belong to the customer who gave them. Both rows end
  // that customer's session, after which the next login must not send them.
  it.each([
    ['a logout', () => backOffice.logout()],
    [
      'a change in another tab',
      async () => {
        sso.isLoginCurrent.mockResolvedValue(false);
        await otherTabs.listen.mock.lastCall?.[0]('customerChanged');
      },
    ],
  ])('leaves no consents to the customer after %s', async (_, change) => {
    await backOffice.initialize(profile);
    sso.hasSavedLogin.mockResolvedValue(true);
    // Fails once only. The autologin at the end succeeds and would send the consents if they were
    // still kept.
    sso.login.mockImplementationOnce(failWith(ErrorType.SSOTokenEndpointNotResponding));
    const consents = new Map([[{name: 'terms', version: '2'}, true]]);
    await expect(backOffice.finishRegistration(consents)).rejects.toBeDefined();
    await change();
    await backOffice.initialize(profile);
    await backOffice.autologin();
    expect(customer.setConsent).not.toHaveBeenCalled();
  });

  // The controller given to `initialize` is aborted while the login is running. The promise still
  // rejects for its caller, but neither `loginError`, `loginRequired` nor `loginDelayed` follows.
  it('is not told once another tab has changed the customer: a newer start has begun', async () => {
    sso.hasSavedLogin.mockResolvedValue(true);
    const start = new AbortController();
    await backOffice.initialize(profile, start);
    events = [];
    sso.login.mockImplementation(async () => {
      start.abort();
      throw new Error(ErrorType.SSONotLoggedIn);
    });
    await expect(backOffice.autologin()).rejects.toMatchObject({type: ErrorType.SSONotLoggedIn});
    expect(eventNames()).toEqual([loginInProgress]);
  });

  // Whether a login is saved cannot be known here, and that counts as a delay, not as a missing
  // login. The error comes through as the same object, without a wrapper.
  it('asks for no password where the store cannot be read', async () => {
    const failure = new TypeError('The disk is away');
    sso.hasSavedLogin.mockRejectedValue(failure);
    sso.login.mockRejectedValue(failure);
    await expect(backOffice.autologin()).rejects.toBe(failure);
    expect(eventNames()).toEqual([loginInProgress, BackOfficeEvent.loginDelayed]);
  });

  // The table above expects just `loginRequired` from an autologin without credentials. With
  // hands-free authentication `loginError` comes first.
  it('is told in full where the device logs in by its serial number', async () => {
    setUp({handsFreeAuthenticationEnabled: true});
    sso.login.mockImplementation(failWith(ErrorType.SSONoCredentials));
    await backOffice.autologin().catch(() => {});
    expect(eventNames()).toEqual([loginInProgress, loginError, loginRequired]);
  });

  it('does not reach the server without network', async () => {
    // An undefined reachability is taken as no network, although the device is connected.
    networkInfo.fetch.mockResolvedValue({isConnected: true, isInternetReachable: undefined});
    await expect(backOffice.login(credentials)).rejects.toMatchObject({type: ErrorType.SSOUnavailableError});
    expect(sso.login).not.toHaveBeenCalled();
    events = [];
    await expect(backOffice.finishRegistration()).rejects.toMatchObject({
      type: ErrorType.SSOUnavailableError,
    });
    // Finishing a registration without network raises nothing, not even `loginInProgress`.
    expect(events).toEqual([]);
  });

  it('keeps the password out of what an error shows', async () => {
    const error = new AccountNotActivatedError('dora', 'raincoat', 'not yet');
    sso.login.mockRejectedValue(error);
    await expect(backOffice.login(credentials)).rejects.toBe(error);
    expect(error.password).toBe('raincoat');
    // Covers the three usual ways into a log: the serialized properties, the text and the stack.
    // Direct access to `password` still works, as the line above shows.
    expect(JSON.stringify(error) + String(error) + error.stack).not.toContain('raincoat');
  });
});

describe('a login', () => {
  it('ends a registration with its consents', async () => {
    const consents = new Map([
      [{name: 'terms', version: '2'}, true],
      [{name: 'offers', version: '1'}, false],
    ]);
    await backOffice.finishRegistration(consents);
    // The profiles have to be refreshed before the first consent is saved.
    expect(customer.refreshProfiles).toHaveBeenCalledBefore(customer.setConsent);
    // The consents go out in the order of the Map, and a refusal is sent just like an agreement.
    expect(customer.setConsent.mock.calls).toEqual([
      ['terms', '2', true],
      ['offers', '1', false],
    ]);
    expect(events).toEqual([[BackOfficeEvent.loginInProgress], [BackOfficeEvent.loggedIn, true]]);
    expect(cookies.setCookie).toHaveBeenCalledWith(CookieName.UserLoggedIn, 'true');
  });

  // An attempt to enter as a guest comes first and fails for want of network. The login with
  // credentials must then not use what was chosen for the guest.
  it('with credentials never goes to the adapter that lets guests in', async () => {
    networkInfo.fetch.mockResolvedValueOnce({isConnected: false});
    await expect(backOffice.loginAnonymously()).rejects.toMatchObject({type: ErrorType.SSOUnavailableError});
    // Runs at the moment the adapters are made: by then the account must already count as not
    // anonymous, or the guest adapter could be chosen.
    createAdapters.mockImplementationOnce(async () => {
      expect(await SSOFactory.isAnonymousAccount()).toBe(false);
    });
    await backOffice.login(credentials);
    expect(createAdapters).toHaveBeenCalledTimes(2);
    expect(createAdapters).toHaveBeenCalledBefore(sso.login);
    await backOffice.login(credentials);
    // A second login with credentials finds suitable adapters and makes no new ones.
    expect(createAdapters).toHaveBeenCalledTimes(2);
  });

  // The sign-on itself succeeds here, yet `loggedIn` must not be raised while a consent is
  // unsaved.
  it('fails when a consent cannot be saved', async () => {
    customer.setConsent.mockRejectedValue(new Error(ErrorType.BOBadResponse));
    const consents = new Map([[{name: 'terms', version: '2'}, true]]);
    await expect(backOffice.finishRegistration(consents)).rejects.toMatchObject({
      type: ErrorType.BOBadResponse,
    });
    expect(eventNames()).not.toContain(BackOfficeEvent.loggedIn);
  });

  // The incomplete event takes the place of `loggedIn`; listeners get one or the other.
  it('into an incomplete account leads on to the registration', async () => {
    sso.isRegistrationCompleted.mockReturnValue(false);
    await backOffice.login(credentials);
    expect(eventNames()).toEqual([
      BackOfficeEvent.loginInProgress,
      BackOfficeEvent.loggedInRegistrationIncomplete,
    ]);
    expect(backOffice.isLoggedIntoAnIncompleteAccount()).toBe(true);
  });
});

describe('the back office', () => {
  const selectable = (...codes: string[]) => codes.map(code => ({code, name: code}));

  // A row lists the saved code, those on offer, the given code and the expected one; the default
  // is B throughout. In the second row Old is saved but only Test is on offer, so the given Prod
  // is used, though it is not on offer either.
  it.each([
    ['the saved one', 'Test', selectable('Prod', 'Test'), 'Prod', 'Test'],
    ['the given one when the saved one is not on offer', 'Old', selectable('Test'), 'Prod', 'Prod'],
    ['the default when none is given', null, selectable('A', 'B'), '', 'B'],
    ['the first when the default is not on offer', null, selectable('A'), '', 'A'],
  ])('is %s', async (_case, saved, selectableBackOffices, given, chosen) => {
    setUp({selectableBackOffices, defaultBO: 'B'});
    if (saved) await backOffice.saveBackOffice(saved);
    await backOffice.initialize({Profile: 'kavrintv', BackOffice: given});
    expect(configuration.setBackOffice).toHaveBeenCalledWith(chosen);
    // Whatever was chosen is also saved, so the next start finds it.
    expect(await backOffice.getSavedBackOffice()).toBe(chosen);
    expect(eventNames()).toEqual([
      BackOfficeEvent.zvffProfileSet,
      BackOfficeEvent.backOfficeChange,
      BackOfficeEvent.backOfficeConfigInitialized,
      BackOfficeEvent.backOfficeChanged,
    ]);
  });

  describe('of the address', () => {
    const selectableBackOffices = selectable('Prod', 'Test', 'Staging');
    beforeEach(() => {
      environment.values[KnownVarsValues.BOCode] = 'Staging';
      // Imitates the effect of a successful change, so that `backOfficeCode` shows which one is
      // active. `installed` is looked up when the mock runs, which lets a test call `setUp`
      // afterwards.
      configuration.setBackOffice.mockImplementation(async (code: string) => {
        installed.backOfficeCode = code;
      });
    });
    afterEach(() => {
      // The values are shared with the other tests, which expect no code in the address.
      delete environment.values[KnownVarsValues.BOCode];
    });

    it('holds for the visit', async () => {
      setUp({selectableBackOffices});
      await backOffice.saveBackOffice('Test');
      await backOffice.initialize(profile);
      expect(installed.backOfficeCode).toBe('Staging');
      // Taken away before the read, so that the address cannot be the source of the answer.
      delete environment.values[KnownVarsValues.BOCode];
      expect(await backOffice.getSavedBackOffice()).toBe('Test');
    });

    // Staging is active through the address alone until the login; the login then saves it over
    // the earlier Test.
    it('stays with the login that is made there', async () => {
      setUp({selectableBackOffices});
      await backOffice.saveBackOffice('Test');
      await backOffice.initialize(profile);
      await backOffice.login(credentials);
      delete environment.values[KnownVarsValues.BOCode];
      expect(await backOffice.getSavedBackOffice()).toBe('Staging');
    });

    // The address value is not removed by the test, yet the choice made with the logout wins over
    // it.
    it('gives way to the choice of the user', async () => {
      setUp({selectableBackOffices, enabledBOSelection: true});
      await backOffice.initialize(profile);
      await backOffice.logoutAndSaveBackOffice('Test');
      expect(await backOffice.getBackOffice(profile)).toBe('Test');
    });

    // Staging is missing from the offer, so the address is passed over and the saved Test is used.
    it('counts only when it is on offer', async () => {
      setUp({selectableBackOffices: selectable('Prod', 'Test')});
      await backOffice.saveBackOffice('Test');
      await backOffice.initialize(profile);
      expect(installed.backOfficeCode).toBe('Test');
      expect(await backOffice.getBackOffice(profile)).toBe('Test');
    });
  });

  it('must be known', async () => {
    await expect(backOffice.initialize({...profile, BackOffice: ''})).rejects.toMatchObject({
      type: ErrorType.UnknownBackOffice,
    });
  });

  // A row holds the error type, whether `remoteZvfdError` is raised, and what is saved afterwards.
  // The two outcomes are independent: a timeout raises no remote error and keeps Test, while a
  // failed validation raises one and drops the saved code.
  it.each([
    [ErrorType.NetworkNoConnection, true, 'Test'],
    [ErrorType.RemoteZvfdUnknownError, true, 'Test'],
    [ErrorType.HttpTimeout, false, 'Test'],
    [ErrorType.RemoteZvfdValidationFailed, true, null],
    [ErrorType.ImproperConfiguration, false, null],
  ])('that fails with %s', async (type, isRemoteError, savedAfterwards) => {
    await backOffice.saveBackOffice('Test');
    configuration.setBackOffice.mockImplementation(failWith(type));
    await expect(backOffice.setBackOffice('Test')).rejects.toMatchObject({type});
    expect(eventNames()).toEqual([
      BackOfficeEvent.backOfficeChange,
      BackOfficeEvent.backOfficeChangeFailed,
      ...(isRemoteError ? [BackOfficeEvent.remoteZvfdError] : []),
    ]);
    expect(await backOffice.getSavedBackOffice()).toBe(savedAfterwards);
  });

  it('of a session that is over leaves the adapters to the next one', async () => {
    const configured = createVoidPromise();
    configuration.setBackOffice.mockReturnValue(configured.promise);
    // The check is attached now but awaited later, because `initialize` cannot settle before
    // `configured` is resolved. Awaiting it here would block the test.
    const overtaken = expect(backOffice.initialize(profile)).rejects.toMatchObject({
      type: ErrorType.OperationCanceled,
    });
    // Ends the session while `initialize` is still waiting. When it wakes up it must reject
    // instead of making adapters that the next session would have to share.
    await backOffice.uninitialize();
    configured.resolve();
    await overtaken;
    expect(createAdapters).not.toHaveBeenCalled();
  });

  it('and the sign-on are listened to', async () => {
    await backOffice.initialize(profile);
    const error = new Error(ErrorType.HttpTimeout, 'slow');
    const refusal = new Error(ErrorType.SSORefreshTokenExpired);
    events = [];
    // Only the sign-on ends a login, whoever else takes no token.
    for (const verdict of [new Error(ErrorType.BOInvalidAuthentication), undefined, refusal])
      bo.notify(BOEvent.BOUnauthorized, verdict);
    bo.notify(BOEvent.BOUnavailable, error);
    sso.notify(SSOEvent.SSOTokenRenewed, {forced: false});
    // A forced renewal raises `loginSessionRenewed` in addition to `tokenRenewed`; an ordinary one
    // raises just the latter.
    sso.notify(SSOEvent.SSOTokenRenewed, {forced: true});
    sso.isLoggedIn.mockReturnValue(false);
    // The same refusal that caused the prompt above has no effect once nobody is logged in, so the
    // list below contains one prompt.
    bo.notify(BOEvent.BOUnauthorized, refusal);
    expect(events).toEqual([
      [BackOfficeEvent.showLogoutPrompt, refusal],
      [
        BackOfficeEvent.backOfficeUnavailable,
        expect.objectContaining({type: ErrorType.BOUnavailableError, message: 'slow'}),
      ],
      [BackOfficeEvent.tokenRenewed],
      [BackOfficeEvent.tokenRenewed],
      [BackOfficeEvent.loginSessionRenewed],
    ]);
  });

  it('gives up a request that waits for the user while nothing can ask him', async () => {
    await backOffice.initialize(profile);
    const giveUp = vi.fn();
    // Removes the recording listeners too, so there is nobody left to answer. The request must
    // then be rejected, since otherwise it would wait without end.
    backOffice.clear();
    bo.notify(
      BOEvent.BOUserActionRequired,
      new BOUserActionRequiredPayload(ErrorType.HttpTimeout, vi.fn(), giveUp),
    );
    expect(giveUp).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({type: ErrorType.HttpTimeout}));
  });

  it('asks the sign-on itself for as long as the user is asked', async () => {
    // Switched on before `initialize` and before a request is raised, so that the timers of the
    // polling are under the test's control.
    vi.useFakeTimers();
    await backOffice.initialize(profile);
    // Returns both the payload that the adapter sent and the one that reached the listener.
    // Answering the second must settle the first.
    const ask = () => {
      const request = new BOUserActionRequiredPayload(ErrorType.HttpTimeout, vi.fn(), vi.fn());
      bo.notify(BOEvent.BOUserActionRequired, request);
      return {request, asked: events.at(-1)?.[1] as BOUserActionRequiredPayload};
    };
    sso.getToken.mockImplementation(failWith(ErrorType.SSOUnavailableError));
    // This request is left unanswered, which keeps the polling going. Failed attempts must neither
    // end it nor raise `tokenRenewed`.
    ask();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(eventNames()).not.toContain(BackOfficeEvent.tokenRenewed);
    sso.getToken.mockResolvedValue('token');
    await vi.advanceTimersByTimeAsync(32_000);
    expect(eventNames()).toContain(BackOfficeEvent.tokenRenewed);

    // Forgets the calls but keeps the answer, so the check at the end counts from the second
    // request on.
    sso.getToken.mockClear();
    const {request, asked} = ask();
    asked.resolve();
    expect(request.resolve).toHaveBeenCalledOnce();
    // After the user's answer a whole minute passes without a token request: the polling ended
    // with the question.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(sso.getToken).not.toHaveBeenCalled();
    vi.useRealTimers();
  });
});

describe('a logout', () => {
  const provide = (key: string, value: string) => ({getCrossLoginData: async () => [{key, value}]});

  // Fills both the secure and the volatile storage, then looks at what is left. Data of a
  // registered provider is carried over, that of an unregistered one is not, and Test survives
  // because the selection of a back office is enabled.
  it('leaves only what the providers keep, and the chosen back office', async () => {
    setUp({enabledBOSelection: true});
    await backOffice.saveBackOffice('Test');
    await asyncStorage.setSecureItem('secret', 'of the customer');
    await asyncStorage.setVolatileItem('bookmark', 'of the customer');
    backOffice.registerCrossLoginDataProvider(provide('kept', 'value'));
    const gone = provide('unregistered', 'value');
    backOffice.registerCrossLoginDataProvider(gone);
    backOffice.unregisterCrossLoginDataProvider(gone);
    // The last call before the logout fails on purpose; the logout has to continue regardless.
    const lastReport = vi.fn().mockRejectedValue(new Error(ErrorType.HttpTimeout));
    backOffice.setToAsyncCallBeforeLogout(lastReport);

    const reason = new Error(ErrorType.SSOUnauthorized);
    await backOffice.logout({reason});
    // The saved login goes first, so that a slow last report cannot leave it in the store. The
    // sign-on is told after the report.
    expect(sso.forgetSavedLogin).toHaveBeenCalledBefore(lastReport);
    expect(lastReport).toHaveBeenCalledBefore(sso.logout);
    expect(events).toEqual([[BackOfficeEvent.logoutInProgress], [BackOfficeEvent.loggedOut, reason]]);
    expect(cookies.clearCookie).toHaveBeenCalledWith(CookieName.UserLoggedIn);
    const read = (key: string) => asyncStorage.getSecureItem(key);
    expect(await Promise.all(['secret', 'unregistered', 'kept'].map(read))).toEqual([null, null, 'value']);
    expect(await asyncStorage.getVolatileItem('bookmark')).toBeNull();
    expect(await backOffice.getSavedBackOffice()).toBe('Test');
  });

  it('spares who has signed in in another tab meanwhile', async () => {
    // Writes a login in the middle of the logout, as another tab would. The clearing that follows
    // must not take it.
    const signIn = () => asyncStorage.setSecureItem(LoginInfoKey.Ostreva, 'of the next customer');
    backOffice.setToAsyncCallBeforeLogout(signIn);
    await backOffice.logout();
    expect(await asyncStorage.getSecureItem(LoginInfoKey.Ostreva)).toBe('of the next customer');
  });

  // The caller learns of the failure, but `loggedOut` is raised all the same, so that listeners
  // are not left with a logout in progress.
  it('leads to a new start also when it fails', async () => {
    sso.forgetSavedLogin.mockRejectedValueOnce(new Error(ErrorType.UnknownError));
    await expect(backOffice.logout()).rejects.toMatchObject({type: ErrorType.UnknownError});
    expect(eventNames()).toEqual([BackOfficeEvent.logoutInProgress, BackOfficeEvent.loggedOut]);
  });

  // The second call joins the running logout, even though it asks for a forced one.
  it('asked for twice runs once', async () => {
    await Promise.all([backOffice.logout(), backOffice.logout({force: true})]);
    expect(eventNames()).toEqual([BackOfficeEvent.logoutInProgress, BackOfficeEvent.loggedOut]);
  });

  it('for another back office leaves the choice behind, at every moment', async () => {
    setUp({enabledBOSelection: true});
    await backOffice.saveBackOffice('Prod');
    // A Set keeps equal values once, so any number of removals adds a single Test. If Prod or null
    // could be read at any of them, it would show up as an extra entry.
    const seen = new Set<string | null>();
    otherTabs.tell.mockImplementation(() => seen.add('told'));
    // Taken before the spy is installed, so that the wrapper calls the real function and not
    // itself.
    const {removeItem} = asyncStorage.secure;
    vi.spyOn(asyncStorage.secure, 'removeItem').mockImplementation(async key => {
      await removeItem.call(asyncStorage.secure, key);
      seen.add(await backOffice.getSavedBackOffice());
    });
    // Gives the logout something to remove, so that the wrapper above gets to run.
    await asyncStorage.setSecureItem('secret', 'of the customer');
    await backOffice.logoutAndSaveBackOffice('Test');
    // The order also counts: the other tabs were told before the first removal. The last Test is a
    // read after the logout has finished.
    expect([...seen, await backOffice.getSavedBackOffice()]).toEqual(['told', 'Test', 'Test']);
    vi.restoreAllMocks();
  });

  // A failing provider loses at most its own data; the customer's data must still be cleared and
  // the logout resolve.
  it('is none the less one when a provider fails', async () => {
    await asyncStorage.setSecureItem('secret', 'of the customer');
    backOffice.registerCrossLoginDataProvider({getCrossLoginData: failWith(ErrorType.UnknownError)});
    await backOffice.logout();
    expect(await asyncStorage.getSecureItem('secret')).toBeNull();
  });

  // The refusal comes before `logoutInProgress`, so listeners see nothing of it, and the original
  // reason is kept as the cause. With `force` the same setting no longer stops the logout.
  it('is refused where the device itself logs in, unless forced', async () => {
    setUp({isLogoutEnabled: false});
    const reason = new Error(ErrorType.SSOUnauthorized);
    await expect(backOffice.logout({reason})).rejects.toMatchObject({
      type: ErrorType.SSOLogoutNotSupported,
      cause: reason,
    });
    expect(events).toEqual([]);
    await backOffice.logout({force: true});
    expect(eventNames()).toContain(BackOfficeEvent.loggedOut);
  });
});

describe('the other tabs of the browser', () => {
  // Passes a message to the handler registered last, which belongs to the current `BackOffice`.
  const hear = (message: string) => otherTabs.listen.mock.lastCall?.[0](message);

  it('are told of each new customer once he is in, and of each sign-out before all that may take time', async () => {
    await backOffice.autologin();
    sso.isRegistrationCompleted.mockReturnValue(false);
    await backOffice.registerLogin(credentials);
    // Neither an autologin nor a login into an incomplete account is announced. Finishing the
    // registration makes it the first message, the login the second and the logout the third.
    expect(otherTabs.tell).not.toHaveBeenCalled();
    sso.isRegistrationCompleted.mockReturnValue(true);
    await backOffice.finishRegistration();
    expect(otherTabs.tell).toHaveBeenCalledTimes(1);
    // Checked inside the sign-on: the count is still one, so the message for this login goes out
    // after it has succeeded.
    sso.login.mockImplementation(async () => expect(otherTabs.tell).toHaveBeenCalledTimes(1));
    await backOffice.login(credentials);
    expect(otherTabs.tell).toHaveBeenCalledTimes(2);

    const farewell = vi.fn(async () => {});
    backOffice.setToAsyncCallBeforeLogout(farewell);
    // Checked at the moment of telling: the saved login is already forgotten, so a tab that looks
    // at the store finds it gone, and the possibly slow farewell has not begun.
    otherTabs.tell.mockImplementation(() => {
      expect(sso.forgetSavedLogin).toHaveBeenCalledOnce();
      expect(farewell).not.toHaveBeenCalled();
    });
    await backOffice.logout();
    expect(otherTabs.tell).toHaveBeenCalledTimes(3);
  });

  // The message is merely a hint; the store and the state of the account decide. A login that is
  // no longer current or an incomplete registration raises the event, and if both are in order
  // nothing happens.
  it.each([
    {isCurrent: false, isComplete: true, heard: [BackOfficeEvent.customerChangedElsewhere]},
    {isCurrent: true, isComplete: false, heard: [BackOfficeEvent.customerChangedElsewhere]},
    {isCurrent: true, isComplete: true, heard: []},
  ])('make this one look at the store, no more: %o', async ({isCurrent, isComplete, heard}) => {
    await backOffice.initialize(profile);
    await backOffice.login(credentials);
    // Takes the text that the class itself has sent, so the test need not know it.
    const [[message]] = otherTabs.tell.mock.calls as [[string]];
    sso.isLoginCurrent.mockResolvedValue(isCurrent);
    sso.isRegistrationCompleted.mockReturnValue(isComplete);
    events = [];
    await hear('something else');
    await hear(message);
    // Hearing the same message again must not raise the event a second time.
    await hear(message);
    expect(eventNames()).toEqual(heard);
    await backOffice.uninitialize();
    // Ending this session must not sign out of the sign-on, since another tab may be using it.
    expect(sso.logout).not.toHaveBeenCalled();
  });
});

describe('a renewal of the session', () => {
  // The caller gets `renewed: false` instead of a rejection in all four cases. A refusal by the
  // sign-on also prompts for a logout, while an outage or a timeout stays silent because the
  // session may still be good.
  it.each([
    [ErrorType.SSOUnauthorized, [BackOfficeEvent.showLogoutPrompt]],
    [ErrorType.SSORefreshTokenUnauthorized, [BackOfficeEvent.showLogoutPrompt]],
    [ErrorType.SSOUnavailableError, []],
    [ErrorType.SSOTimeout, []],
  ])('that fails with %s resolves all the same', async (type, expected) => {
    sso.renewToken.mockImplementation(failWith(type));
    expect(await backOffice.relogin()).toEqual({renewed: false});
    expect(eventNames()).toEqual(expected);
  });

  it('needs a session', async () => {
    sso.renewToken.mockResolvedValue({renewed: true});
    expect(await backOffice.relogin()).toEqual({renewed: true});
    // `renewToken` would still report success, so the false result comes from the missing session.
    sso.isLoggedIn.mockReturnValue(false);
    expect(await backOffice.relogin()).toEqual({renewed: false});
    expect(events).toEqual([]);
  });
});
