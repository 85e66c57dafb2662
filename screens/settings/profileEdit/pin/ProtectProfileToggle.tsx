import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {EnterPinModalComponent} from '@/components/kit/parentalControl';
import {createStyles} from '@/components/kit/styling';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PinRowProps} from './SettingsPinOption';

const styles = createStyles({
  row: {
    marginHorizontal: isBigScreen ? 0 : dimensions.settings.container.padding,
    marginBottom: dimensions.margins.large,
    paddingBottom: dimensions.margins.small,
  },
});

interface Props extends PinRowProps {
  pinRequired: boolean;
  onProtectWithPINChanged: (isProtected: boolean) => void;
}

/** Whether switching to a profile takes its PIN; asks for a PIN where there is none. */
export function ProtectProfileToggle({pinRequired, pinSet, showMessageAfterChange = true, ...props}: Props) {
  const {t} = useTranslation();
  const [isOpen, setOpen] = useState(false);
  const flip = () => props.onProtectWithPINChanged(!pinRequired);
  return (
    <>
      <WizardToggleSwitch
        title={t('settings.protectProfile')}
        message={t('settings.protectProfileDetails')}
        messageAsDescription
        value={pinRequired}
        onPress={() => (pinSet ? flip() : setOpen(true))}
        style={styles.row}
      />
      <EnterPinModalComponent
        visible={isOpen}
        title={t('settings.setPinTitle')}
        withConfirmation
        showMessageAfterChange={showMessageAfterChange}
        onClose={() => setOpen(false)}
        onSubmit={pin => {
          setOpen(false);
          props.onPINChanged(pin);
          flip();
        }}
      />
    </>
  );
}
