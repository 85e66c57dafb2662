/**
 * Stateless helpers for maps, lists and display items. Folding follows the insertion order of the
 * map, and an empty map gives back `start` itself.
 */
export const reduceMap = <Key, Value, Result>(
  map: ReadonlyMap<Key, Value>,
  reduce: (result: Result, key: Key, value: Value) => Result,
  start: Result,
): Result => {
  let result = start;
  for (const [key, value] of map) result = reduce(result, key, value);
  return result;
};

/** Adds the entries of `source` to `target`. */
export const copyMap = <Key, Value>(
  source: ReadonlyMap<Key, Value>,
  target: Map<Key, Value>,
): Map<Key, Value> => {
  // An entry of `source` replaces the one that `target` holds under the same key.
  for (const [key, value] of source) target.set(key, value);
  return target;
};

export const fromEntries = <Key extends PropertyKey, Value>(
  pairs: Iterable<readonly [Key, Value]>,
): Record<Key, Value> => Object.fromEntries(pairs) as Record<Key, Value>;

/**
 * One `value` fills all the places, so an object is shared between them.
 */
export const repeat =
  (count: number) =>
  <T>(value: T): T[] =>
    Array.from({length: count}, () => value);

/** The index at which the item keeps the list sorted by its key; before its equals. */
export const sortedIndexBy = <T>(
  list: readonly T[],
  item: T,
  keyOf: (item: T) => number | string,
): number => {
  const key = keyOf(item);
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >>> 1;
    // Strictly less, so equal keys move `high` down to the first of them: for key 2 in 1, 2, 4
    // `high` becomes 1, then `low` becomes 1.
    if (keyOf(list[middle] as T) < key) low = middle + 1;
    else high = middle;
  }
  return low;
};

export const idKeyExtractor = (item: {id: string | number}): string => String(item.id);
export const indexKeyExtractor = (_item: unknown, index: number): string => String(index);

export const formatGenres = (genres: readonly {name: string}[]): string =>
  genres.map(({name}) => name).join(', ');
