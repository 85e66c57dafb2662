import {useRef} from 'react';
import {lastOf} from '@/foundation/utils';
import {Direction} from '@/foundation/ui/constants';
import {useFunction} from './useFunction';

type Item = {renderIndex: number};
/** The end does not belong to the range. */
export type IndexRange = {beginIndex: number; endIndex: number};

type Options = {
  /** The loaded items. */
  itemsData: readonly Item[];
  /** Those of them that are drawn; all by default. */
  itemsDataBatch?: readonly Item[];
  horizontal?: boolean;
  navigationDirection: Direction;
  placeholdersSupported: boolean;
  initialPlaceholdersCount: number;
  /** Placeholders are due when fewer loaded items than this lie ahead. */
  additionalPlaceholdersThreshold: number;
  additionalPlaceholdersCount: number;
  isDataSourceFinished: boolean | (() => boolean);
  /** The last index that the data source holds; -1 while it is empty. */
  getLastRenderIndex: () => number;
  getNumberOfPages: () => number;
};

const isBackward = (direction: Direction): boolean =>
  direction === Direction.Left || direction === Direction.Up;

const computeRange = (options: Options): IndexRange | undefined => {
  const {itemsData, itemsDataBatch = itemsData, additionalPlaceholdersCount: count} = options;
  if (!options.placeholdersSupported) return undefined;
  const {isDataSourceFinished} = options;
  const finished = typeof isDataSourceFinished === 'function' ? isDataSourceFinished() : isDataSourceFinished;
  const [first, last] = [itemsData[0], lastOf(itemsData)];
  if (!first || !last) {
    const isEmpty = finished && options.getNumberOfPages() === 0;
    return isEmpty ? undefined : {beginIndex: 0, endIndex: options.initialPlaceholdersCount};
  }

  const backward = isBackward(options.navigationDirection);
  const loadedAhead = backward
    ? (itemsDataBatch[0] ?? first).renderIndex - first.renderIndex
    : last.renderIndex - (lastOf(itemsDataBatch) ?? last).renderIndex;
  if (loadedAhead >= options.additionalPlaceholdersThreshold) return undefined;

  const beginIndex = backward ? Math.max(0, first.renderIndex - count) : last.renderIndex + 1;
  const endOfSource = finished ? options.getLastRenderIndex() + 1 : Infinity;
  const endIndex = backward ? first.renderIndex : Math.min(beginIndex + count, endOfSource);
  return beginIndex < endIndex ? {beginIndex, endIndex} : undefined;
};

/** The indexes shown as placeholders while pages load: beside the loaded items, on the side of the movement. */
export const usePlaceholdersData = (options: Options) => {
  const range = useRef<IndexRange | undefined>(undefined);
  const direction = useRef(options.navigationDirection);
  const updatePlaceholdersData = useFunction((): void => {
    range.current = computeRange(options);
    const [backwards, forwards] = options.horizontal
      ? [Direction.Left, Direction.Right]
      : [Direction.Up, Direction.Down];
    direction.current = isBackward(options.navigationDirection) ? backwards : forwards;
  });
  return {
    getPlaceholdersDirection: useFunction(() => direction.current),
    getPlaceholdersIndexRange: useFunction(() => range.current),
    updatePlaceholdersData,
  };
};
