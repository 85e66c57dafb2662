/*
 * Checks, for items 800 high, that an offset names an item only within a pixel of its boundary.
 */
import {expect, it} from 'vitest';
import {getFullyVisibleIndex} from './reelLayout';

it.each([
  [0, 0],
  [400, undefined],
  [790, undefined],
  [799.4, 1],
  [1600.6, 2],
])('at the offset %d the item that fills the list is %s', (offset, index) => {
  expect(getFullyVisibleIndex(offset, 800)).toBe(index);
});
