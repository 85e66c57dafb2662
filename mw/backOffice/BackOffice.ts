import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {isRefusal} from '@/foundation/core/errors/isRefusal';
import {Log, LogLevel} from '@/foundation/core/log';
import {networkInfo as defaultNetworkInfo} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {isChromecast} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import {BOEvent, type BOUserActionRequiredPayload} from '@/mw/bo-proxy/bo/BOEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {KnownVarsValues, environment} from '@/mw/configuration/environment';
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
import {pageAddress} from '@/platform/pageAddress';
import {askUntilTokenRenewed} from './askUntilTokenRenewed';
import {AsyncStorageKey} from './AsyncStorageKey';
import {BackOfficeEvent, type BackOfficeEvents} from './BackOfficeEvent';
import {CookieName} from './CookieName';
import type {CrossLoginDataEntry, CrossLoginDataProvider} from './CrossLoginDataProvider';
import {
  createLoginError,
  isRemoteConfigurationError,
  losesAuthorization,
  shouldNotifyAboutError,
} from './loginErrors';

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
}

export interface LogoutOptions {
  reason?: Error | undefined;
  /** Also where the user may not log out. */
  force?: boolean;
}

/** From the address, or the build: it holds as long as the page stays open. */
const getCodeOfVisit = (): string => environment.getString(KnownVarsValues.BOCode);

