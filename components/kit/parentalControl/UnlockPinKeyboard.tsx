/*
 * Takes a PIN from the keyboard, lets the selected profile check it and hands the accepted one to
 * onSuccess. A failure is shown as the title of the keyboard, and only one of type IncorrectPin
 * counts as a try. At the limit the count starts again and onMaxTriesReached takes over.
 */
import {useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useCurrentProfile} from '@/components/kit/mwHooks';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useSafeAwait} from '@/foundation/hooks';
import type {Profile} from '@/mw/customer/Profile';
import {PinKeyboard} from './PinKeyboard';

interface Props {
  selectedProfile: Profile;
  onClose: () => void;
  onSuccess: (pin: string) => void;
  maxTries?: number | undefined;
  onMaxTriesReached?: (() => void) | undefined;
  customTitle?: string | undefined;
}

const isWrongPin = (error: unknown) => error instanceof Error && error.type === ErrorType.IncorrectPin;

/** Asks for the PIN of a profile until it is right, or was wrong too often. */
export function UnlockPinKeyboard({
  selectedProfile,
  onClose,
  onSuccess,
  maxTries = 3,
  onMaxTriesReached,
  customTitle,
}: Props) {
  const {t} = useTranslation();
  const isOwnProfile = useCurrentProfile()?.id === selectedProfile.id;
  const [message, setMessage] = useState('');
  // A ref keeps one count across renders, even for a check started in an earlier one.
  const wrongTries = useRef(0);
  const runningChecks = useRef(0);
  const safeAwait = useSafeAwait();

  const handleFailure = (error: unknown) => {
    // Whoever has no network has not guessed.
    if (!isWrongPin(error)) {
      setMessage(t('common.unexpectedError'));
      return;
    }
    wrongTries.current++;
    // With the default of 3, the first two wrong PINs show the message and the third calls
    // onMaxTriesReached. With Infinity this holds for any count, so the tries never run out.
    if (wrongTries.current < maxTries) {
      setMessage(t('unlock.wrongPin'));
      return;
    }
    wrongTries.current = 0;
    setMessage('');
    onMaxTriesReached?.();
  };
  const check = async (pin: string) => {
    // The key was pressed twice: no try of its own.
    if (!pin && runningChecks.current > 0) return;
    runningChecks.current += 1;
    try {
      await safeAwait(selectedProfile.checkPin(pin));
      setMessage('');
      onSuccess(pin);
    } catch (error) {
      handleFailure(error);
    }
    runningChecks.current -= 1;
  };

  const getTitle = () => {
    if (isOwnProfile) return t('unlock.enterCurrentProfilePin');
    const title = t('unlock.enterProfilePin', {profile: selectedProfile.name});
    return selectedProfile.isMain ? title + t('common.masterProfileSuffix') : title;
  };
  // An empty message gives way to customTitle, and without that to the title made from the
  // profile.
  return (
    <PinKeyboard visible title={message || customTitle || getTitle()} onClose={onClose} onSubmit={check} />
  );
}
UnlockPinKeyboard.displayName = 'UnlockPinKeyboard';
