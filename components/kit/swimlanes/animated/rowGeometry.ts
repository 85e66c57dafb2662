import {lastOf, range, withinBoundaries} from '@/foundation/utils';

/** Measures of a row of equal slots, counted from where a line of text starts. */
export interface RowGeometry {
  /** Of what can be seen. */
  width: number;
  itemWidth: number;
  insetLeft: number;
  /** Kept free at the end: the inset and an arrow. */
  reservedRight: number;
  /** The focused tile stands in the first slot; else the row moves only as far as it must. */
  fixedFocus: boolean;
}

/** Where a row is: the tile that has its focus and how far its content is moved. */
export interface RowPlace {
  focusedIndex: number;
  offset: number;
}

type Items = readonly {renderIndex: number}[];

export enum Move {
  Backward = -1,
  Forward = 1,
}

/** Whole tiles that fit; a tile wider than the row is shown all the same. */
export const getItemsPerPage = ({width, itemWidth, insetLeft, reservedRight}: RowGeometry): number => {
  const count = Math.floor((width - insetLeft - reservedRight) / itemWidth);
  return Number.isFinite(count) ? Math.max(1, count) : 1;
};

export const getSlotStart = ({itemWidth, insetLeft}: RowGeometry, renderIndex: number): number =>
  renderIndex * itemWidth + insetLeft;

/** The slots of which the viewer sees at least a part. */
export const getIndexesInView = ({width, itemWidth, insetLeft}: RowGeometry, offset: number): number[] => {
  if (itemWidth <= 0) return [];
  const first = Math.max(0, Math.floor((offset - insetLeft) / itemWidth));
  const end = Math.ceil((offset + width - insetLeft) / itemWidth);
  return range(Math.max(0, end - first), first);
};

/** How far the content must be moved for the tile to be where it belongs. */
export const getScrollTarget = (geometry: RowGeometry, offset: number, index: number): number => {
  const {itemWidth, fixedFocus} = geometry;
  if (fixedFocus) return index * itemWidth;
  return withinBoundaries((index - getItemsPerPage(geometry) + 1) * itemWidth, index * itemWidth, offset);
};

const getFirstVisible = ({itemWidth}: RowGeometry, offset: number): number => Math.ceil(offset / itemWidth);
const getLastVisible = ({itemWidth, width}: RowGeometry, offset: number): number =>
  Math.floor((offset + width - itemWidth) / itemWidth);

/** The tile that a press of an arrow button brings the focus to. */
export const getPageTarget = (
  geometry: RowGeometry,
  {focusedIndex, offset}: RowPlace,
  items: Items,
  move: Move,
): number => {
  const itemsPerPage = getItemsPerPage(geometry);
  const first = items[0]?.renderIndex ?? 0;
  const last = lastOf(items)?.renderIndex ?? 0;
  if (move === Move.Backward) {
    const from = geometry.fixedFocus ? focusedIndex : getFirstVisible(geometry, offset);
    return Math.max(from - itemsPerPage, first);
  }
  return geometry.fixedFocus
    ? Math.min(focusedIndex + itemsPerPage, Math.max(0, last - itemsPerPage + 1))
    : Math.min(getLastVisible(geometry, offset) + itemsPerPage, last);
};

/** Which of the arrow buttons have something to show. */
export const getScrollability = (
  geometry: RowGeometry,
  {focusedIndex, offset}: RowPlace,
  items: Items,
): {backward: boolean; forward: boolean} => {
  const last = lastOf(items)?.renderIndex;
  if (last === undefined || items.length <= 1) return {backward: false, forward: false};
  if (geometry.fixedFocus)
    return {backward: focusedIndex > 0, forward: focusedIndex + getItemsPerPage(geometry) - 1 < last};
  const {insetLeft, reservedRight, width} = geometry;
  const inner = {...geometry, width: width - insetLeft - reservedRight};
  return {backward: getFirstVisible(geometry, offset) > 0, forward: getLastVisible(inner, offset) < last};
};
