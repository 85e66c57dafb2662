import {useEffect, useState} from 'react';
import type {SharedValue} from 'react-native-reanimated';
import {usePositionBlock} from '@/components/epg/shared/usePositionBlock';
import {awaitInteractions} from '@/foundation/hooks/interactions';

/** Pages that are drawn on either side of the one in view. */
const visibleWindowsOffset = 2;

interface Options {
  containerHeight: number;
  dataLength: number;
  itemHeight: number;
  position: SharedValue<number>;
}

/** Which items of a list to draw. The range grows at once, and shrinks only when the list has come to rest. */
export function useVirtualization({containerHeight, dataLength, itemHeight, position}: Options) {
  const pageLength = Math.ceil(containerHeight / itemHeight);
  const page = usePositionBlock(position, Math.max(1, pageLength) * itemHeight);
  const start = Math.max(0, (page - visibleWindowsOffset) * pageLength);
  const end = (page + 1 + visibleWindowsOffset) * pageLength - 1;

  const [kept, setKept] = useState({start, end});
  // After a jump everything between the two places would be drawn.
  const isApart = end < kept.start || start > kept.end + 1;
  if (start < kept.start || end > kept.end)
    setKept(isApart ? {start, end} : {start: Math.min(start, kept.start), end: Math.max(end, kept.end)});

  useEffect(() => {
    let isLatest = true;
    void awaitInteractions().then(() => isLatest && setKept({start, end}));
    return () => {
      isLatest = false;
    };
  }, [start, end]);

  return {startIndex: kept.start, endIndex: Math.min(kept.end, dataLength - 1), ready: pageLength > 0};
}
