/*
 * Exercises the list, text and number helpers through the index module, so a helper missing from
 * its exports fails here too. The cases lean on edges: empty lists, NaN, ties, and whether the
 * caller's own list is changed or left alone.
 */
import {describe, expect, it, vi} from 'vitest';
import * as utils from '.';

const {StringUtils} = utils;

describe('lists', () => {
  // An element is named by its list and its place in it: lists(1, 2) gives [['00'], ['10', '11']].
  // The merged result thus shows where its elements came from.
  const lists = (...lengths: number[]) =>
    lengths.map((length, list) => utils.range(length).map(index => `${list}${index}`));
  // With limit 4 and three lists of 10, the step is 2, so the counts reach 2, 2, 2, which is two
  // too many. The last two lists give one back, leaving 2, 1, 1. With limit 5 the short first list
  // stops at 1 and nothing has to be given back. Limit 9 exceeds the total of 3, so everything is
  // taken.
  it.each([
    {limit: 5, lengths: [1, 10, 10], taken: ['00', '10', '11', '20', '21']},
    {limit: 4, lengths: [10, 10, 10], taken: ['00', '01', '10', '20']},
    {limit: 9, lengths: [1, 2], taken: ['00', '10', '11']},
    {limit: 1, lengths: [3, 3, 3], taken: ['00']},
    {limit: 0, lengths: [1], taken: []},
  ])('merges $lengths evenly up to $limit', ({limit, lengths, taken}) => {
    expect(utils.mergeEvenly(limit, lists(...lengths))).toEqual(taken);
  });

  it('compares, picks and groups', () => {
    expect(utils.compareArrays([1, 2], [1, 2])).toBe(true);
    expect(utils.compareArrays([1, 2], [1, 2, 3])).toBe(false);
    expect(utils.compareArrays([NaN], [NaN])).toBe(false);
    // With no list or a single one there is nothing to differ from, so the answer is true.
    expect([utils.compareArrays(), utils.compareArrays([1])]).toEqual([true, true]);
    expect(utils.arrayDiff([{id: 1}, {id: 2}, {id: 3}], [{id: 2}], ({id}) => id)).toEqual([{id: 1}, {id: 3}]);
    // Only null and undefined are dropped; 0 and the empty text are results like others.
    expect(utils.compactMap([0, 1, 2, 3], n => [0, '', null, undefined][n])).toEqual([0, '']);
    expect([...utils.createIterator([1, 2, 3], {reverse: true})]).toEqual([3, 2, 1]);
    const isOdd = vi.fn((n: number) => n % 2 === 1);
    expect(utils.filterLimited([1, 2, 3, 5], isOdd, 2)).toEqual([1, 3]);
    // 1, 2 and 3 are tested; the second match ends the scan before 5.
    expect(isOdd).toHaveBeenCalledTimes(3);
    expect(utils.filterOutIndexes(['a', 'b', 'c'], [1])).toEqual([
      {data: 'a', originalIndex: 0},
      {data: 'c', originalIndex: 2},
    ]);
    const list = [1];
    expect([utils.makeArray(list), utils.makeArray(0), utils.makeArray('a')]).toEqual([list, [], ['a']]);
    // The comparison is strict, so "c" does not replace the equal "b" and the first of the best
    // wins.
    expect(
      utils.maxBy(
        [
          {n: 1, id: 'a'},
          {n: 2, id: 'b'},
          {n: 2, id: 'c'},
        ],
        (a, b) => a.n > b.n,
      )?.id,
    ).toBe('b');
    expect(utils.maxBy([], () => true)).toBeUndefined();
    // -3 beats 1 by its size, and the later 3 is not larger than that, so the sign of the first
    // one survives.
    expect([utils.maxByAbs(1, -3, 3), utils.lastOf([]), utils.randomElement([])]).toEqual([
      -3,
      undefined,
      undefined,
    ]);
    expect(utils.range(3, 5)).toEqual([5, 6, 7]);
    expect(utils.unique(['a', 'b', 'a'])).toEqual(['a', 'b']);
    // A Set would find NaN again, but the helpers treat it as equal to nothing, so both stay.
    expect(utils.unique([NaN, NaN])).toHaveLength(2);
    expect(
      utils.unique(
        [
          {t: 1, x: 1},
          {t: 1, x: 2},
        ],
        't',
      ),
    ).toEqual([{t: 1, x: 1}]);
    // For 2 the odd group gets 0, which is left out. A group that receives only empty values does
    // not appear in the result at all.
    expect(utils.split([1, 2, 3], n => ({odd: n % 2 && n, all: n, none: null}))).toEqual({
      odd: [1, 3],
      all: [1, 2, 3],
    });
    expect(utils.splitWith([1, 2, 3], n => n > 1)).toEqual([[2, 3], [1]]);
    expect(utils.splitBy([1, 2], n => n > 1)).toEqual({matching: [2], notMatching: [1]});
  });

  it('changes only the lists that it says it changes', () => {
    const numbers = [3, 1, 2, 1];
    // The order is random, so only the sorted content can be compared. The next check shows that
    // the source list kept its order.
    expect(utils.shuffle(numbers).toSorted((a, b) => a - b)).toEqual([1, 1, 2, 3]);
    expect(numbers).toEqual([3, 1, 2, 1]);
    // The entries are evaluated in order and the last one is the list itself, so it shows the
    // state after both removals: only the 1 at index 1 is gone.
    expect([utils.removeElement(numbers, 1), utils.removeElement(numbers, 9), numbers]).toEqual([
      true,
      false,
      [3, 2, 1],
    ]);
    const target = [0];
    expect(utils.flatten([[1], [2, 3]], target)).toBe(target);
    expect(target).toEqual([0, 1, 2, 3]);
    const items = [
      {n: 2, id: 'a'},
      {n: 1, id: 'b'},
      {n: 2, id: 'c'},
    ];
    expect(utils.sortBy(items, 'n').map(({id}) => id)).toEqual(['b', 'a', 'c']);
    // Descending order reverses the comparison, not the sorted list, so the equal "a" and "c" keep
    // their original order.
    expect(utils.sortBy(items, 'n', false).map(({id}) => id)).toEqual(['a', 'c', 'b']);
  });
});