/** The user has chosen another one, also for the next reload. */
const endCodeOfVisit = (): void => {
  delete environment.values[KnownVarsValues.BOCode];
  const address = pageAddress?.read() ?? '';
  const withoutCode = address.replace(/([?&])BO_CODE=[^&#/]*&?/g, '$1');
  if (withoutCode !== address) pageAddress?.replace(withoutCode);
};

const findOffered = (...codes: (string | null | undefined)[]): string | undefined =>
  codes.find(wanted => mw.configuration.selectableBackOffices.some(({code}) => code === wanted)) ?? undefined;

/** Owns the session: which back office the application talks to, and who is logged in there. */
export class BackOffice extends EventEmitter<BackOfficeEvents> {
  private crossLoginDataProviders: CrossLoginDataProvider[] = [];
  private asyncCallsBeforeLogout: (() => Promise<unknown>)[] = [];
  private areParametersSet = false;
  /** Settles when the session has ended, or goes on after all. */
  runningLogout: Promise<void> | undefined;
  private nextBackOffice: string | undefined;
  private isInUse = true;
  /** The session is over, though its modules may still be there for a moment. */
  isCustomerGone = false;
  private stopHearing: (() => void) | undefined;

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

  async initialize({Profile, BackOffice: defaultCode}: BuildProfile): Promise<void> {
    this.crossLoginDataProviders = [];
    this.asyncCallsBeforeLogout = [];
    mw.configuration.setZvffProfile(Profile);
    this.notify(BackOfficeEvent.zvffProfileSet);
    this.stopHearing?.();
    this.stopHearing = this.otherTabs.listen(this.onToldByOtherTab);
    const chosenCode = isChromecast ? null : await this.getChosenBackOffice();
    const code = isChromecast ? defaultCode : await this.getBackOffice({Profile, BackOffice: defaultCode});
    if (!code) {
      Log.error(TAG, 'initialize failed, error: no backOffice to set');
      throw new Error(ErrorType.UnknownBackOffice);
    }
    await this.setBackOffice(code, {initial: true});
    if (isChromecast) return;
    // The choice may be offered only by the configuration that has just been fetched.
    const offeredCode = findOffered(getCodeOfVisit(), chosenCode);
    if (offeredCode && offeredCode !== code) await this.setBackOffice(offeredCode, {initial: true});
  }

  /** A hint to look at the store, no more: what is told may be old, or about this tab's own customer. */
  private readonly onToldByOtherTab = async (message: string): Promise<void> => {
    if (message !== customerChanged) return;
    // An account that is incomplete here may have been completed there.
    const isSame = !this.isLoggedIntoAnIncompleteAccount() && (await boProxy.sso.isLoginCurrent());
    if (!isSame) this.onLoginReplaced();
  };

  private readonly onLoginReplaced = (): void => {
    if (this.isCustomerGone || !this.isInUse) return;
    Log.info(TAG, 'Another tab has changed the customer');
    this.isCustomerGone = true;
    this.notify(BackOfficeEvent.customerChangedElsewhere);
  };

  async uninitialize(): Promise<void> {
    this.isInUse = false;
    this.clear();
    this.clearAsyncCallBeforeLogout();
    this.areParametersSet = false;
    this.stopHearing?.();
    return boProxy.uninitialize();
  }

  async getBackOffice({BackOffice: defaultCode}: BuildProfile): Promise<string | null> {
    const {selectableBackOffices, defaultBO} = mw.configuration;
    const savedCode = findOffered(getCodeOfVisit(), await this.getChosenBackOffice());
    return savedCode ?? (defaultCode || (findOffered(defaultBO) ?? selectableBackOffices[0]?.code ?? null));
  }

  async setBackOffice(code: string, {initial = false}: {initial?: boolean} = {}): Promise<void> {
    this.notify(BackOfficeEvent.backOfficeChange);
    if (!initial) endCodeOfVisit();
    try {
      await mw.configuration.setBackOffice(code);
    } catch (error) {
      await this.handleConfigurationError(error);
      throw error;
    }
    this.notify(
      initial ? BackOfficeEvent.backOfficeConfigInitialized : BackOfficeEvent.backOfficeConfigChanged,
    );

    const {isChromeCast, isAnonymous} = mw.options;
    if (isChromeCast && isAnonymous) {
      this.notify(BackOfficeEvent.backOfficeChanged);
      return;
    }
    await this.initializeBOProxy();
    this.notify(BackOfficeEvent.backOfficeChanged);
    if (isChromeCast || (initial && getCodeOfVisit())) return;
    await this.saveBackOffice(code);
  }

  private async handleConfigurationError(error: unknown): Promise<void> {
    Log.error(TAG, 'setBackOffice failed', error);
    this.notify(BackOfficeEvent.backOfficeChangeFailed);
    const isOffline = error instanceof Error && error.type === ErrorType.NetworkNoConnection;
    // The next try must not go to another one, where the customer's login is not good.
    if (!isPassingError(error) && !getCodeOfVisit()) await this.clearBackOffice();
    if (isOffline || isRemoteConfigurationError(error)) this.notify(BackOfficeEvent.remoteZvfdError, error);
  }

  async initializeBOProxy(): Promise<void> {
    // By now the proxy serves the next session.
    if (!this.isInUse) throw new Error(ErrorType.OperationCanceled);
    await boProxy.initialize();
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

  private readonly onUnauthorizedEvent = (error?: Error): void => {
    if (!this.isLoggedIn || this.isCustomerGone) {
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
    if (this.hasListeners(BackOfficeEvent.userActionRequired)) {
      void askUntilTokenRenewed(
        request,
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

  autologin(): Promise<void> {
    return this.loginWithProgress({
      isAutomatic: true,
      notifyAuthorizationErrors: mw.configuration.handsFreeAuthenticationEnabled,
    });
  }

  registerLogin(credentials: LoginCredentials): Promise<void> {
    return this.loginImpl({credentials});
  }

  async finishRegistration(consentsStates?: ConsentsStates): Promise<void> {
    await this.checkConnectedToNetwork();
    await boProxy.bo.finishAccountRegistration();
    return this.loginWithProgress({consentsStates, registrationCompleted: true});
  }

  async loginAnonymously(): Promise<void> {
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
    ...options
  }: LoginOptions): Promise<void> {
    try {
      await this.checkConnectedToNetwork();
      if (options.credentials) await this.leaveGuestMode();
      await boProxy.sso.login(options.credentials);
      // The next start is to go where the login is good.
      if (options.credentials) await this.saveBackOffice(this.getBackOfficeCode());
      await this.handleLoginSuccess(options);
    } catch (error) {
      if (isAutomatic && !isRefusal(error) && (await this.hasSavedLogin())) {
        Log.error(TAG, 'Login delayed', error);
        // A newer start has begun where another tab has changed the customer.
        if (!this.isCustomerGone)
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
      if (isRefusal(error)) this.notify(BackOfficeEvent.showLogoutPrompt, error);
      return {renewed: false};
    }
  }

  /** Whoever closes the page now is signed out. What comes after the first steps may take its time, and fail. */
  async prepareForLogout(): Promise<void> {
    this.notify(BackOfficeEvent.logoutInProgress);
    await boProxy.sso.forgetSavedLogin();
    this.externalCookiesHandler.clearCookie(CookieName.UserLoggedIn);
    if (this.nextBackOffice !== undefined) await this.saveBackOffice(this.nextBackOffice);
    this.otherTabs.tell(customerChanged);

    await this.resolveCallsBeforeLogout();
    const crossLoginData = await this.getCrossLoginData();
    await boProxy.sso.logout();
    const keptCode =
      this.nextBackOffice ??
      (mw.configuration.enabledBOSelection === true ? await this.getChosenBackOffice() : null);
    // By now somebody may have signed in in another tab.
    await asyncStorage.clear(isLoginInfoKey);
    await Promise.all(crossLoginData.map(({key, value}) => asyncStorage.setSecureItem(key, value)));
    if (keptCode) await this.saveBackOffice(keptCode);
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

  logoutAndSaveBackOffice(code: string): Promise<void> {
    endCodeOfVisit();
    // Also for a logout that is already running.
    this.nextBackOffice = code;
    return this.endSession();
  }

  private endSession(reason?: Error): Promise<void> {
    const end = async () => {
      await this.prepareForLogout();
      this.notify(BackOfficeEvent.loggedOut, reason);
    };
    // Whoever asks again meanwhile must not have the session torn down twice.
    this.runningLogout ??= end().finally(() => {
      this.runningLogout = undefined;
      this.nextBackOffice = undefined;
    });
    return this.runningLogout;
  }

  getBackOfficeCode(): string {
    return mw.configuration.backOfficeCode;
  }

  async getSavedBackOffice(): Promise<string | null> {
    return getCodeOfVisit() || this.getChosenBackOffice();
  }

  /** By the user, or with the login that is saved. */
  private getChosenBackOffice(): Promise<string | null> {
    return asyncStorage.getSecureItem(AsyncStorageKey.BackOfficeCode);
  }

  saveBackOffice(code: string): Promise<void> {
    return asyncStorage.setSecureItem(AsyncStorageKey.BackOfficeCode, code);
  }

  clearBackOffice(): Promise<void> {
    Log.debug(TAG, 'clearBackOffice');
    return asyncStorage.removeSecureItem(AsyncStorageKey.BackOfficeCode);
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
