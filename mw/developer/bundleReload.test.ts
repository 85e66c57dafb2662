import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {asyncStorage} from '@/foundation/storage';
import {readBundleReloadState, reload, restart} from './bundleReload';

const restartHost = vi.hoisted(() => vi.fn());
vi.mock('@/platform/restart', () => ({restart: restartHost}));

const stored = new Map<string, string>();
const key = 'BundleReload.native_is_app_reload_ongoing.2';

beforeEach(() => {
  vi.useFakeTimers();
  stored.clear();
  restartHost.mockReset();
  vi.spyOn(asyncStorage, 'getVolatileItem').mockImplementation(async name => stored.get(name) ?? null);
  vi.spyOn(asyncStorage, 'setVolatileItem').mockImplementation(
    async (name, value) => void stored.set(name, value),
  );
});
afterEach(() => {
  vi.useRealTimers();
});

describe('restart', () => {
  it.each([
    {unmount: 'never settles', unmountApp: () => new Promise<void>(() => {}), after: 1000},
    {unmount: 'settles at once', unmountApp: async () => {}, after: 500},
  ])('waits $after ms when the unmounting $unmount', async ({unmountApp, after}) => {
    void restart({unmountApp});
    await vi.advanceTimersByTimeAsync(after - 1);
    expect(restartHost).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(restartHost).toHaveBeenCalledOnce();
  });

  it('happens also when the unmounting fails, and then tells the failure', async () => {
    const failure = new Error('still mounted');
    const result = expect(restart({unmountApp: () => Promise.reject(failure)})).rejects.toBe(failure);
    await vi.runAllTimersAsync();
    await result;
    expect(restartHost).toHaveBeenCalledOnce();
  });
});

describe('the mark of a reload', () => {
  it('is seen by the next start only', async () => {
    void reload({profileSelected: true, unmountApp: async () => {}});
    await vi.runAllTimersAsync();
    expect(await readBundleReloadState()).toEqual({reloaded: true, profileSelected: true});
    expect(await readBundleReloadState()).toEqual({reloaded: false});
  });

  it.each(['{', 'null', '[]', '{"reloaded":"yes"}'])('counts as absent when %s is stored', async text => {
    stored.set(key, text);
    expect(await readBundleReloadState()).toEqual({reloaded: false});
  });
});
