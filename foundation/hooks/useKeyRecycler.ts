import {useRef} from 'react';

/** Ids that stay keep their keys; new ones take the keys of those that left before they get fresh ones. */
const recycle = <Id>(keys: ReadonlyMap<Id, string>, ids: readonly Id[]): ReadonlyMap<Id, string> => {
  const listed = new Set(ids);
  const used = new Set<string>();
  const free: string[] = [];
  for (const [id, key] of keys) {
    if (listed.has(id)) used.add(key);
    else free.push(key);
  }
  let next = 0;
  const takeKey = (): string => {
    let key = free.shift();
    while (key === undefined || used.has(key)) key = String(next++);
    used.add(key);
    return key;
  };
  return new Map(Array.from(listed, id => [id, keys.get(id) ?? takeKey()]));
};

/** The key of each id, such that the component of an id that left is used again for one that came. */
export const useKeyRecycler = <Id>(ids: readonly Id[]): ReadonlyMap<Id, string> => {
  const keys = useRef<ReadonlyMap<Id, string>>(new Map());
  /* oxlint-disable react/refs -- the next render needs to know who had which key */
  const isSame = ids.length === keys.current.size && ids.every(id => keys.current.has(id));
  if (!isSame) keys.current = recycle(keys.current, ids);
  return keys.current;
  /* oxlint-enable react/refs */
};
