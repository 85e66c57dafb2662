/*
 * Checks the column arithmetic by the gap before each tile, which shows the number of columns as
 * well: the length of the expected list is the column count.
 */
import {expect, it} from 'vitest';
import {getColumnLayout, getFillersCount, getLeftSpacing, type ColumnOptions} from './columnLayout';

const options = {width: 1000, itemWidth: 300, minimumSpacing: 0, maximumSpacing: 0, itemsCount: 10};

// With the defaults 3 tiles of 300 leave 100, shared by 2 gaps of 50. A least gap of 60 allows
// only 2 tiles, and the whole 400 goes between them.
it.each<{name: string; options?: Partial<ColumnOptions>; spacings: number[]}>([
  {name: 'fill the width', spacings: [0, 50, 50]},
  {name: 'keep their least gap', options: {minimumSpacing: 60}, spacings: [0, 400]},
  {name: 'stand evenly, not far apart', options: {maximumSpacing: 20}, spacings: [25, 25, 25]},
  {
    name: 'keep their gap in a short row',
    options: {itemsCount: 2, minimumSpacing: 10},
    spacings: [0, 10, 10],
  },
  {name: 'stand in the middle when alone', options: {width: 400}, spacings: [50]},
  {name: 'find no room', options: {width: 299}, spacings: []},
  {name: 'wait for the first layout', options: {width: 0}, spacings: []},
])('columns $name', ({options: special, spacings}) => {
  const layout = getColumnLayout({...options, ...special});
  const columns = Array.from({length: layout.columnCount}, (_, index) => index);
  expect(columns.map(index => getLeftSpacing(layout, index))).toEqual(spacings);
  // The second row must repeat the gaps of the first.
  expect(columns.map(index => getLeftSpacing(layout, index + layout.columnCount))).toEqual(spacings);
});

it.each([
  [3, 7, 2],
  [3, 6, 0],
  [3, 0, 0],
  [1, 7, 0],
  [0, 7, 0],
])('%i columns of %i items leave %i places empty', (columns, items, fillers) => {
  expect(getFillersCount(columns, items)).toBe(fillers);
});
