/*
 * Drives the application's state machine with a fake middleware and reads the outcome from its
 * store. `startMachine` takes a callback that prepares the fake before the start; the tests then
 * send events through `notify` or call the machine's parts. They either await `settle` or advance
 * fake timers, which shows repeats and time limits without real waiting. A promise from
 * `createPromise` holds a request open until the test resolves it, so that something else can
 * overtake it.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {AppState} from '@/components/app/AppState';
import {createPromise, delay} from '@/foundation/core/async';
import {AccountNotActivatedError, Error, ErrorType} from '@/foundation/core/errors';
import {ConsentType} from '@/foundation/domain';
import {i18n} from '@/i18n';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import type {Menu} from '@/mw/cms/model/Menu';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {MWEvent} from '@/mw/MWEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {menuOf, startMachine} from './testing/startMachine';

/**
 * Hoisted for the factory below. It changes no language, but keeps its calls for counting and lets
 * a test hold one open.
 */
const changeLanguage = vi.hoisted(() => vi.fn(async (_change: {to?: string}) => {}));
vi.mock('@/i18n/language', () => ({initializeLanguage: async () => {}, changeLanguage}));
vi.mock('@/mw/reporting/reportingManagers', () => ({reportingManagers: () => null}));

const failure = new Error(ErrorType.HttpTimeout);

afterEach(() => {
  // Many tests turn fake timers on and leave them so; the next test would inherit them.
  vi.useRealTimers();
  changeLanguage.mockClear();
});

