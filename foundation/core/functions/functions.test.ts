/*
 * Tests the helpers that the index of this folder exports, from cloning and comparing to ids and
 * the scroll pager. Where a helper has many cases, they stand in a table of input and expected
 * result. The pager test depends on the order of its calls, since the pager remembers the content
 * length it last reported.
 */
import {expect, it, vi} from 'vitest';
import {
  booleanToString,
  clone,
  createScrollViewPager,
  formatGenres,
  formatProps,
  generateUniqueId,
  isTruthy,
  reduceMap,
  shallowEqual,
  shortId,
  sortedIndexBy,
  stringToBoolean,
} from '.';

it('clones trees deeply and keeps class and operations', () => {
  class Event {
    public product = {ids: [1]};
    public constructor(public title: {name: string}) {}
    public getName = () => this.title.name;
    /**
     * The getter lives on the prototype, so the copy has it only if the prototype is kept; it then
     * reads the copy's own title.
     */
    public get upper() {
      return this.title.name.toUpperCase();
    }
  }
  const event = new Event({name: 'a'});
  const copy = clone(event);
  // Changes below the first level show whether the nested records and lists were really copied.
  copy.title.name = 'b';
  copy.product.ids.push(2);
  expect(copy).toBeInstanceOf(Event);
  expect([event.title.name, event.product.ids, copy.upper]).toEqual(['a', [1], 'B']);

  // A plain record takes the other path through `clone`, which must also let null pass, although
  // its `typeof` is "object".
  const tree = {list: [{a: [1]}], date: new Date(5), nothing: null};
  const copied = clone(tree);
  copied.list[0]?.a.push(2);
  expect([tree.list, copied.date, copied.nothing]).toEqual([[{a: [1]}], new Date(5), null]);
});

it('compares one level deep', () => {
  const inner = {};
  // A key that holds undefined still counts as a key, and NaN equals itself because the comparison
  // uses `Object.is`.
  const cases: [unknown, unknown, boolean][] = [
    [{a: inner}, {a: inner}, true],
    [{a: {}}, {a: {}}, false],
    [{a: 1}, {a: 1, b: undefined}, false],
    [{a: undefined}, {b: undefined}, false],
    [[1, 2], [1, 2], true],
    [undefined, {}, false],
    [NaN, NaN, true],
  ];
  for (const [a, b, equal] of cases) expect(shallowEqual(a, b)).toBe(equal);
});

it('offers small helpers', () => {
  expect(
    reduceMap(
      new Map([
        ['a', 1],
        ['b', 2],
      ]),
      (total, key, value) => `${total}${key}${value}`,
      '',
    ),
  ).toBe('a1b2');
  // Key 2 lands at index 1, before its equal, and 9 at index 3, behind the last item.
  expect([0, 2, 3, 9].map(at => sortedIndexBy([{at: 1}, {at: 2}, {at: 4}], {at}, item => item.at))).toEqual([
    0, 1, 2, 3,
  ]);
  expect(formatGenres([{name: 'News'}, {name: 'Sport'}])).toBe('News, Sport');
  expect(formatProps({a: 1, b: 'x', c: 0}, 'a', 'b')).toBe('a=1, b=x');
  expect([0, '', null, undefined, false, 1, 'a'].filter(isTruthy)).toEqual([1, 'a']);
  expect(['true', 'false', 'TRUE', null].map(stringToBoolean)).toEqual([true, false, false, false]);
  expect(stringToBoolean(booleanToString(true))).toBe(true);
  expect(new Set(Array.from({length: 1000}, () => shortId())).size).toBe(1000);
  expect(generateUniqueId('tab')).not.toBe(generateUniqueId('tab'));
});

it('tells once for each length of the content that its end is near', () => {
  const pager = createScrollViewPager();
  const onEndReached = vi.fn();
  // The width never exceeds the visible 50, so the pager measures vertically; a threshold of 0.5
  // means 50 of the visible 100.
  const scroll = (y: number, height: number) =>
    pager.onScroll(
      {
        nativeEvent: {
          contentOffset: {x: 0, y},
          contentSize: {width: 50, height},
          layoutMeasurement: {width: 50, height: 100},
        },
      },
      onEndReached,
      0.5,
    );
  // At 149 there are 300 - 149 - 100 = 51 left, one too many.
  scroll(0, 300);
  scroll(149, 300);
  expect(onEndReached).not.toHaveBeenCalled();
  // At 150 exactly 50 are left, which is enough; at 200 the length 300 has already been reported.
  scroll(150, 300);
  scroll(200, 300);
  expect(onEndReached).toHaveBeenCalledTimes(1);
  // The content has grown to 500, so the 50 that are left count as a new end.
  scroll(350, 500);
  expect(onEndReached).toHaveBeenCalledTimes(2);
});
