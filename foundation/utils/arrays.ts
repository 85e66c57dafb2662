type Absent = null | undefined;

const isPresent = <T>(value: T | Absent): value is T => value !== null && value !== undefined;

/** Identity as everywhere here: NaN equals nothing, also not itself. */
const isAmong = (values: ReadonlySet<unknown>, value: unknown): boolean =>
  values.has(value) && !Number.isNaN(value);

/** The elements of `a` whose key no element of `b` has. */
export const arrayDiff = <T>(a: readonly T[], b: readonly T[], keyOf: (element: T) => unknown): T[] => {
  const keys = new Set(b.map(keyOf));
  return a.filter(element => !isAmong(keys, keyOf(element)));
};

export const compactMap = <T, Result>(
  list: readonly T[],
  map: (element: T, index: number) => Result | Absent,
): Result[] => list.map(map).filter(isPresent);

export const compareArrays = (...lists: (readonly unknown[])[]): boolean => {
  const [first, ...others] = lists;
  return others.every(
    other => other.length === first?.length && other.every((element, index) => element === first[index]),
  );
};

export function* createIterator<T>(list: readonly T[], {reverse = false} = {}): IterableIterator<T> {
  const last = list.length - 1;
  for (let index = 0; index <= last; index++) yield list[reverse ? last - index : index] as T;
}

/** The first `limit` elements that satisfy the predicate; the scan stops there. */
export const filterLimited = <T>(
  list: readonly T[],
  predicate: (element: T) => boolean,
  limit: number,
): T[] => {
  const found: T[] = [];
  for (const element of list) {
    if (found.length >= limit) break;
    if (predicate(element)) found.push(element);
  }
  return found;
};

export const filterOutIndexes = <T>(
  list: readonly T[],
  indexes: readonly number[],
): {data: T; originalIndex: number}[] => {
  const left = new Set(indexes);
  return list
    .map((data, originalIndex) => ({data, originalIndex}))
    .filter(({originalIndex}) => !left.has(originalIndex));
};

/** Appends the elements of every list to the target and gives the target. */
export const flatten = <T>(lists: readonly (readonly T[])[], target: T[] = []): T[] => {
  for (const list of lists) for (const element of list) target.push(element);
  return target;
};

export const isNonEmptyArray = <T>(list: readonly T[] | Absent): list is readonly [T, ...T[]] =>
  isPresent(list) && list.length > 0;

export const lastOf = <T>(list: readonly T[]): T | undefined => list[list.length - 1];

/** A list as it is, nothing (also false, 0 and an empty text) as an empty list, anything else as a list of it. */
export const makeArray = <T>(value: T | T[] | Absent | false | 0 | ''): T[] => {
  if (Array.isArray(value)) return value;
  return value ? [value] : [];
};

export const maxBy = <T>(list: readonly T[], isBetter: (candidate: T, best: T) => boolean): T | undefined =>
  list.length === 0
    ? undefined
    : list.reduce((best, candidate) => (isBetter(candidate, best) ? candidate : best));

export const maxByAbs = (first: number, ...others: number[]): number =>
  others.reduce((best, candidate) => (Math.abs(candidate) > Math.abs(best) ? candidate : best), first);

/** Up to `limit` elements, taken as evenly from the lists as their lengths allow. */
export const mergeEvenly = <T>(limit: number, lists: readonly (readonly T[])[]): T[] => {
  if (limit <= 0) return [];
  const total = lists.reduce((sum, {length}) => sum + length, 0);
  if (total <= limit) return flatten(lists);

  let counts = lists.map(() => 0);
  let taken = 0;
  while (taken < limit) {
    const step = Math.ceil((limit - taken) / lists.length);
    counts = counts.map((count, index) => Math.min(count + step, lists[index]?.length ?? 0));
    taken = counts.reduce((sum, count) => sum + count, 0);
  }
  const firstLowered = lists.length - (taken - limit);
  return lists.flatMap((list, index) => {
    const count = (counts[index] ?? 0) - (index >= firstLowered ? 1 : 0);
    return list.slice(0, Math.max(0, count));
  });
};

export const randomElement = <T>(list: readonly T[]): T | undefined =>
  list[Math.floor(Math.random() * list.length)];

export const range = (count: number, start = 0): number[] =>
  Array.from({length: count}, (_, index) => start + index);

/** Removes the first occurrence from the list itself. */
export const removeElement = <T>(list: T[], element: T): boolean => {
  const index = list.indexOf(element);
  if (index < 0) return false;
  list.splice(index, 1);
  return true;
};

export const shuffle = <T>(list: readonly T[]): T[] => {
  const shuffled = [...list];
  for (let last = shuffled.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [shuffled[last], shuffled[other]] = [shuffled[other] as T, shuffled[last] as T];
  }
  return shuffled;
};

export const sortBy = <T, Key extends keyof T>(list: readonly T[], property: Key, ascending = true): T[] => {
  const direction = ascending ? 1 : -1;
  return [...list].sort((a, b) => {
    if (a[property] < b[property]) return -direction;
    return a[property] > b[property] ? direction : 0;
  });
};

/** Gathers the values that each element gives for one or more groups; empty values are left out. */
export const split = <T, Value>(
  list: readonly T[],
  getGroups: (element: T) => Record<string, Value | Absent | false | 0 | ''>,
): Record<string, Value[]> => {
  const groups = new Map<string, Value[]>();
  for (const element of list) {
    for (const [name, value] of Object.entries(getGroups(element))) {
      if (!value) continue;
      const group = groups.get(name);
      if (group) group.push(value);
      else groups.set(name, [value]);
    }
  }
  return Object.fromEntries(groups);
};

export const splitWith = <T>(
  list: readonly T[],
  predicate: (element: T) => boolean,
): [matching: T[], others: T[]] => {
  const matching: T[] = [];
  const others: T[] = [];
  for (const element of list) (predicate(element) ? matching : others).push(element);
  return [matching, others];
};

export const splitBy = <T>(
  list: readonly T[],
  predicate: (element: T) => boolean,
): {matching: T[]; notMatching: T[]} => {
  const [matching, notMatching] = splitWith(list, predicate);
  return {matching, notMatching};
};

/** Keeps the first of each, compared by the property when one is given. */
export const unique = <T>(list: readonly T[], property?: keyof T): T[] => {
  const seen = new Set<unknown>();
  return list.filter(element => {
    const value = property === undefined ? element : element[property];
    return !isAmong(seen, value) && seen.add(value);
  });
};
