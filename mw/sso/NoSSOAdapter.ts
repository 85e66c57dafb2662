/*
 * Logs a customer in without a request to a sign-on server. login takes the typed username, or
 * else the stored customer id, and sets it as the identity; questions about token and master PIN
 * get fixed answers. What is not overridden comes from VorlisSSOAdapter.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import type {LoginCredentials} from './LoginCredentials';
import {VorlisSSOAdapter} from './VorlisSSOAdapter';

const TAG = 'NoSSOAdapter';

/** For back offices without a sign-on server: the username is the customer id, and nothing checks it. */
export class NoSSOAdapter extends VorlisSSOAdapter {
  /**
   * Read once at construction, so a later change of the configuration does not reach this adapter.
   */
  private readonly boUrl = mw.configuration.environment.BOURL;

  override async login(credentials?: LoginCredentials): Promise<void> {
    const customerId = credentials?.username || (await this.secureStorage.get()).customerId;
    // Stands after the wait for the storage, during which things may have changed, and before an
    // identity is set.
    this.assertInUse();
    if (!customerId) {
      Log.error(TAG, 'login: not enough data to login: no username');
      throw new Error(ErrorType.SSONoCredentials);
    }
    this.setIdentity(customerId);
    // An id that came from the storage need not be saved again.
    if (credentials?.username) await this.secureStorage.save({customerId});
  }

  /**
   * Not reached from login above, which replaces the inherited one.
   */
  protected async loginImpl(): Promise<string> {
    throw new Error(ErrorType.NotSupported);
  }

  async getToken(): Promise<string> {
    return '';
  }

  invalidateToken(): boolean {
    return false;
  }

  async getBoUrl(): Promise<string> {
    return this.boUrl;
  }

  isMasterPinSupported(): boolean {
    return false;
  }

  getMasterPin(): never {
    throw new Error(ErrorType.NotSupported);
  }

  async setMasterPin(): Promise<void> {
    throw new Error(ErrorType.NotSupported);
  }
}
