/*
 * Drives a Pager against a fake back office that hands out consecutive numbers, so that each item
 * tells the offset it came from. The setup records what the pager reports as short tuples, and the
 * tests compare these with the calls the fake received and with the final list. Promises resolved
 * by hand put answers into a chosen order. The fake and its total are shared by the tests and are
 * set back before each one.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Pager, PagerDataChangeType, PagerEvent} from './Pager';

const pageSize = 20;
/** The back office holds the numbers below `total`. */
let total = 50;
/**
 * Cuts the page at the total: with 50 items, offset 40 and limit 20 give the 10 numbers 40 to 49,
 * and offset 60 gives an empty page instead of a negative length.
 */
const getPage = async (offset: number, limit: number) =>
  Array.from({length: Math.max(0, Math.min(limit, total - offset))}, (_, index) => offset + index);
const handler = vi.fn(getPage);

const setUp = () => {
  const pager = new Pager<number>(handler, pageSize);
  const events: unknown[] = [];
  pager.on(PagerEvent.loadingStarted, isFirst => events.push(['loading', isFirst]));
  pager.on(PagerEvent.dataChanged, ({data, hasMoreData, changeType, ...change}) =>
    events.push([
      changeType,
      change.changedItemsStartIndex,
      change.numChangedItems,
      {hasMoreData, size: data.length},
    ]),
  );
  pager.on(PagerEvent.errorOccurred, failure => events.push(['error', failure]));
  // Taking the events also empties the log, so each check sees only what has happened since the
  // one before.
  return {pager, takeEvents: () => events.splice(0)};
};
const {added, removed} = PagerDataChangeType;

beforeEach(() => {
  total = 50;
  // The reset also drops one-time answers that a failed test may have left in the queue.
  handler.mockReset().mockImplementation(getPage);
});

it('grows page by page up to a short one, and starts again once it is cleared', async () => {
  const {pager, takeEvents} = setUp();
  const request = pager.requestNextPage();
  // While a page is under way the very same promise comes back, so the back office is asked only
  // once.
  expect(pager.requestNextPage()).toBe(request);
  await request;
  // Kept to show that the pager replaces its list rather than extending it: this one must still
  // have 20 items at the end.
  const firstPage = pager.data;
  await pager.requestNextPage();
  await pager.requestNextPage();
  // This fourth request reaches nobody, because the third page brought 10 of 20 items and so ended
  // the list.
  await pager.requestNextPage();
  expect(handler.mock.calls).toEqual([
    [0, 20],
    [20, 20],
    [40, 20],
  ]);
  expect(takeEvents()).toEqual([
    ['loading', true],
    [added, 0, 20, {hasMoreData: true, size: 20}],
    ['loading', false],
    [added, 20, 20, {hasMoreData: true, size: 40}],
    ['loading', false],
    [added, 40, 10, {hasMoreData: false, size: 50}],
  ]);
  expect([firstPage.length, pager.data]).toEqual([20, await getPage(0, 50)]);

  pager.clear();
  // Clearing an empty list is reported too, with no items removed.
  pager.clear();
  await pager.requestNextPage();
  expect(takeEvents()).toEqual([
    [removed, 0, 50, {hasMoreData: true, size: 0}],
    [removed, 0, 0, {hasMoreData: true, size: 0}],
    ['loading', true],
    [added, 0, 20, {hasMoreData: true, size: 20}],
  ]);
});

it('finds the end behind a full page', async () => {
  // The only page is full, so the pager has to ask again and learns from an empty answer that
  // nothing follows.
  total = 20;
  const {pager, takeEvents} = setUp();
  await pager.requestNextPage();
  await pager.requestNextPage();
  expect(takeEvents().at(-1)).toEqual([added, 20, 0, {hasMoreData: false, size: 20}]);
});

it('keeps what it has when a page fails, and loads no more', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const {pager, takeEvents} = setUp();
  await pager.requestNextPage();
  const failure = new TypeError('no answer');
  handler.mockRejectedValueOnce(failure);
  await expect(pager.requestNextPage()).rejects.toBe(failure);
  await pager.requestNextPage();
  expect([pager.data.length, pager.hasMoreData, handler.mock.calls.length]).toEqual([20, false, 2]);
  // The first two events belong to the page that succeeded.
  expect(takeEvents().slice(2)).toEqual([
    ['loading', false],
    ['error', failure],
  ]);
});

it('never applies what was asked for before it was cleared or released', async () => {
  const {pager, takeEvents} = setUp();
  const late = createPromise<number[]>();
  handler.mockReturnValueOnce(late.promise);
  // Not awaited, since its answer is held back until the list has been cleared.
  void pager.requestNextPage();
  pager.clear();
  const next = pager.requestNextPage();
  // If this answer were still applied, 1000 would stand in the list, and a page of one item would
  // end it.
  late.resolve([1000]);
  await next;
  expect(pager.data).toEqual(await getPage(0, 20));

  takeEvents();
  pager.release();
  await pager.requestNextPage();
  expect([takeEvents(), pager.data]).toEqual([[], []]);
  // Only clearing makes a released pager load again, and it starts at offset 0.
  pager.clear();
  await pager.requestNextPage();
  expect(handler).toHaveBeenLastCalledWith(0, 20);
});

// Offsets are rounded outwards to whole pages of 20. The range 30 to 50 thus asks for 20 and 40,
// and with the first page loaded makes 60 items.
it.each([
  {name: 'from the start', loaded: 0, start: 0, end: 50, offsets: [0, 20, 40], size: 60},
  {name: 'behind what is loaded', loaded: 1, start: 0, end: 60, offsets: [20, 40], size: 60},
  {name: 'across the edge of a page', loaded: 0, start: 0, end: 21, offsets: [0, 20], size: 40},
  {name: 'that begins within a page', loaded: 1, start: 30, end: 50, offsets: [20, 40], size: 60},
  {name: 'that is loaded already', loaded: 2, start: 0, end: 30, offsets: [], size: 40},
])('loads a range $name at once', async ({loaded, start, end, offsets, size}) => {
  total = 1000;
  const {pager} = setUp();
  for (let page = 0; page < loaded; page++) await pager.requestNextPage();
  handler.mockClear();
  const request = pager.requestRange(start, end);
  // Checked before anything is awaited: the pages must be asked for together, not one after the
  // other.
  expect(handler.mock.calls.map(([offset]) => offset)).toEqual(offsets);
  await request;
  expect([pager.data, pager.hasMoreData]).toEqual([await getPage(0, size), true]);
});

it('gives answers their place whichever comes first, also beyond a gap', async () => {
  total = 1000;
  const {pager, takeEvents} = setUp();
  const late = createPromise<number[]>();
  handler.mockReturnValueOnce(late.promise);
  const first = pager.requestNextPage();
  // Nothing has arrived yet, so the range starts at its own page, and 20 to 39 are never asked
  // for.
  await pager.requestRange(40, 60);
  late.resolve(await getPage(0, 20));
  await first;
  await pager.requestNextPage();
  expect(pager.data).toEqual([...(await getPage(0, 20)), ...(await getPage(40, 40))]);
  // The new page was asked for at offset 60, but stands at index 40 of the list because of the
  // gap.
  expect(takeEvents().at(-1)).toEqual([added, 40, 20, {hasMoreData: true, size: 60}]);
});
