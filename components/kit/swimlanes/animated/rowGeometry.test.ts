import {describe, expect, it} from 'vitest';
import {range} from '@/foundation/utils';
import {
  getIndexesInView,
  getItemsPerPage,
  getPageTarget,
  getScrollability,
  getScrollTarget,
  getSlotStart,
  Move,
  type RowGeometry,
} from './rowGeometry';

const fixed: RowGeometry = {width: 1000, itemWidth: 200, insetLeft: 40, reservedRight: 60, fixedFocus: true};
const free: RowGeometry = {...fixed, fixedFocus: false};
const items = (count: number, first = 0) => range(count, first).map(renderIndex => ({renderIndex}));

it.each([
  ['less than the insets leave', {}, 4],
  ['all that fit', {insetLeft: 0, reservedRight: 0}, 5],
  ['one that is too wide', {itemWidth: 2000}, 1],
  ['one while nothing is measured', {width: 0, itemWidth: 0}, 1],
])('a page holds %s', (_, part, expected) => {
  expect(getItemsPerPage({...fixed, ...part})).toBe(expected);
});

it.each([
  {name: 'fixed focus: to the first slot', geometry: fixed, offset: 0, index: 3, target: 600},
  {name: 'already seen', geometry: free, offset: 200, index: 2, target: 200},
  {name: 'just into view at the end', geometry: free, offset: 0, index: 4, target: 200},
  {name: 'just into view at the start', geometry: free, offset: 800, index: 2, target: 400},
])('moves the row, $name', ({geometry, offset, index, target}) => {
  expect(getScrollTarget(geometry, offset, index)).toBe(target);
  const start = getSlotStart(geometry, index) - target;
  expect(start).toBeGreaterThanOrEqual(geometry.insetLeft);
  expect(start + geometry.itemWidth).toBeLessThanOrEqual(geometry.width - geometry.reservedRight);
});

it.each([
  ['from the start', 0, {}, [0, 1, 2, 3, 4]],
  ['what is left of the one before', 400, {}, [1, 2, 3, 4, 5, 6]],
  ['on both sides of a focus in the middle', 1000, {insetLeft: 400}, [3, 4, 5, 6, 7]],
  ['none while nothing is measured', 0, {width: 0, itemWidth: 0}, []],
])('the viewer sees slots %s', (_, offset, part, expected) => {
  expect(getIndexesInView({...fixed, ...part}, offset)).toEqual(expected);
});

describe('the arrow buttons', () => {
  it.each([
    {geometry: fixed, focusedIndex: 0, offset: 0, backward: false, forward: true, targets: [0, 4]},
    {geometry: fixed, focusedIndex: 5, offset: 1000, backward: true, forward: true, targets: [1, 6]},
    {geometry: fixed, focusedIndex: 6, offset: 1200, backward: true, forward: false, targets: [2, 6]},
    {geometry: free, focusedIndex: 0, offset: 0, backward: false, forward: true, targets: [0, 8]},
    {geometry: free, focusedIndex: 9, offset: 1200, backward: true, forward: false, targets: [2, 9]},
  ])(
    'at tile $focusedIndex, fixed: $geometry.fixedFocus',
    ({geometry, targets, backward, forward, ...place}) => {
      expect(getScrollability(geometry, place, items(10))).toEqual({backward, forward});
      const go = (move: Move) => getPageTarget(geometry, place, items(10), move);
      expect([go(Move.Backward), go(Move.Forward)]).toEqual(targets);
    },
  );

  it('stay away from a single tile, and go no further back than the tiles at hand', () => {
    const place = {focusedIndex: 12, offset: 2400};
    expect(getScrollability(fixed, place, items(1, 12))).toEqual({backward: false, forward: false});
    expect(getPageTarget(fixed, place, items(10, 10), Move.Backward)).toBe(10);
  });
});
