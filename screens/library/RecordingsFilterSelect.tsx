/*
 * Wraps the general filter selector for recordings, supplying its label and options; the chosen
 * filter lives with the caller, which must pass the new value back to show it.
 */
import {useTranslation} from 'react-i18next';
import {createRecordingsFilterOptions, FilterSelect} from '@/components/kit/selectors/FilterSelect';
import type {RecordingsFilter} from '@/foundation/domain';

interface Props {
  filter: RecordingsFilter;
  onChange: (filter: RecordingsFilter) => void;
}

export function RecordingsFilterSelect({filter, onChange}: Props) {
  const {t} = useTranslation();
  return (
    <FilterSelect
      label={t('filter.show')}
      filterOptions={createRecordingsFilterOptions()}
      currentFilter={filter}
      onFilterSelected={onChange}
    />
  );
}
