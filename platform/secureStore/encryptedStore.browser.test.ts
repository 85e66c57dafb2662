/*
 * Exercises the encrypted store against a real browser's IndexedDB and Web Crypto. Each test works
 * on a database with a random name, which is deleted afterwards, so no key or value carries over.
 * Raw reads bypass the store to inspect what actually lies on the disk.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {openEncryptedStore} from './encryptedStore';
import {browserSecureStore} from './index';

/**
 * The characters outside ASCII make the round trip depend on encoding and decoding as UTF-8.
 */
const value = 'refresh-token ünïcode 🔑';
let name: string;

const deleteDatabase = () =>
  new Promise<void>((resolve, reject) => {
    const request = indexedDB.deleteDatabase(name);
    request.onsuccess = () => resolve();
    request.onerror = () => reject(request.error);
  });

const readRaw = (store: string) =>
  new Promise<unknown[]>((resolve, reject) => {
    const opening = indexedDB.open(name);
    opening.onerror = () => reject(opening.error);
    opening.onsuccess = () => {
      const reading = opening.result.transaction(store).objectStore(store).getAll();
      reading.onsuccess = () => {
        // This connection has no versionchange handler, so leaving it open would block the
        // deletion in afterEach.
        opening.result.close();
        resolve(reading.result);
      };
    };
  });

beforeEach(() => {
  name = `secure-test-${crypto.randomUUID()}`;
});

afterEach(async () => {
  vi.restoreAllMocks();
  await deleteDatabase();
});

describe('encrypted store', () => {
  it('gives back after a restart what it sealed, and leaves nothing readable behind', async () => {
    await (await openEncryptedStore(name)).setItem('login', value);
    const reopened = await openEncryptedStore(name);
    expect(await reopened.getItem('login')).toBe(value);
    expect(await reopened.getAllItems()).toEqual([[{key: 'login'}]]);

    const [sealed] = (await readRaw('values')) as {data: ArrayBuffer}[];
    // A lenient decoder replaces invalid bytes instead of throwing, so the ciphertext can be
    // searched as text.
    expect(new TextDecoder().decode(sealed?.data)).not.toContain('refresh-token');
    const [key] = (await readRaw('keys')) as CryptoKey[];
    expect(key?.extractable).toBe(false);
    await expect(crypto.subtle.exportKey('raw', key as CryptoKey)).rejects.toThrow();
  });

  it('shares one key between tabs that start at the same moment', async () => {
    // Both may find no key and make one; the loser's `add` fails and it reads the winner's key.
    // Decrypting through the other store proves that they share it.
    const [first, second] = await Promise.all([openEncryptedStore(name), openEncryptedStore(name)]);
    await first.setItem('a', value);
    expect(await second.getItem('a')).toBe(value);
  });

  it('keeps the old value when the disk refuses the new one', async () => {
    const store = await openEncryptedStore(name);
    await store.setItem('login', 'old');
    // The throw happens inside the promise executor of `transact`, which turns it into a
    // rejection.
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    await expect(store.setItem('login', 'new')).rejects.toThrow('full');
    expect(await store.getItem('login')).toBe('old');
  });

  it('goes on with a new database when the old one was deleted under it', async () => {
    const store = await openEncryptedStore(name);
    await store.setItem('login', 'old');
    // Deletion sends versionchange to the open store, which closes its connection and forgets its
    // session; the next call opens an empty database with a new key.
    await deleteDatabase();
    expect(await store.getItem('login')).toBeNull();
    await store.setItem('login', 'new');
    expect(await (await openEncryptedStore(name)).getItem('login')).toBe('new');
  });

  it('keeps secrets in memory where the browser has no database', async () => {
    const store = browserSecureStore(() => Promise.reject(new DOMException('private mode', 'SecurityError')));
    await store.setItem('login', value);
    expect(await store.getItem('login')).toBe(value);
    expect(JSON.stringify({...localStorage})).not.toContain('refresh-token');
  });
});
