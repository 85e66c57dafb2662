// Rows and grids over a server that fails, changes and answers late, before a viewer who comes and goes.
// Many histories: VITE_LIST_HISTORIES=3000 VITE_LIST_SEED=7 npx vitest run --project browser components/kit/data/useFetched
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {EventEmitter} from '@/foundation/events';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {range} from '@/foundation/utils';
import {dice} from '@/operator/catalogue/dice';
import {DataFetcherState} from './DataFetcher';
import {MetaEvent, MetaEventAction, MetaEventType, type MetaEvents} from './MetaEvent';
import {useFetchedItems} from './useFetchedItems';

/**
 * How many random histories the last test plays. A history is named by seed and number, such as
 * `1-0`, and its dice are made from that name, so a failing one can be played again.
 */
const histories = Number(import.meta.env['VITE_LIST_HISTORIES'] ?? 60);
const seed = import.meta.env['VITE_LIST_SEED'] ?? '1';
/** Those that have shown a fault. */
const known = ['7-1128'];
const pageSize = 10;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => {
  vi.useRealTimers();
  // Also gives back `Math.random`, which the last test replaces.
  vi.restoreAllMocks();
});

const wait = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

/** A list that can go on after a failure, or one that starts again. */
const open = (canGoOn = true) => {
  const server = {isUp: true, delay: 0, edition: 1, size: 40};
  // `whileAway` counts fetchers made while the screen is blurred, not page requests; `pages` notes
  // each request by edition and first index, such as `1-10`.
  const asked = {whileAway: 0, pages: [] as string[]};
  const screen = makeScreen();
  let isAway = false;
  const events = new EventEmitter<MetaEvents>();
  const dataFetcherFactory = () => {
    // Copied when the fetcher is made, so it keeps reading the edition it began with; newer
    // content needs a new fetcher.
    const {edition, size} = server;
    let start = 0;
    let hasEnded = false;
    if (isAway) asked.whileAway += 1;
    return {
      canGoOn,
      next: async () => {
        if (hasEnded) return {done: true};
        asked.pages.push(`${edition}-${start}`);
        await new Promise(resolve => void setTimeout(resolve, server.delay));
        // Looked up after the delay, so a request under way also fails when the server goes down.
        // `start` has not moved yet: a fetcher that can go on asks for the same page again, while
        // the other kind answers as ended from now on.
        if (!server.isUp) {
          hasEnded = !canGoOn;
          throw new Error(ErrorType.BOServerError, 'refused');
        }
        const value = range(Math.min(pageSize, size - start), start).map(index => `${edition}-${index}`);
        start += value.length;
        return {value, done: start >= size};
      },
    };
  };
  const options = {
    dataFetcherFactory,
    row: 0,
    onRefresh: () => {},
    dataEventsEmitter: events,
    dataEventName: MetaEvent.Update,
    dataEventsActions: {[MetaEventType.WatchListChanged]: MetaEventAction.Change},
  };
  const hook = renderHook(() => useFetchedItems(options), undefined, screen);
  return {
    server,
    asked,
    hook,
    get shown() {
      const {items} = hook.current;
      return [items.at(0)?.data, items.length];
    },
    leave: () => {
      isAway = true;
      screen.blur();
    },
    comeBack: () => {
      // Cleared before the focus, or a fetcher made on the return would count as one made while
      // away.
      isAway = false;
      screen.focus();
    },
    change: () => {
      server.edition += 1;
      act(() => events.notify(MetaEvent.Update, {metaEventType: MetaEventType.WatchListChanged}));
    },
    // Not awaited: the page comes through a faked timer, which moves in `wait`, so awaiting it
    // here would hang.
    scrollToEnd: () => act(async () => void hook.current.fetchNextPage()),
  };
};

