/*
 * Offers three orders for the catalogue, by last view, by title and by production year. The
 * current choice and the callback go straight through to the shared select.
 */
import {useTranslation} from 'react-i18next';
import {SortOrderSelect, type SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {createSortOptions} from '@/components/library/createSortOptions';
import {SortCatalogueBy} from '@/foundation/domain';

interface Props {
  currentSortOrder: SortOptionValue<SortCatalogueBy>;
  onSortOrderSelected: (order: SortOptionValue<SortCatalogueBy> | undefined) => void;
}

export function CatalogueSortOrderSelect(props: Props) {
  const {t} = useTranslation();
  // Built during rendering because the labels come from `t`. `as const` keeps each entry a fixed
  // pair of value and label.
  const orders = [
    [SortCatalogueBy.LastViewDate, t('sorting.default')],
    [SortCatalogueBy.Title, t('sorting.name')],
    [SortCatalogueBy.ProductionYear, t('sorting.year')],
  ] as const;
  return <SortOrderSelect {...props} options={createSortOptions(orders, true)} />;
}
