/*
 * Drives the paging hook with a fake clock and a fake navigation, and tells from the strings it
 * returns which items it holds. The function show draws the list with the shared options and hands
 * back helpers that change props or move the viewer, then let 20 ms pass so that answers come in.
 * Tests compare the first item, the last item and the count, the reported states, and how often a
 * factory was asked. The last group sends events through an emitter while the screen is in front
 * or away. The mocks and isInFront are shared, so they are reset around each test.
 */
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {act} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import {modes, renderHook} from '@/foundation/hooks/testing/renderHook';
import {range} from '@/foundation/utils';
import {fake} from '@/testing/fake';
import {
  createDataFetcherFactoryFromArray,
  createDataFetcherFactoryFromIterator,
  DataFetcherState,
  MetaEvent,
  MetaEventAction,
  MetaEventType,
  usePagedDataSource,
  type DataFetcherFactory,
  type MetaEventPayload,
} from '.';

type Options = Parameters<typeof usePagedDataSource<number, string>>[0];

const {Initializing, FetchingFirstPage, HasData, NoData, Failed} = DataFetcherState;
/**
 * The second argument is the first number: numbers(2, 100) brings 100 and 101, which tells new
 * items from old ones at the same indexes.
 */
const numbers = (count: number, start = 0) => createDataFetcherFactoryFromArray(range(count, start));

const onDataFetcherStateChanged = vi.fn();
const onEmpty = vi.fn();
const options: Options = {
  itemsPerPage: 5,
  // Puts both indexes in the result, so that one string shows where an item came from and where it
  // is drawn: 11/11/9 is the number 11 at original index 11, drawn at 9 because two items before
  // it are hidden.
  mapItem: (item, originalIndex, renderIndex) => `${item}/${originalIndex}/${renderIndex}`,
  dataSourceId: 3,
  onDataFetcherStateChanged,
  onEmpty,
};

let isInFront = true;
const screen = new EventEmitter();
const navigation = fake<NavigationProp<ParamListBase>>({
  isFocused: () => isInFront,
  addListener: (event: string, listener: (payload: never) => void) => {
    screen.on(event, listener);
    return () => screen.off(event, listener);
  },
});
const moveScreen = (to: boolean) =>
  act(async () => {
    // The flag has to change before the event goes out, since a listener like the one in useInView
    // asks isFocused during the event and would otherwise miss the return.
    isInFront = to;
    screen.notify(to ? 'focus' : 'blur');
  });

let current: {unmount: () => void} | undefined;

/** Draws the list and lets what it has asked for come in. */
const show = async (given: Partial<Options>, strict = false) => {
  const hook = renderHook(
    usePagedDataSource<number, string>,
    {...options, ...given},
    {
      strict,
      wrap: children => <NavigationContext value={navigation}>{children}</NavigationContext>,
    },
  );
  current = hook;
  let props = {...options, ...given};
  // Moving the clock asynchronously also lets promises settle between timers, and act applies the
  // state changes that follow.
  const settle = () => act(() => vi.advanceTimersByTimeAsync(20));
  await settle();
  return {
    hook,
    settle,
    // Reads the hook's newest result at each access. An empty list gives undefined twice and a
    // length of 0.
    get ends() {
      const {itemsData} = hook.current;
      return [itemsData[0], itemsData.at(-1), itemsData.length];
    },
    update: async (next: Partial<Options>) => {
      // Changes add up over several calls, because a rerender needs the complete props and not
      // just the new ones.
      props = {...props, ...next};
      hook.rerender(props);
      await settle();
    },
    goTo: async (index: number) => {
      // The promise is not awaited here, as the fake clock stands still until settle moves it.
      void hook.current.updatePageForItemIndex(index);
      await settle();
    },
  };
};
const states = () => onDataFetcherStateChanged.mock.calls.map(([state]) => state);

beforeEach(() => {
  vi.useFakeTimers();
  isInFront = true;
});
afterEach(() => {
  // Unmounting comes first, so that the hook's cleanup still runs under the fake clock on which
  // its timers were set.
  current?.unmount();
  vi.useRealTimers();
  vi.clearAllMocks();
});

describe.each(modes)('$mode', ({strict}) => {
  it('holds the pages around the item', async () => {
    const list = await show({dataFetcherFactory: numbers(45)}, strict);
    expect([list.ends, list.hook.current.isLastPageFetched()]).toEqual([['0/0/0', '9/9/9', 10], false]);
    await list.goTo(27);
    // Item 27 is on page 5 of 5 items each. The window goes from two pages before it to one after,
    // pages 3 to 6, which are items 15 to 34.
    expect(list.ends).toEqual(['15/15/15', '34/34/34', 20]);
    await list.goTo(44);
    // Item 44 is on page 8, so the window starts at page 6 with item 30. The list ends at 44,
    // which leaves 15 items instead of 20.
    expect([list.ends, list.hook.current.isLastPageFetched()]).toEqual([['30/30/30', '44/44/44', 15], true]);
    await list.goTo(0);
    expect(list.ends).toEqual(['0/0/0', '9/9/9', 10]);
    // Moving about in the list reports nothing more: the state remains HasData, and the one call
    // carries the row number 3.
    expect(onDataFetcherStateChanged.mock.calls).toEqual([[HasData, 3]]);
  });

  it('starts again with a new factory, and waits while it must', async () => {
    const list = await show({dataFetcherFactory: numbers(3), pending: true}, strict);
    expect([list.ends[2], list.hook.current.dataFetcherState]).toEqual([0, Initializing]);
    await list.update({pending: false});
    const first = list.hook.current.getFirstPagePromise();
    await list.update({dataFetcherFactory: numbers(2, 100)});
    await first;
    expect(list.ends).toEqual(['100/0/0', '101/1/1', 2]);
    // The end of pending and the new factory both start from nothing, so each reports
    // FetchingFirstPage before HasData.
    expect(states()).toEqual([FetchingFirstPage, HasData, FetchingFirstPage, HasData]);
  });
});

