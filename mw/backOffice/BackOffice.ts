import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {Log, LogLevel} from '@/foundation/core/log';
import {networkInfo as defaultNetworkInfo} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {asyncStorage} from '@/foundation/storage';
import {BOEvent, type BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw, type BuildProfile} from '@/mw/mw';
import type {ExternalCookiesHandler} from '@/mw/network/ExternalCookiesHandler';
import {ReportingEvent} from '@/mw/reporting/ReportingEvent';
import {GTMEvent, sendGTMEvent} from '@/mw/reporting/tagManager';
import type {CustomSSOActionRequest} from '@/mw/sso/CustomSSOActionRequest';
import type {LoginCredentials} from '@/mw/sso/LoginCredentials';
import type {LoginRenewal} from '@/mw/sso/SSOAdapter';
import {SSOEvent} from '@/mw/sso/SSOEvent';
import {SSOFactory} from '@/mw/sso/SSOFactory';
import {isLoginInfoKey} from '@/mw/sso/SecureStorage';
import type {NetworkInfo} from '@/platform/network';
import {otherTabs as defaultOtherTabs, type OtherTabs} from '@/platform/otherTabs';
import {askUntilTokenRenewed} from './askUntilTokenRenewed';
import {AsyncStorageKey} from './AsyncStorageKey';
import {BackOfficeChoice} from './BackOfficeChoice';
import {BackOfficeEvent, type BackOfficeEvents} from './BackOfficeEvent';
import {CookieName} from './CookieName';
import type {CrossLoginDataEntry, CrossLoginDataProvider} from './CrossLoginDataProvider';
import {createLoginError, losesAuthorization, shouldNotifyAboutError} from './loginErrors';

const TAG = 'BackOffice';

/** Told to the browser's other tabs. */
const customerChanged = 'customerChanged';

/** The user's decision for each consent. */
export type ConsentsStates = ReadonlyMap<{name: string; version: string}, boolean>;

interface LoginOptions {
  /** Absent: the sign-on adapter logs in with what it saved. */
  credentials?: LoginCredentials | undefined;
  /** Nobody has asked for it. */
  isAutomatic?: boolean;
  /** Report every failure, not only those that the user must always see. */
  notifyAuthorizationErrors?: boolean;
  consentsStates?: ConsentsStates | undefined;
  registrationCompleted?: boolean;
  /** Whatever the sign-on answers is told after that. */
  after?: Promise<unknown> | undefined;
}

export interface LogoutOptions {
  reason?: Error | undefined;
  /** Also where the user may not log out. */
  force?: boolean;
}

/** Owns the session: who is signed in at the back office that is chosen. */
export class BackOffice extends EventEmitter<BackOfficeEvents> {
  private crossLoginDataProviders: CrossLoginDataProvider[] = [];
  private asyncCallsBeforeLogout: (() => Promise<unknown>)[] = [];
  private areParametersSet = false;
  private runningLogout: Promise<void> | undefined;
  /** Of a registration whose login is delayed: it is tried again as an automatic one, for him alone. */
  private registration: Pick<LoginOptions, 'consentsStates' | 'registrationCompleted'> = {};
  /** It ends with the customer, though his modules may still be there for a moment. */
  private start = new AbortController();
  private stopHearing: (() => void) | undefined;
  private readonly choice = new BackOfficeChoice(
    (event, payload) => this.notify(event, payload),
    () => this.initializeBOProxy(),
  );

  constructor(
    private readonly externalCookiesHandler: ExternalCookiesHandler,
    private readonly networkInfo: Pick<NetworkInfo, 'fetch'> = defaultNetworkInfo,
    private readonly otherTabs: OtherTabs = defaultOtherTabs,
  ) {
    super();
  }

  get parametersSet(): boolean {
    return this.areParametersSet;
  }

  get isLoggedIn(): boolean {
    return boProxy.sso.isLoggedIn();
  }

  isLoggedIntoAnIncompleteAccount(): boolean {
    return this.isLoggedIn && !boProxy.sso.isRegistrationCompleted?.();
  }

