import type {SecureStore} from './SecureStore';

const stores = {keys: 'keys', values: 'values'} as const;
const masterKey = 'master';

type StoreName = keyof typeof stores;
type Sealed = {iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer};
type Session = {database: IDBDatabase; key: CryptoKey};

const openDatabase = (name: string): Promise<IDBDatabase> =>
  new Promise((resolve, reject) => {
    const request = indexedDB.open(name, 1);
    request.onupgradeneeded = () =>
      Object.values(stores).forEach(store => request.result.createObjectStore(store));
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** Resolves once the transaction is written, not merely asked for. */
const transact = <T>(
  database: IDBDatabase,
  store: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T> =>
  new Promise((resolve, reject) => {
    const transaction = database.transaction(store, mode);
    const request = work(transaction.objectStore(store));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error ?? request.error);
  });

// `add` refuses a second key, so that two tabs at their first start end up with the same one.
const findOrMakeKey = async (database: IDBDatabase): Promise<CryptoKey> => {
  const read = () =>
    transact<CryptoKey | undefined>(database, 'keys', 'readonly', store => store.get(masterKey));
  const existing = await read();
  if (existing) return existing;
  const made = await crypto.subtle.generateKey({name: 'AES-GCM', length: 256}, false, ['encrypt', 'decrypt']);
  try {
    await transact(database, 'keys', 'readwrite', store => store.add(made, masterKey));
    return made;
  } catch (error) {
    const other = await read();
    if (other) return other;
    throw error;
  }
};

/**
 * Values sealed with AES-GCM in the browser's database, beside a key that no script can read out.
 * Rejects where the browser has no database or no cryptography (pages without a secure origin).
 */
export const openEncryptedStore = async (name = 'secure-store'): Promise<SecureStore> => {
  let session: Promise<Session> | undefined;

  const open = async (): Promise<Session> => {
    const database = await openDatabase(name);
    const forget = () => {
      session = undefined;
    };
    database.onclose = forget;
    database.onversionchange = () => {
      database.close();
      forget();
    };
    return {database, key: await findOrMakeKey(database)};
  };

  const connect = (): Promise<Session> => {
    session ??= open().catch(error => {
      session = undefined;
      throw error;
    });
    return session;
  };

  // The name under which a value lies is sealed with it: entries cannot be swapped.
  const cipher = (iv: Uint8Array<ArrayBuffer>, itemKey: string) => ({
    name: 'AES-GCM',
    iv,
    additionalData: new TextEncoder().encode(itemKey),
  });

  await connect();

  return {
    async getItem(itemKey) {
      const {database, key} = await connect();
      const sealed = await transact<Sealed | undefined>(database, 'values', 'readonly', store =>
        store.get(itemKey),
      );
      if (!sealed) return null;
      return new TextDecoder().decode(
        await crypto.subtle.decrypt(cipher(sealed.iv, itemKey), key, sealed.data),
      );
    },
    async setItem(itemKey, value) {
      const {database, key} = await connect();
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const data = await crypto.subtle.encrypt(cipher(iv, itemKey), key, new TextEncoder().encode(value));
      await transact(database, 'values', 'readwrite', store =>
        store.put({iv, data} satisfies Sealed, itemKey),
      );
    },
    async deleteItem(itemKey) {
      const {database} = await connect();
      await transact(database, 'values', 'readwrite', store => store.delete(itemKey));
    },
    async getAllItems() {
      const {database} = await connect();
      const keys = await transact(database, 'values', 'readonly', store => store.getAllKeys());
      return [keys.flatMap(key => (typeof key === 'string' ? {key} : []))];
    },
  };
};
