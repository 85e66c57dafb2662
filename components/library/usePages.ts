import {useMemo, useState} from 'react';
import {useFunction} from '@/foundation/hooks';
import {defaultPageSize} from '@/foundation/ui/constants';

/** Reveals a list that is in memory page by page; another list starts at its first page. */
export function usePages<Item>(list: readonly Item[]) {
  const [revealed, setRevealed] = useState({list, count: defaultPageSize});
  const count = revealed.list === list ? revealed.count : defaultPageSize;
  const requestNextPage = useFunction(() => {
    if (count < list.length) setRevealed({list, count: count + defaultPageSize});
  });
  return {shown: useMemo(() => list.slice(0, count), [list, count]), requestNextPage};
}
