export interface RowItem<Item> {
  data: Item;
  originalIndex: number;
  renderIndex: number;
}

export interface RowContent<Item> {
  items: readonly RowItem<Item>[];
  /** With another one the same items look different. */
  revision: number;
}

const isSame = <Item>(a: RowItem<Item>, b: RowItem<Item>): boolean =>
  a.renderIndex === b.renderIndex && a.data === b.data;

const findLacking = <Item>(wanted: RowContent<Item>, present: RowContent<Item>) =>
  wanted.items.filter(item => !present.items.some(other => isSame(item, other)));

/** Whether the viewer would see a difference between the two. */
export const differsInView = <Item>(
  drawn: RowContent<Item>,
  next: RowContent<Item>,
  isInView: (renderIndex: number) => boolean,
): boolean =>
  drawn.revision !== next.revision ||
  [...findLacking(next, drawn), ...findLacking(drawn, next)].some(({renderIndex}) => isInView(renderIndex));

/**
 * The next thing to draw on the way to the new content: all of it when a tile in view changes, else so many of those
 * that are missing in view, else one tile more that is needed and one less that is not.
 */
export const approach = <Item>(
  drawn: RowContent<Item>,
  next: RowContent<Item>,
  isInView: (renderIndex: number) => boolean,
  tilesAtOnce = Infinity,
): RowContent<Item> => {
  const missing = findLacking(next, drawn);
  const spare = findLacking(drawn, next);
  const isSeen = ({renderIndex}: RowItem<Item>) => isInView(renderIndex);
  const missed = missing.filter(isSeen);
  const isLastStep = missing.length <= 1 && spare.length <= 1;
  const isChanged = spare.some(isSeen) || (drawn.revision !== next.revision && drawn.items.length > 0);
  if (isLastStep || isChanged || (missed.length > 0 && missing.length <= tilesAtOnce)) return next;
  const added = missed.length > 0 ? missed.slice(0, tilesAtOnce) : missing.slice(0, 1);
  const dropped = spare.slice(0, added.length || 1);
  // A tile that has moved must not be drawn twice.
  const isGone = (item: RowItem<Item>) =>
    dropped.includes(item) || (spare.includes(item) && added.some(({data}) => data === item.data));
  return {items: [...drawn.items.filter(item => !isGone(item)), ...added], revision: next.revision};
};
