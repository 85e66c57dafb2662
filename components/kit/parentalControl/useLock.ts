import {useCallback} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import type {LockableMedia} from './parentalControlContext';
import {UnlockModalRejection, UnlockModalRejectionReason} from './UnlockModalRejection';
import {useParentalControl} from './useParentalControl';

/** Whether an item needs a PIN now, and the way to ask for it. */
export function useLock() {
  const {shouldBeCheckedForPC, isMediaBlocked, unlockMedia} = useParentalControl();
  const safeAwait = useSafeAwait();
  const isLocked = useCallback(
    (media: LockableMedia | undefined): boolean =>
      !!media && shouldBeCheckedForPC(media) && isMediaBlocked(media),
    [shouldBeCheckedForPC, isMediaBlocked],
  );
  /** Never rejects; `onCancel` hears that the viewer has closed the PIN entry. */
  const unlock = useFunction(
    async (media: LockableMedia | undefined, onCancel?: () => void): Promise<boolean> => {
      if (!media || !isLocked(media)) return true;
      try {
        return await safeAwait(unlockMedia(media));
      } catch (error) {
        Log.warn('useLock', 'Error when authorizing with pin: ', error);
        if (error instanceof UnlockModalRejection && error.reason === UnlockModalRejectionReason.Cancel)
          onCancel?.();
        return false;
      }
    },
  );
  return {isLocked, unlock};
}
