/*
 * Takes customers and guests into an account and out of it, and turns the errors that come back
 * into states of the shared store. `showLoginScreen` decides between a guest's login and the form;
 * the form leads to `onLoginPressed`, whose promise is kept on the current start so that the form
 * can wait for it. A successful login enters no state here, while a failure leaves credentials or
 * an error in the store for the next screen. `logout` and `forceRelogin` both run through `leave`,
 * which puts the former state back if leaving fails. Methods that enter a state after waiting
 * first ask whether something else has overtaken them.
 */
import type {Credentials} from '@/components/app/AppContext';
import {AppState} from '@/components/app/AppState';
import {logout} from '@/components/kit/profiles/logout';
import {
  AccountNotActivatedError,
  Error,
  ErrorType,
  isUnavailabilityErrorType,
  toError,
} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {UIEvent} from '@/foundation/domain';
import type {LogoutOptions} from '@/mw/backOffice/BackOffice';
import {cmsInTime} from '@/mw/cms/cmsInTime';
import type {WelcomePageDefinition} from '@/mw/cms/pageReaders';
import {mw} from '@/mw/mw';
import {reportingManagers} from '@/mw/reporting/reportingManagers';
import type {CustomSSOActionRequest, CustomSSOActionResponse} from '@/mw/sso/CustomSSOActionRequest';
import {AccountRegistrationType} from '@/packages/brand/current';
import {appTag, type AppStore} from './AppStore';
import type {Entrance} from './Entrance';

/**
 * These count as "never judged" too, beside the types that `isUnavailabilityErrorType` knows.
 */
const unreachable = [ErrorType.SSOUnavailableError, ErrorType.BOUnavailableError];

/** The password is kept only where it was never judged: "Try again" then needs no typing. */
function keptAfterFailure(credentials: Credentials | undefined, error: Error): Credentials | undefined {
  if (!credentials?.username) return undefined;
  // With `BOUnavailableError` both name and password stay; an error outside these types leaves the
  // name alone. Without a username nothing is kept, not even a password.
  return isUnavailabilityErrorType(error.type) || unreachable.includes(error.type)
    ? credentials
    : {username: credentials.username};
}

/** The ways in and out of an account. */
export class Login {
  constructor(
    private readonly store: AppStore,
    private readonly entrance: Entrance,
    private readonly fail: (error: Error) => void,
  ) {}

  /**
   * `enterLoginArea` awaits this promise before it shows the form. A refused login does not reject
   * it, because `login` catches the error itself.
   */
  readonly onLoginPressed = (credentials?: Credentials): Promise<void> =>
    (this.store.start.login = this.login(credentials));

  private async login(credentials: Credentials | undefined): Promise<void> {
    // Taken before the wait: `store.start` may be another start by the time the answer comes, and
    // the question is whether this one has ended.
    const {signal} = this.store.start;
    this.store.set({authError: undefined, inactiveAccountCredentials: undefined});
    try {
      // Without credentials `undefined` is passed on. A missing password leaves the key out
      // altogether, whereas an empty one is still sent.
      await mw.bo.login(
        credentials && {
          username: credentials.username,
          ...(credentials.password !== undefined && {password: credentials.password}),
        },
      );
      Log.info(appTag, 'Login was successful');
    } catch (error) {
      Log.error(appTag, 'login failed', error);
      // A login that outlives its start must not put its credentials into the form of the next,
      // nor is its failure reported.
      if (signal.aborted) return;
      this.store.set({volatileCredentials: keptAfterFailure(credentials, toError(error))});
      reportingManagers()?.handleUIEvent(UIEvent.LoginFailed, {
        credentials: {username: credentials?.username},
        error,
      });
    }
  }

  readonly loginAnonymously = async (): Promise<void> => {
    // Set before the attempt, so that `enterLoginArea` counts as forced from now on. Otherwise a
    // failed guest would be sent straight back to `loginAnonymously` wherever the login screen is
    // disabled.
    this.store.start.hasTriedGuest = true;
    const isOvertaken = this.store.watch();
    try {
      await mw.bo.loginAnonymously();
    } catch (error) {
      Log.error(appTag, 'loginAnonymously: failed to login', error);
      reportingManagers()?.handleUIEvent(UIEvent.LoginFailed, {error});
      // It failed before the login began, so no event tells of it.
      if (!isOvertaken()) this.store.enter(AppState.LoginScreen, {authError: toError(error)});
      return;
    }
    // A missing menu does not undo the guest's login: the failure is logged and the promise still
    // resolves.
    await this.entrance
      .fetchAppMenu()
      .catch((error: unknown) => Log.error(appTag, 'loginAnonymously: failed to fetchAppMenu', error));
  };

  readonly tryLoginAgain = (): void => {
    // `handleMWError` has left these. They are read before `login` clears them from the store.
    const credentials = this.store.values.inactiveAccountCredentials;
    if (credentials) void this.onLoginPressed(credentials);
    else Log.error(appTag, 'Unable to login again, no credentials');
  };

  readonly showLoginScreen = (): void => {
    this.enterLoginArea().catch((error: unknown) => Log.error(appTag, 'Error showing login screen:', error));
  };

