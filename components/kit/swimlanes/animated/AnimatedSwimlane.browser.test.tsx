/*
 * Drives AnimatedSwimlane through its ref handle, as a remote control would, and checks the page:
 * which tiles are drawn, where they start and which callbacks ran. row() builds the element from
 * shared defaults that a test can override; each test mounts it into view, and a common hook
 * unmounts it afterwards. Movement and fetching finish later than the call that starts them, so
 * many expectations are retried inside see(). The platform import stands first so that it is
 * evaluated before the modules under test.
 */
import '@/testing/platforms/stbbrowser';
import {createRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createDataFetcherFactoryFromArray, createDataFetcherFactoryFromPromise} from '@/components/kit/data';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {createPromise, delay} from '@/foundation/core/async';
import {range} from '@/foundation/utils';
import {dice} from '@/operator/catalogue/dice';
import {see, startOf} from '../testing/rowOnPage';
import {createTestTile, makeItems, renderTestPlaceholder, type TestItem} from '../testing/TestTile';
import {AnimatedSwimlane} from './AnimatedSwimlane';
import type {AnimatedSwimlaneHandle, AnimatedSwimlaneProps} from './AnimatedSwimlaneProps';

const styles = StyleSheet.create({page: {position: 'absolute', top: 0, left: 0, width: 1920, height: 400}});
/**
 * With an inset of 24 on a page of 1920, five tiles fit whole and the sixth starts at 24 + 5 * 360
 * = 1824, still in view. That agrees with the six placeholders expected while loading.
 */
const itemWidth = 360;
const insetLeft = 24;

/**
 * Each test has to assign this, since the hook after it unmounts whatever is here.
 */
let view: Awaited<ReturnType<typeof mount>>;
const handle = createRef<AnimatedSwimlaneHandle>();
const onPress = vi.fn();
const onDraw = vi.fn();
const onTileFocus = vi.fn();
const dataFetcherFactory = createDataFetcherFactoryFromArray(makeItems(45));
const createTile = createTestTile(onPress, onDraw);

/**
 * The props come last and so win over the defaults; insets are replaced as a whole. The row is
 * focused by default because it neither reports tile focus nor passes on a press without it.
 */
const row = (props: Partial<AnimatedSwimlaneProps<TestItem>> = {}) => (
  <View {...{dir: 'ltr'}} style={styles.page}>
    <AnimatedSwimlane
      ref={handle}
      row={0}
      focused
      insets={{left: insetLeft}}
      itemHeight={300}
      placeholderComponent={renderTestPlaceholder}
      {...{itemWidth, dataFetcherFactory, createTile, onTileFocus}}
      {...props}
    />
  </View>
);

/**
 * The space in the selector belongs to the match: placeholders, and tiles with other names such as
 * "a", are not counted.
 */
const drawn = () => Array.from(view.host.querySelectorAll('[data-testid^="item "]'), element => element.id);

// The spies are shared by the whole module, and exact call counts would fail if calls of an
// earlier test were still in them.
beforeEach(() => void vi.clearAllMocks());
afterEach(() => view.unmount());

it('draws two tiles for a key, and new ones when it comes to another page', async () => {
  view = await mount(row());
  await see(() => expect(drawn()).toHaveLength(10));
  // Forgets the first drawing, so that what follows counts just the tiles drawn because of the
  // key.
  onDraw.mockClear();
  handle.current?.scrollRight();
  await see(() => expect(startOf('item 1')).toBe(insetLeft));
  // Compared as sets, since a tile may be drawn more than once: what matters is that only the tile
  // losing the focus and the one gaining it are touched.
  expect(new Set(onDraw.mock.calls.flat())).toEqual(new Set(['item 0', 'item 1']));
  await see(() => expect(onTileFocus).toHaveBeenLastCalledWith(1, 0, {id: 'item 1'}, false));
});

