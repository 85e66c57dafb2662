/*
 * Shows the advertising identifier and the tracking limit as the device reports them, and lets the
 * viewer reset the one and switch the other. The state is filled by read alone, which runs on
 * mount and again after a successful reset or switch, so the screen shows what the device holds
 * and not what was pressed. Until the first successful read nothing is known: the switch is
 * disabled and the identifier stays blank.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {listViewHorizontalSpace} from '@/components/kit/lists/basic';
import {MessagePopup} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {WizardButton} from '@/components/settings/WizardButton';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device/deviceInfo';
import {useDisposableState, useEffectOnce} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const TAG = 'SettingsAdsScreen';
const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen: {ads}}) =>
  createStyles({
    content: {paddingHorizontal: listViewHorizontalSpace, paddingTop: margins.large, gap: margins.large},
    sublabel: {color: ads.sublabel},
    identifier: {alignItems: 'center', marginTop: margins.xxxLarge},
    identifierText: {color: ads.advertisingId.text},
  }),
);

/** The device's advertising identifier, to be reset or withheld. */
export default function SettingsAdsScreen() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // One object for both values, so the identifier and the limit shown together come from the same
  // read. Undefined means that no read has succeeded yet.
  const [known, setKnown] = useDisposableState<{ifa: string; limitAdTracking: boolean} | undefined>(
    undefined,
  );
  const [isAsking, setAsking] = useState(false);

  const read = async () => {
    const parameters = await deviceInfo.getIFAParameters();
    // An empty answer is logged and leaves the last known values on the screen.
    if (parameters) setKnown(parameters);
    else Log.error(TAG, 'Cannot get IFA parameters');
  };
  // The promise is dropped with void, so the effect gets no return value that could be taken for a
  // cleanup function.
  useEffectOnce(() => void read());

  // The reset is disabled once tracking is known to be limited. The switch sends the opposite of
  // the last value read: from false it asks the device for true, then reads again, and only that
  // answer moves it.
  return (
    <SettingsDetails
      title={t('settings.ads.ads')}
      barText={t('settings.ads.adsSettings')}
      header={<SettingsDetailsHeader icon={IconType.AdsBig} />}
      testID="screen_settings_ads"
    >
      <View style={styles.content}>
        <WizardButton
          description={t('settings.ads.resetAdvertisingId')}
          label={t('settings.ads.reset')}
          disabled={known?.limitAdTracking}
          onPress={() => setAsking(true)}
        />
        <MessagePopup
          visible={isAsking}
          reverseActions
          title={t('settings.ads.resetPopup.title')}
          message={t('settings.ads.resetPopup.subtitle')}
          positiveLabel={t('settings.ads.resetPopup.ok')}
          negativeLabel={t('settings.ads.resetPopup.cancel')}
          onPositive={() => void deviceInfo.resetIFA().then(read)}
          onNegative={() => setAsking(false)}
          onClose={() => setAsking(false)}
        />
        <WizardToggleSwitch
          title={t('settings.ads.limitAddTracking')}
          message={t('settings.ads.limitAddTrackingDescription')}
          messageStyle={styles.sublabel}
          value={known?.limitAdTracking ?? false}
          disabled={!known}
          onPress={() => void deviceInfo.setLimitAdTracking(!known?.limitAdTracking).then(read)}
        />
        <View style={styles.identifier}>
          <ZelvoText textType={TextType.SettingsDescription} style={styles.identifierText}>
            {t('settings.ads.yourAdvertisingId')}
          </ZelvoText>
          <ZelvoText textType={TextType.SettingsDescription} style={styles.identifierText}>
            {known?.ifa}
          </ZelvoText>
        </View>
      </View>
    </SettingsDetails>
  );
}
