/*
 * Offers volatile, persistent and secure storage behind one set of promises and hides which store
 * a device uses for each. Volatile values go to the key-value store, persistent ones to the same
 * place except on Apple TV, and secure ones through `MultiPartStorage`, which splits what is too
 * long. `initialize` sets the size of those parts and so belongs before the first secure write.
 * `migrate` moves a value between tiers by way of a table of their operations. Failures of the
 * secure operations, of moves and of clearing are logged and not passed on, while those of the
 * other two tiers reach the caller.
 */
import {Log} from '@/foundation/core/log';
import {isAndroid, isIOS, isTVOS} from '@/foundation/platform';
import {deviceFacts} from '@/platform/deviceFacts';
import {hostModule} from '@/platform/hostModule';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';
import {AsyncStorageType} from './AsyncStorageType';
import {MultiPartStorage} from './MultiPartStorage';

/** The system's user defaults of Apple devices. */
export interface UserDefaults {
  get(key: string): string | null;
  set(key: string, value: string): void;
  remove(key: string): void;
  clear(): void;
}

/**
 * What the storage needs from the device, gathered so that a test can hand in another object of
 * the same shape.
 */
const host = {
  isAndroid,
  isTVOS,
  keyValueStore,
  secureStore,
  userDefaults: isIOS ? hostModule<UserDefaults>('UserDefaults') : undefined,
  getApiLevel: () => deviceFacts.getApiLevel(),
};

/**
 * `dataMove` is missing when there was nothing to move.
 */
type MigrationResult = {data: string | null; dataMove?: Promise<void>};

const TAG = 'AsyncStorage.native';
// What one RSA block of 512 bytes takes; newer systems encrypt texts of any length.
const rsaEncryptionDataLimit = 512 - 11;
/**
 * Level 22 still gets parts of at most 501 bytes, level 23 none.
 */
const firstApiLevelWithoutLimit = 23;

/** The application's key-value storage in three tiers. */
export class AsyncStorage {
  /** For who must know whether the store has done it: the operations below swallow failures. */
  public readonly secure: MultiPartStorage;
  /** The persistent tier is a store of its own on Apple TV only. */
  private readonly ownPersistentTier: UserDefaults | undefined;

  public constructor(private readonly on: typeof host = host) {
    this.secure = new MultiPartStorage(on.secureStore);
    // Where the user defaults are missing, persistent values fall back to the key-value store.
    this.ownPersistentTier = on.isTVOS ? on.userDefaults : undefined;
  }

  /**
   * An API level that cannot be read counts as no limit, as do systems other than Android.
   */
  public async initialize(): Promise<void> {
    const apiLevel = this.on.isAndroid ? await this.getApiLevel() : undefined;
    const limited = apiLevel !== undefined && apiLevel < firstApiLevelWithoutLimit;
    this.secure.initialize(limited ? rsaEncryptionDataLimit : 0);
  }

  public getVolatileItem(key: string): Promise<string | null> {
    return this.on.keyValueStore.getItem(key);
  }

  public setVolatileItem(key: string, value: string): Promise<void> {
    return this.on.keyValueStore.setItem(key, value);
  }

  public removeVolatileItem(key: string): Promise<void> {
    return this.on.keyValueStore.removeItem(key);
  }

  /**
   * Being async, it turns an exception thrown by the user defaults into a rejected promise.
   */
  public async getPersistentItem(key: string): Promise<string | null> {
    return this.ownPersistentTier ? this.ownPersistentTier.get(key) : this.getVolatileItem(key);
  }

  public async setPersistentItem(key: string, value: string): Promise<void> {
    return this.ownPersistentTier ? this.ownPersistentTier.set(key, value) : this.setVolatileItem(key, value);
  }

  public async removePersistentItem(key: string): Promise<void> {
    return this.ownPersistentTier ? this.ownPersistentTier.remove(key) : this.removeVolatileItem(key);
  }

  /**
   * Null stands for an absent value and for a failed read alike; the log tells them apart.
   */
  public async getSecureItem(key: string): Promise<string | null> {
    try {
      // Without `await` here the rejection would bypass the `catch` and reach the caller.
      return await this.secure.getItem(key);
    } catch (error) {
      Log.warn(TAG, 'Error on retrieving values:', error);
      return null;
    }
  }

  /**
   * Resolves even when nothing was written; use `secure` where that matters.
   */
  public async setSecureItem(key: string, value: string): Promise<void> {
    try {
      await this.secure.setItem(key, value);
    } catch (error) {
      Log.warn(TAG, 'Error on saving value:', error);
    }
  }