it('shows placeholders until the tiles come, and then one after another without a gap', async () => {
  // Left open on purpose: the row stays in its loading state until the test resolves it.
  const pages = createPromise<TestItem[]>();
  const onDataAvailable = vi.fn();
  view = await mount(
    row({dataFetcherFactory: createDataFetcherFactoryFromPromise(pages.promise), onDataAvailable}),
  );
  const placeholders = () => view.host.querySelectorAll('[data-testid="placeholder"]').length;
  expect(placeholders()).toBe(6);
  // A key while nothing is loaded must not move the row, so item 0 is still expected at the inset
  // later on.
  handle.current?.scrollRight();
  pages.resolve(makeItems(7));
  await see(() => expect([drawn().length, placeholders(), startOf('item 0')]).toEqual([7, 0, insetLeft]));
  expect(onDataAvailable).toHaveBeenCalledExactlyOnceWith({id: 'item 0'});
});

it('takes out a tile that wants to go, and keeps twins apart', async () => {
  // Two items share an id, with the one to be hidden between them, so a mix-up of the twins would
  // show once the slots close up.
  const items = [{id: 'a'}, {id: 'over'}, {id: 'a'}, {id: 'b'}];
  let hide: (() => void) | undefined;
  view = await mount(
    row({
      dataFetcherFactory: createDataFetcherFactoryFromArray(items),
      createTile: (props, holder) => {
        // Keeps the tile's own request, so that the test can make it after the first layout has
        // been checked.
        if (props.data.id === 'over') hide = () => props.onVisibilityChangeRequest?.(false);
        return createTile(props, holder);
      },
    }),
  );
  await see(() => expect(startOf('b')).toBe(insetLeft + 3 * itemWidth));
  hide?.();
  // The last tile moves from 24 + 3 * 360 = 1104 to 24 + 2 * 360 = 744; NaN stands for a tile that
  // is no longer there.
  await see(() => expect([startOf('over'), startOf('b')]).toEqual([NaN, insetLeft + 2 * itemWidth]));
  expect(view.host.querySelectorAll('[data-testid="a"]')).toHaveLength(2);
});

describe('the actions in the header', () => {
  const showAll = vi.fn();
  const onHeaderTileFocus = vi.fn();
  const actions = {
    header: 'New films',
    showHeaderActions: true,
    staticHeaderActions: [{name: 'all', label: 'Show all', onPress: showAll}],
    onHeaderTileFocus,
  };
  const isOffered = () => view.host.querySelector('[data-testid="button_tile_show_all"]') !== null;

  it('are offered from the second tile on; Up goes to them and then out of the row', async () => {
    view = await mount(row(actions));
    await see(() => expect(drawn()).toHaveLength(10));
    // On the first tile the actions are not yet in reach, so Up is not handled and returns false.
    expect([isOffered(), handle.current?.navigateUp()]).toEqual([false, false]);
    handle.current?.scrollRight();
    await see(() => expect(isOffered()).toBe(true));
    expect(handle.current?.navigateUp()).toBe(true);
    await see(() =>
      expect(onHeaderTileFocus).toHaveBeenCalledExactlyOnceWith(0, 0, actions.staticHeaderActions[0]),
    );
    handle.current?.onPress();
    expect(showAll).toHaveBeenCalledTimes(1);
    // Cleared so that the return from the header can be checked as exactly one report, now with
    // true for the visible actions.
    onTileFocus.mockClear();
    expect(handle.current?.navigateDown()).toBe(true);
    await see(() => expect(onTileFocus).toHaveBeenCalledExactlyOnceWith(1, 0, {id: 'item 1'}, true));
    handle.current?.onPress();
    expect(onPress).toHaveBeenCalledExactlyOnceWith('item 1');
    // The entries are evaluated in order: the first Up enters the header, the second finds nothing
    // above it and leaves the row.
    expect([handle.current?.navigateUp(), handle.current?.navigateUp()]).toEqual([true, false]);
  });

  it('have the focus of an empty row', async () => {
    const onSwimlaneEmpty = vi.fn();
    const empty = {
      ...actions,
      visibleIfEmpty: true,
      headerActionsVisibilityThreshold: 0,
      dataFetcherFactory: createDataFetcherFactoryFromArray<TestItem>([]),
      onSwimlaneEmpty,
    };
    view = await mount(row(empty));
    await see(() => expect(isOffered()).toBe(true));
    // The press is repeated with each try, as the header may get the focus a little after its
    // button appears.
    await see(() => {
      handle.current?.onPress();
      expect(showAll).toHaveBeenCalled();
    });
    expect([handle.current?.navigateDown(), onSwimlaneEmpty.mock.calls.length]).toEqual([false, 0]);
    // The new arrow function gives the factory another identity while its content stays empty. Now
    // that the row may not stay visible, it has to report itself as empty.
    await view.render(
      row({...empty, visibleIfEmpty: false, dataFetcherFactory: () => empty.dataFetcherFactory()}),
    );
    await see(() => expect(onSwimlaneEmpty).toHaveBeenCalledTimes(1));
  });
});

