import {Direction} from '@/foundation/ui/constants';
import type {Size} from '@/foundation/ui/screen';
import {withinBoundaries} from '@/foundation/utils';

export interface GridInsets {
  top?: number;
  left?: number;
  bottom?: number;
}

export interface GridGeometry {
  /** Of what can be seen. */
  gridSize: Size;
  itemSize: Size;
  rowSpacing: number;
  minimumSpacing: number;
  maximumSpacing: number;
  insets: GridInsets;
  headerHeight: number;
}

/** The end does not belong to the range. */
export interface IndexRange {
  begin: number;
  end: number;
}

/** Where the tiles of a grid stand, and how far its content must move for them to be seen. */
export const createGridLayout = ({
  gridSize,
  itemSize,
  rowSpacing,
  minimumSpacing,
  maximumSpacing,
  insets: {top: insetTop = 0, left: insetLeft = 0, bottom: insetBottom = 0},
  headerHeight,
}: GridGeometry) => {
  const rowHeight = itemSize.height + rowSpacing;
  const firstTop = headerHeight + insetTop;
  const itemsPerRow = Math.floor(gridSize.width / (itemSize.width + minimumSpacing));
  const rowsPerScreen = Math.ceil(gridSize.height / rowHeight);
  const space = itemsPerRow > 1 ? (gridSize.width - itemsPerRow * itemSize.width) / (itemsPerRow - 1) : 0;
  const gap = withinBoundaries(minimumSpacing, maximumSpacing, space);

  const getNumberOfRows = (count: number): number => (itemsPerRow > 0 ? Math.ceil(count / itemsPerRow) : 0);
  const getRows = (first: number, end: number, count: number): IndexRange => ({
    begin: Math.min(count, itemsPerRow * Math.max(0, first)),
    end: Math.min(count, itemsPerRow * Math.max(0, end)),
  });
  const getFirstRowInView = (offset: number): number =>
    Math.max(0, Math.floor((offset - firstTop) / rowHeight));

  const calculateItemPositionForIndex = (index: number) =>
    itemsPerRow > 0
      ? {row: Math.floor(index / itemsPerRow), column: index % itemsPerRow}
      : {row: 0, column: 0};

  return {
    itemsPerRow,
    rowsPerScreen,
    rowHeight,
    getNumberOfRows,
    calculateItemPositionForIndex,

    getItemLayout: (row: number, column: number) => ({
      top: firstTop + row * rowHeight,
      left: insetLeft + column * (itemSize.width + gap),
      ...itemSize,
    }),

    /** How far the content can be moved until its end is seen. */
    getGreatestOffset: (count: number): number =>
      Math.max(0, firstTop + getNumberOfRows(count) * rowHeight + insetBottom - gridSize.height),

    getRangeInView: (offset: number, count: number): IndexRange =>
      getRows(getFirstRowInView(offset), Math.ceil((offset + gridSize.height - firstTop) / rowHeight), count),

    /** The rows in view, one above them and one below. */
    getDrawnRange: (offset: number, count: number): IndexRange => {
      const first = getFirstRowInView(offset);
      return getRows(first - 1, first + rowsPerScreen + 1, count);
    },

    /** The offset at which the row can be seen, with a part of the next one in the direction of the movement. */
    getScrollTarget: (
      row: number,
      {offset, count, fixed}: {offset: number; count: number; fixed: boolean},
    ) => {
      const top = firstTop + row * rowHeight;
      const bottom = top + itemSize.height;
      const viewHeight = gridSize.height - insetTop - insetBottom;
      const nextRow = itemSize.height / 4;
      if (fixed) return top;
      // The start of the grid looks as it did at first, with its header.
      if (top < offset) return row === 0 ? 0 : Math.max(0, top - insetTop - rowSpacing - nextRow);
      if (bottom <= offset + viewHeight) return offset;
      const isLast = row === getNumberOfRows(count) - 1;
      return Math.max(0, bottom - viewHeight + rowSpacing + (isLast ? 0 : nextRow));
    },

    /** The index next to another one; it may not exist. */
    getNeighbour: (index: number, direction: Direction, count: number): number => {
      const {column} = calculateItemPositionForIndex(index);
      switch (direction) {
        case Direction.Up:
          return index - itemsPerRow;
        case Direction.Down:
          return index + itemsPerRow;
        case Direction.Left:
          return column > 0 ? index - 1 : index;
        default:
          return column < itemsPerRow - 1 ? Math.min(count - 1, index + 1) : index;
      }
    },
  };
};

export type GridLayout = ReturnType<typeof createGridLayout>;
