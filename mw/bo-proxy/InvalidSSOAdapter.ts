import {Error, ErrorType} from '@/foundation/core/errors';
import {VorlisSSOAdapter} from '@/mw/sso/VorlisSSOAdapter';

const failure = () => new Error(ErrorType.NotImplemented, 'No back office is set up');

/** Stands in while no back office is set up: nobody is logged in, and nobody can log in. */
export class InvalidSSOAdapter extends VorlisSSOAdapter {
  protected async loginImpl(): Promise<string> {
    throw failure();
  }

  override async hasSavedLogin(): Promise<boolean> {
    return false;
  }

  override async isLoginCurrent(): Promise<boolean> {
    return true;
  }

  async getToken(): Promise<string> {
    throw failure();
  }

  invalidateToken(): boolean {
    return false;
  }

  async getBoUrl(): Promise<string> {
    throw failure();
  }

  isMasterPinSupported(): boolean {
    return false;
  }

  getMasterPin(): string {
    throw failure();
  }

  async setMasterPin(): Promise<void> {
    throw failure();
  }
}