it('drops the answer for a page that the viewer has left', async () => {
  const late = createPromise<{value: number[]; done: boolean}>();
  let asked = 0;
  // The first answer holds items 0 to 19; later requests wait for the promise that the test
  // resolves itself.
  const next = async () => (asked++ === 0 ? {value: range(20)} : late.promise);
  const list = await show({dataFetcherFactory: createDataFetcherFactoryFromIterator({next})});
  // Item 19 is on page 3, whose window reaches to item 24. That needs the second answer, so this
  // fetch is still open when the viewer goes back to 0.
  const far = list.hook.current.updatePageForItemIndex(19);
  await list.goTo(0);
  late.resolve({value: range(20, 20), done: true});
  // The overtaken fetch hands on the promise of the newer one, so this wait ends although its own
  // items are dropped.
  await far;
  await list.settle();
  expect(list.ends).toEqual(['0/0/0', '9/9/9', 10]);
});

it('follows hidden items at once', async () => {
  const list = await show({dataFetcherFactory: numbers(12)});
  await list.update({hiddenIndexes: [0, 9]});
  // Two of 12 items are hidden, so the ten render places of the first two pages take the originals
  // 1 to 8, 10 and 11.
  expect(list.ends).toEqual(['1/1/0', '11/11/9', 10]);
  expect([list.hook.current.getLastRenderIndex(), list.hook.current.getLastOriginalIndex()]).toEqual([9, 11]);
  await list.update({hiddenIndexes: range(12)});
  expect([states(), onEmpty.mock.calls.length]).toEqual([[HasData, NoData], 1]);
});

it('finds items on pages that are still to come', async () => {
  let page = 0;
  // The value is worked out before page goes up, so the answers are 0 to 2, 3 to 5, 6 to 8 and 9
  // to 11, the fourth with done.
  const next = async () => ({value: range(3, 3 * page), done: ++page === 4});
  const list = await show({itemsPerPage: 2, dataFetcherFactory: () => ({next})});
  const {findItemIndex, fetchAndFindItemIndex} = list.hook.current;
  const isLast = (item: number) => item === 11;
  // The first window needs just items 0 to 3, so the fetcher's last page with item 11 has not been
  // read yet.
  expect(findItemIndex(isLast)).toBe(-1);
  expect(await fetchAndFindItemIndex(isLast)).toBe(11);
  // No item matches, so the search ends with -1 because the source is finished.
  expect(await fetchAndFindItemIndex(item => item > 11)).toBe(-1);
  expect(list.hook.current.getNumberOfPages()).toBe(6);
});

it('keeps what it shows when a refresh fails, and asks again until the new items come', async () => {
  const failing = (): DataFetcherFactory<number> => () => ({
    next: () => Promise.reject(new Error(ErrorType.BOBadResponse)),
  });
  const list = await show({dataFetcherFactory: failing()});
  // A failed first page is not an empty list: the state is Failed and onEmpty stays silent.
  expect([list.ends[2], states(), onEmpty.mock.calls]).toEqual([0, [Failed], []]);

  await list.update({dataFetcherFactory: numbers(3)});
  const factory = vi.fn(failing());
  await list.update({dataFetcherFactory: factory});
  // Item 2 is on the page where the viewer already is, so this gives back the latest fetch and
  // starts no other.
  await list.goTo(2);
  expect([list.ends, list.hook.current.isDataSourceFinished()]).toEqual([['0/0/0', '2/2/2', 3], false]);
  // The factory keeps its identity, so the new items must come from a repeated request and not
  // from a change of props.
  factory.mockImplementation(numbers(2, 100));
  await act(() => vi.advanceTimersByTimeAsync(3000));
  await list.settle();
  expect([list.ends, factory.mock.calls.length]).toEqual([['100/0/0', '101/1/1', 2], 2]);
  expect([onEmpty.mock.calls, states().at(-1)]).toEqual([[], HasData]);
});

