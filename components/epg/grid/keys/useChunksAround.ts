/*
 * Asks the loader for chunks when the cursor's row, the window's start or its size changes. It
 * checks the four corners of the area between the cursor's row and a row further on. If one is
 * missing, the request goes out at once; otherwise it is debounced.
 */
import {useLazyEffect, useLodashDebounce} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {withinBoundaries} from '@/foundation/utils';
import {chunksUpdateDelay} from '../../shared/epgConstants';
import type {ChunkLoader, GridPlace} from '../ChunkLoader';
import {getPageSize, toDuration} from '../gridGeometry';
import {isLoaded} from '../guideCells';

/** Loading ahead waits for a pause of the keys; what is about to come into sight does not. */
export function useChunksAround(loader: ChunkLoader, place: GridPlace): void {
  const {channels, direction, row, windowStart, windowSize} = place;
  const load = () => void loader.fetchChunks(place);
  const loadLater = useLodashDebounce(load, chunksUpdateDelay);
  useLazyEffect(() => {
    // From row 10 with a page of 5 rows this looks at row 18 (17.5 rounded up) going down, and at
    // row 5 going up. Left and Right count as down.
    const reach = getPageSize(windowSize).rows * (direction === Direction.Up ? -1 : 1.5);
    const rows = [row, withinBoundaries(0, channels.length - 1, Math.ceil(row + reach))];
    const times = [windowStart, windowStart + toDuration(windowSize.width)];
    const isAtHand = rows.every(each => times.every(time => isLoaded(loader.state.chunks, each, time)));
    if (isAtHand) loadLater();
    else load();
  }, [loader, row, windowStart, windowSize.width, windowSize.height]);
}
