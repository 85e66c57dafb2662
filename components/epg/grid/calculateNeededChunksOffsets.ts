import {getEPGOffsetsForInitialPreload, type EPGChunk, type EPGOffset} from '@/foundation/epg';
import {Direction, epgItemHeight, isHorizontal} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {preloadLengthHorizontal, preloadLengthVertical} from '../shared/epgConstants';
import {toDuration} from './gridGeometry';

/** The chunks to have at hand, most urgent first: ahead, and beside the way as far as one window reaches. */
export function calculateNeededChunksOffsets(
  direction: Direction | undefined,
  chunk: EPGChunk,
  windowStart: number,
  scrollY: number,
  {width, height}: Size,
): EPGOffset[] {
  if (direction === undefined) return getEPGOffsetsForInitialPreload();
  const isAlongTime = isHorizontal(direction);
  const [needsBefore, needsAfter] = isAlongTime
    ? [
        scrollY - height < chunk.startRow * epgItemHeight,
        (chunk.endRow + 1) * epgItemHeight < scrollY + 2 * height,
      ]
    : [
        windowStart - toDuration(width) < chunk.startDate.getTime(),
        chunk.endDate.getTime() - windowStart < toDuration(2 * width),
      ];
  const sides = [...(needsBefore ? [-1] : []), ...(needsAfter ? [1] : [])];
  const isBackwards = direction === Direction.Up || direction === Direction.Left;

  const at = (ahead: number, aside: number): EPGOffset => {
    const along = isBackwards ? 0 - ahead : ahead;
    return isAlongTime ? [along, aside] : [aside, along];
  };
  const beside = (ahead: number) => sides.map(side => at(ahead, side));
  const steps = Array.from(
    {length: isAlongTime ? preloadLengthHorizontal : preloadLengthVertical},
    (_, step) => [at(step + 1, 0), ...beside(step)],
  );
  return [at(0, 0), ...steps.flat(), at(-1, 0), ...beside(-1)];
}
