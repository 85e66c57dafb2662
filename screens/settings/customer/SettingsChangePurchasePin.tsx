/*
 * Leads through a change of the purchase PIN: the current PIN is checked first, then a new one is
 * entered twice and stored. `step` decides which keyboard is open, while the error and success
 * popups have their own state and so outlive the dialog. `check` moves from the current to the new
 * PIN, and `store` ends the dialog whether it succeeds or not.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {PinKeyboard} from '@/components/kit/parentalControl/PinKeyboard';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {InfoPopup} from '@/components/kit/popups/InfoPopup';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {unexpectedError} from '@/components/settings/EditResult';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {useNewPinEntry} from '@/components/settings/useNewPinEntry';
import {Error, ErrorType} from '@/foundation/core/errors';
import {useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** The new PIN's two entries are told apart by `useNewPinEntry`. */
enum PurchasePinStep {
  Hidden,
  Current,
  New,
}

/**
 * Mounted only during the step `New`, so each new attempt begins with an empty entry. The keyboard
 * hides while an error is open and comes back when the popup is closed, without leaving the step.
 */
function NewPurchasePin({onConfirmed, onClose}: {onConfirmed: (pin: string) => void; onClose: () => void}) {
  const {t} = useTranslation();
  // `onConfirmed` runs once both entries agree. The second argument is the text key for entries
  // that differ.
  const entry = useNewPinEntry(onConfirmed, 'settings.errors.purchasePINConfirmationFailed');
  return (
    <>
      <PinKeyboard
        visible={!entry.error}
        title={t(entry.isConfirming ? 'settings.confirmNewPurchasePin' : 'settings.enterNewPurchasePin')}
        onSubmit={entry.onSubmit}
        onClose={onClose}
      />
      <ErrorPopup error={entry.error} onClose={entry.onCloseErrorPopup} />
    </>
  );
}

export default function SettingsChangePurchasePin() {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const [step, setStep] = useState(PurchasePinStep.Hidden);
  // Changes only the title of the keyboard, which stays open for another try.
  const [isWrong, setWrong] = useState(false);
  const [isChanged, setChanged] = useState(false);
  // Leaves `error` and `isChanged` alone, so a popup that was just raised stays visible after the
  // dialog has closed.
  const reset = () => {
    setWrong(false);
    setStep(PurchasePinStep.Hidden);
  };

  const [check] = useSingleFlight(async (pin: string) => {
    try {
      await safeAwait(mw.customer.checkPurchasePin(pin));
      setWrong(false);
      // The dialog may have been closed meanwhile.
      setStep(now => (now === PurchasePinStep.Current ? PurchasePinStep.New : now));
    } catch (failure) {
      // `Error` is the imported class here, not the global one. Anything else that was thrown has
      // no `type` to look at and counts as unexpected.
      const mwError = failure instanceof Error ? failure : undefined;
      // A wrong PIN is an expected answer, so the step stays at `Current`. Any other failure below
      // shows the popup and closes the dialog.
      if (mwError?.type === ErrorType.IncorrectPin) return setWrong(true);
      showError({...unexpectedError(), mwError});
      reset();
    }
  });
  const [store] = useSingleFlight(async (pin: string) => {
    try {
      await safeAwait(mw.customer.setPurchasePin(pin));
      setChanged(true);
    } catch {
      showError(unexpectedError());
    }
    // Runs after a failure too, so the next attempt starts again with the current PIN.
    reset();
  });

  return (
    <>
      <SettingsClickableOptionContent
        title={t('settings.changePurchasePIN')}
        buttonLabel={t('settings.changePIN')}
        onPress={() => setStep(PurchasePinStep.Current)}
      />
      <PinKeyboard
        visible={step === PurchasePinStep.Current}
        title={t(isWrong ? 'settings.wrongPin' : 'settings.enterCurrentPurchasePin')}
        onSubmit={pin => void check(pin)}
        onClose={reset}
      />
      {step === PurchasePinStep.New && (
        <NewPurchasePin onConfirmed={pin => void store(pin)} onClose={reset} />
      )}
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
      <InfoPopup
        visible={isChanged}
        title={t('settings.success')}
        message={t('settings.changePurchasePINSuccess')}
        onClose={() => setChanged(false)}
      />
    </>
  );
}
