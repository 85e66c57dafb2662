/*
 * Shows the birth year input and the parental control switch, both backed by the shared draft. The
 * year goes straight into the record through change, while the switch goes through
 * useToggleParentalControl, which also gets the PIN state and setPin and supplies the popup
 * rendered below the switch.
 */
import {useTranslation} from 'react-i18next';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {WizardPage} from '@/components/wizard/WizardPage';
import type {WizardElements} from '@/components/wizard/WizardStep';
import {isMobile} from '@/foundation/platform';
import {BirthInput} from '../profileEdit/parentalControl/BirthInput';
import {useToggleParentalControl} from '../profileEdit/parentalControl/useToggleParentalControl';
import {useFieldWidth} from '../profileEdit/useFieldWidth';
import type {ProfileDraft} from './useProfileDraft';

/** The year of birth of a new profile, and whether its age limits what it sees. */
export function WizardBirthPageContent({draft, ...elements}: WizardElements & {draft: ProfileDraft}) {
  const {t} = useTranslation();
  const {record, change, setPin} = draft;
  const {parentalControl, toggleParentalControl, renderPopup} = useToggleParentalControl({
    parentalControl: record.isPCEnabled ?? false,
    onParentalControlChanged: isPCEnabled => change({isPCEnabled}),
    pinState: record.pinState,
    setPin,
  });
  // useFieldWidth is a hook although it is called inside the JSX, so no conditional return may be
  // put above this one, or the order of hooks would change between renders.
  return (
    <WizardPage {...elements} contentStyle={{width: useFieldWidth()}}>
      <BirthInput
        autoFocus={isMobile}
        yearOfBirth={record.yearOfBirth}
        onBirthDateChanged={yearOfBirth => change({yearOfBirth})}
      />
      <WizardToggleSwitch
        title={t('settings.parentalControl.parentalControl')}
        value={parentalControl}
        onPress={toggleParentalControl}
      />
      {renderPopup()}
    </WizardPage>
  );
}
