import {useRef} from 'react';
import {
  UnlockModalRejection,
  UnlockModalRejectionReason,
} from '@/components/kit/parentalControl/UnlockModalRejection';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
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
  const isSwitching = useRef(false);
  const {resetUnlockedMedia} = useParentalControl();

  const close = useFunction((): void => {
    onClose?.();
    if (!hasSwitched.current) onCancel?.();
  });
  const {authorizeProfile, renderModal} = useUnlockModal(close);

  const change = async (profile: Profile): Promise<void> => {
    try {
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
    const profile = mw.customer.profiles.find(each => each.id === id);
    if (!profile || isSwitching.current) return;
    if (id === mw.customer.currentProfile?.id) {
      onClose?.({sameProfileSelected: true});
      return;
    }
    isSwitching.current = true;
    await change(profile);
    isSwitching.current = false;
    onClose?.();
  });
  return {switchProfile, close, renderModal};
}
