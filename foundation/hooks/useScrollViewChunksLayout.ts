/*
 * Divides the content of a scroll view into rectangles laid end to end along the scroll axis. The
 * caller reports the content size and the wanted count through the two update functions, and a
 * change of either recomputes the list in an effect. Until a size is known, or while the count is
 * 0, the list is empty.
 */
import {useState} from 'react';
import {Log} from '@/foundation/core/log';
import {range} from '@/foundation/utils';
import {useChangeEffect} from './effects';

type Size = {width: number; height: number};
type ScrollViewChunk = Size & {x: number; y: number};

const cutIntoChunks = (horizontal: boolean, count: number, {width, height}: Size): ScrollViewChunk[] => {
  const length = horizontal ? width : height;
  // Rounded down to whole units: a length of 100 in 3 chunks gives starts of 0, 33 and 66 with
  // lengths of 33, 33 and 34.
  const regular = Math.floor(length / count);
  return range(count).flatMap(index => {
    const start = index * regular;
    const own = index === count - 1 ? Math.floor(length - start) : regular;
    if (start + own > length) {
      Log.error('useScrollViewChunksLayout', 'ScrollView content will be overflowed - omitting item');
      return [];
    }
    return horizontal ? {x: start, y: 0, width: own, height} : {x: 0, y: start, width, height: own};
  });
};

/** Cuts a scrolling content into equal slices along its axis; the last one takes the rest. */
export const useScrollViewChunksLayout = (horizontal: boolean, initialChunksCount = 0) => {
  const [chunksLayout, setChunksLayout] = useState<ScrollViewChunk[]>([]);
  const [contentSize, updateContentSize] = useState<Size | undefined>(undefined);
  const [chunksCount, updateChunksCount] = useState(initialChunksCount);
  useChangeEffect(() => {
    setChunksLayout(
      contentSize && chunksCount > 0 ? cutIntoChunks(horizontal, chunksCount, contentSize) : [],
    );
  }, [chunksCount, contentSize]);
  return {chunksLayout, chunksCount, updateContentSize, updateChunksCount};
};
