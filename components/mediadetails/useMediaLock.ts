import {useCallback} from 'react';
import {
  UnlockModalRejection,
  UnlockModalRejectionReason,
  useParentalControl,
} from '@/components/kit/parentalControl';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Whether an item needs a PIN now, and the way to ask for it. */
export function useMediaLock() {
  const {shouldBeCheckedForPC, isMediaBlocked, unlockMedia} = useParentalControl();
  const isLocked = useCallback(
    (media: MediaObject | undefined): boolean =>
      !!media && shouldBeCheckedForPC(media) && isMediaBlocked(media),
    [shouldBeCheckedForPC, isMediaBlocked],
  );
  /** Never rejects; `onCancel` hears that the viewer has closed the PIN entry. */
  const unlock = useFunction(
    async (media: MediaObject | undefined, onCancel?: () => void): Promise<boolean> => {
      if (!isLocked(media)) return true;
      try {
        return await unlockMedia(media);
      } catch (error) {
        if (error instanceof UnlockModalRejection && error.reason === UnlockModalRejectionReason.Cancel) {
          Log.warn('MediaLock', 'The PIN entry was cancelled');
          onCancel?.();
        } else {
          Log.error('MediaLock', 'unlockMedia:', error);
        }
        return false;
      }
    },
  );
  return {isLocked, unlock};
}