it('texts', () => {
  // The spy keeps the expected warning out of the test output and records it for the check below.
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(StringUtils.humanCaseToSnakeCase('My  List')).toBe('my_list');
  expect(StringUtils.humanCaseToOneWord('My  List')).toBe('mylist');
  expect(StringUtils.humanCaseToSnakeCase(7 as never)).toBe('');
  // Exactly once also proves that the two calls with real strings gave no warning.
  expect(warn).toHaveBeenCalledExactlyOnceWith(
    '[humanCaseToSnakeCase]',
    'Text parameter was expected to be of type string, but it is of type number.',
  );
  expect(StringUtils.lowerFirst('AbC')).toBe('abC');
  expect([StringUtils.chunkString('abcde', 2), StringUtils.chunkString('', 2)]).toEqual([
    ['ab', 'cd', 'e'],
    [],
  ]);
});

it('numbers', () => {
  // 95 leaves 35 after 60, and 35 is lowered to 30, a multiple of 15. A step of 1 means no
  // rounding, so 35.5 keeps its fraction.
  expect([
    utils.alignedModulo(95, 60, 15),
    utils.alignedModulo(45, 60),
    utils.alignedModulo(7),
    utils.alignedModulo(95, 60),
    utils.alignedModulo(95.5, 60, 1),
  ]).toEqual([30, 45, 7, 35, 35.5]);
  expect([0, 7, 1000, -250].map(utils.calculateNumberOfDigits)).toEqual([1, 1, 4, 3]);
  // 2.0004 lies less than 0.001 above 2 and counts as 2, while 2.002 goes up to 3.
  expect([utils.ceilWithEpsilon(2.0004), utils.ceilWithEpsilon(2.002), utils.ceilWithEpsilon(-1.5)]).toEqual([
    2, 3, -1,
  ]);
  expect([
    utils.isInRange(10, [10, 20]),
    utils.isInRange(10, [10, 20], ['exclusive', 'inclusive']),
    utils.isInRange(20, [10, 20], ['exclusive', 'exclusive']),
  ]).toEqual([true, false, false]);
  // -1 % 24 is -1, and adding 24 gives 23. For a negative modulus, 1 + -3 gives -2, which has the
  // sign of the modulus.
  expect([utils.modulo(-1, 24), utils.modulo(1, -3), utils.modulo(25, 24)]).toEqual([23, -2, 1]);
  expect([
    utils.withinBoundaries(0, 1, 1.5),
    utils.withinBoundaries(0, 1, NaN),
    utils.withinBoundaries(0, 1, undefined),
    utils.withinBoundaries(0, 1, -2),
  ]).toEqual([1, 0, 0, 0]);
});