describe('the start', () => {
  // A plain timeout is shown as a failed initialisation, whereas an unsupported device keeps its
  // own type. Neither start gets as far as the login.
  it.each([
    [ErrorType.HttpTimeout, AppState.AppError, ErrorType.InitializationFailed],
    [ErrorType.DeviceNotSupported, AppState.AppError, ErrorType.DeviceNotSupported],
  ])('that fails with type %s ends in %s', async (type, state, shown) => {
    const {mw, settle} = await startMachine(({initialize}) => initialize.mockRejectedValue(new Error(type)));
    const values = await settle();
    expect([values.state, values.appError?.type]).toEqual([state, shown]);
    expect(mw.bo.autologin).not.toHaveBeenCalled();
  });

  it('that a refused question has ended begins anew by itself, until one succeeds', async () => {
    vi.useFakeTimers();
    const refusal = new Error(ErrorType.BOServerError);
    const starting = startMachine(fake => {
      // The login resolves here in spite of the refusal, so the machine hears of it through the
      // event alone.
      fake.bo.autologin.mockImplementation(async () => fake.notify(MWEvent.initializationFailed, refusal));
    });
    // With fake timers on, the start can't be awaited directly: time has to be advanced first, and
    // the promise is awaited after that.
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw, becomeInitialized} = await starting;
    expect(app.store.values).toMatchObject({
      state: AppState.AppError,
      appError: {type: ErrorType.InitializationFailed},
      isStuck: false,
    });
    await vi.advanceTimersByTimeAsync(60_000);
    expect(app.store.values.isStuck).toBe(true);
    const attempts = mw.bo.autologin.mock.calls.length;
    // Five to eight attempts within a minute, the first included: it repeats, but with pauses
    // between.
    expect(attempts).toBeGreaterThan(4);
    expect(attempts).toBeLessThan(9);
    mw.bo.autologin.mockResolvedValue();
    await vi.advanceTimersByTimeAsync(32_000);
    // Not awaited, as the timers have to go on while it runs.
    void becomeInitialized();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(app.store.values.state).toBe(AppState.Ready);
    // Exactly one more attempt: the one that succeeds ends the repeats.
    expect(mw.bo.autologin).toHaveBeenCalledTimes(attempts + 1);
  });

  it.each([
    [ErrorType.HttpForbidden, true],
    [ErrorType.UnknownError, true],
    [ErrorType.RemoteZvfdNotFound, false],
  ])('that the configuration has ended with type %s begins anew by itself: %s', async (type, isRepeated) => {
    vi.useFakeTimers();
    const starting = startMachine(fake => {
      // Just the first initialisation fails. The event comes before the throw and decides what is
      // shown: the error keeps its type, whereas a timeout that is merely thrown, as in the first
      // test, becomes `InitializationFailed`.
      fake.initialize.mockImplementationOnce(async () => {
        const refusal = new Error(type);
        fake.bo.notify(BackOfficeEvent.remoteZvfdError, refusal);
        throw refusal;
      });
    });
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    expect(app.store.values).toMatchObject({state: AppState.AppError, appError: {type}});
    await vi.advanceTimersByTimeAsync(3000);
    // The failed start ended before the login, so a single call belongs to the second attempt.
    expect(mw.bo.autologin).toHaveBeenCalledTimes(isRepeated ? 1 : 0);
  });

  it('is not tried again once the application has been closed', async () => {
    vi.useFakeTimers();
    const starting = startMachine();
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    // This failure would lead to a new attempt, which `stop` has to call off. The mock is cleared
    // afterwards so that just the calls after the stop count.
    app.fail(failure);
    app.stop();
    mw.initialize.mockClear();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(mw.initialize).not.toHaveBeenCalled();
  });

  it('runs once when it is asked for twice', async () => {
    const {app, mw, settle} = await startMachine();
    app.reinitialize();
    app.reinitialize();
    await settle();
    // One login from the first start and one for both requests together.
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
  });

  it('leaves the modules to a newer one', async () => {
    const {app, mw, settle} = await startMachine();
    const styling = createPromise<undefined>();
    // The next request for the styling hangs, so a start that waits for it can be overtaken.
    mw.cms.getStyling.mockReturnValueOnce(styling.promise);
    mw.bo.notify(BackOfficeEvent.loggedOut);
    mw.bo.notify(BackOfficeEvent.customerChangedElsewhere);
    await settle();
    // The styling is still open, yet a second login has been made: the newest start doesn't wait
    // for it.
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
    styling.resolve(undefined);
    expect(await settle()).toMatchObject({state: AppState.Loading});
    // Two events asked for a new start, but the modules are taken down once.
    expect(mw.uninitialize).toHaveBeenCalledOnce();
    // The second event was no logout, yet the start that it caused still counts as following one.
    expect(app.store.start.isAfterLogout).toBe(true);
  });

  // A disclaimer alone holds nobody up; a mandatory consent beside it does. The menu is loaded in
  // both cases.
  it.each([
    [[ConsentType.Disclaimer], AppState.Ready],
    [[ConsentType.Disclaimer, ConsentType.Mandatory], AppState.Consents],
  ])('with new consents %o ends in %s', async (types, state) => {
    const {mw, becomeInitialized} = await startMachine();
    mw.customer.getNewConsents.mockResolvedValue(types.map(type => ({type})));
    expect(await becomeInitialized()).toMatchObject({state, mainMenu: {slug: 'main'}});
  });

  it('shows an error where the first menu does not come', async () => {
    const {becomeInitialized} = await startMachine(({cms}) => cms.getMainMenu.mockRejectedValue(failure));
    expect(await becomeInitialized()).toMatchObject({state: AppState.AppError});
  });

  it('shows Home before consents that take long, then asks for them as soon as nobody watches', async () => {
    const consents = createPromise<{type: string}[]>();
    const {app, mw, becomeInitialized} = await startMachine();
    mw.customer.getNewConsents.mockReturnValue(consents.promise);
    // Switched on after `startMachine` has been awaited in real time; from here the test decides
    // when a wait runs out.
    vi.useFakeTimers();
    void becomeInitialized();
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Ready});
    const {players, customer} = mw;
    // A full-screen view counts as watching, so the consents that arrive now are held back.
    players.main.wish = {viewId: PlayerViews.Fullscreen};
    consents.resolve([{type: ConsentType.Mandatory}]);
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Ready});
    // Neither another language spares him the question nor a small player that never stops.
    customer.notify(CustomerEvent.UILanguageChanged, {to: 'de'});
    // The floating player doesn't count as watching, so the question that was held back is asked
    // although playback goes on.
    players.main.wish = {viewId: PlayerViews.Floater};
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Consents});
  });

  it('never asks another profile for consents that came late', async () => {
    const consents = createPromise<{type: string}[]>();
    const {app, mw, becomeInitialized} = await startMachine();
    // Just the first question hangs. It was asked for the profile that is left in the meantime, so
    // its mandatory consent must not reach the next one.
    mw.customer.getNewConsents.mockReturnValueOnce(consents.promise);
    vi.useFakeTimers();
    void becomeInitialized();
    await vi.advanceTimersByTimeAsync(5000);
    mw.customer.notify(CustomerEvent.ProfileChangeStarted);
    consents.resolve([{type: ConsentType.Mandatory}]);
    await vi.advanceTimersByTimeAsync(5000);
    mw.customer.notify(CustomerEvent.ProfileChangeFinished, {from: {}, to: {}});
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Ready});
  });

  it('keeps the menu that a later request has brought while the first one hangs', async () => {
    const {app, mw, becomeInitialized} = await startMachine();
    // This promise is never resolved. The new styling makes the machine ask a second time, and
    // that menu has to stay when the wait for the first one runs out.
    mw.cms.getMainMenu.mockReturnValueOnce(createPromise<Menu>().promise);
    vi.useFakeTimers();
    void becomeInitialized();
    await vi.advanceTimersByTimeAsync(1000);
    mw.cms.notify(CMSEvent.newStylingApplied);
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'main'}});
  });

  it('asks again for a menu that another stands in for, and never puts that in its place', async () => {
    const {app, mw, becomeInitialized} = await startMachine();
    // The mark tells the machine that this menu merely fills in. It is shown at once, so the
    // application is usable, and the proper one is requested again within three seconds.
    const standIn = Object.assign(menuOf('built-in'), {isStandIn: true});
    vi.useFakeTimers();
    mw.cms.getMainMenu.mockResolvedValueOnce(standIn);
    void becomeInitialized();
    await vi.advanceTimersByTimeAsync(10);
    expect(app.store.values).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'built-in'}});
    await vi.advanceTimersByTimeAsync(3000);
    expect(app.store.values).toMatchObject({mainMenu: {slug: 'main'}});

    mw.cms.getMainMenu.mockResolvedValue(standIn);
    await app.entrance.refreshMenu();
    expect(app.store.values).toMatchObject({mainMenu: {slug: 'main'}});
    app.stop();
    expect(vi.getTimerCount()).toBe(0);
  });

  it('drops a menu that a logout has overtaken, and shows its reason', async () => {
    const menu = createPromise<Menu>();
    const {mw, settle, becomeInitialized} = await startMachine(({cms}) =>
      cms.getMainMenu.mockReturnValue(menu.promise),
    );
    await becomeInitialized();
    // The logout arrives while the menu is still being requested. When that request ends it
    // belongs to a session that is over, so no menu may be set and the reason of the logout stays.
    mw.bo.notify(BackOfficeEvent.loggedOut, failure);
    await settle();
    menu.resolve(menuOf('late'));
    expect(await settle()).toMatchObject({state: AppState.Loading, mainMenu: undefined, authError: failure});
  });
});

