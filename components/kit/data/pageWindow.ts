/** The end does not belong to the range. */
export interface PagesRange {
  beginIndex: number;
  endIndex: number;
}

interface WindowIndex {
  /** The item's place among all that were fetched. */
  originalIndex: number;
  /** Its place in the list as shown, where hidden items are left out. */
  renderIndex: number;
}

export const defaultNumPagesBefore = 2;
export const defaultNumPagesAfter = 1;

/** The pages held around the current one. */
export const calculatePagesRange = (page: number): PagesRange =>
  page < 0
    ? {beginIndex: 0, endIndex: -1}
    : {beginIndex: Math.max(0, page - defaultNumPagesBefore), endIndex: page + defaultNumPagesAfter + 1};

/** The items of the pages; hidden ones are passed over from the start of the list on, so every page is full. */
export const getWindowIndexes = (
  {beginIndex, endIndex}: PagesRange,
  itemsPerPage: number,
  hiddenIndexes: readonly number[] = [],
): WindowIndex[] => {
  const hidden = [...new Set(hiddenIndexes)].sort((a, b) => a - b);
  const indexes: WindowIndex[] = [];
  let skipped = 0;
  for (let renderIndex = 0; renderIndex < endIndex * itemsPerPage; renderIndex++) {
    while (hidden[skipped] === renderIndex + skipped) skipped += 1;
    if (renderIndex >= beginIndex * itemsPerPage)
      indexes.push({originalIndex: renderIndex + skipped, renderIndex});
  }
  return indexes;
};

/** The place in the list as shown; that of the item before, if this one is hidden. */
export const toRenderIndex = (originalIndex: number, hiddenIndexes: readonly number[] = []): number =>
  originalIndex - new Set(hiddenIndexes.filter(index => index <= originalIndex)).size;
