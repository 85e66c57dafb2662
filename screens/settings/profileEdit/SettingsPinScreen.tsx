import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useCurrentProfile} from '@/components/kit/mwHooks';
import {ErrorPopup, InfoPopup} from '@/components/kit/popups';
import {unexpectedError} from '@/components/settings/EditResult';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {mw} from '@/mw/mw';
import {withPinProtection} from '../navigation';
import {ProtectProfileToggle} from './pin/ProtectProfileToggle';
import {SettingsPinOption} from './pin/SettingsPinOption';
import {useProfilePin} from './pin/useProfilePin';
import {SettingsRows} from './SettingsRows';

function PinSettings() {
  const {t} = useTranslation();
  const isMain = useCurrentProfile()?.isMain;
  const {pinSet, pinRequired, outcome, clearOutcome, changePin, protect} = useProfilePin();
  const row = {pinSet, onPINChanged: changePin, showMessageAfterChange: false};
  const ownsPin = isMain || mw.configuration.pinProtectionLevel === PinProtectionLevel.Profile;
  return (
    <SettingsDetails
      testID="screen_settings_pin"
      title={t('settings.myPin')}
      barText={t('settings.pinSettings')}
      header={<SettingsDetailsHeader icon={IconType.PinBig} />}
    >
      <SettingsRows>
        {ownsPin && <SettingsPinOption {...row} />}
        <ProtectProfileToggle {...row} pinRequired={pinRequired} onProtectWithPINChanged={protect} />
      </SettingsRows>
      <InfoPopup
        visible={outcome === 'changed'}
        title={t('settings.pinConfirmedAndChanged')}
        onClose={clearOutcome}
      />
      <ErrorPopup error={outcome === 'failed' ? unexpectedError() : undefined} onClose={clearOutcome} />
    </SettingsDetails>
  );
}
PinSettings.displayName = 'SettingsPinScreen';

export const SettingsPinScreen = withPinProtection(PinSettings);
export default SettingsPinScreen;
