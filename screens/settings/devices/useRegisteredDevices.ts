/*
 * Loads the registered devices, holds the choice among them and runs their removal. `chosen` is
 * derived on each render from the loaded list, the selection and `isRemovable`. A removal goes
 * through the PIN, the downloads, the unregistering and a reload, in that order. Its failure lands
 * in `error`, while a failed load shows up as `retry`.
 */
import {useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {isUnlockCancelled} from '@/components/kit/parentalControl/UnlockModalRejection';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {Selection} from '@/components/kit/selection';
import {Error, ErrorType, toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {Device} from '@/mw/customer/Device';
import {mw} from '@/mw/mw';

const TAG = 'SettingsRegisteredDevicesScreen';

/**
 * Returns the current device's id together with the list, so that both reach the hook in the same
 * render.
 */
async function fetchDevices() {
  const devices = await mw.customer.getRegisteredDevices();
  for (const {name, id, isCustomerManaged, backOfficeId} of devices) {
    Log.debug(
      TAG,
      `Device: ${name} Id: ${id} CustomerMng: ${isCustomerManaged} BackOfficeId: ${backOfficeId}`,
    );
  }
  return {devices, currentId: mw.customer.currentDevice?.id};
}

/** While the devices are still known to the back office. A failure does not keep them there. */
async function deleteDownloads(devices: readonly Device[]): Promise<void> {
  // The async callback turns a synchronous throw into a rejection as well, and `allSettled` waits
  // for each device whatever becomes of the others. Just the first failure is logged.
  const results = await Promise.allSettled(
    devices.map(async device => mw.downloadManager.deleteAllDownloads(device)),
  );
  const failure = results.find(result => result.status === 'rejected');
  if (failure) Log.error(TAG, 'Failed to delete all downloads from devices: ', devices, failure.reason);
}

/** The account's devices, the choice among them, and their removal behind the main profile's PIN. */
export function useRegisteredDevices() {
  const safeAwait = useSafeAwait();
  const {authorizeProfile, authorizeWithCurrentProfile, renderModal} = useUnlockModal();
  const list = useScreenData(fetchDevices);
  const {devices = [], currentId} = list.data ?? {};
  /** None outside the selection mode. */
  const [selection, setSelection] = useState<Selection<Device> | undefined>(undefined);
  const [isRemoving, setRemoving] = useState(false);
  const [hasJustRemoved, setJustRemoved] = useState(false);
  const [error, setError] = useState<ErrorType | undefined>(undefined);

  const isRemovable = (device: Device) => device.isCustomerManaged && device.id !== currentId;
  // Select All also marks devices that may not go, and this filter takes them out. With this, box,
  // kept and old all selected, and box not customer managed, kept and old remain.
  const chosen = devices.filter(device => isRemovable(device) && selection?.isSelected(device));
  // A select-all with exceptions does not count: after one device is toggled off the deselected
  // size is 1, this is false, and the next `toggleAll` selects all again.
  const areAllChosen =
    selection !== undefined && selection.areAllSelected() && selection.getDeselectedSize() === 0;

  // Resolves to undefined both on a cancelled prompt, which stays silent, and on a failure, which
  // also sets `error`. The caller must stop in either case.
  const askForPin = async (): Promise<string | undefined> => {
    const {currentProfile, mainProfile} = mw.customer;
    try {
      // Thrown inside the try, so that a missing main profile ends like a failed authorization.
      if (!mainProfile) throw new Error(ErrorType.IncorrectPin, 'There is no main profile');
      // Without `await` a rejection would pass by the catch below.
      return await (currentProfile?.id === mainProfile.id
        ? authorizeWithCurrentProfile()
        : authorizeProfile(mainProfile));
    } catch (failure) {
      if (isUnlockCancelled(failure)) return undefined;
      Log.error(TAG, 'Error when authorizing with pin: ', failure);
      setError(ErrorType.IncorrectPin);
      return undefined;
    }
  };
  // Does not check for an empty choice itself, so callers have to look at `canRemove` first.
  const removeChosen = async () => {
    const pin = await askForPin();
    if (pin === undefined) return;
    // Set only after the PIN, so the list does not count as loading while the prompt is open. It
    // stays set through the reload and keeps `canRemove` false until then.
    setRemoving(true);
    await deleteDownloads(chosen);
    try {
      await safeAwait(mw.customer.unregisterDevices(chosen, pin));
    } catch (failure) {
      Log.error(TAG, 'Failed to unregister device: ', failure);
      setError(toError(failure).type);
    }
    setJustRemoved(true);
    // Reached after a failed unregistering too: selection mode ends and the list is fetched anew.
    setSelection(undefined);
    await list.reload();
    setRemoving(false);
    setJustRemoved(false);
  };
  const toggleAll = () => {
    // With all chosen already, `selectAll(false)` empties the choice but stays in selection mode,
    // because a `Selection` is still set.
    if (devices.length > 0) setSelection(new Selection<Device>().selectAll(!areAllChosen));
    else Log.info(TAG, 'There are no devices - ignoring request to select all of them');
  };

  return {
    devices,
    currentId,
    isLoading: list.isLoading || isRemoving,
    /** After a failure. */
    retry: list.error && (() => void list.reload()),
    isSelecting: selection !== undefined,
    hasJustRemoved,
    isRemovable,
    chosen,
    areAllChosen,
    canRemove: chosen.length > 0 && !isRemoving,
    startSelecting: () => setSelection(new Selection()),
    stopSelecting: () => setSelection(undefined),
    // Builds on the latest state, so two toggles before a render both count, and works on a clone
    // because React skips an update to the same object. Outside selection mode the state stays
    // undefined.
    toggle: (device: Device) => setSelection(last => last?.clone().select(device, !last.isSelected(device))),
    toggleAll,
    removeChosen,
    error,
    clearError: () => setError(undefined),
    renderPinRequest: renderModal,
  };
}

export type RegisteredDevices = ReturnType<typeof useRegisteredDevices>;