describe('the login', () => {
  it('is tried once as a guest where the login screen is off', async () => {
    const {mw, settle} = await startMachine(
      ({configuration}) => (configuration.isLoginScreenEnabled = false),
    );
    // The attempt itself asks for a login again before it fails. If that led to another guest
    // login, the two would call each other without end; the form is shown instead.
    mw.bo.loginAnonymously.mockImplementation(async () => {
      mw.bo.notify(BackOfficeEvent.loginInProgress);
      mw.bo.notify(BackOfficeEvent.loginRequired);
      throw failure;
    });
    mw.bo.notify(BackOfficeEvent.loginRequired);
    expect(await settle()).toMatchObject({state: AppState.LoginScreen});
    expect(mw.bo.loginAnonymously).toHaveBeenCalledOnce();
  });

  it('makes no guest of an incomplete account', async () => {
    const {app, mw, settle} = await startMachine(
      ({configuration}) => (configuration.isLoginScreenEnabled = false),
    );
    // The login screen is off here too, but an incomplete account gets the form all the same.
    mw.bo.isLoggedIntoAnIncompleteAccount.mockReturnValue(true);
    app.login.showLoginScreen();
    expect(await settle()).toMatchObject({state: AppState.LoginScreen});
  });

  // A refusal keeps the username and drops the password. If the service was unavailable both stay,
  // so the same login can be sent again.
  it.each([
    [ErrorType.SSOUnauthorized, {username: 'u'}],
    [ErrorType.SSOUnavailableError, {username: 'u', password: 'p'}],
  ])('that fails with type %s leaves %o for the form', async (type, kept) => {
    const {app} = await startMachine(({bo}) => bo.login.mockRejectedValue(new Error(type)));
    await app.login.onLoginPressed({username: 'u', password: 'p'});
    expect(app.store.values.volatileCredentials).toEqual(kept);
  });

  it('waits for the activation of an account, and gives up at the second refusal', async () => {
    const {app, mw} = await startMachine();
    const refuse = () => mw.bo.notify(BackOfficeEvent.loginError, new AccountNotActivatedError('u', 'p'));
    // The first refusal keeps the credentials, password included, for another attempt. The second
    // finds them waiting, clears them and leads back to the form.
    refuse();
    expect(app.store.values).toMatchObject({
      state: AppState.AppError,
      inactiveAccountCredentials: {password: 'p'},
    });
    refuse();
    expect(app.store.values).toMatchObject({
      state: AppState.LoginScreen,
      inactiveAccountCredentials: undefined,
    });
  });

  it('starts anew after a second login on the same modules', async () => {
    const {mw, settle} = await startMachine();
    // The first event belongs to the start under way and leaves the modules alone. A second one
    // finds modules already used by a login, so everything starts again.
    mw.bo.notify(BackOfficeEvent.loggedIn);
    expect(mw.uninitialize).not.toHaveBeenCalled();
    mw.bo.notify(BackOfficeEvent.loggedIn);
    await settle();
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
  });

  it('is tried again by itself, with growing pauses, while the servers are away', async () => {
    vi.useFakeTimers();
    const starting = startMachine(({bo}) => {
      // An attempt fails in two ways at once, by an event and by a rejection.
      bo.autologin.mockImplementation(async () => {
        bo.notify(BackOfficeEvent.loginDelayed, failure);
        throw failure;
      });
    });
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    expect(app.store.values).toMatchObject({state: AppState.AppError, appError: failure});
    await vi.advanceTimersByTimeAsync(120_000);
    // Six to eleven attempts in two minutes, the first included. A short pause that didn't grow
    // would give many more.
    expect(mw.bo.autologin.mock.calls.length).toBeGreaterThan(5);
    expect(mw.bo.autologin.mock.calls.length).toBeLessThan(12);
    mw.bo.autologin.mockImplementation(async () => mw.bo.notify(BackOfficeEvent.loggedIn));
    await vi.advanceTimersByTimeAsync(32_000);
    // Taken after the login has succeeded; two further minutes must not add to it.
    const calls = mw.bo.autologin.mock.calls.length;
    expect(app.store.values).toMatchObject({state: AppState.Loading, appError: undefined, isSignedIn: true});
    await vi.advanceTimersByTimeAsync(120_000);
    expect(mw.bo.autologin).toHaveBeenCalledTimes(calls);
  });

  it('starts anew at once when another tab has changed the customer', async () => {
    const {app, mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    mw.bo.notify(BackOfficeEvent.customerChangedElsewhere);
    // Read without waiting: the old customer's menu is gone as soon as the event has been sent,
    // before the modules have been restarted.
    expect(app.store.values).toMatchObject({state: AppState.Loading, mainMenu: undefined});
    await settle();
    expect(mw.uninitialize).toHaveBeenCalledOnce();
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
    // The profile used last is not forgotten here, although the customer is loaded anew.
    expect(mw.customer.clearLastUsedProfile).not.toHaveBeenCalled();
  });

  it('leaves a forced one to the start that follows the logout', async () => {
    const {app, mw, settle} = await startMachine();
    // The logout sends its own event, and that event begins a new start. Two logins in all, the
    // first start's and this one's, show that the forced relogin adds none.
    mw.bo.logout.mockImplementation(async () => mw.bo.notify(BackOfficeEvent.loggedOut));
    app.login.forceRelogin();
    await settle();
    expect(mw.bo.logout).toHaveBeenCalledWith({force: true});
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
  });
});

describe('an account or a device that is not registered', () => {
  it('is tried again where nobody can sign out', async () => {
    vi.useFakeTimers();
    const starting = startMachine(({bo}) =>
      bo.logout.mockRejectedValue(new Error(ErrorType.SSOLogoutNotSupported)),
    );
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    // The session can't be ended, since the logout is refused as unsupported. The error is shown
    // instead, and the login is repeated within three seconds.
    mw.notify(MWEvent.registrationInitialized);
    await vi.advanceTimersByTimeAsync(10);
    expect(app.store.values).toMatchObject({
      state: AppState.AppError,
      appError: {type: ErrorType.AccountNotActivated},
    });
    await vi.advanceTimersByTimeAsync(3000);
    expect(mw.bo.autologin).toHaveBeenCalledTimes(2);
  });

  it.each([
    [ErrorType.SSODeviceNotRegisteredOrAlreadyActivated, 1],
    [ErrorType.SSORefreshTokenUnauthorized, 0],
  ])('that the sign-on refuses with type %s signs in again by itself: %i', async (type, attempts) => {
    vi.useFakeTimers();
    const starting = startMachine();
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    // The start has already signed in once; cleared so that just the attempts after the prompt
    // count.
    mw.bo.autologin.mockClear();
    mw.bo.notify(BackOfficeEvent.showLogoutPrompt, new Error(type));
    expect(app.store.values).toMatchObject({state: AppState.AppError, appError: {type}});
    await vi.advanceTimersByTimeAsync(3000);
    expect(mw.bo.autologin).toHaveBeenCalledTimes(attempts);
  });

  it('is registered by itself once the server takes it, unless the viewer has left', async () => {
    vi.useFakeTimers();
    const starting = startMachine(({customer}) =>
      customer.registerDevice.mockImplementation(async () => {
        // The current call is already in the list, so the fourth one succeeds. The test makes the
        // first, which leaves two refused repeats and the successful one to the machine.
        if (customer.registerDevice.mock.calls.length > 3)
          return customer.notify(CustomerEvent.DeviceRegistered);
        customer.notify(CustomerEvent.FailedToRegisterNewDevice);
        throw failure;
      }),
    );
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    const {registerDevice} = mw.customer;
    // The rejection goes to the caller, which is the test; the machine learns of the refusal
    // through the event.
    registerDevice().catch(() => {});
    expect(app.store.values).toMatchObject({appError: {type: ErrorType.FailedToRegisterNewDevice}});
    await vi.advanceTimersByTimeAsync(60_000);
    expect(registerDevice).toHaveBeenCalledTimes(4);
    expect(app.store.values).toMatchObject({state: AppState.Loading, appError: undefined});

    // This refusal would lead to another attempt, and the logout has to call it off: the count
    // stays at four for a whole minute.
    mw.customer.notify(CustomerEvent.FailedToRegisterNewDevice);
    app.login.logout();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(registerDevice).toHaveBeenCalledTimes(4);
  });

  it('is told once, however many requests are refused', async () => {
    const {app, mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    mw.customer.notify(CustomerEvent.DeviceUnregistered);
    // The second round sends `DeviceUnregistered` after `TooManyDevices`, which must not change
    // what is shown either.
    for (const event of [CustomerEvent.DeviceUnregistered, CustomerEvent.TooManyDevices] as const) {
      mw.customer.notify(event);
      const {values} = app.store;
      mw.customer.notify(CustomerEvent.DeviceUnregistered);
      // Compares identity, not content: a repeated event must not even replace the object of
      // values.
      expect(app.store.values).toBe(values);
    }
    // Registration leads back to the state before the error, without a new start.
    mw.customer.notify(CustomerEvent.DeviceRegistered);
    expect(await settle()).toMatchObject({state: AppState.Ready, appError: undefined});
  });
});

it('offers the credentials of the back office that has been chosen', async () => {
  const {app, mw} = await startMachine();
  // Two rounds, as a value that was taken once and then kept would pass a single one.
  for (const username of ['a', 'b']) {
    mw.configuration.defaultCredentials = {username};
    mw.bo.notify(BackOfficeEvent.backOfficeChanged);
    expect(app.store.values.defaultCredentials).toEqual({username});
  }
});

describe('profiles and languages', () => {
  it.each(['profile', 'logout'])('the selector comes back after a failed %s', async what => {
    const {app, mw, settle} = await startMachine();
    mw.customer.setProfile.mockRejectedValue(failure);
    mw.bo.logout.mockRejectedValue(failure);
    mw.customer.notify(CustomerEvent.ProfileChoiceRequired);
    if (what === 'profile') app.profiles.choose('p');
    else app.login.logout();
    // The selector closes with the choice itself, before the outcome is known. After a failed
    // profile switch it returns once the error has been closed; after a failed logout it returns
    // without that step.
    expect(app.store.values.isChoosingProfile).toBe(false);
    if (what === 'profile') {
      expect(await settle()).toMatchObject({profileSwitchError: failure, isChoosingProfile: false});
      app.profiles.closeSwitchError();
    }
    expect(await settle()).toMatchObject({
      state: AppState.LoadingProfileChange,
      isChoosingProfile: true,
      profileSwitchError: undefined,
    });
  });

  it('of several choices among profiles that were offered long ago only the last counts, and none after a sign-out', async () => {
    vi.useFakeTimers();
    const starting = startMachine();
    await vi.advanceTimersByTimeAsync(10);
    const {app, mw} = await starting;
    // Reading the settings takes half a second, in which a later choice or a sign-out can overtake
    // an earlier one.
    Object.assign(mw.customer, {profiles: [{id: 'p'}, {id: 'q'}], readSettings: () => delay(500)});
    mw.customer.notify(CustomerEvent.ProfileChoiceRequired);
    await vi.advanceTimersByTimeAsync(3_600_000);
    // `p` gives way to `q`, and the repeated `q` causes no second call, so one switch is made.
    for (const id of ['p', 'q', 'q']) app.profiles.choose(id);
    await vi.advanceTimersByTimeAsync(1000);
    expect(mw.customer.setProfile.mock.calls).toEqual([[{id: 'q'}, undefined]]);

    app.profiles.askForChoice();
    await vi.advanceTimersByTimeAsync(3_600_000);
    app.profiles.choose('p');
    // Signing out within that half second drops the choice of `p`; the count below still stands at
    // one.
    app.login.logout();
    await vi.advanceTimersByTimeAsync(1000);
    expect(mw.customer.setProfile).toHaveBeenCalledOnce();

    app.profiles.askForChoice();
    await vi.advanceTimersByTimeAsync(3_600_000);
    // This id is not among the offered profiles, so nothing can be switched to and the selector
    // has to be open again.
    app.profiles.choose('removed');
    await vi.advanceTimersByTimeAsync(1000);
    expect(app.store.values.isChoosingProfile).toBe(true);
  });

  it('a switch whose menu fails shows its error, then the built-in menu', async () => {
    const {app, mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    mw.cms.getMainMenu.mockRejectedValue(failure);
    mw.customer.notify(CustomerEvent.ProfileChangeStarted);
    mw.customer.notify(CustomerEvent.ProfileChangeFinished, {from: {}, to: {}});
    expect(await settle()).toMatchObject({profileSwitchError: failure});
    // The built-in menu comes into view after the error is closed. The old menu isn't restored,
    // since it belongs to the profile that was left.
    app.profiles.closeSwitchError();
    expect(app.store.values).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'built-in'}});
  });

  it('no profile keeps the menu of the one before, also where a stand-in for its own comes first', async () => {
    const {mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    const menu = createPromise<Menu>();
    mw.cms.getMainMenu.mockReturnValueOnce(menu.promise);
    mw.customer.notify(CustomerEvent.ProfileChangeStarted);
    mw.customer.notify(CustomerEvent.ProfileChangeFinished, {from: {}, to: {}});
    await settle();
    mw.cms.getMainMenu.mockResolvedValue(Object.assign(menuOf('built-in'), {isStandIn: true}));
    mw.cms.notify(CMSEvent.newStylingApplied);
    await settle();
    // The first request ends after the second has been answered, so its menu is dropped.
    menu.resolve(menuOf('overtaken'));
    expect(await settle()).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'built-in'}});
  });

  it('a switch that fails where no profile is left leads to a choice', async () => {
    const {app, mw, becomeInitialized} = await startMachine();
    await becomeInitialized();
    // Without a current profile there is none to return to when the error is closed, so the viewer
    // has to choose.
    Object.assign(mw.customer, {currentProfile: undefined});
    mw.customer.notify(CustomerEvent.ProfileChangeFailed, failure);
    app.profiles.closeSwitchError();
    expect(app.store.values).toMatchObject({isChoosingProfile: true, profileSwitchError: undefined});
  });

  it.each([
    ['a', {isChoosingProfile: false, profileToUnlock: undefined}, 'a'],
    ['a b', {state: AppState.LoadingProfileChange, isChoosingProfile: true}, undefined],
  ])('another profile takes the place of a removed one; left: %s', async (left, values, taken) => {
    const {mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    const profiles = left.split(' ').map(id => ({id}));
    Object.assign(mw.customer, {profiles, currentProfile: undefined});
    mw.customer.notify(CustomerEvent.ProfileChangeStarted);
    // The switch ends with no profile. If one is left it is taken without a question; with two the
    // selector opens.
    mw.customer.notify(CustomerEvent.ProfileChangeFinished, {from: {}, to: undefined});
    expect(await settle()).toMatchObject(values);
    // `lastCall` of a mock that wasn't called is undefined, which is also what `taken && …` gives
    // in the second case.
    expect(mw.customer.setProfile.mock.lastCall?.[0]).toEqual(taken && {id: taken});
  });

  it.each<[string, [CustomerEvent, object?][]]>([
    [
      'profile',
      [[CustomerEvent.ProfileChangeStarted], [CustomerEvent.ProfileChangeFinished, {from: {}, to: {}}]],
    ],
    ['language', [[CustomerEvent.UILanguageChanged, {to: 'de'}]]],
  ])('another %s does not wait for a menu that does not come', async (_name, events) => {
    const {app, mw, becomeInitialized} = await startMachine();
    await becomeInitialized();
    const menu = createPromise<Menu>();
    mw.cms.getMainMenu.mockReturnValue(menu.promise);
    vi.useFakeTimers();
    for (const event of events) mw.customer.notify(...event);
    expect(app.store.values.state).not.toBe(AppState.Ready);
    // Five seconds outlast the wait for the menu: the built-in one is shown, so the application
    // isn't held up. The proper menu still replaces it when it comes late.
    await vi.advanceTimersByTimeAsync(5000);
    expect(app.store.values).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'built-in'}});
    menu.resolve(menuOf('late'));
    await vi.advanceTimersByTimeAsync(0);
    expect(app.store.values).toMatchObject({mainMenu: {slug: 'late'}});
  });

  it('a language whose menu fails ends with the old menu', async () => {
    const {app, mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    mw.cms.getMainMenu.mockRejectedValue(failure);
    // The profile stays the same, so its old menu is still valid; a failed profile switch, in
    // contrast, ends with the built-in one.
    mw.customer.notify(CustomerEvent.UILanguageChanged, {to: 'de'});
    expect(app.store.values.state).toBe(AppState.LoadingUILanguageChange);
    expect(await settle()).toMatchObject({state: AppState.Ready, mainMenu: {slug: 'main'}});
  });

  it('of two languages chosen quickly the last one stays, also where it is the one that is shown', async () => {
    const {app, mw, settle, becomeInitialized} = await startMachine();
    await becomeInitialized();
    const german = createPromise<void>();
    // Holds the change to German open, so that the return to the first language overtakes it.
    changeLanguage.mockReturnValueOnce(german.promise);
    // As `changeLanguage` is a stub, `i18n.language` stays the language shown. Choosing it must
    // still count while another change is under way, whereas the repeated `de` must not cause a
    // second call.
    for (const to of ['de', 'de', i18n.language]) mw.customer.notify(CustomerEvent.UILanguageChanged, {to});
    expect(await settle()).toMatchObject({state: AppState.Ready});
    german.resolve();
    expect(await settle()).toMatchObject({state: AppState.Ready});
    expect(changeLanguage.mock.calls.map(([{to}]) => to)).toEqual(['de', i18n.language]);
    // With no change under way, choosing the language that is shown leaves the state alone,
    // without passing through loading.
    mw.customer.notify(CustomerEvent.UILanguageChanged, {to: i18n.language});
    expect(app.store.values.state).toBe(AppState.Ready);
  });

  it('a language does not lead past the consents', async () => {
    const {mw, settle, becomeInitialized} = await startMachine();
    mw.customer.getNewConsents.mockResolvedValue([{type: ConsentType.Mandatory}]);
    await becomeInitialized();
    // A language change normally ends in `Ready`; with the question still unanswered it has to
    // return to the consents instead.
    mw.customer.notify(CustomerEvent.UILanguageChanged, {to: 'de'});
    expect(await settle()).toMatchObject({state: AppState.Consents});
  });
});
