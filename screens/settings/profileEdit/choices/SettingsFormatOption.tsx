import {useTranslation} from 'react-i18next';
import type {DateTimeFormatOption} from '@/mw/configuration/ConfigurationTree';
import {ChoiceRow} from './ChoiceRow';

interface Props {
  type: string;
  title: string;
  formats: readonly DateTimeFormatOption[];
  initialValue: DateTimeFormatOption;
  /** For a format without a label of its own. */
  getDefaultLabel: (value: string) => string;
  onFormatChanged: (format: DateTimeFormatOption) => Promise<void> | undefined;
  onFailure: (failure: unknown) => void;
}

export function SettingsFormatOption({
  formats,
  initialValue,
  getDefaultLabel,
  onFormatChanged,
  ...row
}: Props) {
  const {t} = useTranslation();
  const find = (value: string) => formats.find(format => format.value === value) ?? initialValue;
  const getLabel = (value: string) => {
    const {label} = find(value);
    return label ? t(label) : getDefaultLabel(value);
  };
  return (
    <ChoiceRow
      {...row}
      values={formats.map(({value}) => value)}
      initialValue={initialValue.value}
      getLabel={getLabel}
      onChange={value => onFormatChanged(find(value))}
    />
  );
}
