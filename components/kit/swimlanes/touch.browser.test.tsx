/*
 * Runs a real row in a phone browser, fed by page sources made up in each test, and judges it by
 * where its tiles stand on the page and by the states it reports. Touches go in through the
 * browser's debugging protocol, so that the browser itself does the scrolling. The slots are 160
 * wide on a page of 1500, hence the positions in multiples of 160. The mock for the states and the
 * layout direction are shared by the tests and are put back around each of them.
 */
import '@/testing/platforms/phonebrowser';
import {StyleSheet, View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {cdp} from 'vitest/browser';
import {DataFetcherState} from '@/components/kit/data';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {createPromise} from '@/foundation/core/async';
import {range} from '@/foundation/utils';
import {directionManager} from '@/i18n/direction';
import {Swimlane, type SwimlaneProps} from '.';
import {see, startOf} from './testing/rowOnPage';
import {createPlainTestTile, makeItems, renderTestPlaceholder, type TestItem} from './testing/TestTile';

const width = 1500;
const styles = StyleSheet.create({page: {position: 'absolute', top: 0, left: 0, width, height: 300}});
const {FetchingFirstPage, HasData, NoData} = DataFetcherState;
const onDataFetcherStateChanged = vi.fn();
const states = () => onDataFetcherStateChanged.mock.calls.map(([state]) => state);
let view: Awaited<ReturnType<typeof mount>>;

const page = (props: Partial<SwimlaneProps<TestItem>>) => (
  <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={styles.page}>
    <Swimlane
      row={0}
      itemWidth={160}
      itemHeight={150}
      header="Films"
      createTile={createPlainTestTile}
      loadingPlaceholderComponent={renderTestPlaceholder}
      onDataFetcherStateChanged={onDataFetcherStateChanged}
      {...props}
    />
  </View>
);

/**
 * A source of `count` items, which tells with the last page itself that it is done. With 45 items
 * the fifth call gives items 40 to 44 and `done`, as 50 is past 45; no empty page follows.
 */
const makePages = (count: number, pageSize = 10) => {
  const items = makeItems(count);
  let fetched = 0;
  return {
    next: vi.fn(async () => {
      // The start is read before the assignment moves it on: the first call slices 0 to 10, the
      // second 10 to 20.
      const value = items.slice(fetched, (fetched += pageSize));
      return {value, done: fetched >= count};
    }),
  };
};

/** Drags the row by most of its width with a finger, one move a frame, as the device sends it. */
const drag = async (direction: number) => {
  // Without positions the list of touch points is empty, as it must be when the last finger is
  // lifted.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) =>
    cdp().send('Input.dispatchTouchEvent', {type, touchPoints: xs.map(x => ({x, y: 80}))});
  // Four steps of 225 lead from 950 to 50 or from 50 to 950, so that the finger stays on the page
  // both ways.
  const start = direction < 0 ? 950 : 50;
  await touch('touchStart', start);
  for (const step of range(4, 1)) {
    // oxlint-disable-next-line no-await-in-loop
    await touch('touchMove', start + direction * 225 * step);
    // oxlint-disable-next-line no-await-in-loop
    await new Promise(requestAnimationFrame);
  }
  await touch('touchEnd');
  await settle();
};

beforeEach(async () => {
  vi.clearAllMocks();
  // A finger that misses the row must not make the browser leave the test.
  for (const page of [document, window.top?.document])
    page?.documentElement.style.setProperty('overscroll-behavior', 'none');
  await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
});
afterEach(async () => {
  await view.unmount();
  directionManager.setRtl(false);
});

// The finger pulls against the reading direction to reach the end: to the left in a layout from
// left to right, to the right in the other.
describe.each([
  {dir: 'ltr', sign: -1},
  {dir: 'rtl', sign: 1},
])('a finger, $dir', ({dir, sign}) => {
  it('scrolls a row of 45 items to its end and back', async () => {
    directionManager.setRtl(dir === 'rtl');
    const pages = makePages(45);
    view = await mount(page({dataFetcherFactory: () => pages}));
    await see(() => expect(startOf('item 1')).toBe(160));
    // One page of ten tiles already fills 1600 of the 1500 pixels, so a row that fetched
    // everything at once would fail here.
    expect(pages.next.mock.calls.length).toBeLessThan(3);
    // A tile that is not drawn has the position NaN, for which both comparisons are false.
    const isSeen = (id: string) => startOf(id) >= 0 && startOf(id) <= width - 160;
    // The limit of 60 drags turns a row that is stuck into a failed expectation instead of an
    // endless loop.
    for (let drags = 0; !isSeen('item 44') && drags < 60; drags++) await drag(sign);
    expect([isSeen('item 44'), pages.next.mock.calls.length]).toEqual([true, 5]);
    for (let drags = 0; startOf('item 0') !== 0 && drags < 60; drags++) await drag(-sign);
    expect(startOf('item 0')).toBe(0);
  });
});

it('shows placeholders while it loads, and nothing when there is nothing', async () => {
  const answer = createPromise<{value: TestItem[]; done: boolean}>();
  view = await mount(page({dataFetcherFactory: () => ({next: () => answer.promise})}));
  await see(() => expect(document.querySelectorAll('[data-testid="placeholder"]').length).toBeGreaterThan(1));
  // A finger on the row may still move the page.
  const touchActions = [...view.host.querySelectorAll('*')].map(
    element => getComputedStyle(element).touchAction,
  );
  expect(touchActions).not.toContain('none');
  // Until here the first page is pending, which keeps the placeholders up long enough to be looked
  // at.
  answer.resolve({value: [], done: true});
  await see(() => expect(view.host.querySelector('[dir]')?.childElementCount).toBe(0));
  expect(states()).toEqual([FetchingFirstPage, NoData]);
});

it('goes on to the next page when all tiles take themselves out, and ends with the last one', async () => {
  // Items 0 to 9 are the whole first page, items 10 and 11 the whole second one.
  const [ended, last] = [makeItems(10), makeItems(12).slice(10)].map(
    items => new Set(items.map(({id}) => id)),
  );
  // Each drawing of a tile replaces its entry, so the latest callback is the one called.
  const hide = new Map<string, () => void>();
  view = await mount(
    page({
      dataFetcherFactory: () => makePages(12),
      createTile: props => {
        hide.set(props.data.id, () => props.onVisibilityChangeRequest?.(false));
        return createPlainTestTile(props);
      },
    }),
  );
  const hideAll = (ids?: Set<string>) => {
    for (const id of ids ?? []) hide.get(id)?.();
  };
  await see(() => {
    // Asked again at each try, since tiles that have not been created yet have no entry and are
    // passed over. Once all ten are out, item 10 stands at 0 and item 11 at 160.
    hideAll(ended);
    expect(startOf('item 11')).toBe(160);
  });
  // The row must not report that it is empty between the two pages.
  expect(states()).toEqual([FetchingFirstPage, HasData]);
  hideAll(last);
  await see(() => expect(states().slice(2)).toEqual([NoData]));
});

// Nine items in twos make five pages, the last with a single item. All nine take 1440 pixels, so
// there is room to the end and no touch is needed.
it('fetches on by itself while there is room in the row', async () => {
  view = await mount(page({dataFetcherFactory: () => makePages(9, 2)}));
  await see(() => expect(startOf('item 8')).toBe(8 * 160));
});

it('shows nothing of a page that comes while its source is being replaced', async () => {
  const late = createPromise<{value: TestItem[]; done: boolean}>();
  view = await mount(page({dataFetcherFactory: () => ({next: () => late.promise})}));
  // Not awaited yet: the old source has to answer while the new one is on its way in.
  const replacing = view.update(
    page({dataFetcherFactory: () => ({next: async () => ({value: [{id: 'new'}], done: true})})}),
  );
  late.resolve({value: makeItems(3), done: true});
  await replacing;
  await see(() => expect([startOf('new'), startOf('item 1')]).toEqual([0, NaN]));
});

it('moves a tile up, with all it knows, into the place of one that takes itself out', async () => {
  let hideFirst: (() => void) | undefined;
  view = await mount(
    page({
      dataFetcherFactory: () => makePages(5),
      createTile: props => {
        if (props.data.id === 'item 0') hideFirst = () => props.onVisibilityChangeRequest?.(false);
        return createPlainTestTile(props);
      },
    }),
  );
  await see(() => expect(startOf('item 1')).toBe(160));
  // Kept to compare the element itself: the same one afterwards shows that the tile was moved, not
  // built again with its state lost.
  const tile = document.querySelector('[data-testid="item 1"]');
  hideFirst?.();
  await see(() => expect(startOf('item 1')).toBe(0));
  expect(document.querySelector('[data-testid="item 1"]')).toBe(tile);
});
