/*
 * Fetches an earlier application's credentials from a host module and clears them there. Both
 * operations log a failure and swallow it, so a caller gets null or a finished promise and needs
 * no error handling. The implementation takes the host as a parameter, so a mock can be passed in;
 * the subclass looks up the real module.
 */
import {Log} from '@/foundation/core/log';
import {getPlatformFeatures} from '@/mw/configuration/environment';
import {hostModule} from '@/platform/hostModule';
import type {LoginCredentials} from './LoginCredentials';

const TAG = 'LegacyCredentialsStorage';

/** What an earlier application of the operator left on the device. */
interface LegacyCredentials {
  email?: string | null;
  password?: string | null;
}

export interface LegacyCredentialsModule {
  getCredentials(): Promise<LegacyCredentials | null | undefined>;
  clearCredentials(): Promise<void>;
}

/** Lets the first login of this application be filled in for the user. Never fails. */
export class LegacyCredentialsStorageImpl {
  constructor(private readonly host: LegacyCredentialsModule | undefined) {}

  isEnabled(): boolean {
    // Compared with true, so a feature that is not set counts as off.
    return getPlatformFeatures().RestoreLegacyCredentials === true;
  }

  async getSavedCredentials(): Promise<LoginCredentials | null> {
    if (!this.isEnabled()) return null;
    try {
      const credentials = await this.host?.getCredentials();
      // Covers a missing host, an empty answer and a missing or empty email alike.
      if (!credentials?.email) return null;
      const {email: username, password} = credentials;
      // A null password leaves the field out, but an empty text stays: '' gives {username,
      // password: ''}.
      return typeof password === 'string' ? {username, password} : {username};
    } catch (error) {
      Log.error(TAG, 'Error while retrieving credentials', error);
      return null;
    }
  }

  /**
   * Does not ask isEnabled, so credentials can be cleared also where they are not read.
   */
  async clearSavedCredentials(): Promise<void> {
    try {
      await this.host?.clearCredentials();
    } catch (error) {
      Log.error(TAG, 'Error while clearing credentials', error);
    }
  }
}

/** On this device. */
export class LegacyCredentialsStorage extends LegacyCredentialsStorageImpl {
  constructor() {
    super(hostModule<LegacyCredentialsModule>('LegacyCredentialsModule'));
  }
}

/**
 * Created on import: the host module is looked up at that moment and not again.
 */
export const legacyCredentialsStorage = new LegacyCredentialsStorage();
