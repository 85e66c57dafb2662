/*
 * Checks the window arithmetic of paged lists with small tables: the pages held around a page, the
 * items that fall into them when some are hidden, and the step from a fetched index to a shown
 * one.
 */
import {describe, expect, it} from 'vitest';
import {range} from '@/foundation/utils';
import {calculatePagesRange, toRenderIndex, getWindowIndexes} from './pageWindow';

// Page 5 keeps two pages before it and one after, 3 to 6, so the end is 7; page -1 gives an empty
// range.
it.each([
  [-1, 0, -1],
  [0, 0, 2],
  [1, 0, 3],
  [5, 3, 7],
])('holds around page %i the pages from %i to before %i', (page, beginIndex, endIndex) => {
  expect(calculatePagesRange(page)).toEqual({beginIndex, endIndex});
});

describe('the items of a window', () => {
  const originals = (from: number, to: number, itemsPerPage: number, hidden: number[]) =>
    getWindowIndexes({beginIndex: from, endIndex: to}, itemsPerPage, hidden).map(
      ({originalIndex}) => originalIndex,
    );

  it('keep their places where nothing is hidden', () => {
    expect(getWindowIndexes({beginIndex: 1, endIndex: 2}, 2)).toEqual([
      {originalIndex: 2, renderIndex: 2},
      {originalIndex: 3, renderIndex: 3},
    ]);
    expect(originals(0, -1, 5, [])).toEqual([]);
  });

  // With 0, 5, 6 and 7 hidden, the first page of 5 takes 1 to 4 and then 8, so the second starts
  // at 9. Order and duplicates in `hidden` must not matter.
  it.each([
    {hidden: [2, 3], first: [0, 1, 4, 5, 6], second: [7, 8, 9, 10, 11]},
    {hidden: [5, 4, 4], first: [0, 1, 2, 3, 6], second: [7, 8, 9, 10, 11]},
    {hidden: [0, 5, 6, 7], first: [1, 2, 3, 4, 8], second: [9, 10, 11, 12, 13]},
  ])('fill every page, none twice, with $hidden hidden', ({hidden, first, second}) => {
    expect([originals(0, 1, 5, hidden), originals(1, 2, 5, hidden)]).toEqual([first, second]);
    const shown = getWindowIndexes({beginIndex: 0, endIndex: 2}, 5, hidden);
    expect(shown.map(({renderIndex}) => renderIndex)).toEqual(range(10));
  });
});

// Of 2, 2, 9 and 10 the distinct ones up to 9 are 2 and 9, so 9 becomes 7. A result of -1 means
// that no shown item lies at or before the index.
it.each([
  [-1, [0], -1],
  [9, [], 9],
  [9, [2, 2, 9, 10], 7],
  [0, [0], -1],
])('the last of the shown items: %i fetched, %j hidden', (last, hidden, expected) => {
  expect(toRenderIndex(last, hidden)).toBe(expected);
});