  async initialize(profile: BuildProfile, start = new AbortController()): Promise<void> {
    this.start = start;
    this.crossLoginDataProviders = [];
    this.asyncCallsBeforeLogout = [];
    this.stopHearing?.();
    this.stopHearing = this.otherTabs.listen(this.onToldByOtherTab);
    await this.choice.initialize(profile);
  }

  /** A hint to look at the store, no more: what is told may be old, or about this tab's own customer. */
  private readonly onToldByOtherTab = async (message: string): Promise<void> => {
    if (message !== customerChanged) return;
    // An account that is incomplete here may have been completed there.
    const isSame = !this.isLoggedIntoAnIncompleteAccount() && (await boProxy.sso.isLoginCurrent());
    if (!isSame) this.onLoginReplaced();
  };

  private readonly onLoginReplaced = (): void => {
    if (this.start.signal.aborted) return;
    Log.info(TAG, 'Another tab has changed the customer');
    this.start.abort();
    this.registration = {};
    this.notify(BackOfficeEvent.customerChangedElsewhere);
  };

  async uninitialize(): Promise<void> {
    this.start.abort();
    this.clear();
    this.clearAsyncCallBeforeLogout();
    this.areParametersSet = false;
    this.stopHearing?.();
    return boProxy.uninitialize();
  }

  getBackOffice(profile: BuildProfile): Promise<string | null> {
    return this.choice.find(profile);
  }

  setBackOffice(code: string, options?: {initial?: boolean}): Promise<void> {
    return this.choice.set(code, options);
  }

  async initializeBOProxy(): Promise<void> {
    const {signal} = this.start;
    // By now the proxy serves the next start.
    if (signal.aborted) throw new Error(ErrorType.OperationCanceled);
    await boProxy.initialize(signal);
    const {bo, sso, reportingManager} = boProxy;
    bo.on(BOEvent.BOUnauthorized, this.onUnauthorizedEvent);
    bo.on(BOEvent.BOUnavailable, this.onBOUnavailable);
    bo.on(BOEvent.PlaybackLocationForbidden, this.onPlaybackLocationForbidden);
    bo.on(BOEvent.DeviceUnregistered, this.onBODeviceUnregistered);
    bo.on(BOEvent.BOUserActionRequired, this.onBOUserActionRequired);
    sso.on(SSOEvent.SSOUserActionNeeded, this.onUserActionNeeded);
    sso.on(SSOEvent.SSOTokenRenewed, this.onTokenRenewed);
    sso.on(SSOEvent.SSOLoginReplaced, this.onLoginReplaced);
    reportingManager?.on(ReportingEvent.Unauthorized, this.onUnauthorizedEvent);
  }

  /** Whoever refuses a token: the customer is signed in for as long as the sign-on gives him new ones. */
  private readonly onUnauthorizedEvent = (error: unknown): void => {
    if (!isRefusal(error)) return;
    if (!this.isLoggedIn || this.start.signal.aborted) {
      Log.warn(TAG, 'onUnauthorizedEvent: already logged out');
      return;
    }
    Log.warn(TAG, 'onUnauthorizedEvent: prompting user to log out of the app');
    this.notify(BackOfficeEvent.showLogoutPrompt, error);
  };

  private readonly onBOUnavailable = (error?: {message?: string}): void => {
    this.notify(
      BackOfficeEvent.backOfficeUnavailable,
      new Error(ErrorType.BOUnavailableError, error?.message),
    );
  };

  private readonly onPlaybackLocationForbidden = (): void => {
    this.notify(BackOfficeEvent.playbackLocationForbidden);
  };

  private readonly onBODeviceUnregistered = (): void => {
    this.notify(BackOfficeEvent.deviceUnregistered);
  };

