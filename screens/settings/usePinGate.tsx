/*
 * Provides a function that resolves with a PIN once the user is authorized, and the modals it
 * needs, which the caller has to render. Where a missing PIN is to be created, the popup's
 * callbacks settle a promise held in `creation`, and the authorization waits for it.
 */
import {useState} from 'react';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {CreatePinPopup} from '@/components/settings/CreatePinPopup';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useDisposable, useFunction} from '@/foundation/hooks';
import {OffScreenView} from '@/foundation/hooks/OffScreenView';
import {isMobile} from '@/foundation/platform';
import {createPin} from '@/mw/customer/createPin';
import {isPinSet} from '@/mw/customer/isPinSet';
import {mw} from '@/mw/mw';
import {shouldAuthorizeWithAdultProfile} from './navigation/settingsRules';

async function storePin(pin: string): Promise<void> {
  const profile = mw.customer.currentProfile;
  if (!profile) throw new Error(ErrorType.ProfileNotFound, 'Current profile not found');
  await createPin(profile, pin);
}

/** Asks for the PIN in front of a sub-screen; for parental control, a profile without one makes it first. */
export function usePinGate() {
  const {authorizeWithAdultProfile, authorizeWithCurrentProfile, unlockModalVisible, renderModal} =
    useUnlockModal();
  // Doubles as the popup's visibility: it is open while a promise is held here.
  const [creation, setCreation] = useState<ReturnType<typeof createPromise<string>>>();
  const setProfilePin = useDisposable(storePin);

  const createProfilePin = () => {
    const started = createPromise<string>();
    setCreation(started);
    // Runs on success and on cancelling alike, so the popup closes either way.
    return started.promise.finally(() => setCreation(undefined));
  };
  // The promise resolves only after the PIN is stored. If storing fails, it stays pending and the
  // popup stays open.
  const onCreateProfilePin = async (pin: string) => {
    await setProfilePin(pin);
    creation?.resolve(pin);
  };

  const authorizeWithPin = useFunction(async (createIfMissing: boolean): Promise<string> => {
    if (!createIfMissing) return authorizeWithCurrentProfile();
    // Cancelling rejects, which ends the whole authorization. If '1234' was just created and no
    // adult profile is required, '1234' is returned without asking again; if one is, its
    // authorization still follows.
    const created = isPinSet(mw.customer.getProfile().pinState) ? undefined : await createProfilePin();
    if (shouldAuthorizeWithAdultProfile()) return authorizeWithAdultProfile();
    return created ?? authorizeWithCurrentProfile();
  });

  const modals = (
    <>
      <CreatePinPopup
        visible={creation !== undefined}
        onCreatePin={onCreateProfilePin}
        onCancel={() => creation?.reject(undefined)}
      />
      {isMobile ? (
        <OffScreenView rendersOffScreen={unlockModalVisible}>{renderModal()}</OffScreenView>
      ) : (
        renderModal()
      )}
    </>
  );
  return {authorizeWithPin, modals};
}
