import {range} from '@/foundation/utils';
import {ScrollMode} from './listModes';

/** Along the list the offset is space that follows the item; across it, it places the item. */
export interface ItemLayout {
  width: number;
  height: number;
  left?: number | undefined;
  top?: number | undefined;
}

export interface ListEntry<Item> {
  /** Absent: a placeholder for what is still to come. */
  data: Item | undefined;
  /** The item's place among all that were fetched. */
  index: number;
  renderIndex: number;
  layout: ItemLayout;
  focusable: boolean;
  /** Where the entry starts along the list. */
  mainAxisPosition: number;
}

interface Options<Item> {
  horizontal: boolean;
  getItemLayout: (item: Item | undefined, renderIndex: number) => ItemLayout;
  isItemFocusable: (item: Item, renderIndex: number) => boolean;
  /** How many stand after the items at hand. */
  placeholdersCount: number;
}

interface View {
  scrollMode: ScrollMode;
  /** Along the list. */
  length: number;
  fixedFocusPosition: number;
}

const getExtents = ({width, height, left = 0, top = 0}: ItemLayout) => ({
  width: width + left,
  height: height + top,
});

/** Where everything in a list stands. Items may differ in size, so each is placed next to its neighbour. */
export class ListLayout<Item> {
  private readonly entries = new Map<number, ListEntry<Item>>();
  /** No placeholder can be asked for any more. */
  private isComplete = false;
  public lastIndex = -1;
  public firstFocusable = -1;
  public lastFocusable = -1;
  public maxItemSize = {width: 0, height: 0};
  public contentSize = {width: 0, height: 0};

  /** Reads its options anew each time: they are those of the list as it is drawn now. */
  public constructor(private readonly getOptions: () => Options<Item>) {}

  public get(renderIndex: number): ListEntry<Item> | undefined {
    return this.entries.get(renderIndex);
  }

  public getExtent({layout}: ListEntry<Item>): number {
    const {width, height} = getExtents(layout);
    return this.getOptions().horizontal ? width : height;
  }

  public makeEntry(data: Item | undefined, index: number, renderIndex = index): ListEntry<Item> {
    const {getItemLayout, isItemFocusable} = this.getOptions();
    return {
      data,
      index,
      renderIndex,
      layout: getItemLayout(data, renderIndex),
      focusable: data === undefined || isItemFocusable(data, renderIndex),
      mainAxisPosition: 0,
    };
  }

  /** Starts anew with nothing but placeholders. */
  public reset(): ListEntry<Item>[] {
    this.entries.clear();
    this.isComplete = false;
    const entries = this.makePlaceholders(0);
    this.place(entries);
    return entries;
  }

  /** Takes in the items of a window, without gaps and in order. The end of the list is given once it is known. */
  public add(items: readonly ListEntry<Item>[], endOfList?: number): void {
    const last = items.at(-1);
    if (!last) {
      this.entries.clear();
      this.isComplete = true;
      this.measure();
      return;
    }
    this.isComplete = endOfList !== undefined;
    if (endOfList !== undefined) {
      for (const [index, {data}] of this.entries)
        if (data === undefined || index > endOfList) this.entries.delete(index);
    }
    this.place(this.isComplete ? items : [...items, ...this.makePlaceholders(last.renderIndex + 1)]);
  }

  /** The items and the placeholders that follow them. */
  public getDrawn(items: readonly ListEntry<Item>[]): ListEntry<Item>[] {
    const next = (items.at(-1)?.renderIndex ?? -1) + 1;
    const following = range(this.getOptions().placeholdersCount, next).flatMap(index => {
      const entry = this.entries.get(index);
      return entry && entry.data === undefined ? [entry] : [];
    });
    return [...items, ...following];
  }

  public canFocus(index: number): boolean {
    return index >= 0 && (this.entries.get(index)?.focusable ?? !this.isComplete);
  }

  /** The first that may have the focus from the index on; -1 when there is none. */
  public findFocusable(from: number, step: number, wrap: (index: number) => number): number {
    const direction = Math.sign(step) || 1;
    for (const distance of range(this.lastIndex + 1)) {
      const index = wrap(from + distance * direction);
      if (this.canFocus(index)) return index;
    }
    return -1;
  }

  /** How far the content must be moved for the item to be where it belongs. */
  public getTargetPosition(
    index: number,
    {scrollMode, length, fixedFocusPosition}: View,
  ): number | undefined {
    const entry = this.entries.get(index);
    if (!entry) return undefined;
    if (scrollMode === ScrollMode.Fixed) return 0 - entry.mainAxisPosition;
    if (length <= 0) return 0;
    const end = entry.mainAxisPosition + this.getExtent(entry) + fixedFocusPosition;
    // What ends exactly with a page stands on it.
    return 0 - (Math.ceil(end / length) - 1) * length;
  }

  private makePlaceholders(first: number): ListEntry<Item>[] {
    return range(this.getOptions().placeholdersCount, first).map(index => this.makeEntry(undefined, index));
  }

  private place(entries: readonly ListEntry<Item>[]): void {
    for (const entry of entries) this.entries.set(entry.renderIndex, entry);
    this.measure();
  }

  private measure(): void {
    const {horizontal} = this.getOptions();
    const all = [...this.entries.values()];
    const focusable = all.filter(entry => entry.focusable).map(({renderIndex}) => renderIndex);
    this.lastIndex = all.reduce((greatest, {renderIndex}) => Math.max(greatest, renderIndex), -1);
    this.firstFocusable = focusable.reduce((least, index) => Math.min(least, index), focusable[0] ?? -1);
    this.lastFocusable = focusable.reduce((greatest, index) => Math.max(greatest, index), -1);
    const sizes = all.map(({layout}) => getExtents(layout));
    this.maxItemSize = {
      width: sizes.reduce((greatest, {width}) => Math.max(greatest, width), 0),
      height: sizes.reduce((greatest, {height}) => Math.max(greatest, height), 0),
    };
    let length = 0;
    for (const index of range(this.lastIndex + 1)) {
      // What a jump has skipped keeps its room, so that nothing comes to stand before the start.
      const entry = this.entries.get(index) ?? this.makeEntry(undefined, index);
      entry.mainAxisPosition = Math.floor(length);
      length += this.getExtent(entry);
    }
    this.contentSize = horizontal
      ? {width: length, height: this.maxItemSize.height}
      : {width: this.maxItemSize.width, height: length};
  }
}
