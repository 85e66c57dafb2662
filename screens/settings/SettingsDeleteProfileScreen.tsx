/*
 * Frames SettingsDeleteProfile with a title, a bar and a header, and hands it the pin from the
 * route; the screen itself deletes nothing.
 */
import {useTranslation} from 'react-i18next';
import {ScrollView} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {useRouteParams} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {SettingsDeleteProfile} from './profileEdit/SettingsDeleteProfile';

export function SettingsDeleteProfileScreen() {
  const {t} = useTranslation();
  // Whoever navigates here has to supply the pin, since this screen does not ask for one and
  // passes on what it gets.
  const {pin} = useRouteParams<{pin: string}>();
  return (
    <SettingsDetails
      testID="screen_settings_delete_profile"
      title={t('settings.deleteProfile')}
      barText={t('settings.removalOfCurrentProfile')}
      barHeight={isBigScreen ? 75 : 50}
      header={<SettingsDetailsHeader icon={IconType.Trash} />}
    >
      <ScrollView>
        <SettingsDeleteProfile pin={pin} />
      </ScrollView>
    </SettingsDetails>
  );
}
SettingsDeleteProfileScreen.displayName = 'SettingsDeleteProfileScreen';

export default SettingsDeleteProfileScreen;