  private readonly onBOUserActionRequired = (request: BOUserActionRequiredPayload): void => {
    // The prompt is not always there; a request that waits for it unseen would wait for ever.
    const {signal} = this.start;
    if (this.hasListeners(BackOfficeEvent.userActionRequired) && !signal.aborted) {
      void askUntilTokenRenewed(
        request,
        signal,
        question => this.notify(BackOfficeEvent.userActionRequired, question),
        () => this.notify(BackOfficeEvent.tokenRenewed),
      );
    } else {
      request.reject(new Error(request.errorType));
    }
  };

  private readonly onUserActionNeeded = (request: CustomSSOActionRequest): void => {
    this.notify(BackOfficeEvent.loginUserActionRequired, request);
  };

  private readonly onTokenRenewed = (renewal: {forced: boolean}): void => {
    Log.info(TAG, 'onTokenRenewed', renewal);
    this.notify(BackOfficeEvent.tokenRenewed);
    if (renewal.forced) this.notify(BackOfficeEvent.loginSessionRenewed);
  };

  async setParameters(): Promise<void> {
    await boProxy.bo.setParameters();
    this.areParametersSet = true;
    this.notify(BackOfficeEvent.parametersSet);
  }

  login(credentials?: LoginCredentials): Promise<void> {
    return this.loginWithProgress({credentials, notifyAuthorizationErrors: true});
  }

  /** The sign-on is asked at once; its answer leads on `after` that has settled. */
  autologin(after?: Promise<unknown>): Promise<void> {
    return this.loginWithProgress({
      after,
      isAutomatic: true,
      notifyAuthorizationErrors: mw.configuration.handsFreeAuthenticationEnabled,
      ...this.registration,
    });
  }

  registerLogin(credentials: LoginCredentials): Promise<void> {
    return this.loginImpl({credentials});
  }

  async finishRegistration(consentsStates?: ConsentsStates): Promise<void> {
    await this.checkConnectedToNetwork();
    await boProxy.bo.finishAccountRegistration();
    // His account is complete: there is nothing left to type.
    this.registration = {consentsStates, registrationCompleted: true};
    return this.loginWithProgress({isAutomatic: true, ...this.registration});
  }

  async loginAnonymously(): Promise<void> {
    // A stored login counts for more than the wish to look around.
    if (this.isLoggedIntoAnIncompleteAccount()) await boProxy.sso.forgetSavedLogin();
    await SSOFactory.setAnonymousAccount();
    await this.initializeBOProxy();
    return this.loginWithProgress({});
  }

  async loginChromeCastReceiver(): Promise<void> {
    if (mw.options.isAnonymous) return this.loginAnonymously();
    this.notify(BackOfficeEvent.loggedIn);
  }

  private loginWithProgress(options: LoginOptions): Promise<void> {
    this.notify(BackOfficeEvent.loginInProgress);
    return this.loginImpl(options);
  }

  private async loginImpl({
    notifyAuthorizationErrors = false,
    isAutomatic = false,
    after,
    ...options
  }: LoginOptions): Promise<void> {
    try {
      await this.signOn(options.credentials).finally(() => after);
      if (after && this.start.signal.aborted) throw new Error(ErrorType.OperationCanceled);
      // The next start is to go where the login is good.
      if (options.credentials) await this.saveBackOffice(this.getBackOfficeCode());
      await this.handleLoginSuccess(options);
    } catch (error) {
      const isDelayed = isAutomatic && !isRefusal(error) && (await this.hasSavedLogin());
      // A newer start tells how it goes on.
      if (this.start.signal.aborted) throw error;
      if (isDelayed) {
        Log.error(TAG, 'Login delayed', error);
        this.notify(
          BackOfficeEvent.loginDelayed,
          new Error(ErrorType.SSOUnavailableError).setUnderlyingError(error),
        );
      } else {
        this.handleLoginError(error, {notifyAuthorizationErrors, credentials: options.credentials});
      }
      throw error;
    }
  }

  private async signOn(credentials: LoginCredentials | undefined): Promise<void> {
    await this.checkConnectedToNetwork();
    if (credentials) await this.leaveGuestMode();
    await boProxy.sso.login(credentials);
  }

