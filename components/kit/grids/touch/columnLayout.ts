export interface ColumnOptions {
  /** Of the room for the tiles. */
  width: number;
  itemWidth: number;
  minimumSpacing: number;
  /** 0 or less: there is no limit. */
  maximumSpacing: number;
  itemsCount: number;
}

interface ColumnLayout {
  columnCount: number;
  /** Before a tile, in its row. */
  spacing: number;
  /** Whether the first tile of a row has it too. */
  applyToFirstItem: boolean;
}

/** Columns over the whole width; with gaps that would be too wide, what is left over surrounds them evenly. */
export const getColumnLayout = ({
  width,
  itemWidth,
  minimumSpacing,
  maximumSpacing,
  itemsCount,
}: ColumnOptions): ColumnLayout => {
  if (width === 0 || width < itemWidth) return {columnCount: 0, spacing: 0, applyToFirstItem: false};
  const columnCount = Math.floor((width + minimumSpacing) / (itemWidth + minimumSpacing));
  const leftover = width - columnCount * itemWidth;
  const isSingle = columnCount === 1;
  const isRowFull = itemsCount >= columnCount;
  const spacing = isRowFull ? Math.round(leftover / (isSingle ? 2 : columnCount - 1)) : minimumSpacing;
  return maximumSpacing > 0 && spacing > maximumSpacing
    ? {columnCount, spacing: Math.round(leftover / (columnCount + 1)), applyToFirstItem: true}
    : {columnCount, spacing, applyToFirstItem: isSingle};
};

export const getLeftSpacing = (
  {columnCount, spacing, applyToFirstItem}: ColumnLayout,
  index: number,
): number => (index % columnCount > 0 || applyToFirstItem ? spacing : 0);

/** How many places stay empty in the last row. */
export const getFillersCount = (columnCount: number, itemsCount: number): number =>
  columnCount > 0 ? (columnCount - (itemsCount % columnCount)) % columnCount : 0;
