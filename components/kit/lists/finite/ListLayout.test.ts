/*
 * Checks ListLayout by itself, with plain strings as items. Each test starts with a fresh layout
 * that reads the shared options through a function, so a test can replace them and see the effect
 * with the next call.
 */
import {beforeEach, describe, expect, it} from 'vitest';
import {identity} from '@/foundation/core/functions';
import {modulo, range} from '@/foundation/utils';
import {ListLayout, type ItemLayout} from './ListLayout';
import {ScrollMode} from './listModes';

/**
 * With its offset an ordinary item takes up 110 by 45, a label 50 by 30; the sums below are made
 * of these.
 */
const getItemLayout = (item: string | undefined): ItemLayout =>
  item === 'label' ? {width: 50, height: 30} : {width: 100, height: 40, left: 10, top: 5};
/**
 * Options is not exported, so its type is taken from the function that the constructor expects.
 */
let options: ConstructorParameters<typeof ListLayout<string>>[0] extends () => infer Options
  ? Options
  : never;
let layout: ListLayout<string>;

const add = (items: string[], first = 0, endOfList?: number) => {
  const entries = items.map((item, index) => layout.makeEntry(item, first + index));
  layout.add(entries, endOfList);
  return entries;
};
/**
 * The end is exclusive, and range takes the count before the start.
 */
const positions = (from: number, to: number) =>
  range(to - from, from).map(index => layout.get(index)?.mainAxisPosition);

beforeEach(() => {
  options = {
    horizontal: true,
    getItemLayout,
    isItemFocusable: item => item !== 'label',
    placeholdersCount: 0,
  };
  layout = new ListLayout(() => options);
});

describe('places', () => {
  it('items one after another, each with the space that follows it', () => {
    add(['label', 'a', 'b']);
    // The label ends at 50 and a at 160; b then ends at 270, the width of the content.
    expect(positions(0, 4)).toEqual([0, 50, 160, undefined]);
    expect([layout.contentSize, layout.maxItemSize]).toEqual([
      {width: 270, height: 45},
      {width: 110, height: 45},
    ]);
    options = {...options, horizontal: false};
    add(['label', 'a', 'b']);
    expect(positions(0, 3)).toEqual([0, 30, 75]);
  });

  it('a window next to its neighbour, or behind the room of what it skips', () => {
    add(['a', 'b']);
    add(['label', 'c'], 2);
    expect(positions(2, 4)).toEqual([220, 270]);
    add(['x', 'y'], 10);
    add(['v', 'label'], 8);
    // Indexes 4 to 7 were skipped and keep 110 each: c ends at 380, and 380 + 440 = 820.
    expect(positions(8, 12)).toEqual([820, 930, 980, 1090]);
  });

  it('placeholders after what is at hand, until all is there', () => {
    options = {...options, placeholdersCount: 3};
    expect(layout.reset().map(({mainAxisPosition}) => mainAxisPosition)).toEqual([0, 110, 220]);
    const items = add(['a', 'label']);
    expect(layout.getDrawn(items).map(({data}) => data)).toEqual([
      'a',
      'label',
      undefined,
      undefined,
      undefined,
    ]);
    // The label has replaced a wider placeholder, so what follows starts at 160 instead of 220.
    expect(positions(1, 4)).toEqual([110, 160, 270]);
    const all = add(['a', 'label', 'b'], 0, 2);
    expect([layout.getDrawn(all).length, layout.lastIndex, layout.contentSize.width]).toEqual([3, 2, 270]);
  });
});

it('forgets what stood beyond the new end of the list', () => {
  add(['a', 'b', 'c', 'd']);
  add(['a', 'b'], 0, 1);
  expect([layout.lastIndex, layout.canFocus(2), layout.contentSize.width]).toEqual([1, false, 220]);
});

describe('the focus', () => {
  it('rests on items that can have it, and goes to what is still to come', () => {
    add(['label', 'a', 'label', 'label', 'b', 'label']);
    expect([layout.firstFocusable, layout.lastFocusable]).toEqual([1, 4]);
    // Index 6 is unknown, but the end is not known either, so it counts as focusable.
    expect([-1, 0, 1, 6].map(index => layout.canFocus(index))).toEqual([false, false, true, true]);
    expect(layout.findFocusable(2, 1, identity)).toBe(4);
    expect(layout.findFocusable(3, -1, identity)).toBe(1);
    add(['label', 'a', 'label', 'label', 'b', 'label'], 0, 5);
    expect(layout.canFocus(6)).toBe(false);
    expect(layout.findFocusable(5, 1, identity)).toBe(-1);
    // The search wraps from 5 to 0, a label, and stops at 1.
    expect(layout.findFocusable(5, 1, index => modulo(index, 6))).toBe(1);
  });
});

// Items are 200 long and a page 1000. Index 4 ends at exactly 1000 and stays on the first page; an
// offset of 1 makes it 1001 and brings the second. toBe tells 0 from -0, so the sign of a zero
// matters.
it.each([
  {scrollMode: ScrollMode.Fixed, index: 3, target: -600},
  {scrollMode: ScrollMode.Page, index: 4, target: 0},
  {scrollMode: ScrollMode.Page, index: 5, target: -1000},
  {scrollMode: ScrollMode.Page, index: 4, fixedFocusPosition: 1, target: -1000},
  {scrollMode: ScrollMode.Page, index: 5, length: 0, target: 0},
  {scrollMode: ScrollMode.Fixed, index: 10, target: undefined},
])('brings item $index to $target, mode $scrollMode', ({index, target, ...view}) => {
  options = {...options, getItemLayout: () => ({width: 200, height: 10})};
  add(Array.from('abcdefghij'));
  expect(layout.getTargetPosition(index, {length: 1000, fixedFocusPosition: 0, ...view})).toBe(target);
});
