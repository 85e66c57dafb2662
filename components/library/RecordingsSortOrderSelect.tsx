/*
 * Offers the sort orders that suit a section of the recordings library and passes the chosen one
 * up. The parent holds the current order, and the options are built anew on each render.
 */
import {useTranslation} from 'react-i18next';
import {
  createOption,
  SortOrderSelect,
  type SortOptionValue,
} from '@/components/kit/selectors/SortOrderSelect';
import {SortRecordingsBy} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import {createSortOptions} from './createSortOptions';
import {LibrarySection} from './LibrarySection';

type Order = SortOptionValue<SortRecordingsBy>;

interface Props {
  librarySection: LibrarySection;
  currentSortOrder: Order;
  onSortOrderSelected: (order: Order) => void;
}

export function RecordingsSortOrderSelect({librarySection, currentSortOrder, onSortOrderSelected}: Props) {
  const {t} = useTranslation();
  // Planned recordings get no pair for the start order, but a single entry with the soonest first.
  const isPlanned = librarySection === LibrarySection.Planned;
  const options = createSortOptions([
    ...(isPlanned ? [] : [[SortRecordingsBy.start, t('sorting.aired')] as const]),
    [SortRecordingsBy.create, t('sorting.create')],
    [SortRecordingsBy.name, t('sorting.title')],
  ]);
  if (isPlanned) {
    const soonestFirst = createOption({type: SortRecordingsBy.start, ascending: true}, t('sorting.default'));
    // On a big screen the list is create up, name up, create down, name down. Index 2 puts the
    // extra entry at the end of the first row of three; elsewhere it leads the list.
    options.splice(isBigScreen ? 2 : 0, 0, soonestFirst);
  }
  return (
    <SortOrderSelect
      label={t('sorting.sortBy')}
      columnCount={3}
      options={options}
      currentSortOrder={currentSortOrder}
      onSortOrderSelected={order => order && onSortOrderSelected(order)}
    />
  );
}
