/*
 * Checks the page window for both layouts by spelling out the bar as text: in the middle, near
 * either end and with fewer pages than the window holds.
 */
import {expect, it} from 'vitest';
import {bigScreenPaging, getPageWindow, touchPaging} from './paging';

it.each([
  [bigScreenPaging, 4, 10, '1 … 2 3 4 5 6 … 10'],
  [bigScreenPaging, 3, 10, '1 2 3 4 5 … 10'],
  [bigScreenPaging, 8, 10, '1 … 6 7 8 9 10'],
  [bigScreenPaging, 4, 4, '1 2 3 4'],
  [touchPaging, 2, 10, '1 2 3 … 10'],
  [touchPaging, 9, 10, '1 … 8 9 10'],
])('with %o page %i of %i reads %s', (paging, current, total, expected) => {
  const {hasFirst, pages, hasLast} = getPageWindow(current, total, paging);
  expect([hasFirst ? '1 …' : [], pages, hasLast ? `… ${total}` : []].flat().join(' ')).toBe(expected);
});
