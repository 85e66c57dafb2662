/*
 * Keeps the recording quota in component state: the cached value at first, read again on the quota
 * event, or fetched when the caller asks for a refresh.
 */
import {doNothing} from '@/foundation/core/functions';
import {PVREvent} from '@/foundation/domain';
import {useDisposableState, useEventListener, useFunction} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

export function usePVRQuota() {
  const [quota, setQuota] = useDisposableState(() => mw.pvr.getCachedPVRQuota());
  useEventListener(PVREvent.PVRQuotaChanged, () => setQuota(mw.pvr.getCachedPVRQuota()), mw.pvr);
  // A failed fetch is dropped silently, and the quota known so far stays.
  const refreshPVRQuota = useFunction(() => void mw.pvr.getPVRQuota().then(setQuota, doNothing));
  return {quota, refreshPVRQuota};
}
