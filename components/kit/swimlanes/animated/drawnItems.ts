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

/**
 * The next thing to draw on the way to the new content: all of it when the viewer would miss something, else one
 * tile more that is needed and one less that is not.
 */
export const approach = <Item>(
  drawn: RowContent<Item>,
  next: RowContent<Item>,
  isInView: (renderIndex: number) => boolean,
): RowContent<Item> => {
  const missing = next.items.filter(item => !drawn.items.some(other => isSame(item, other)));
  const spare = drawn.items.filter(item => !next.items.some(other => isSame(item, other)));
  const isSeen = ({renderIndex}: RowItem<Item>) => isInView(renderIndex);
  const isLastStep = missing.length <= 1 && spare.length <= 1;
  if (isLastStep || drawn.revision !== next.revision || missing.some(isSeen) || spare.some(isSeen))
    return next;
  const items = drawn.items.filter(item => item !== spare[0]);
  const added = missing[0];
  return {items: added ? [...items, added] : items, revision: next.revision};
};
