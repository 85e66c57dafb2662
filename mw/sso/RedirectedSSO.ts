/*
 * Stands in for a real sign-on adapter, answering from the parameters passed to `setInstance` and
 * falling back to a wrapped adapter. `setInstance` has to run first, then `reconfigure` attaches
 * the wrapped adapter; `getInstance` throws before that. The token and the back-office address are
 * answered locally until `logout` empties them, and by the wrapped adapter afterwards. The
 * identity is asked of the wrapped adapter at each call.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import type {LoginRenewal, SSOAdapter, SSOEventPayloads, UserDetails} from './SSOAdapter';
import type {SSOIdentity} from './SSOIdentity';

interface RedirectParameters {
  boUrl?: string;
  boToken?: string;
  ssoId?: string;
  countryCode?: string;
}

/**
 * Returning `never` lets this one function fit each signature it is assigned to below, whatever
 * the result type.
 */
const notSupported = (): never => {
  throw new Error(ErrorType.NotSupported);
};

/** A cast receiver does not sign in: it answers with what the sender handed over. */
export class RedirectedSSO extends EventEmitter<SSOEventPayloads> implements SSOAdapter {
  private static instance: RedirectedSSO | undefined;

  private boUrl: string | undefined;
  private boToken: string;
  private readonly ssoId: string;
  private readonly countryCode: string | undefined;
  private sso: SSOAdapter | undefined;

  private constructor({boUrl, boToken = '', ssoId = '', countryCode}: RedirectParameters) {
    super();
    this.boUrl = boUrl;
    this.boToken = boToken;
    this.ssoId = ssoId;
    this.countryCode = countryCode;
  }

  /**
   * Replaces any earlier instance; the new one has no wrapped adapter until `reconfigure` runs
   * again.
   */
  static setInstance(parameters: RedirectParameters): void {
    this.instance = new RedirectedSSO(parameters);
  }

  static getInstance(): RedirectedSSO {
    if (!this.instance) throw new Error(ErrorType.UnknownError, 'The receiver has no redirect parameters');
    return this.instance;
  }

  static reconfigure(sso: SSOAdapter): RedirectedSSO {
    return this.getInstance().setSSO(sso);
  }

  /**
   * Passing the id on here is what makes `getIdentity` answer with it later, since that method
   * only delegates. An `ssoId` left out arrives as '', which by the adapter contract clears the
   * identity.
   */
  setSSO(sso: SSOAdapter): this {
    this.sso = sso;
    sso.setIdentity(this.ssoId);
    return this;
  }

  async login(): Promise<void> {}

  async hasSavedLogin(): Promise<boolean> {
    return true;
  }

  async isLoginCurrent(): Promise<boolean> {
    return true;
  }

  async forgetSavedLogin(): Promise<void> {}

  /**
   * Both fields are emptied before the wait, so a `getToken` during the wrapped logout already
   * goes to the wrapped adapter. `ssoId` and `countryCode` stay.
   */
  async logout(): Promise<void> {
    this.boToken = '';
    this.boUrl = undefined;
    await this.sso?.logout();
  }

  // Missing values are reported at the call, not by a rejection.
  getToken(): Promise<string> {
    // An empty string counts as no token, which covers both a parameter left out and the state
    // after `logout`.
    if (this.boToken) return Promise.resolve(this.boToken);
    if (!this.sso) throw new Error(ErrorType.SSOUnauthorized);
    return this.sso.getToken();
  }

  getBoUrl(): Promise<string> {
    if (this.boUrl) return Promise.resolve(this.boUrl);
    if (!this.sso) throw new Error(ErrorType.UnknownError, 'The receiver has no back-office address');
    return this.sso.getBoUrl();
  }

  getIdentity(): SSOIdentity {
    if (!this.sso) throw new Error(ErrorType.UnknownError, 'The receiver has no identity');
    return this.sso.getIdentity();
  }

  isLoggedIn(): boolean {
    return true;
  }

  setIdentity = notSupported;
  getDevicePublicId = notSupported;
  setPurchasePin = notSupported;
  verifyPurchasePin = notSupported;
  getMasterPin = notSupported;

  isPurchasePinSupported(): boolean {
    return false;
  }

  isMasterPinSupported(): boolean {
    return false;
  }

  /**
   * Being `async` turns the throw into a rejection, unlike the fields above, which throw at the
   * call.
   */
  async setMasterPin(): Promise<void> {
    notSupported();
  }

  async renewToken(): Promise<LoginRenewal> {
    return notSupported();
  }

  async switchProfile(): Promise<void> {}

  /** The sender's token is the only one there is. */
  invalidateToken(): boolean {
    return false;
  }

  getUserDetails(): UserDetails {
    return {customerId: this.ssoId};
  }

  async extractUserDetails(): Promise<UserDetails> {
    return this.getUserDetails();
  }

  isRegistrationCompleted(): boolean {
    return true;
  }

  getCountryCode(): string | null {
    return this.countryCode ?? null;
  }

  getUserAccountGroups(): string | null {
    return null;
  }
}
