/*
 * Keeps a list in state and changes it only through add, remove and clear, which replace the array
 * and then call onItemsUpdated.
 */
import {identity} from '@/foundation/core/functions';
import {useSynchronizedState} from './properties';
import {useFunction} from './useFunction';

type Options<T> = {onItemsUpdated?: () => void; keyExtractor?: (item: T) => unknown};

/** A list in which every key stands once. */
export const useItems = <T>({onItemsUpdated, keyExtractor = identity}: Options<T> = {}) => {
  const [{state: items, getStateSync}, setItems] = useSynchronizedState<readonly T[]>([]);
  const findIndex = (item: T): number => {
    const key = keyExtractor(item);
    // Reads getStateSync, as items is only as new as the last render.
    return getStateSync().findIndex(other => keyExtractor(other) === key);
  };
  const update = (next: readonly T[]): void => {
    setItems(next);
    onItemsUpdated?.();
  };

  const add = useFunction((item: T): void => {
    // An item whose key is already listed changes nothing and onItemsUpdated stays silent.
    if (findIndex(item) < 0) update([...getStateSync(), item]);
  });
  const remove = useFunction((item: T): void => {
    const index = findIndex(item);
    if (index >= 0) update(getStateSync().filter((_, at) => at !== index));
  });
  const clear = useFunction((): void => update([]));
  return {items, add, remove, clear};
};