  public async removeSecureItem(key: string): Promise<void> {
    try {
      await this.secure.removeItem(key);
    } catch (error) {
      Log.warn(TAG, 'Error on removing values:', error);
    }
  }

  /** Answers what was read before it has moved: await `dataMove` before reading the target tier. */
  public async migrate(
    key: string,
    {from, to}: {from: AsyncStorageType; to: AsyncStorageType},
  ): Promise<MigrationResult | null> {
    if (from === to) {
      Log.error(TAG, `Attempted to migrate from ${from} storage type to itself.`);
      return null;
    }
    // Both tiers are one store here, so a move would write the key and then remove it, losing the
    // value.
    if (!this.on.isTVOS && from !== AsyncStorageType.Secure && to !== AsyncStorageType.Secure) {
      Log.debug(
        TAG,
        'Migration between persistent and default storages is unnecessary on non-tvos platforms.',
      );
      return null;
    }
    const data = await this.tiers[from].get(key);
    // The move is started but not awaited. An absent or empty value starts none.
    return data ? {data, dataMove: this.move(key, data, from, to)} : {data};
  }

  /** Never fails: what cannot be removed stays, as do the secure items that are to be spared. */
  public async clear(isSpared: (key: string) => boolean = () => false): Promise<void> {
    // The three clearings run side by side and catch their own failures, so one broken store does
    // not keep the others from being emptied.
    await Promise.all([
      this.attempt('Failed to clear SecureStorage:', async () => {
        const items = (await this.on.secureStore.getAllItems()).flat();
        const keys = items.map(({key}) => key).filter(key => !isSpared(key));
        // `removeSecureItem` swallows failures, so an entry that cannot be deleted does not stop
        // the rest.
        await Promise.all(keys.map(key => this.removeSecureItem(key)));
      }),
      this.attempt('Failed to clear AsyncStorage:', async () => {
        await this.on.keyValueStore.multiRemove(await this.on.keyValueStore.getAllKeys());
      }),
      this.attempt('Failed to clear user defaults:', async () => this.on.userDefaults?.clear()),
    ]);
  }

  public async getCrossLoginData(): Promise<[]> {
    return [];
  }

  /**
   * Lets `migrate` and `move` pick the operations by the tier's name. The arrow functions look up
   * `this.secure` when called, so the table does not depend on the order of initialisation.
   */
  private readonly tiers = {
    [AsyncStorageType.Volatile]: {
      get: (key: string) => this.getVolatileItem(key),
      set: (key: string, value: string) => this.setVolatileItem(key, value),
      remove: (key: string) => this.removeVolatileItem(key),
    },
    [AsyncStorageType.Persistent]: {
      get: (key: string) => this.getPersistentItem(key),
      set: (key: string, value: string) => this.setPersistentItem(key, value),
      remove: (key: string) => this.removePersistentItem(key),
    },
    // Not the operations that swallow failures: a value that was not written must stay at its source.
    [AsyncStorageType.Secure]: {
      // A failed read gives null here, and then no move begins.
      get: (key: string) => this.getSecureItem(key),
      set: (key: string, value: string) => this.secure.setItem(key, value),
      remove: (key: string) => this.secure.removeItem(key),
    },
  };

  /**
   * Writes before it removes: if the write fails the source is untouched, and if the removal fails
   * the value is in both tiers. The promise resolves either way.
   */
  private async move(key: string, data: string, from: AsyncStorageType, to: AsyncStorageType): Promise<void> {
    try {
      await this.tiers[to].set(key, data);
      await this.tiers[from].remove(key);
    } catch (error) {
      Log.error(TAG, `Error while moving data "${key}" between storages: ${from} -> ${to}`, error);
    }
  }

  private async getApiLevel(): Promise<number | undefined> {
    try {
      return await this.on.getApiLevel();
    } catch (error) {
      Log.error(TAG, 'initialize: error while getting api level', error);
      return undefined;
    }
  }

  private async attempt(failure: string, operation: () => Promise<void>): Promise<void> {
    try {
      // Awaited inside the `try`, so that a rejection is logged under the message of its own
      // store.
      await operation();
    } catch (error) {
      Log.error(TAG, failure, error);
    }
  }
}

/**
 * Shared by the application and not yet initialised: until `initialize` has run, secure values are
 * written without a size limit.
 */
export const asyncStorage = new AsyncStorage();
