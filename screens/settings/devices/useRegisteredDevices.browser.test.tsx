/*
 * Runs the hook through a whole removal in which both deleting the downloads and unregistering
 * fail. The fake middleware writes its calls into a shared array, so one assertion covers which
 * devices were sent, with which PIN and in which order.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {Device} from '@/mw/customer/Device';
import {installMw} from '@/testing/installMw';
import {useRegisteredDevices} from './useRegisteredDevices';

vi.mock('@/components/kit/parentalControl/useUnlockModal', async original => ({
  ...(await original<object>()),
  // The PIN carries the profile's id, which lets the assertion see that the main profile was asked
  // although the child profile is the current one.
  useUnlockModal: () => ({authorizeProfile: async ({id}: {id: string}) => `PIN of ${id}`}),
}));

it('removes under Select All neither this device nor those of the operator, and their downloads first', async () => {
  // Only `box` is not customer managed, and `this` is the current device, so Select All leaves
  // `kept` and `old` as removable.
  const devices = ['this', 'box', 'kept', 'old'].map(id => new Device(id, id, id !== 'box'));
  const calls: string[] = [];
  installMw({
    customer: {
      mainProfile: {id: 'main'},
      currentProfile: {id: 'child'},
      currentDevice: new Device('this', 'this'),
      getRegisteredDevices: async () => devices,
      unregisterDevices: async (removed: Device[], pin?: string) => {
        calls.push(`${removed.map(({id}) => id).join()} with ${pin}`);
        throw new Error(ErrorType.TooManyDeviceSwaps);
      },
    },
    downloadManager: {
      deleteAllDownloads: async ({id}: Device) => {
        calls.push(`downloads of ${id}`);
        // This failure must neither stop the unregistering nor become the reported error.
        throw new Error(ErrorType.HttpTimeout);
      },
    },
  });
  const list = renderHook(useRegisteredDevices, undefined);
  await act(async () => list.current.startSelecting());
  // Selection mode starts with nothing chosen.
  expect(list.current.canRemove).toBe(false);
  act(() => list.current.toggleAll());
  // A fresh object with the same id has to deselect the listed one, so the choice cannot hang on
  // object identity.
  act(() => list.current.toggle(new Device('kept', 'kept')));
  await act(() => list.current.removeChosen());

  expect(calls).toEqual(['downloads of old', 'old with PIN of main']);
  expect(list.current).toMatchObject({error: ErrorType.TooManyDeviceSwaps, isSelecting: false, devices});
  list.unmount();
});
