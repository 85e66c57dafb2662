import {useTranslation} from 'react-i18next';
import type {DateTimeFormatOption} from '@/mw/configuration/ConfigurationTree';
import {ChoiceRow} from './ChoiceRow';

interface Props {
  type: string;
  title: string;
  formats: readonly DateTimeFormatOption[];
  chosen: DateTimeFormatOption;
  /** For a format without a label of its own. */
  getDefaultLabel: (value: string) => string;
  onChange: (format: DateTimeFormatOption) => void;
}

export function SettingsFormatOption({formats, chosen, getDefaultLabel, onChange, ...row}: Props) {
  const {t} = useTranslation();
  const find = (value: string) => formats.find(format => format.value === value) ?? chosen;
  const getLabel = (value: string) => {
    const {label} = find(value);
    return label ? t(label) : getDefaultLabel(value);
  };
  return (
    <ChoiceRow
      {...row}
      values={formats.map(({value}) => value)}
      value={chosen.value}
      getLabel={getLabel}
      onChange={value => onChange(find(value))}
    />
  );
}
