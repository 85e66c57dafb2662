import {inTime} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {openEncryptedStore} from './encryptedStore';
import {memorySecureStore} from './memorySecureStore';
import type {SecureStore} from './SecureStore';

export type {SecureStore};

/** Milliseconds for which a start waits for the browser's database: longer than the busiest disk needs. */
const patience = 8000;

/** Secrets never lie readable: where the browser cannot seal them, they last as long as the page. */
export const browserSecureStore = (open = () => openEncryptedStore()): SecureStore => {
  let opened: Promise<SecureStore> | undefined;
  const attempt = () => inTime('secure store', open(), patience);
  const store = (): Promise<SecureStore> =>
    (opened ??= attempt()
      // A busy disk is no missing one.
      .catch(attempt)
      .catch((error: unknown) => {
        Log.warn('SecureStore', 'No encrypted storage: secrets are kept in memory only.', error);
        return memorySecureStore();
      }));
  return {
    getItem: async key => (await store()).getItem(key),
    setItem: async (key, value) => (await store()).setItem(key, value),
    deleteItem: async key => (await store()).deleteItem(key),
    getAllItems: async () => (await store()).getAllItems(),
  };
};

export const secureStore: SecureStore = browserSecureStore();
