/*
 * Reads fake sources to their end through both limiting iterators and compares page sizes, the
 * limited state and the added action. The last test checks the choice among several rules.
 */
import {beforeEach, expect, it} from 'vitest';
import {isLimitedAsyncIterableIterator} from '@/components/kit/animation/isLimitedAsyncIterableIterator';
import {installMw} from '@/testing/installMw';
import type {DataFetcher} from './DataFetcher';
import {
  createLimitedAsyncIterator,
  createShowAllAsyncIterator,
  findVisibilityLimit,
  NamedAction,
} from './VisibilityLimit';

const rule = (limit: number, name = 'showAll') => ({
  name,
  label: '',
  onPress() {},
  shouldApply: () => true,
  limit,
});
const source = (sizes: number[]): DataFetcher<number> => {
  const left = [...sizes];
  return {
    // `left.shift()` runs before the length is checked, so `done` comes together with the last
    // page.
    next: async () => ({value: Array.from({length: left.shift() ?? 0}, () => 1), done: left.length === 0}),
  };
};
async function read<Item>(fetcher: DataFetcher<Item>): Promise<(readonly Item[])[]> {
  const {value, done} = await fetcher.next();
  return [value ?? [], ...(done ? [] : await read(fetcher))];
}

// With 0 here, a rule whose own limit is 0 has none to fall back on and is skipped.
beforeEach(() => void installMw({configuration: {swimlaneContentLimit: 0}}));

// In the first row 20 - 10 - 10 leaves no room, so the third page comes out empty. In the third
// the content just fills the limit, which counts as limited too.
it.each([
  {limit: 20, pages: [10, 10, 5], given: [10, 10, 0], isLimited: true},
  {limit: 20, pages: [10, 5], given: [10, 5], isLimited: false},
  {limit: 20, pages: [10, 10], given: [10, 10], isLimited: true},
  {limit: 5, pages: [10, 10], given: [5], isLimited: true},
])('cuts $pages at $limit', async ({limit, pages, given, isLimited}) => {
  const fetcher = createLimitedAsyncIterator(source(pages), [rule(limit)], undefined);
  expect((await read(fetcher)).map(page => page.length)).toEqual(given);
  // Asked after reading, since the room reaches 0 only as pages are handed out.
  expect(isLimitedAsyncIterableIterator(fetcher) && fetcher.isLimited()).toBe(isLimited);
  const items = (await read(createShowAllAsyncIterator(source(pages), [rule(limit)], undefined))).flat();
  expect(items.filter(item => item instanceof NamedAction)).toHaveLength(Number(isLimited));
});

it('chooses the smallest positive limit, and of equal ones the first', () => {
  expect(findVisibilityLimit([rule(0), rule(10), rule(8, 'first'), rule(8)], undefined)?.name).toBe('first');
  expect(findVisibilityLimit([rule(0)], undefined)).toBeUndefined();
});