  private async hasSavedLogin(): Promise<boolean> {
    if (mw.configuration.handsFreeAuthenticationEnabled) return true;
    try {
      return await boProxy.sso.hasSavedLogin();
    } catch (error) {
      Log.error(TAG, 'Nobody knows whether a login is saved', error);
      return true;
    }
  }

  /** The guests' adapter, which a failed guest login leaves in place, would let any credentials in. */
  private async leaveGuestMode(): Promise<void> {
    if (!(await SSOFactory.isAnonymousAccount())) return;
    await SSOFactory.clearAnonymousAccount();
    await this.initializeBOProxy();
  }

  private async checkConnectedToNetwork(): Promise<void> {
    const {isConnected, isInternetReachable} = await this.networkInfo.fetch();
    if (!isConnected || !isInternetReachable)
      throw new Error(ErrorType.SSOUnavailableError, 'No network connection');
  }

  private async handleLoginSuccess({
    credentials,
    consentsStates,
    registrationCompleted,
  }: LoginOptions): Promise<void> {
    this.externalCookiesHandler.setCookie(CookieName.UserLoggedIn, 'true');
    if (!boProxy.sso.isRegistrationCompleted()) {
      this.notify(BackOfficeEvent.loggedInRegistrationIncomplete);
      return;
    }
    // Consents that cannot be saved must not keep him out: he is asked for them again.
    this.registration = {};
    if (credentials || registrationCompleted) this.otherTabs.tell(customerChanged);
    if (consentsStates?.size) {
      Log.info(TAG, `Saving ${consentsStates.size} consents`);
      await mw.customer.refreshProfiles();
      await this.saveConsents(consentsStates);
    }
    if (registrationCompleted) sendGTMEvent(GTMEvent.LoginAfterRegistrationSuccessful);
    this.notify(BackOfficeEvent.loggedIn, registrationCompleted);
  }

  private async saveConsents(consentsStates: ConsentsStates): Promise<void> {
    try {
      await Promise.all(
        Array.from(consentsStates, ([{name, version}, accepted]) =>
          mw.customer.setConsent(name, version, accepted),
        ),
      );
      Log.info(TAG, `Saved ${consentsStates.size} consents`);
    } catch (error) {
      Log.error(TAG, `Failed to save ${consentsStates.size} consents - got error`, error);
      throw error;
    }
  }

  private handleLoginError(error: unknown, {notifyAuthorizationErrors, credentials}: LoginOptions): void {
    const {type} = toError(error);
    // Where nobody has signed in yet, every start comes here.
    const level = type === ErrorType.SSONoCredentials ? LogLevel.INFO : LogLevel.ERROR;
    Log.log(level, TAG, 'Login failed', error);
    if (losesAuthorization(error)) {
      Log.error(TAG, 'handleLoginError: Device lost authorization');
      this.notify(BackOfficeEvent.showLogoutPrompt, error);
      return;
    }
    if (notifyAuthorizationErrors || shouldNotifyAboutError(error)) {
      this.notify(BackOfficeEvent.loginError, createLoginError(error));
    }
    const isActivationPending = type === ErrorType.AccountNotActivated;
    // Whoever has typed something is offered the activation where he has typed it.
    if (!isActivationPending || !credentials) this.notify(BackOfficeEvent.loginRequired);
  }

  /** Never rejects. Only a refused renewal ends the session; any other is left to the next request. */
  async relogin(): Promise<LoginRenewal> {
    const {isLoggedIn} = this;
    Log.info(TAG, 'Renewing login session', {isLoggedIn});
    if (!isLoggedIn) {
      Log.info(TAG, 'relogin: user not logged in, no need to renew session');
      return {renewed: false};
    }
    try {
      await this.checkConnectedToNetwork();
      return await boProxy.sso.renewToken();
    } catch (error) {
      Log.error(TAG, 'Renewing login session failed', error);
      this.onUnauthorizedEvent(error);
      return {renewed: false};
    }
  }

