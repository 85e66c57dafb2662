/*
 * Decides on each render which dialog of a PIN entry is drawn: the choice of a profile, the reset,
 * the PIN keyboard or the notice that the profile has no PIN. Two states lead from one to the
 * next, the chosen profile and whether the tries are used up. The dialogs change them through
 * their callbacks. The entry ends in succeed or close, which put both states back before they tell
 * the caller.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useCurrentProfile, useProfilesList} from '@/components/kit/mwHooks';
import {MessagePopup} from '@/components/kit/popups';
import {useOnPageLeft} from '@/components/kit/popups/useOnPageLeft';
import {ProfileSelect} from '@/components/kit/profiles/ProfileSelect';
import {usePropsDependentState} from '@/foundation/hooks';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {PinResetHandler} from './PinResetHandler';
import {UnlockPinKeyboard} from './UnlockPinKeyboard';

/** Whose PIN is asked: that of a given profile, or of an adult one. */
export type UnlockModalType = 'any' | 'adult';

export interface UnlockModalProps {
  visible: boolean;
  type: UnlockModalType;
  profile?: Profile | undefined;
  /** The user has given up. */
  onClose: () => void;
  onSuccess: (pin: string) => void;
}

const nothingElse = {refreshWatchlist: false, refreshContinueWatching: false, refreshFavoriteChannels: false};

/** Asks for a PIN; first for the profile where there is a choice, and with help for a forgotten one. */
export function UnlockModal({visible, type, profile, onClose, onSuccess}: UnlockModalProps) {
  const {t} = useTranslation();
  const current = useCurrentProfile();
  const mainProfile = useProfilesList().find(({isMain}) => isMain);
  const [chosen, setChosen] = usePropsDependentState(profile);
  const [isOutOfTries, setOutOfTries] = useState(false);
  // An adult is not asked to choose.
  const isAdult = current !== undefined && (current.isMain || !current.isPCEnabled);
  // With type 'adult' and no profile given, a current profile that is the main one, or has
  // isPCEnabled off, is taken at once. Type 'any' without a profile leads to ProfileSelect
  // instead.
  const selected = chosen ?? (type === 'adult' && isAdult ? current : undefined);

  // A modal that stays mounted while hidden keeps its state, so without this the next entry would
  // start with the last choice.
  const end = () => {
    setChosen(profile);
    setOutOfTries(false);
  };
  const close = () => {
    end();
    onClose();
  };
  const succeed = (pin: string) => {
    end();
    onSuccess(pin);
  };
  // Closing one of its dialogs may only lead back to another.
  useOnPageLeft(close);

  if (!visible) return null;
  if (!selected) {
    return (
      <ProfileSelect
        title={t('unlock.selectAdultProfile')}
        profilesType={type}
        markCurrent={false}
        initialFocusStrategy="first"
        refreshProfilesParams={nothingElse}
        onSelect={id => setChosen(mw.customer.profiles.find(each => each.id === id))}
        onClose={close}
      />
    );
  }
  // This comes before the keyboard because the profile is still selected. Clearing the flag
  // through closePopup brings back the keyboard for the same profile.
  if (isOutOfTries) {
    return (
      <PinResetHandler
        selectedProfile={selected}
        closePopup={() => setOutOfTries(false)}
        closeModal={close}
      />
    );
  }
  // The main profile gets the keyboard whatever its pinState. This also ends the way through the
  // notice below, whose positive button chooses the main profile.
  if (selected.isMain || selected.pinState !== PinState.ProfilePinNotSet) {
    const isAccountPin = mw.configuration.pinProtectionLevel === PinProtectionLevel.Account;
    // The key mounts a new keyboard for another profile, so wrong tries and messages do not carry
    // over. An undefined maxTries leaves the keyboard's own default in force.
    return (
      <UnlockPinKeyboard
        key={selected.id}
        selectedProfile={selected}
        maxTries={isAccountPin ? Infinity : undefined}
        customTitle={isAccountPin ? t('unlock.enterAccountPin') : undefined}
        onMaxTriesReached={() => setOutOfTries(true)}
        onSuccess={succeed}
        onClose={close}
      />
    );
  }
  return (
    <MessagePopup
      visible
      title={t('unlock.profilePinNotSet')}
      message={t('unlock.profilePinNotSetDescription')}
      positiveLabel={t('common.continue')}
      onPositive={() => setChosen(mainProfile)}
      onNegative={close}
      onModalClose={close}
    />
  );
}
UnlockModal.displayName = 'UnlockModal';
