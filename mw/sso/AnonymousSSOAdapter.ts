/*
 * Lets the application run for a guest through the interface used for customers. login sets a
 * flag, and the other answers are mostly constants; the back office address comes from the
 * configuration and the country code from the location service. The secure storage is asked just
 * whether its login is still current: nothing here writes or clears it.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {locationService} from '@/mw/location/LocationService';
import {mw} from '@/mw/mw';
import type {SecureStorage} from './SecureStorage';
import type {LoginRenewal, SSOAdapter, UserDetails} from './SSOAdapter';
import type {SSOIdentity} from './SSOIdentity';

const TAG = 'AnonymousSSOAdapter';

/**
 * The result type never lets one function stand in for methods of different results. It throws
 * directly instead of returning a rejected promise.
 */
const notSupported = (): never => {
  throw new Error(ErrorType.NotSupported);
};

const guestIdentity: SSOIdentity = {id: '', get: () => ''};

/** Guests: no server, no token, no identity. */
export class AnonymousSSOAdapter implements SSOAdapter {
  private loggedIn = false;

  /** What the customers' adapter has stored, or will. */
  constructor(private readonly secureStorage: SecureStorage) {}

  async login(): Promise<void> {
    Log.info(TAG, 'login');
    this.loggedIn = true;
  }

  async hasSavedLogin(): Promise<boolean> {
    // True without a look at the storage: a guest needs nothing saved to log in.
    return true;
  }

  isLoginCurrent(): Promise<boolean> {
    return this.secureStorage.isCurrent();
  }

  /**
   * Leaves the storage alone, because what lies there belongs to the customers' adapter.
   */
  async forgetSavedLogin(): Promise<void> {}

  async logout(): Promise<void> {
    Log.info(TAG, 'logout');
  }

  isLoggedIn(): boolean {
    return this.loggedIn;
  }

  getIdentity(): SSOIdentity {
    return guestIdentity;
  }

  async getToken(): Promise<string> {
    return '';
  }

  invalidateToken(): boolean {
    return false;
  }

  async renewToken(): Promise<LoginRenewal> {
    return {renewed: false};
  }

  async getBoUrl(): Promise<string> {
    return mw.configuration.environment.BOURL;
  }

  async switchProfile(): Promise<void> {}

  setIdentity = notSupported;
  getDevicePublicId = notSupported;
  getMasterPin = notSupported;
  setMasterPin = notSupported;
  setPurchasePin = notSupported;
  verifyPurchasePin = notSupported;

  isMasterPinSupported(): boolean {
    return false;
  }

  isPurchasePinSupported(): boolean {
    return false;
  }

  getUserDetails(): UserDetails {
    return {};
  }

  async extractUserDetails(): Promise<UserDetails> {
    return {};
  }

  isRegistrationCompleted(): boolean {
    return true;
  }

  getCountryCode(): string | null {
    return locationService.getCountryCode();
  }

  getUserAccountGroups(): string | null {
    return null;
  }

  /**
   * No event is emitted by this adapter, so listeners need not be kept.
   */
  on(): void {}
  once(): void {}
  off(): void {}
  clear(): void {}
}
