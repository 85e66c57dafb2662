/*
 * Lets the user set a PIN, protect the profile with it and pick three languages, writing each
 * choice to the shared draft. The two PIN rows appear only when the configuration protects single
 * profiles; the language rows are always there.
 */
import {WizardPage} from '@/components/wizard/WizardPage';
import type {WizardElements} from '@/components/wizard/WizardStep';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {SettingsChangeLanguage} from '../profileEdit/choices/SettingsChangeLanguage';
import {ProtectProfileToggle} from '../profileEdit/pin/ProtectProfileToggle';
import {SettingsPinOption} from '../profileEdit/pin/SettingsPinOption';
import type {ProfileDraft} from './useProfileDraft';

/**
 * The fallback is what a row displays when the record holds an empty language, so '' shows as 'en'
 * for the interface, yet the record itself stays ''. The const assertion keeps each field a
 * literal key, which lets record[field] type-check.
 */
const languages = [
  {type: 'uiLanguages', field: 'uiLanguage', fallback: 'en'},
  {type: 'audioLanguages', field: 'audioLanguage', fallback: 'auto'},
  {type: 'subtitlesLanguages', field: 'subtitleLanguage', fallback: 'off'},
] as const;

/** The PIN and the languages of a new profile. */
export function WizardConfigurationPage({draft, ...elements}: WizardElements & {draft: ProfileDraft}) {
  const {record, change, setPin, protect} = draft;
  const pinRow = {pinSet: Boolean(record.pin), onPINChanged: setPin};
  return (
    <WizardPage {...elements}>
      {mw.configuration.pinProtectionLevel === PinProtectionLevel.Profile && (
        <>
          <SettingsPinOption {...pinRow} />
          <ProtectProfileToggle
            {...pinRow}
            pinRequired={record.pinState === PinState.ProfilePinRequired}
            onProtectWithPINChanged={protect}
          />
        </>
      )}
      {languages.map(({type, field, fallback}) => (
        <SettingsChangeLanguage
          key={type}
          type={type}
          value={record[field] || fallback}
          onChange={code => change({[field]: code})}
        />
      ))}
    </WizardPage>
  );
}
