/*
 * Shows the name of the current back office and, where the configuration enables the choice,
 * offers a selector for another. The change itself is left to the selector, which is told to sign
 * out with it.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {useCurrentBackOffice} from '@/components/kit/mwHooks';
import {BackOfficeSelect} from '@/components/settings/backOffice/BackOfficeSelect';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {mw} from '@/mw/mw';

/** Names the back office in use; choosing another signs out and starts again. */
export function SettingsBackOfficeScreen() {
  const {t} = useTranslation();
  // May be missing; the bar then shows the not-found text in bold where the name would stand.
  const current = useCurrentBackOffice();
  // The footer action raises this flag and the selector's onClose lowers it.
  const [isSelecting, setSelecting] = useState(false);
  return (
    <SettingsDetails
      testID="screen_settings_backoffice"
      title={t('settings.backoffice')}
      header={<SettingsDetailsHeader icon={IconType.BackofficeBig} />}
      barText={[
        {text: `${t('settings.current')}: `},
        {text: current?.name ?? t('settings.notFound'), weight: 'bold'},
      ]}
      footerAction={{text: t('settings.changeBackoffice'), onPress: () => setSelecting(true)}}
    >
      {mw.configuration.enabledBOSelection && (
        <BackOfficeSelect
          backOffices={mw.configuration.selectableBackOffices}
          visible={isSelecting}
          logoutOnChange
          onClose={() => setSelecting(false)}
        />
      )}
    </SettingsDetails>
  );
}

export default SettingsBackOfficeScreen;