it('keeps its items, and never shows placeholders again, when a further page fails', async () => {
  let isUp = true;
  const dataFetcherFactory: DataFetcherFactory<number> = () => {
    let page = 0;
    return {
      next: async () => {
        // Throws before page goes up, so the next call asks for the same ten items again.
        if (page === 2 && !isUp) throw new Error(ErrorType.BOServerError);
        return {value: range(10, 10 * page), done: ++page === 4};
      },
    };
  };
  const createInitialItemsData = vi.fn(() => ['placeholder']);
  const list = await show({dataFetcherFactory, createInitialItemsData});
  isUp = false;
  await list.goTo(18);
  // Placeholders were allowed at the start; from here on a single call would mean that they had
  // replaced real items.
  createInitialItemsData.mockClear();
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  // Item 18 asks for the window 5 to 24, but 20 to 24 are on the page that fails. What is there is
  // shown, 15 items.
  expect(list.ends).toEqual(['5/5/5', '19/19/19', 15]);
  isUp = true;
  await act(() => vi.advanceTimersByTimeAsync(40_000));
  expect([list.ends, createInitialItemsData.mock.calls]).toEqual([['5/5/5', '24/24/24', 20], []]);
});

describe('changes elsewhere', () => {
  const events = new EventEmitter<Record<MetaEvent, MetaEventPayload>>();
  const {AutoRefresh, WatchListChanged, ContinueWatchingChanged} = MetaEventType;
  // ContinueWatchingChanged has no entry here, so the list must ignore it.
  const dataEvents = {
    dataEventsEmitter: events,
    dataEventName: MetaEvent.Update,
    dataEventsActions: {[AutoRefresh]: MetaEventAction.Change, [WatchListChanged]: MetaEventAction.Refresh},
  };
  // With rows the event names the rows that are due and their page; without them it carries no
  // such parameters and concerns the list wherever it stands.
  const send = (metaEventType: MetaEventType, rows?: number[], page: unknown = navigation) =>
    act(async () => {
      const due = rows?.map(row => ({row, page, type: 'Swimlane', id: 'a', autoRefreshTimeInMinutes: 1}));
      events.notify(MetaEvent.Update, {
        metaEventType,
        ...(due && {metaEventAdditionalParams: {autoRefreshComponents: due}}),
      });
      await vi.advanceTimersByTimeAsync(20);
    });

  /** The items are drawn again once the screen is at rest. */
  const seeRevision = async (list: Awaited<ReturnType<typeof show>>, revision: number) => {
    // Waits in real time and with React's act flag off, as updates that arrive outside act would
    // bring warnings. The flag is set again for the act calls that follow.
    vi.useRealTimers();
    Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: false});
    await vi.waitFor(() => expect(list.hook.current.revision).toBe(revision));
    Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});
  };

  it('make the list fetch anew, once for a burst and only for its own row', async () => {
    const factory = vi.fn(numbers(45));
    const list = await show({...dataEvents, dataFetcherFactory: factory});
    await send(AutoRefresh, [2, 4]);
    await send(AutoRefresh, [3], 'the page below');
    await send(ContinueWatchingChanged);
    expect(factory).toHaveBeenCalledTimes(1);
    // Each round names row 3. The first fetches at once, which makes two calls of the factory; the
    // other two fall within the delay and share the third call.
    for (const rows of [[3], [1, 3], [3]]) await send(AutoRefresh, rows);
    expect(factory).toHaveBeenCalledTimes(2);
    await act(() => vi.advanceTimersByTimeAsync(3000));
    expect([factory.mock.calls.length, list.ends[2]]).toEqual([3, 10]);
  });

  it('wait until the screen is in front', async () => {
    const factory = vi.fn(numbers(45));
    const list = await show({...dataEvents, dataFetcherFactory: factory});
    await moveScreen(false);
    await send(WatchListChanged);
    await send(AutoRefresh);
    await act(() => vi.advanceTimersByTimeAsync(4000));
    await send(AutoRefresh);
    expect([factory.mock.calls.length, list.hook.current.revision]).toEqual([1, 0]);
    await moveScreen(true);
    await seeRevision(list, 1);
    // Three events came while the screen was away, yet the return brings one fetch and one new
    // revision.
    expect(factory).toHaveBeenCalledTimes(2);
  });

  it('keep a viewer who was beyond the new end in the list', async () => {
    // The second factory has 7 items, so the window around item 44 comes back empty. The hook then
    // moves to the last index, 6 on page 1, and its window holds all seven.
    const factories: DataFetcherFactory<number>[] = [numbers(45), numbers(7, 100)];
    const list = await show({...dataEvents, dataFetcherFactory: () => factories.shift()?.() ?? numbers(0)()});
    await list.goTo(44);
    await send(AutoRefresh);
    await list.settle();
    expect(list.ends).toEqual(['100/0/0', '106/6/6', 7]);
    expect(onEmpty).not.toHaveBeenCalled();
  });

  it('show again what a fetcher has brought that cannot start anew', async () => {
    // One iterator serves the factory for good, so asking the factory again cannot bring the items
    // from the start.
    const iterator = numbers(3)();
    const list = await show({
      ...dataEvents,
      dataFetcherFactory: createDataFetcherFactoryFromIterator(iterator),
      createInitialItemsData: () => ['placeholder'],
    });
    await send(AutoRefresh);
    await seeRevision(list, 1);
    expect(list.ends).toEqual(['0/0/0', '2/2/2', 3]);
  });
});
