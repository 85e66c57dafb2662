/*
 * Offers two orders for a watch list, by title and by production year, under translated names; the
 * current order and the callback pass from the caller straight to the shared selector, and no
 * state is kept here.
 */
import {useTranslation} from 'react-i18next';
import {SortOrderSelect, type SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {createSortOptions} from '@/components/library/createSortOptions';
import {SortWatchListBy} from '@/foundation/domain';

interface Props {
  currentSortOrder: SortOptionValue<SortWatchListBy>;
  onSortOrderSelected: (order: SortOptionValue<SortWatchListBy> | undefined) => void;
}

export function WatchListSortOrderSelect(props: Props) {
  const {t} = useTranslation();
  const options = createSortOptions([
    [SortWatchListBy.title, t('sorting.name')],
    [SortWatchListBy.productionYear, t('sorting.year')],
  ]);
  return <SortOrderSelect {...props} columnCount={2} options={options} />;
}
