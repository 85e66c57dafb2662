/*
 * Collects a PIN in two rounds through one onSubmit, and reports problems through the shared error
 * popup state.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {validatePIN} from '@/components/kit/parentalControl/validatePIN';
import {useErrorPopup} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';

/** A new PIN, then the same again. A mismatch asks once more for the second, and keeps the first. */
export function useNewPinEntry(
  onConfirmed: (pin: string) => void,
  mismatchKey = 'settings.errors.confirmationPINFailed',
) {
  const {t} = useTranslation();
  // Undefined means the first round; isConfirming is derived from this alone.
  const [firstPin, setFirstPin] = useState<string>();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  // Validation throws on a bad PIN, so it has to come before the PIN is kept; otherwise the second
  // round would begin with a rejected one.
  const takeFirst = (pin: string) => {
    try {
      validatePIN(pin);
      setFirstPin(pin);
    } catch (fault) {
      const isShort = fault instanceof Error && fault.type === ErrorType.ProfilePINTooShort;
      const message = t(isShort ? 'settings.errors.profilePinTooShort' : 'common.unexpectedError');
      showError({title: t('settings.errors.error'), message});
    }
  };
  // After "1234", entering "1243" shows the mismatch and "1234" is still expected. The second
  // entry needs no validation, as it must equal one that passed.
  const onSubmit = (pin: string) => {
    if (firstPin === undefined) takeFirst(pin);
    else if (pin === firstPin) onConfirmed(pin);
    else
      showError({
        title: t('settings.errors.confirmationFailed'),
        message: t(mismatchKey),
      });
  };
  return {isConfirming: firstPin !== undefined, onSubmit, error, onCloseErrorPopup};
}
