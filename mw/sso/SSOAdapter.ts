import type {Profile} from '@/mw/customer/Profile';
import type {CustomSSOActionRequest} from './CustomSSOActionRequest';
import type {LoginCredentials} from './LoginCredentials';
import type {SSOEvent} from './SSOEvent';
import type {SSOIdentity} from './SSOIdentity';

export interface UserDetails {
  name?: string;
  email?: string;
  customerId?: string;
}

export interface LoginRenewal {
  renewed: boolean;
}

export interface SSOEventPayloads {
  [SSOEvent.SSOTokenRenewed]: {forced: boolean};
  [SSOEvent.SSOLoginReplaced]: void;
  [SSOEvent.SSOUserActionNeeded]: CustomSSOActionRequest;
}

type Subscribe = <Event extends keyof SSOEventPayloads>(
  event: Event,
  callback: (payload: SSOEventPayloads[Event]) => void,
) => void;

/**
 * The one way to a sign-on server. Operations that return a promise reject; the others throw.
 * An operation that a kind of adapter does not offer fails with `NotSupported`.
 */
export interface SSOAdapter {
  /** Without credentials: with what the adapter saved at an earlier login. */
  login(credentials?: LoginCredentials): Promise<void>;
  /** Rejects when the store cannot be read. */
  hasSavedLogin(): Promise<boolean>;
  /** Whether what is saved is still what this tab goes by: nobody has signed in or out in another one. */
  isLoginCurrent(): Promise<boolean>;
  /** Only `logout` ends the session: until then it goes on in memory. */
  forgetSavedLogin(): Promise<void>;
  logout(): Promise<void>;
  isLoggedIn(): boolean;
  getIdentity(): SSOIdentity;
  /** An empty id clears the identity. */
  setIdentity(customerId: string): void;

  getToken(): Promise<string>;
  /**
   * The back office refused this token. Whether another try is worth it: `getToken` then hands out the next one, or the
   * same, where that is so new that the back office may not know it yet.
   */
  invalidateToken(token: string): boolean;
  renewToken(): Promise<LoginRenewal>;
  getBoUrl(): Promise<string>;

  switchProfile(profile: Profile, pin?: string): Promise<void>;
  getDevicePublicId(): string;

  isPurchasePinSupported(): boolean;
  setPurchasePin(pin: string): Promise<void>;
  verifyPurchasePin(pin: string): Promise<void>;
  isMasterPinSupported(): boolean;
  getMasterPin(): string;
  setMasterPin(pin: string): Promise<void>;

  getUserDetails(): UserDetails;
  extractUserDetails(): Promise<UserDetails>;
  isRegistrationCompleted(): boolean;
  getCountryCode(): string | null;
  /** Comma-separated. */
  getUserAccountGroups(): string | null;

  on: Subscribe;
  once: Subscribe;
  off: Subscribe;
  clear(): void;
}
