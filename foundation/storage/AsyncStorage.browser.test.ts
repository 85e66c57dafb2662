/*
 * Tests the storage on a browser's own `localStorage` and IndexedDB, above all when they refuse to
 * work. The first three tests go through the shared `asyncStorage`, which is emptied before each
 * test; the last one builds a store of its own. Failures are provoked by filling the space or by
 * mocking the browser's methods, and undone after each test.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {browserKeyValueStore} from '@/platform/keyValueStore/browserKeyValueStore';
import {deviceStore} from '@/platform/keyValueStore';
import {asyncStorage} from './AsyncStorage';
import {AsyncStorageType} from './AsyncStorageType';

/** Takes all the space that the browser grants. */
const fillLocalStorage = () => {
  // The inner loop ends only when a write throws. Halving from 4,000,000 down to 1 closes the gaps
  // that larger fillers leave.
  for (let size = 4_000_000; size >= 1; size = Math.floor(size / 2)) {
    try {
      for (let index = 0; ; index++) localStorage.setItem(`filler-${size}-${index}`, 'x'.repeat(size));
    } catch {
      // Full for this size: go on with a smaller one.
    }
  }
};

beforeEach(() => asyncStorage.clear());
// The mocks go first: while the `localStorage` getter still throws, clearing it would fail.
afterEach(() => {
  vi.restoreAllMocks();
  localStorage.clear();
});

describe('storage in a browser', () => {
  it('keeps what was there when the storage is full, and works on afterwards', async () => {
    await asyncStorage.setVolatileItem('settings', 'old');
    fillLocalStorage();
    await expect(asyncStorage.setVolatileItem('settings', 'new'.repeat(1000))).rejects.toThrow(/quota/i);
    expect(await asyncStorage.getVolatileItem('settings')).toBe('old');
    await asyncStorage.setSecureItem('login', 'secret');
    expect(await asyncStorage.getSecureItem('login')).toBe('secret');
  });

  it('survives a secure store that refuses to write', async () => {
    await asyncStorage.setSecureItem('login', 'old');
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError');
    });
    // Resolves although nothing was written, since secure writes swallow their failures; the read
    // below shows the old value.
    await asyncStorage.setSecureItem('login', 'new');
    expect(await asyncStorage.getSecureItem('login')).toBe('old');

    await asyncStorage.setVolatileItem('usage', 'data');
    const moved = await asyncStorage.migrate('usage', {
      from: AsyncStorageType.Volatile,
      to: AsyncStorageType.Secure,
    });
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // Resolves in spite of the failed write, which is logged; the source is removed only after a
    // successful write.
    await moved?.dataMove;
    expect(await asyncStorage.getVolatileItem('usage')).toBe('data');
  });

  it('empties the application’s tiers and leaves the device its identity', async () => {
    await deviceStore.setItem('uniqueId', 'device-1');
    await asyncStorage.setVolatileItem('a', '1');
    await asyncStorage.setSecureItem('b', '2');
    await asyncStorage.clear();
    expect(await Promise.all([asyncStorage.getVolatileItem('a'), asyncStorage.getSecureItem('b')])).toEqual([
      null,
      null,
    ]);
    expect(await deviceStore.getItem('uniqueId')).toBe('device-1');
  });

  it('lasts as long as the page where the browser forbids storage', async () => {
    vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
      throw new DOMException('denied', 'SecurityError');
    });
    // Created after the getter has begun to throw, so it never gets hold of the real storage.
    const store = browserKeyValueStore('x:');
    await store.setItem('a', '1');
    expect(await store.getItem('a')).toBe('1');
    // The key comes back without the prefix "x:".
    expect(await store.getAllKeys()).toEqual(['a']);
  });
});
