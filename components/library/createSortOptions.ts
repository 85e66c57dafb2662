import {
  createOption,
  sortOrderAscendingIconProps,
  sortOrderDescendingIconProps,
  type SortOption,
} from '@/components/kit/selectors/SortOrderSelect';
import {isBigScreen} from '@/foundation/platform';

/**
 * Both directions of each order. In pairs they follow each other; else all ascending ones come first, as the first row
 * of a big screen's columns.
 */
export function createSortOptions<Type extends string>(
  labels: readonly (readonly [Type, label: string])[],
  inPairs = !isBigScreen,
): SortOption<Type>[] {
  const pairs = labels.map(
    ([type, label]) =>
      [
        createOption({type, ascending: true}, label, sortOrderAscendingIconProps),
        createOption({type, ascending: false}, label, sortOrderDescendingIconProps),
      ] as const,
  );
  return inPairs ? pairs.flat() : [...pairs.map(([up]) => up), ...pairs.map(([, down]) => down)];
}
