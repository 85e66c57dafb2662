/*
 * Checks the arithmetic of the grid on plain numbers, with nothing rendered. Each case builds a
 * layout from one base geometry with a few measures replaced, then asks it for positions, ranges,
 * scroll targets or neighbours. A layout keeps no state of its own, so the cases can run in any
 * order.
 */
import {describe, expect, it} from 'vitest';
import {Direction} from '@/foundation/ui/constants';
import {createGridLayout, type GridGeometry} from './gridLayout';

/** Five tiles in a row, rows of 200, and a little more than three of them in view. */
const create = (geometry: Partial<GridGeometry> = {}) =>
  createGridLayout({
    gridSize: {width: 1000, height: 620},
    itemSize: {width: 160, height: 180},
    rowSpacing: 20,
    minimumSpacing: 10,
    maximumSpacing: Infinity,
    insets: {},
    headerHeight: 0,
    ...geometry,
  });
const width = (gridWidth: number) => ({gridSize: {width: gridWidth, height: 620}});

// Five tiles take 800 of 1000, and the 200 left make four gaps of 50, so the second tile starts at
// 160 + 50 = 210. A width of 169 is one short of the 170 for a tile and its least gap, so none
// fits.
it.each([
  {name: 'fill the width', geometry: {}, perRow: 5, second: 210},
  {name: 'keep their greatest gap', geometry: {maximumSpacing: 20}, perRow: 5, second: 180},
  {name: 'keep their least gap', geometry: {...width(340)}, perRow: 2, second: 180},
  {name: 'have a row each', geometry: {...width(300), minimumSpacing: 0}, perRow: 1, second: 0},
  {name: 'find no room', geometry: width(169), perRow: 0, second: 0},
  {name: 'wait for the first layout', geometry: {gridSize: {width: 0, height: 0}}, perRow: 0, second: 0},
])('tiles $name', ({geometry, perRow, second}) => {
  const layout = create(geometry);
  const {row, column} = layout.calculateItemPositionForIndex(1);
  expect([layout.itemsPerRow, layout.getItemLayout(row, column).left]).toEqual([perRow, second]);
});

it('tiles stand below the header, within the insets', () => {
  const layout = create({headerHeight: 300, insets: {top: 40, left: -8}});
  const {row, column} = layout.calculateItemPositionForIndex(11);
  expect([row, column]).toEqual([2, 1]);
  // Top is 300 + 40 + 2 * 200. Left is -8 + 210: the inset shifts the tiles and leaves their gap
  // alone.
  expect(layout.getItemLayout(row, column)).toEqual({top: 740, left: 202, width: 160, height: 180});
});

// At 1045 the view begins in row 5 and ends at 1665, within row 8, which gives tiles 25 to 44.
// Ends are cut to the 98 tiles.
it.each([
  {name: 'at the start', offset: 0, drawn: [0, 25], inView: [0, 20]},
  {name: 'in the middle', offset: 1045, drawn: [20, 50], inView: [25, 45]},
  {name: 'at the end', offset: 3380, drawn: [75, 98], inView: [80, 98]},
  {name: 'under a high header', offset: 700, geometry: {headerHeight: 900}, drawn: [0, 25], inView: [0, 15]},
  {
    name: 'before the first layout',
    offset: 0,
    geometry: {gridSize: {width: 0, height: 0}},
    drawn: [0, 0],
    inView: [0, 0],
  },
])('draws one row more on both sides of the view $name', ({offset, drawn, inView, geometry}) => {
  const layout = create(geometry);
  expect([layout.getDrawnRange(offset, 98), layout.getRangeInView(offset, 98)]).toEqual(
    [drawn, inView].map(([begin, end]) => ({begin, end})),
  );
});

describe('the offset for a row', () => {
  const framed = {headerHeight: 100, insets: {top: 40, bottom: 60}};
  // Row 3 ends at 780, and 780 - 620 + 20 + 45 = 225, where 45 is a quarter of the next tile. The
  // last row has no next one: 3980 - 620 + 20 = 3380.
  it.each([
    {name: 'that is in view', row: 2, offset: 0, target: 0},
    {name: 'below the view', row: 3, offset: 0, target: 225},
    {name: 'that is the last one', row: 19, offset: 3000, target: 3380},
    {name: 'above the view', row: 4, offset: 1000, target: 735},
    {name: 'that is the first one', row: 0, offset: 300, target: 0},
    {name: 'kept at the top', row: 3, offset: 0, fixed: true, target: 600},
    {name: 'below the view within insets', row: 2, offset: 0, geometry: framed, target: 265},
    {name: 'above the view within insets', row: 4, offset: 1000, geometry: framed, target: 835},
    {name: 'that is the first one under a header', row: 0, offset: 300, geometry: framed, target: 0},
  ])('$name', ({row, offset, fixed = false, geometry, target}) => {
    expect(create(geometry).getScrollTarget(row, {offset, count: 98, fixed})).toBe(target);
  });
});

// Up and down may leave the grid, as -1 and 17 do, and the caller has to refuse such an index.
// Left and right stop at the ends of a row, and right of 12 is held at the last tile.
it.each([
  {from: 7, up: 2, down: 12, left: 6, right: 8},
  {from: 5, up: 0, down: 10, left: 5, right: 6},
  {from: 4, up: -1, down: 9, left: 3, right: 4},
  {from: 12, up: 7, down: 17, left: 11, right: 12},
])('the neighbours of $from among 13', ({from, up, down, left, right}) => {
  const {Up, Down, Left, Right} = Direction;
  expect([Up, Down, Left, Right].map(direction => create().getNeighbour(from, direction, 13))).toEqual([
    up,
    down,
    left,
    right,
  ]);
});
