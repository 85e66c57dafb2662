/*
 * Tests the tiers, the splitting of long secure values and the caching wrapper without a device.
 * The tier tests build their own storage from a description of the device, with secure values held
 * in memory and plain ones in the browser's store. The tests of `MultiPartStorage` work on a
 * memory store directly, and those of `Storage` go through the shared `asyncStorage`.
 */
import {describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {browserKeyValueStore} from '@/platform/keyValueStore/browserKeyValueStore';
import {memorySecureStore} from '@/platform/secureStore/memorySecureStore';
import {AsyncStorage, asyncStorage, type UserDefaults} from './AsyncStorage';
import {AsyncStorageType} from './AsyncStorageType';
import {MultiPartStorage} from './MultiPartStorage';
import {Storage} from './Storage';

const {Volatile, Persistent, Secure} = AsyncStorageType;

/**
 * Keeps its items in a map of its own for each call and, as the interface demands, answers null
 * for an absent key.
 */
const userDefaults = (): UserDefaults => {
  const items = new Map<string, string>();
  return {
    get: key => items.get(key) ?? null,
    set: (key, value) => void items.set(key, value),
    remove: key => void items.delete(key),
    clear: () => items.clear(),
  };
};

/**
 * Returns the secure store too, so that a test can look at the raw entries or break it. The
 * default API level of 30 lies above the limit, so values stay in one piece unless a test asks
 * otherwise.
 */
const storageOn = (device: 'android' | 'tvos', apiLevel = 30) => {
  const secureStore = memorySecureStore();
  const storage = new AsyncStorage({
    isAndroid: device === 'android',
    isTVOS: device === 'tvos',
    keyValueStore: browserKeyValueStore(''),
    secureStore,
    userDefaults: device === 'tvos' ? userDefaults() : undefined,
    getApiLevel: async () => apiLevel,
  });
  return {storage, secureStore};
};

describe('AsyncStorage', () => {
  // On Android both tiers are one store, so the value shows through; on Apple TV the persistent
  // tier is separate.
  it.each([
    ['android', 'v'],
    ['tvos', null],
  ] as const)('on %s reads a persistent value through the volatile tier as %s', async (device, expected) => {
    const {storage} = storageOn(device);
    await storage.setPersistentItem('k', 'v');
    expect(await storage.getVolatileItem('k')).toBe(expected);
    expect(await storage.getPersistentItem('k')).toBe('v');
  });

  it('moves a value between tiers that are two stores, and only then', async () => {
    const android = storageOn('android').storage;
    await android.setVolatileItem('k', 'v');
    expect(await android.migrate('k', {from: Volatile, to: Persistent})).toBeNull();
    // Moving a tier to itself logs an error, which is expected here.
    vi.spyOn(Log, 'error').mockImplementation(() => {});
    expect(await android.migrate('k', {from: Secure, to: Secure})).toBeNull();
    expect(await android.getVolatileItem('k')).toBe('v');

    const {storage} = storageOn('tvos');
    await storage.setVolatileItem('k', 'v');
    const moved = await storage.migrate('k', {from: Volatile, to: Persistent});
    expect(moved?.data).toBe('v');
    // The value is known before the move ends, so the tiers may be read only after this.
    await moved?.dataMove;
    expect([await storage.getVolatileItem('k'), await storage.getPersistentItem('k')]).toEqual([null, 'v']);
    // An absent key gives a result with null data, unlike the plain null of a refused migration.
    expect(await storage.migrate('absent', {from: Volatile, to: Persistent})).toEqual({data: null});
  });

  // 501 is the 512 bytes of a block less 11; level 22 is the last with that limit.
  it.each([
    [22, 501],
    [23, Infinity],
  ])('at API level %i seals parts of at most %d bytes', async (apiLevel, limit) => {
    const {storage, secureStore} = storageOn('android', apiLevel);
    // Sets the size of the parts, so it has to come before the first secure write.
    await storage.initialize();
    // Characters of 2, 4 and 1 bytes, 3500 bytes in all. The first part closes at 499 bytes,
    // because the next key symbol would bring it to 503: characters are not cut.
    const value = 'é🔑a'.repeat(500);
    await storage.setSecureItem('k', value);
    expect(await storage.getSecureItem('k')).toBe(value);
    const keys = (await secureStore.getAllItems()).flat().map(({key}) => key);
    const parts = await Promise.all(keys.map(key => secureStore.getItem(key)));
    const sizes = parts.map(part => new TextEncoder().encode(part ?? '').length);
    expect(Math.max(...sizes)).toBeLessThanOrEqual(limit);
    // Below level 23 there is a head and its parts, otherwise a single entry.
    expect(keys.length > 1).toBe(apiLevel < 23);

    await storage.setSecureItem('k', 'short');
    expect(await storage.getSecureItem('k')).toBe('short');
    await storage.removeSecureItem('k');
    // Nothing may remain, neither the head nor parts of the long value that the short one
    // replaced.
    expect((await secureStore.getAllItems()).flat()).toEqual([]);
  });

  it('answers null and warns once when the secure store fails', async () => {
    const {storage, secureStore} = storageOn('android');
    // Works after construction because the storage holds this same object.
    secureStore.getItem = () => Promise.reject(new globalThis.Error('broken'));
    const warn = vi.spyOn(Log, 'warn').mockImplementation(() => {});
    expect(await storage.getSecureItem('k')).toBeNull();
    expect(warn).toHaveBeenCalledOnce();
  });
});

describe('MultiPartStorage', () => {
  it('keeps the old value whole when a part of the new one cannot be written', async () => {
    const store = memorySecureStore();
    const storage = new MultiPartStorage(store);
    // At 10 bytes a part, the 24 bytes of the old value take three parts.
    storage.initialize(10);
    await storage.setItem('k', 'old value of some length');
    const {setItem} = store;
    // Lets the first part of the new value through and refuses the second, so the write breaks off
    // halfway.
    store.setItem = (key, value) => (key.endsWith('.1') ? Promise.reject('full') : setItem(key, value));
    await expect(storage.setItem('k', 'new value of some length')).rejects.toBe('full');
    store.setItem = setItem;
    expect(await storage.getItem('k')).toBe('old value of some length');
    // Started together, the writes must run one after the other; mixed parts would show up as a
    // blend of both letters.
    await Promise.all(['a', 'b'].map(letter => storage.setItem('k', letter.repeat(25))));
    expect(await storage.getItem('k')).toBe('b'.repeat(25));
  });
});

describe('Storage', () => {
  it('answers what it saved without asking the store, and parses what others stored', async () => {
    const storage = new Storage<unknown>('tag');
    expect(await storage.get()).toBeNull();
    await asyncStorage.setVolatileItem('tag', '');
    expect(await storage.get()).toBe('');
    await asyncStorage.setVolatileItem('tag', '{"a":1}');
    expect(await storage.get()).toEqual({a: 1});
    // Watches from here on, so the reads above do not count.
    const read = vi.spyOn(asyncStorage, 'getVolatileItem');
    for (const value of [false, 0, '']) {
      await storage.save(value);
      expect(await storage.get()).toBe(value);
    }
    expect(read).not.toHaveBeenCalled();
    // Saving null leaves nothing to answer from memory, so the next `get` asks the store, once.
    await storage.save(null);
    expect(await storage.get()).toBeNull();
    expect(read).toHaveBeenCalledOnce();
  });
});
