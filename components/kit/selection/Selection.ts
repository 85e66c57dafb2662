export interface Identified {
  id: string | number;
}

/** Which items of a list are chosen; all of them can be, also those that are not loaded yet. */
export class Selection<Item extends Identified = Identified> {
  private allSelected = false;
  /** In use while not all are selected. */
  private readonly selectedItemsMap = new Map<Item['id'], Item>();
  /** The exceptions while all are selected. */
  private readonly deselectedItemsMap = new Map<Item['id'], Item>();

  public select(item: Item, selected: boolean): this {
    const items = this.allSelected ? this.deselectedItemsMap : this.selectedItemsMap;
    if (selected === this.allSelected) items.delete(item.id);
    else items.set(item.id, item);
    return this;
  }

  public selectAll(all: boolean): this {
    (this.allSelected ? this.deselectedItemsMap : this.selectedItemsMap).clear();
    this.allSelected = all;
    return this;
  }

  public areAllSelected(): boolean {
    return this.allSelected;
  }

  public clear(): this {
    this.allSelected = false;
    this.selectedItemsMap.clear();
    this.deselectedItemsMap.clear();
    return this;
  }

  public getSelectedSize(): number {
    return this.allSelected ? Infinity : this.selectedItemsMap.size;
  }

  public hasSelected(): boolean {
    return this.getSelectedSize() > 0;
  }

  public getDeselectedSize(): number {
    return this.deselectedItemsMap.size;
  }

  public isSelected({id}: Pick<Item, 'id'>): boolean {
    return this.allSelected ? !this.deselectedItemsMap.has(id) : this.selectedItemsMap.has(id);
  }

  public filterDeselectedItems(items: readonly Item[]): Item[] {
    return items.filter(({id}) => !this.deselectedItemsMap.has(id));
  }

  /** In the order in which they were chosen. */
  public getSelectedItems(): Item[] {
    return [...this.selectedItemsMap.values()];
  }

  public clone(): Selection<Item> {
    const copy = new Selection<Item>();
    copy.allSelected = this.allSelected;
    for (const [id, item] of this.selectedItemsMap) copy.selectedItemsMap.set(id, item);
    for (const [id, item] of this.deselectedItemsMap) copy.deselectedItemsMap.set(id, item);
    return copy;
  }
}

/** With `hasMore`, the list has more items than those that are loaded. */
type Test = <Item extends Identified>(
  selection: Selection<Item>,
  items: readonly Item[],
  hasMore?: boolean,
) => boolean;

export const hasAll: Test = (selection, items, hasMore = false) =>
  selection.areAllSelected()
    ? selection.getDeselectedSize() === 0
    : !hasMore && selection.getSelectedSize() === items.length;

export const hasNone: Test = (selection, items, hasMore = false) =>
  selection.areAllSelected()
    ? !hasMore && selection.getDeselectedSize() === items.length
    : !selection.hasSelected();

export const hasAny: Test = (selection, items, hasMore) => !hasNone(selection, items, hasMore);
