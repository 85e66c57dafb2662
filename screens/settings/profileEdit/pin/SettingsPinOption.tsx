import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {EnterPinModalComponent} from '@/components/kit/parentalControl';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';

export interface PinRowProps {
  pinSet: boolean;
  onPINChanged: (pin: string) => void;
  /** Off where the owner has yet to store the PIN, and tells of the success itself. */
  showMessageAfterChange?: boolean;
}

/** Sets or changes the PIN of a profile. */
export function SettingsPinOption({pinSet, onPINChanged, showMessageAfterChange = true}: PinRowProps) {
  const {t} = useTranslation();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <SettingsClickableOptionContent
        title={t(pinSet ? 'settings.pinCreated' : 'settings.pinNotSet')}
        buttonLabel={t(pinSet ? 'settings.changePIN' : 'settings.setPin')}
        onPress={() => setOpen(true)}
      />
      <EnterPinModalComponent
        visible={isOpen}
        title={t(pinSet ? 'settings.enterNewPin' : 'settings.setPinTitle')}
        withConfirmation
        showMessageAfterChange={showMessageAfterChange}
        onClose={() => setOpen(false)}
        onSubmit={pin => {
          setOpen(false);
          onPINChanged(pin);
        }}
      />
    </>
  );
}
