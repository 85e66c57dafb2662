/*
 * Shows the build text in the bar of a settings page, above rows of developer tools. Which rows
 * appear depends on the developer mode, the brand's build and the configuration. The mode lives
 * outside React in `developerMode`, so the screen keeps a copy in state and renews it at each
 * change event.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {DeveloperModeSwitch} from '@/components/debug/DeveloperModeSwitch';
import {PaymentMethodSelector} from '@/components/developer/PaymentMethodSelector';
import {PlaybackStatisticsViewSwitch} from '@/components/developer/PlaybackStatisticsViewSwitch';
import {SettingsDiagnosticsOptions} from '@/components/developer/SettingsDiagnosticsOptions';
import {IconType} from '@/components/kit/icons';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {brandBuildConfig} from '@/packages/brand/current';
import {buildInfo} from '@/foundation/buildInfo';
import {useEventListener} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {developerMode, DeveloperModeEvent} from '@/mw/developer/DeveloperMode';
import {mw} from '@/mw/mw';
import {SettingsRows} from '../profileEdit/SettingsRows';

/**
 * The bar has a fixed height, so it must fit the number of lines in its text. Builds with
 * `buildInfo.ci` set get the height for three lines, others that for two.
 */
const barHeights = isBigScreen ? {threeLines: 113, twoLines: 75} : {threeLines: 75, twoLines: 50};

export function SettingsAppVersionScreen() {
  const {t} = useTranslation();
  const [isModeOn, setModeOn] = useState(developerMode.isModeOn);
  // Without this listener the copy would keep the value from the first render, and switching the
  // mode on this very screen would not show or hide the rows below.
  useEventListener(DeveloperModeEvent.Change, () => setModeOn(developerMode.isModeOn), developerMode);
  return (
    <SettingsDetails
      title={t('settings.appVersion')}
      header={<SettingsDetailsHeader icon={IconType.AppVersionBig} />}
      barText={buildInfo.readable || t('settings.localDevBuild')}
      barHeight={buildInfo.ci ? barHeights.threeLines : barHeights.twoLines}
      testID="screen_settings_app_version"
    >
      <SettingsRows>
        <DeveloperModeSwitch />
        {isModeOn && brandBuildConfig.paymentMethodSelectionEnabled && <PaymentMethodSelector />}
        {isModeOn && <SettingsDiagnosticsOptions />}
        {mw.configuration.enabledPlaybackStatisticsView && <PlaybackStatisticsViewSwitch />}
      </SettingsRows>
    </SettingsDetails>
  );
}

export default SettingsAppVersionScreen;
