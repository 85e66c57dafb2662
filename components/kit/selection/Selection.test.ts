/*
 * Runs one set of checks over seven ways of filling a selection, then looks at empty lists and at
 * the lists used for deleting. The table gives the expected answers for a list of three loaded
 * items, both when it is complete and when more items are still to come.
 */
import {describe, expect, it} from 'vitest';
import {hasAll, hasAny, hasNone, Selection} from './Selection';

/**
 * The cast tells the compiler that there are exactly three items, which `map` cannot promise.
 */
const [a, b, c] = ['a', 'b', 'c'].map(id => ({id})) as [{id: string}, {id: string}, {id: string}];
const items = [a, b, c];

/**
 * Functions rather than instances, since `select` changes the selection and each test needs a
 * fresh one. `every` selects a copy of `a` too: items are told apart by id, so the size stays 3.
 */
const {none, some, every, all, allButOne, noneOfAll, deselected} = {
  none: () => new Selection(),
  some: () => new Selection().select(b, true).select(c, true).select(a, true).select(b, false),
  every: () =>
    new Selection()
      .select(a, true)
      .select({...a}, true)
      .select(b, true)
      .select(c, true),
  all: () => new Selection().select(a, true).selectAll(true),
  allButOne: () => new Selection().selectAll(true).select(a, false).select(b, false).select(a, true),
  noneOfAll: () => new Selection().selectAll(true).select(a, false).select(b, false).select(c, false),
  deselected: () => new Selection().select(a, true).selectAll(false),
};

// `whole` and `more` hold the expected `hasAll` and `hasNone`, without and with unloaded items.
// With all but those shown, 3 exceptions match 3 items, so `hasNone` is true; if more are to come,
// those are still selected and it is false.
describe.each([
  {name: 'nothing', make: none, chosen: [], size: 0, whole: [false, true], more: [false, true]},
  {name: 'some', make: some, chosen: [a, c], size: 2, whole: [false, false], more: [false, false]},
  {name: 'every one', make: every, chosen: items, size: 3, whole: [true, false], more: [false, false]},
  {name: 'all', make: all, chosen: items, size: Infinity, whole: [true, false], more: [true, false]},
  {
    name: 'all but one',
    make: allButOne,
    chosen: [a, c],
    size: Infinity,
    whole: [false, false],
    more: [false, false],
  },
  {
    name: 'all but those shown',
    make: noneOfAll,
    chosen: [],
    size: Infinity,
    whole: [false, true],
    more: [false, false],
  },
  {name: 'all deselected', make: deselected, chosen: [], size: 0, whole: [false, true], more: [false, true]},
])('with $name selected', ({make, chosen, size, whole, more}) => {
  it('knows what is chosen, and how much of the list that is', () => {
    const selection = make();
    expect(items.filter(item => selection.isSelected(item))).toEqual(chosen);
    expect([selection.getSelectedSize(), selection.hasSelected()]).toEqual([size, size > 0]);
    for (const [hasMore, expected] of [
      [false, whole],
      [true, more],
    ] as const) {
      expect([hasAll(selection, items, hasMore), hasNone(selection, items, hasMore)]).toEqual(expected);
      expect(hasAny(selection, items, hasMore)).toBe(!hasNone(selection, items, hasMore));
    }
  });

  it('has copies of its own', () => {
    const selection = make();
    const copy = selection.clone();
    // The copy is changed in both directions, by flipping `a` and adding an unknown item, while
    // the original must keep its choice.
    copy.select(a, !copy.isSelected(a)).select({id: 'd'}, true);
    expect(items.filter(item => selection.isSelected(item))).toEqual(chosen);
    expect(copy.isSelected(a)).toBe(!selection.isSelected(a));
    expect(copy.clear().hasSelected()).toBe(false);
  });
});

it('an empty list is wholly selected and not at all', () => {
  // Nothing selected out of nothing: 0 equals 0 for `hasAll`, and `hasNone` holds as well.
  expect([hasAll(none(), []), hasNone(none(), [])]).toEqual([true, true]);
});

it('lists what to delete: the chosen ones in their order, or all but the exceptions', () => {
  // `c` was chosen before `a`, so it comes first. The second list instead keeps the order it is
  // given and loses only `b`.
  expect(some().getSelectedItems()).toEqual([c, a]);
  expect(allButOne().filterDeselectedItems([c, b, a])).toEqual([c, a]);
});
