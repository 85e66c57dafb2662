import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import type {Profile} from '@/mw/customer/Profile';
import type {LoginCredentials} from './LoginCredentials';
import type {LoginRenewal, SSOAdapter, SSOEventPayloads, UserDetails} from './SSOAdapter';
import {renewalPace} from './renewalPace';
import {LoginInfoKey, SecureStorage} from './SecureStorage';
import {SSOEvent} from './SSOEvent';
import {CustomerIdentity, type SSOIdentity} from './SSOIdentity';

const TAG = 'VorlisSSOAdapter';

const credentialFailures = new Set([
  ErrorType.AccountNotActivated,
  ErrorType.LoginError,
  ErrorType.SSOCustomerNotSubscribed,
  ErrorType.SSONoDeviceSlotsRemaining,
  ErrorType.SSONoCredentials,
]);

/** What the adapters of real sign-on servers share: identity, user details and a single login in flight. */
export abstract class VorlisSSOAdapter extends EventEmitter<SSOEventPayloads> implements SSOAdapter {
  protected customerIdentity: CustomerIdentity | null = null;
  protected tokenPromise: Promise<string> | null = null;
  private isTyped = false;
  protected userDetails: UserDetails = {};
  protected readonly secureStorage: SecureStorage;

  constructor(
    /** A sign-in, and whatever it waits for, ends with the start that it belongs to. */
    protected readonly signal: AbortSignal = new AbortController().signal,
    loginInfoKey = LoginInfoKey.None,
  ) {
    super();
    this.secureStorage = new SecureStorage(loginInfoKey, () => this.notify(SSOEvent.SSOLoginReplaced));
  }

  /** Logs in and resolves with the session token. */
  protected abstract loginImpl(credentials?: LoginCredentials): Promise<string>;
  abstract getToken(): Promise<string>;
  abstract invalidateToken(token: string): boolean;
  abstract getBoUrl(): Promise<string>;
  abstract isMasterPinSupported(): boolean;
  abstract getMasterPin(): string;
  abstract setMasterPin(pin: string): Promise<void>;

  hasSavedLogin(): Promise<boolean> {
    return this.secureStorage.hasLogin();
  }

  isLoginCurrent(): Promise<boolean> {
    return this.secureStorage.isCurrent();
  }

  forgetSavedLogin(): Promise<void> {
    return this.secureStorage.leave();
  }

  async login(credentials?: LoginCredentials): Promise<void> {
    await this.requestToken(credentials);
  }

  /** Callers that come while a login runs share it, whatever their credentials. */
  protected requestToken(credentials?: LoginCredentials): Promise<string> {
    const running = this.tokenPromise;
    // That somebody has mistyped his password, or given up, says nothing of who is signed in.
    if (running) return this.isTyped && !credentials ? running.catch(() => this.requestToken()) : running;
    this.isTyped = credentials !== undefined;
    if (credentials) renewalPace.reset();
    const request = this.loginImpl(credentials).finally(() => {
      if (this.tokenPromise === request) this.tokenPromise = null;
    });
    this.tokenPromise = request;
    return request;
  }

  /**
   * After every wait and before every change of state: a login that a logout overtakes must leave nothing of its
   * customer behind. Who is leaving may still renew his token, for his last words.
   */
  protected assertInUse({isRenewal = false} = {}): void {
    if (this.signal.aborted && !(isRenewal && this.isLoggedIn()))
      throw new Error(ErrorType.SSONotLoggedIn, 'Logged out during login');
  }

  protected mapRequestTokenError(error: unknown): never {
    Log.error(TAG, 'mapRequestTokenError', error);
    if (error instanceof Error && credentialFailures.has(error.type)) {
      throw new Error(ErrorType.SSOUnauthorized).setUnderlyingError(error);
    }
    throw error;
  }

  async logout(): Promise<void> {
    this.tokenPromise = null;
    this.customerIdentity = null;
    this.userDetails = {};
    await this.secureStorage.forget();
  }

  isLoggedIn(): boolean {
    return this.customerIdentity !== null;
  }

  getIdentity(): SSOIdentity {
    if (!this.customerIdentity) throw new Error(ErrorType.UnknownError, 'No identity: not logged in');
    return this.customerIdentity;
  }

  setIdentity(customerId: string): void {
    this.customerIdentity = customerId ? new CustomerIdentity(customerId) : null;
  }

  async renewToken(): Promise<LoginRenewal> {
    throw new Error(ErrorType.NotSupported);
  }

  async switchProfile(_profile: Profile, _pin?: string): Promise<void> {}

  getDevicePublicId(): string {
    throw new Error(ErrorType.NotSupported);
  }

  isPurchasePinSupported(): boolean {
    return false;
  }

  setPurchasePin(_pin: string): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }

  verifyPurchasePin(_pin: string): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }

  protected setUserDetails(details: UserDetails): void {
    this.userDetails = {...this.userDetails, ...details};
  }

  getUserDetails(): UserDetails {
    return this.userDetails;
  }

  async extractUserDetails(): Promise<UserDetails> {
    return this.userDetails;
  }

  isRegistrationCompleted(): boolean {
    return true;
  }

  getCountryCode(): string | null {
    return null;
  }

  getUserAccountGroups(): string | null {
    return null;
  }
}
