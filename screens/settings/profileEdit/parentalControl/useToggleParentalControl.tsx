import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {InfoPopup} from '@/components/kit/popups';
import {CreatePinPopup} from '@/components/settings/CreatePinPopup';
import {Log} from '@/foundation/core/log';
import {isPinSet} from '@/mw/customer/isPinSet';
import type {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';

interface Options {
  parentalControl: boolean;
  onParentalControlChanged: (isOn: boolean) => void;
  pinState: PinState | undefined;
  setPin: (pin: string) => void | Promise<void>;
  validateYearOfBirth?: boolean;
  yearOfBirth?: number | undefined;
}

/** Switches parental control, once the profile has what that takes: a PIN, and perhaps a year of birth. */
export function useToggleParentalControl(options: Options) {
  const {parentalControl, onParentalControlChanged, yearOfBirth = 0} = options;
  const {t} = useTranslation();
  const [missing, setMissing] = useState<'year' | 'pin' | undefined>(undefined);
  const close = () => setMissing(undefined);

  const toggleParentalControl = () => {
    const needsYear = options.validateYearOfBirth && mw.configuration.pcPolicy.type === PCType.AgeBased;
    if (parentalControl) onParentalControlChanged(false);
    else if (needsYear && !(yearOfBirth > 0)) setMissing('year');
    else if (isPinSet(options.pinState)) onParentalControlChanged(true);
    else setMissing('pin');
  };
  const takePin = async (pin: string) => {
    try {
      await options.setPin(pin);
    } catch (error) {
      Log.error('WizardHooks', 'Error changing PIN', error);
      throw error;
    }
    onParentalControlChanged(true);
    close();
  };
  const renderPopup = () => (
    <>
      <CreatePinPopup visible={missing === 'pin'} onCreatePin={takePin} onCancel={close} />
      <InfoPopup
        visible={missing === 'year'}
        title={t('settings.noDate.title')}
        message={t('settings.noDate.message')}
        onClose={close}
      />
    </>
  );
  return {parentalControl, toggleParentalControl, renderPopup};
}
