/*
 * Drives a `DataSource` with fake fetchers and checks which items it keeps and how often it calls
 * `next`. The call counts of `vi.fn` show whether requests share a fetch or repeat it. The last
 * table reads the ready-made factories to their end through the same class.
 */
import {describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {range} from '@/foundation/utils';
import {
  createDataFetcherFactoryFromArray,
  createDataFetcherFactoryFromPromise,
  createEmptyDataFetcherFactory,
} from './DataFetcher';
import {DataSource} from './DataSource';

/** Pages of three numbers: 0, 1, 2, … */
const makeFetcher = (pagesCount: number) => {
  let page = 0;
  return {
    next: vi.fn(async () => ({value: range(3, 3 * page), done: ++page >= pagesCount})),
  };
};

describe('a source of several pages', () => {
  it('fetches no further than it is asked, and what it has only once', async () => {
    const fetcher = makeFetcher(4);
    const source = new DataSource(fetcher);
    expect(
      await Promise.all([source.getItems([1, 4]), source.getItemForIndex(5), source.getItems([0])]),
    ).toEqual([[1, 4], 5, [0]]);
    // Index 5 lies on the second page of three, and requests that overlap wait for the same fetch:
    // two calls serve all three.
    expect([fetcher.next.mock.calls.length, source.isFinished(), source.isFetching()]).toEqual([
      2,
      false,
      false,
    ]);
    expect(source.findItemIndex(item => item > 8)).toBe(-1);
    expect(await source.getNextPage()).toHaveLength(9);
    // The fourth page ends the source at 12 items, so 12 and 20 are dropped, and asking for 12
    // afterwards fetches nothing.
    expect(await source.getItems([8, 11, 12, 20])).toEqual([8, 11]);
    expect(await source.getItemForIndex(12)).toBeUndefined();
    expect([fetcher.next.mock.calls.length, source.isFinished()]).toEqual([4, true]);
  });

  it('keeps the order of pages that are asked for at the same time', async () => {
    const answers = [createPromise<{value: string[]}>(), createPromise<{value: string[]}>()];
    // The running call is already counted here, so the first call takes answer 0.
    const next = vi.fn(() => answers[next.mock.calls.length - 1]?.promise ?? Promise.reject());
    const source = new DataSource({next});
    const all = Promise.all([source.getNextPage(), source.getNextPage()]);
    expect(source.isFetching()).toBe(true);
    // The second answer is ready first, yet `next` is called for it only once the first page has
    // been appended.
    answers[1]?.resolve({value: ['second']});
    answers[0]?.resolve({value: ['first']});
    await all;
    expect(source.items).toEqual(['first', 'second']);
  });
});

it('ends with a failure and keeps what it has', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const action = {name: 'all', label: 'Show all'};
  const next = vi.fn(async () => {
    if (next.mock.calls.length > 1) throw new TypeError('offline');
    return {value: ['a']};
  });
  const limited = {next, isLimited: () => true, getAction: () => action, alwaysShowAction: false};
  const source = new DataSource<string>(limited);
  expect(await source.getItemForIndex(0)).toBe('a');
  expect([source.isLimited(), source.getAction()]).toEqual([true, action]);
  // Index 1 needs a second page. Its failure sets `finished`, which ends the loop in `fetchUpTo`
  // and leaves the one item.
  expect(await source.getItems([0, 1])).toEqual(['a']);
  expect([source.isFinished(), source.isLimited(), source.getAction()]).toEqual([true, false, undefined]);
  await source.getNextPage();
  expect(next).toHaveBeenCalledTimes(2);
  expect(log).toHaveBeenCalled();
});

// The rejected promise exists as soon as the table is built; the `catch` inside the factory keeps
// it from being reported as unhandled before its test runs.
it.each([
  ['an array', createDataFetcherFactoryFromArray([1, 2]), [1, 2]],
  ['a promise', createDataFetcherFactoryFromPromise(Promise.resolve([1, 2])), [1, 2]],
  [
    'a promise that fails',
    createDataFetcherFactoryFromPromise<number>(Promise.reject(new TypeError('no'))),
    [],
  ],
  ['nothing', createEmptyDataFetcherFactory<number>(), []],
])('each fetcher made from %s starts anew and brings one page', async (_, factory, items) => {
  vi.spyOn(console, 'error').mockReturnValue();
  for (const source of [new DataSource(factory()), new DataSource(factory())]) {
    // Index 2 lies past the two items, so reading goes on until the source has finished.
    expect(await source.getItems([0, 1, 2])).toEqual(items);
    expect(source.isFinished()).toBe(true);
  }
});