  private async enterLoginArea(): Promise<void> {
    const {bo, configuration} = mw;
    const isIncomplete = bo.isLoggedIntoAnIncompleteAccount();
    const {start} = this.store;
    const isForced = start.isAfterLogout || start.hasTriedGuest;
    // The guest's way needs all three: login screen disabled, nothing that forces it, and no
    // incomplete account. With the screen disabled, a fresh start goes in as a guest; after a
    // logout or a guest's failed attempt the same call shows the form.
    if (!configuration.isLoginScreenEnabled && !isForced && !isIncomplete) {
      Log.info(appTag, 'showLoginScreen: login is not required - skipping login screen');
      await this.loginAnonymously();
      return;
    }
    Log.info(appTag, 'showLoginScreen: login is required');
    // Covers both waits below, for the page and for a login by hand. If the state has moved on
    // meanwhile, the form stays away.
    const isOvertaken = this.store.watch();
    // Somebody signed in to a complete account gets the page already in the store, without a new
    // request.
    const welcomePage =
      !bo.isLoggedIn || isIncomplete ? await this.fetchWelcomePage() : this.store.values.welcomePage;
    // The form starts with what a failed attempt leaves for it.
    await start.login;
    if (!isOvertaken()) this.store.enter(AppState.LoginScreen, {welcomePage, isSignedIn: false});
  }

  /** None where it does not come in time: once the form is there nothing may push it aside. */
  private async fetchWelcomePage(): Promise<WelcomePageDefinition | null> {
    if (!mw.configuration.welcomePage) return null;
    const asking = mw.cms.getWelcomePage();
    // `cmsInTime` tells whether the answer is prompt, not what it is; the page itself comes from
    // `asking`. A late page gives `null`, the same as when none is configured.
    return (await cmsInTime(asking)) ? asking : null;
  }

  readonly onRegistrationIncomplete = (): void => {
    if (mw.configuration.registrationType === AccountRegistrationType.Full) return this.showLoginScreen();
    Log.error(appTag, 'Account registration is incomplete but registration feature is not supported');
    const reason = new Error(ErrorType.AccountNotActivated, 'Account registration is incomplete');
    // The reason outlives a failed logout: `leave` then hands it to `fail` instead of restoring
    // the former state.
    return this.logout(reason);
  };

  readonly backToLoginScreenWhenAccountActivationCanceled = (): void =>
    this.store.enter(AppState.LoginScreen, {appError: undefined, inactiveAccountCredentials: undefined});

  readonly handleMWError = (error: Error): void => {
    const {store} = this;
    Log.error(appTag, 'Got MW error ', error);
    if (error instanceof AccountNotActivatedError) {
      // True when a further attempt meets the same error. The first one enters `AppError` with the
      // credentials; `tryLoginAgain` uses them, and `login` leaves `appError` in place. If the
      // account is still not activated, the second error therefore leads back to the form rather
      // than to the same message.
      if (store.values.appError?.type === ErrorType.AccountNotActivated) {
        this.backToLoginScreenWhenAccountActivationCanceled();
        return;
      }
      const {username, password} = error;
      store.enter(AppState.AppError, {appError: error, inactiveAccountCredentials: {username, password}});
    } else if (error.type === ErrorType.DeviceNotSupported) store.enter(AppState.AppError, {appError: error});
    else store.set({authError: error});
  };

  readonly onCustomStep = (customStep: CustomSSOActionRequest | undefined): void => {
    if (customStep) this.store.enter(AppState.LoginCustomStep, {customStep});
    else Log.error(appTag, 'No payload provided');
  };

  /** Without a response the step is cancelled. */
  readonly endCustomStep = (response?: CustomSSOActionResponse): void => {
    // Read before `enter` clears it from the store; the local copy still takes the answer or the
    // cancellation.
    const {customStep} = this.store.values;
    // First: the answer may bring the next step at once.
    this.store.enter(AppState.Loading, {customStep: undefined});
    if (response) customStep?.onUserResponse(response);
    else customStep?.onUserCancel();
  };

  readonly logout = (reason?: Error): void => {
    Log.info(appTag, 'logout');
    // Buttons hand their event to whatever they call.
    void this.leave({reason: reason instanceof Error ? reason : undefined}, 'Logout failed: ');
  };

  /** The start that follows the logout signs in again. */
  readonly forceRelogin = (): void => {
    Log.info(appTag, 'forceRelogin');
    void this.leave({force: true}, 'forceRelogin failed: ');
  };

  private async leave(options: LogoutOptions, failure: string): Promise<void> {
    const {store} = this;
    // A snapshot of what `enter` is about to clear, needed to restore the screen if the logout
    // fails.
    const {
      state,
      appError,
      isChoosingProfile,
      isAskingUidAgreement,
      isCheckingSubscription,
      mainSubscription,
    } = store.values;
    store.enter(AppState.Loading, {
      appError: undefined,
      isChoosingProfile: false,
      isAskingUidAgreement: false,
      isCheckingSubscription: false,
      mainSubscription: undefined,
    });
    // Begins after the move to `Loading`, so it concerns what happens during the logout.
    const isOvertaken = store.watch();
    try {
      await logout(options);
    } catch (error) {
      Log.warn(appTag, failure, state, error);
      if (isOvertaken()) return;
      // What the customer had to leave for is no place to return to.
      if (options.reason) return this.fail(options.reason);
      // A logout from `Ready` that fails ends in `Ready` again, with the same subscription and
      // open questions. After a success this method leaves the state at `Loading`.
      store.enter(state, {
        appError,
        isChoosingProfile,
        isAskingUidAgreement,
        isCheckingSubscription,
        mainSubscription,
      });
    }
  }
}
