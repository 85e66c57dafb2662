/*
 * Reads a guide list 250 ms after its inputs last changed, and again when the catalogue announces
 * a refresh.
 */
import {useScreenData} from '@/components/kit/data';
import {shallowEqual} from '@/foundation/core/functions';
import {CatalogEvent} from '@/foundation/domain';
import {useEventListener} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

const settleTime = 250;
const noItems: readonly never[] = [];

/** A list read from the guide once its inputs rest. The last one shows until then. */
export function useGuideList<Item>(read: () => Promise<readonly Item[]>, inputs: readonly unknown[]) {
  const {data, isLoading, error, isMissing, reload} = useScreenData(read, inputs, {
    delay: settleTime,
    keepsLast: true,
    // Order counts: the same items in another sequence are a different list.
    isSame: (shown, next) =>
      shown.length === next.length && shown.every((item, index) => shallowEqual(item, next[index])),
  });
  useEventListener(CatalogEvent.EPGRefreshed, reload, mw.catalog);
  const items = (error ? undefined : data) ?? noItems;
  // An error empties the list, but only one that is not `isMissing` still counts as loading.
  return {items, isLoading: isLoading || (error !== undefined && !isMissing)};
}
