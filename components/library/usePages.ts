import {useEffect, useMemo, useState} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {defaultPageSize} from '@/foundation/ui/constants';

/** Reveals a list that is in memory page by page; another list starts at its first page. */
export function usePages<Item>(tag: string, list: readonly Item[]) {
  const [revealed, setRevealed] = useState({list, count: defaultPageSize});
  const count = revealed.list === list ? revealed.count : defaultPageSize;
  const shown = useMemo(() => list.slice(0, count), [list, count]);
  useEffect(() => Log.debug(tag, `Showing ${shown.length} of ${list.length} items`), [tag, shown, list]);
  const requestNextPage = useFunction(() => {
    if (count >= list.length) return;
    Log.debug(tag, 'We have reached the end of the list - requesting next page');
    setRevealed({list, count: count + defaultPageSize});
  });
  return {shown, requestNextPage};
}