  /** Whoever closes the page now is signed out. What comes after the first steps may take its time, and fail. */
  async prepareForLogout(): Promise<void> {
    this.notify(BackOfficeEvent.logoutInProgress);
    SSOFactory.noteSignOut();
    await boProxy.sso.forgetSavedLogin();
    this.externalCookiesHandler.clearCookie(CookieName.UserLoggedIn);
    this.otherTabs.tell(customerChanged);

    await this.resolveCallsBeforeLogout();
    const crossLoginData = await this.getCrossLoginData();
    await boProxy.sso.logout();
    const isChoiceKept = mw.configuration.enabledBOSelection === true;
    // By now somebody may have signed in in another tab, at the back office that is chosen.
    await asyncStorage.clear(
      key => isLoginInfoKey(key) || (isChoiceKept && key === String(AsyncStorageKey.BackOfficeCode)),
    );
    await Promise.all(crossLoginData.map(({key, value}) => asyncStorage.setSecureItem(key, value)));
  }

  private async getCrossLoginData(): Promise<CrossLoginDataEntry[]> {
    const providers = this.crossLoginDataProviders.map(async provider => provider.getCrossLoginData());
    const outcomes = await Promise.allSettled(providers);
    return outcomes.flatMap(outcome => {
      if (outcome.status === 'fulfilled') return outcome.value;
      Log.error(TAG, 'What should outlive the logout is lost', outcome.reason);
      return [];
    });
  }

  private async resolveCallsBeforeLogout(): Promise<void> {
    const outcomes = await Promise.allSettled(this.asyncCallsBeforeLogout.map(async call => call()));
    for (const outcome of outcomes) {
      if (outcome.status === 'rejected')
        Log.error(TAG, 'Resolving calls before logout failed', outcome.reason);
    }
  }

  async logout({reason, force = false}: LogoutOptions = {}): Promise<void> {
    Log.info(TAG, 'logout: reason=', reason, 'force=', force);
    if (!force && !mw.configuration.isLogoutEnabled) {
      const error = new Error(ErrorType.SSOLogoutNotSupported).setUnderlyingError(reason);
      Log.error(TAG, 'logout: logoutNotSupported: ', error);
      throw error;
    }
    return this.endSession(reason);
  }

  /** The choice comes first: the other tabs start anew as soon as the customer has left. */
  async logoutAndSaveBackOffice(code: string): Promise<void> {
    this.choice.endVisit();
    await this.saveBackOffice(code);
    return this.endSession();
  }

  private endSession(reason?: Error): Promise<void> {
    const end = async () => {
      this.start.abort();
      this.registration = {};
      try {
        await this.prepareForLogout();
      } finally {
        // Whatever has failed: from here on only another start leads on.
        this.notify(BackOfficeEvent.loggedOut, reason);
      }
    };
    // Whoever asks again meanwhile must not have the session torn down twice.
    this.runningLogout ??= end().finally(() => {
      this.runningLogout = undefined;
    });
    return this.runningLogout;
  }

  getBackOfficeCode(): string {
    return mw.configuration.backOfficeCode;
  }

  getSavedBackOffice(): Promise<string | null> {
    return this.choice.getSaved();
  }

  saveBackOffice(code: string): Promise<void> {
    return this.choice.save(code);
  }

  clearBackOffice(): Promise<void> {
    return this.choice.clear();
  }

  registerCrossLoginDataProvider(provider: CrossLoginDataProvider): void {
    this.crossLoginDataProviders.push(provider);
  }

  unregisterCrossLoginDataProvider(provider: CrossLoginDataProvider): void {
    const index = this.crossLoginDataProviders.indexOf(provider);
    if (index >= 0) this.crossLoginDataProviders.splice(index, 1);
  }

  setToAsyncCallBeforeLogout(call: () => Promise<unknown>): void {
    this.asyncCallsBeforeLogout.push(call);
  }

  clearAsyncCallBeforeLogout(): void {
    this.asyncCallsBeforeLogout = [];
  }
}
