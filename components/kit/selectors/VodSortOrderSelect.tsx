/*
 * Offers the ways to sort a list of videos, as a SortOrderSelect with ready-made options. The
 * caller names the types it supports, and their order is kept; each type expands to one or two
 * translated options. Relevance is left out unless the configuration enables it.
 */
import type {TFunction} from 'i18next';
import {useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {SortVodBy} from '@/foundation/domain/sorting';
import {mw} from '@/mw/mw';
import {
  createOption,
  DEFAULT_OPTION_KEY,
  sortOrderAscendingIconProps,
  sortOrderDescendingIconProps,
  SortOrderSelect,
  type SortOption,
  type SortOrderSelectProps,
} from './SortOrderSelect';

const {productionYear, relevance, title} = SortVodBy;

/**
 * The Record type makes a new member of SortVodBy a compile error until it has options here. The
 * two options for the year share a label, so only their arrows tell them apart.
 */
const createVodOptions = (t: TFunction): Record<SortVodBy, SortOption<SortVodBy>[]> => ({
  [SortVodBy.default]: [{key: DEFAULT_OPTION_KEY, label: t('sorting.default')}],
  [relevance]: [createOption({type: relevance, ascending: true}, t('sorting.relevance'))],
  [title]: [
    createOption({type: title, ascending: true}, t('sorting.a-z')),
    createOption({type: title, ascending: false}, t('sorting.z-a')),
  ],
  [productionYear]: [
    createOption({type: productionYear, ascending: false}, t('sorting.year'), sortOrderDescendingIconProps),
    createOption({type: productionYear, ascending: true}, t('sorting.year'), sortOrderAscendingIconProps),
  ],
});

interface Props extends Omit<SortOrderSelectProps<SortVodBy>, 'options'> {
  supportedSortOptions: readonly SortVodBy[];
}

/** The order of a list of videos on demand. */
export function VodSortOrderSelect({supportedSortOptions, ...props}: Props) {
  const {t} = useTranslation();
  const hasRelevance = mw.configuration.enabledRelevanceSorting;
  // A string compares by content, so a caller that passes a fresh array with the same types at
  // each render does not cause the options to be rebuilt.
  const supported = supportedSortOptions.join(' ');
  const options = useMemo(() => {
    const byType = createVodOptions(t);
    // Title, relevance and year give 2 + 1 + 2 = 5 options, or 4 without relevance.
    return supportedSortOptions.flatMap(type => (type === relevance && !hasRelevance ? [] : byType[type]));
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the list is compared by what it holds
  }, [t, supported, hasRelevance]);
  return <SortOrderSelect {...props} options={options} />;
}