it('keeps what it has when a further page fails, and goes on by itself', async () => {
  const list = open();
  await wait(1);
  await list.scrollToEnd();
  await wait(1);
  expect(list.shown).toEqual(['1-0', 20]);
  list.server.isUp = false;
  await list.scrollToEnd();
  await wait(30);
  expect([list.shown, list.hook.current.state]).toEqual([['1-0', 20], DataFetcherState.HasData]);
  list.server.isUp = true;
  // After half a minute of failures up to 48 seconds lie between two tries.
  await wait(50);
  expect(list.shown).toEqual(['1-0', 30]);
  // Nothing that it has is asked for again, and a later failure is mended in the same way.
  list.server.isUp = false;
  await list.scrollToEnd();
  await wait(1);
  list.server.isUp = true;
  await wait(10);
  expect(list.shown).toEqual(['1-0', 40]);
  expect([...new Set(list.asked.pages)]).toEqual(['1-0', '1-10', '1-20', '1-30']);
  // The pattern fits `1-0` and `1-10` but not `1-20` or `1-30`: the first two pages were asked for
  // once each, whereas the later ones failed and were asked for again.
  expect(list.asked.pages.filter(page => /-1?0$/.test(page))).toHaveLength(2);
  list.hook.unmount();
  expect(vi.getTimerCount()).toBe(0);
});

it('reads again what is half an hour old when the viewer returns', async () => {
  const list = open();
  await wait(1);
  const visit = async (minutes: number) => {
    // No event is sent, so age alone can cause a new reading. Age counts from the start of the
    // reading, not from the leave: after 10 minutes edition 1 stays, after 10 and 25 together the
    // limit of 30 is passed and edition 3 comes.
    list.server.edition += 1;
    list.leave();
    await wait(minutes * 60);
    list.comeBack();
    await wait(1);
    return list.shown;
  };
  expect([await visit(10), await visit(25)]).toEqual([
    ['1-0', 10],
    ['3-0', 10],
  ]);
  list.hook.unmount();
});

it('never loses what it shows, asks for nothing behind the back of the viewer, and ends up to date', async () => {
  for (const name of [...known, ...range(histories).map(history => `${seed}-${history}`)]) {
    const {next, whole, chance, one} = dice(name);
    // Code that calls `Math.random` draws from the dice of this history, so its chances repeat as
    // well.
    vi.spyOn(Math, 'random').mockImplementation(next);
    const list = open(chance(0.7));
    const steps: string[] = [];
    let most = 0;
    const look = () => {
      const {length} = list.hook.current.items;
      // What is shown may grow or be replaced, but not shrink, not even while a renewal is being
      // read or has failed.
      expect(length, `${name}: ${steps.join(', ')}`).toBeGreaterThanOrEqual(most);
      most = length;
    };
    const actions = {
      fail: () => (list.server.isUp = false),
      mend: () => (list.server.isUp = true),
      slowDown: () => (list.server.delay = whole(0, 5000)),
      leave: list.leave,
      comeBack: list.comeBack,
      change: list.change,
      scrollToEnd: list.scrollToEnd,
    };
    const names = Object.keys(actions) as (keyof typeof actions)[];
    for (let step = 0; step < 12; step++) {
      const action = one(names);
      steps.push(action);
      await actions[action]();
      look();
      // Short waits of up to 3 seconds let the next action fall into a request, which may take up
      // to 5.
      await wait(chance(0.5) ? whole(0, 3) : whole(0, 60));
      look();
    }
    list.server.isUp = true;
    list.comeBack();
    await wait(200);
    look();
    // With the server up and the viewer back, the list must show as many items as at its longest,
    // all of the latest edition, and no fetcher may have been made while away.
    expect(
      [list.asked.whileAway, list.hook.current.items.map(({data}) => data)],
      `${name}: ${steps.join(', ')}`,
    ).toEqual([0, range(most).map(index => `${list.server.edition}-${index}`)]);
    list.hook.unmount();
    expect(vi.getTimerCount()).toBe(0);
  }
});
