/*
 * Checks what closeApp does on each platform. The choice is made while the modules load, so the
 * platform is mocked before a dynamic import, and the module cache is reset after each case.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';

const close = vi.fn();
const exit = vi.fn();

afterEach(() => {
  vi.unstubAllGlobals();
  vi.resetModules();
  vi.clearAllMocks();
});

// The pairs count calls of window.close and of Tizen's exit: [0, 1] means that only exit was
// called.
it.each([
  ['tizen', [0, 1]],
  ['webos', [1, 0]],
  ['vidaa', [1, 0]],
])('closes the application on %s', async (platform, closed) => {
  vi.doMock('@/foundation/platform/platformSetting', () => ({platformSetting: platform}));
  vi.stubGlobal('window', {close});
  vi.stubGlobal('tizen', {application: {getCurrentApplication: () => ({exit})}});
  const {NativeSystemModule} = await import('@/foundation/device/NativeSystemModule');
  await NativeSystemModule.closeApp();
  expect([close.mock.calls.length, exit.mock.calls.length]).toEqual(closed);
});

it.each(['web', 'stbbrowser'])('leaves the page of %s open', async platform => {
  vi.doMock('@/foundation/platform/platformSetting', () => ({platformSetting: platform}));
  const {NativeSystemModule} = await import('@/foundation/device/NativeSystemModule');
  await expect(NativeSystemModule.closeApp()).rejects.toMatchObject({type: ErrorType.NotSupported});
});
