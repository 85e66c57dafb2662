import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useProfileProperties} from '@/components/kit/mwHooks';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {getFailureMessage} from '@/components/settings/EditResult';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {Error, ErrorType} from '@/foundation/core/errors';
import {isBigScreen} from '@/foundation/platform';
import {withPinProtection} from '../navigation';
import {useProfileParentalControl} from './parentalControl/useProfileParentalControl';
import {WizardParentalControlRatingsPage} from './parentalControl/WizardParentalControlRatingsPage';
import {SettingsProfileEdit} from './SettingsProfileEdit';

function refusePin(): never {
  throw new Error(
    ErrorType.NotSupported,
    'User should not be able to enter parental control settings without creating PIN',
  );
}

function ParentalControlSettings() {
  const {t} = useTranslation();
  const pinState = useProfileProperties()?.pinState;
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const {form, save} = useProfileParentalControl(showError);
  const [isTyping, setTyping] = useState(false);

  const submitYear = async () => {
    const result = await save();
    // Under the finger it is Done that reports.
    if (result.ok || !isBigScreen) return;
    const message = getFailureMessage(result.error) || t('common.unexpectedError');
    showError({title: t('settings.errors.error'), message});
  };

  return (
    <SettingsProfileEdit
      testID="screen_settings_parental_control"
      title={t('settings.parentalControl.parentalControl')}
      header={<SettingsDetailsHeader icon={IconType.ParentalControlSettingsBig} />}
      buttonsVisible={isTyping}
      onSubmit={save}
    >
      <WizardParentalControlRatingsPage
        {...form}
        embedded
        pinState={pinState}
        onPinChanged={refusePin}
        onBirthDateSubmit={() => void submitYear()}
        onInputFocusChange={setTyping}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsProfileEdit>
  );
}
ParentalControlSettings.displayName = 'SettingsParentalControlScreen';

export const SettingsParentalControlScreen = withPinProtection(ParentalControlSettings);
export default SettingsParentalControlScreen;
