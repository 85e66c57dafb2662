import type {WizardElements} from '@/components/wizard/WizardStep';
import {PCTranslationsType} from '../profileEdit/parentalControl/ParentalControlUtils';
import {WizardParentalControlRatingsPage} from '../profileEdit/parentalControl/WizardParentalControlRatingsPage';
import type {ProfileDraft} from './useProfileDraft';

/** The limits of a new profile. */
export const WizardRatingsPageStep = ({draft, ...elements}: WizardElements & {draft: ProfileDraft}) => (
  <WizardParentalControlRatingsPage
    {...elements}
    {...draft.parentalControl}
    pcTranslationsType={PCTranslationsType.Overlay}
    pinState={draft.record.pinState}
    onPinChanged={draft.setPin}
  />
);
