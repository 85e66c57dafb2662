import {useParentalControl} from '@/components/kit/parentalControl';
import type {LockableMedia} from '@/components/kit/parentalControl/parentalControlContext';
import {Log} from '@/foundation/core/log';
import {useFunction, useSafeAwait} from '@/foundation/hooks';

/** Parental control as the players ask it. */
export function useLock() {
  const {shouldBeCheckedForPC, isMediaBlocked, unlockMedia} = useParentalControl();
  const safeAwait = useSafeAwait();
  const isLocked = (media: LockableMedia | undefined): boolean =>
    !!media && shouldBeCheckedForPC(media) && isMediaBlocked(media);

  /** Whether the media may be played, if need be after a PIN. */
  const unlock = useFunction(async (media: LockableMedia): Promise<boolean> => {
    if (!isLocked(media)) return true;
    try {
      return await safeAwait(unlockMedia(media));
    } catch (error) {
      Log.info('useLock', `${media.id} stays locked:`, error);
      return false;
    }
  });

  return {isLocked, unlock};
}
