/** Milliseconds of quiet after which the rows on screen are told. */
export const updateVisibleRowIndexesTimeout = 300;

/** Rows above the focus stay drawn until the window has grown over so many. */
const windowSpan = 12;

/** The drawn rows, both ends included. */
export interface RenderWindow {
  beginIndex: number;
  endIndex: number;
}

export interface VisibleRowInsets {
  top?: number | undefined;
  bottom?: number | undefined;
}

export function getOffsets(heights: readonly number[], start: number): number[] {
  let next = start;
  return heights.map(height => (next += height) - height);
}

export function getInitialWindow(heights: readonly number[], screenHeight: number): RenderWindow {
  const onScreen = getOffsets(heights, 0).filter(offset => offset < screenHeight).length;
  return {beginIndex: 0, endIndex: Math.max(4, onScreen)};
}

function stepWindow(
  {beginIndex, endIndex}: RenderWindow,
  offsets: readonly number[],
  y: number,
  height: number,
): RenderWindow {
  const at = (index: number) => offsets[index] ?? 0;
  const isSmall = height === 0 || at(endIndex) - at(beginIndex + 1) < height;
  const hasRowAbove = y >= at(beginIndex + 1);
  const hasSpareAbove = !isSmall && y >= at(beginIndex + 2);
  const hasRowBelow = y + height < at(endIndex);
  const hasSpareBelow = !isSmall && y + height < at(endIndex - 1);

  const lastIndex = Math.max(0, offsets.length - 1);
  const end = hasSpareBelow ? endIndex - 1 : hasRowBelow ? endIndex : Math.min(endIndex + 1, lastIndex);
  if (hasSpareAbove) return {beginIndex: beginIndex + Number(end - beginIndex >= windowSpan), endIndex: end};
  return {beginIndex: hasRowAbove ? Math.min(beginIndex, end) : Math.max(beginIndex - 1, 0), endIndex: end};
}

/** Moves the window row by row until it fits the view at `y`; one that fits is answered itself. */
export function settleWindow(
  window: RenderWindow,
  offsets: readonly number[],
  y: number,
  height: number,
): RenderWindow {
  let current = window;
  for (let steps = 0; steps < 2 * offsets.length + windowSpan; steps++) {
    const next = stepWindow(current, offsets, y, height);
    if (next.beginIndex === current.beginIndex && next.endIndex === current.endIndex) break;
    current = next;
  }
  return current;
}

/** The indexes of the rows of which something is to be seen. */
export function findVisibleRows(
  heights: readonly number[],
  offset: number,
  viewHeight: number,
  {top = 0, bottom = 0}: VisibleRowInsets = {},
): number[] {
  return getOffsets(heights, -offset).flatMap((start, index) =>
    start < viewHeight - bottom && start + (heights[index] ?? 0) >= top ? [index] : [],
  );
}