it('returns to its first tile with new data, if it is told to, and follows the selected one', async () => {
  const props = {initialFocusedTileIndex: 2, resetFocusedTileOnUpdate: true};
  view = await mount(row(props));
  await see(() => expect(startOf('item 2')).toBe(insetLeft));
  handle.current?.scrollToIndex(8);
  await see(() => expect(startOf('item 8')).toBe(insetLeft));
  const next = {...props, dataFetcherFactory: createDataFetcherFactoryFromArray(makeItems(20))};
  await view.render(row(next));
  await see(() => expect(startOf('item 2')).toBe(insetLeft));
  // Item 2 at the inset means an offset of 720, so tile 9 ends at 10 * 360 - 720 = 2880, beyond
  // the width of 1920, and the row has to follow.
  await view.render(row({...next, selectedTileIndex: 9}));
  await see(() => expect(startOf('item 9')).toBe(insetLeft));
});

it('has something to show in every slot, however it is moved and however late its pages come', async () => {
  const {next: random} = dice(7);
  const items = makeItems(45);
  let fetched = 0;
  // Hands out seven items at a time after a random delay: six calls give 42, the seventh gives the
  // last three and reports done.
  const next = async () => {
    await delay(40 * random());
    return {value: items.slice(fetched, (fetched += 7)), done: fetched >= 45};
  };
  view = await mount(row({dataFetcherFactory: () => ({next})}));
  const strip = () => view.host.querySelector<HTMLElement>('[style*="translateX"]');
  // Lists the slots that should be filled but have no element. At an offset of 720 the first is 2,
  // so slots 2 to 6 are checked, slot 2 at 2 * 360 + 24 = 744; near the end fewer than five are
  // left to check.
  const gaps = () => {
    const offset = Number(/translateX\((?:-)?([\d.]+)px/.exec(strip()?.style.transform ?? '')?.[1] ?? NaN);
    const slots = new Set(
      Array.from(strip()?.children ?? [], slot =>
        Math.round(Number.parseFloat((slot as HTMLElement).style.left)),
      ),
    );
    const first = offset / itemWidth;
    return range(Math.min(5, 45 - first), first).filter(index => !slots.has(index * itemWidth + insetLeft));
  };
  // About one step in twenty leaps, 55 in a hundred go right and 40 left, so the row drifts
  // towards its end and crosses the borders of pages in both directions.
  for (let step = 0; step < 300; step++) {
    const leap = random();
    // With overscroll the leap may land on an index whose page has not come yet.
    if (leap < 0.05) handle.current?.scrollToIndex(Math.floor(45 * random()), {overscroll: true});
    else if (leap < 0.6) handle.current?.scrollRight();
    else handle.current?.scrollLeft();
    // Much shorter than the longest page delay, so that moves overlap with fetches.
    await settle(8 * random());
    expect(gaps()).toEqual([]);
  }
  handle.current?.scrollToIndex(44, {overscroll: true});
  await see(() => expect(startOf('item 44')).toBe(insetLeft));
  await see(() => expect(view.host.querySelector('[data-testid="placeholder"]')).toBeNull());
});
