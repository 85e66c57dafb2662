import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {withMessage} from '@/components/settings/EditResult';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {mw} from '@/mw/mw';
import {SettingsFormatOption} from './choices/SettingsFormatOption';
import {SettingsRows} from './SettingsRows';
import {useProfileSettings} from './useProfileSettings';

const rows = [
  {
    property: 'dateFormat',
    setter: 'setDateFormat',
    offered: 'availableDateFormats',
    preset: 'defaultDateFormat',
    title: 'settings.dateFormat',
    defaultLabel: 'common.dateFormats.default',
    failure: 'settings.errors.formatDateChangeError',
  },
  {
    property: 'timeFormat',
    setter: 'setTimeFormat',
    offered: 'availableTimeFormats',
    preset: 'defaultTimeFormat',
    title: 'settings.timeFormat',
    defaultLabel: 'common.timeFormats.default',
    failure: 'settings.errors.formatTimeChangeError',
  },
] as const;

/** How the current profile reads dates and times. */
export function SettingsTimeAndDateScreen() {
  const {t} = useTranslation();
  const {shown, store} = useProfileSettings();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const renderRow = (row: (typeof rows)[number]) => {
    const formats = mw.configuration[row.offered];
    const find = (value: string | null | undefined) => formats.find(format => format.value === value);
    const chosen = find(shown[row.property]) ?? find(mw.configuration[row.preset]) ?? formats[0];
    if (!chosen || formats.length < 2) return null;
    return (
      <SettingsFormatOption
        key={row.property}
        type={row.property}
        title={t(row.title)}
        formats={formats}
        chosen={chosen}
        getDefaultLabel={format => t(row.defaultLabel, {format})}
        onChange={format =>
          void store({[row.property]: format.value}, profile => profile?.[row.setter](format)).catch(
            (failure: unknown) => showError(withMessage(failure, t(row.failure))),
          )
        }
      />
    );
  };

  return (
    <SettingsDetails
      testID="screen_settings_time_and_date"
      title={t('settings.timeAndDate')}
      barText={t('settings.setTimeAndDate')}
      header={<SettingsDetailsHeader icon={IconType.TimeSettings} />}
    >
      <SettingsRows>{rows.map(renderRow)}</SettingsRows>
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </SettingsDetails>
  );
}

export default SettingsTimeAndDateScreen;
