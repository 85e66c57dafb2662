/*
 * Carries a press on a profile through to the switch: a fresh look-up, the PIN if one is required,
 * then the middleware, with the callbacks told on the way. Two refs hold the state between calls
 * without a redraw: `choice` marks the press in progress, and `hasSwitched` tells `close` whether
 * leaving counts as a cancel. The PIN modal is given the same `close`.
 */
import {useRef} from 'react';
import {
  UnlockModalRejection,
  UnlockModalRejectionReason,
} from '@/components/kit/parentalControl/UnlockModalRejection';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {findPresentProfile} from '@/mw/customer/findPresentProfile';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import type {ProfileSelectProps} from './ProfileSelectProps';

const isCancelled = (error: unknown) =>
  error instanceof UnlockModalRejection && error.reason === UnlockModalRejectionReason.Cancel;

/** Makes a chosen profile the current one, after its PIN where it has one. */
export function useProfileSwitch({
  onClose,
  onCancel,
  onLoading,
}: Pick<ProfileSelectProps, 'onClose' | 'onCancel' | 'onLoading'>) {
  const hasSwitched = useRef(false);
  /** From the press on, until the profile is entered or given up. */
  const choice = useRef<object | undefined>(undefined);
  const {resetUnlockedMedia} = useParentalControl();

  const close = useFunction((): void => {
    // Makes a look-up that is still running drop its result when it returns.
    choice.current = undefined;
    onClose?.();
    if (!hasSwitched.current) onCancel?.();
  });
  const {authorizeProfile, renderModal} = useUnlockModal(close);

  const change = async (profile: Profile): Promise<void> => {
    try {
      // Asked before `onLoading`, so a cancelled PIN leaves no loading state to be ended.
      const pin = profile.isPinRequired ? await authorizeProfile(profile) : undefined;
      onLoading?.(true);
      await mw.customer.setProfile(profile, pin);
      hasSwitched.current = true;
      resetUnlockedMedia();
    } catch (error) {
      if (isCancelled(error)) return;
      Log.error('ProfileSelect', 'Error switching profile!', error);
      onLoading?.(false);
      onCancel?.();
    }
  };
  const switchProfile = useFunction(async (id: string): Promise<void> => {
    if (choice.current || !mw.customer.profiles.some(profile => profile.id === id)) return;
    if (id === mw.customer.currentProfile?.id) {
      onClose?.({sameProfileSelected: true});
      return;
    }
    // Compared by identity: an older press does not take a later one for its own, even on the same
    // profile.
    const own = {};
    choice.current = own;
    const profile = await findPresentProfile(id);
    // Closed meanwhile.
    if (choice.current !== own) return;
    if (profile) await change(profile);
    choice.current = undefined;
    // The list has just lost one that was removed.
    if (profile) onClose?.();
  });
  return {switchProfile, close, renderModal};
}
