/*
 * Checks the window and visibility arithmetic of the stack on forty rows of 300 each, in views of
 * 1080 and 1000.
 */
import {expect, it} from 'vitest';
import {findVisibleRows, getInitialWindow, getOffsets, settleWindow} from './stackGeometry';

const heights = Array.from({length: 40}, () => 300);
const offsets = getOffsets(heights, 0);

it('covers the view wherever the focus jumps, with a bounded number of rows', () => {
  let window = getInitialWindow(heights, 1080);
  expect(window).toEqual({beginIndex: 0, endIndex: 4});
  for (const row of [1, 2, 9, 30, 39, 38, 20, 0]) {
    window = settleWindow(window, offsets, row * 300, 1080);
    expect(window.beginIndex).toBeLessThanOrEqual(Math.max(0, row - 1));
    expect(window.endIndex).toBeGreaterThanOrEqual(Math.min(39, row + 4));
    expect(window.endIndex - window.beginIndex).toBeLessThanOrEqual(12);
    expect(settleWindow(window, offsets, row * 300, 1080)).toBe(window);
  }
});

it('does not count what lies under the insets as visible', () => {
  // Rows start at -250, 50, 350, 650 and 950: row 0 ends at 50, above the inset of 120, and row 4
  // starts below 900.
  expect(findVisibleRows(heights, 250, 1000, {top: 120, bottom: 100})).toEqual([1, 2, 3]);
});
