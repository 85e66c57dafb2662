/*
 * Runs the grid in a real browser and steers it with key presses, as a remote control would. The
 * page helper puts a focusable control above the grid, which lets the tests see when the focus
 * leaves it and comes back. Most checks poll, because fetching, drawing and scrolling take time.
 * The tests cover walking in both reading directions, slow drawing, hidden tiles, and new content
 * under a header.
 */
import '@/testing/platforms/stbbrowser';
import {StyleSheet, Text, View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {ZelvoBackHandler} from '@/foundation/nativeActions';
import {directionManager} from '@/i18n/direction';
import {ReanimatedGrid, type ReanimatedGridProps} from '..';
import {
  createTestFetcherFactory,
  renderTestFrame,
  renderTestPlaceholder,
  TestGridTile,
  type TestItem,
} from './testing/TestGridTile';

/**
 * The control takes the first 60 pixels, so the grid spans 60 to 700. Five tiles of 180 with four
 * gaps of 10 need 940 of the 1000 pixels, and six would not fit. Rows are 200 apart, so 3.2 of
 * them are in view.
 */
const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1000, height: 700, overflow: 'hidden'},
  control: {width: 1000, height: 60},
  grid: {width: 1000, height: 640},
});
const onPress = vi.fn();
const onFocus = vi.fn();
let fetcherFactory: ReturnType<typeof createTestFetcherFactory>;
let view: Awaited<ReturnType<typeof mount>>;

/** Five tiles in a row, three rows and a bit in view. */
const page = (props: Partial<ReanimatedGridProps<TestItem, {title: string}>> = {}) => (
  <FocusLayerManager>
    <FocusLayer>
      <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={styles.page}>
        <Interactive testID="above" style={styles.control} />
        <ReanimatedGrid
          focusOnAppear
          passStaticFocusToElement
          dataFetcherFactory={fetcherFactory}
          itemSize={{width: 180, height: 180}}
          rowSpacing={20}
          minimumSpacing={10}
          renderItem={tile => <TestGridTile key={tile.data.id} {...tile} onPress={onPress} />}
          renderPlaceholder={renderTestPlaceholder}
          renderFocusedFrame={renderTestFrame}
          style={styles.grid}
          {...{onFocus}}
          {...props}
        />
      </View>
    </FocusLayer>
  </FocusLayerManager>
);

/**
 * Returns as soon as the check passes; the long timeout only matters for slow machines and
 * failures.
 */
const see = (check: () => void) => vi.waitFor(check, {interval: 5, timeout: 15_000});
const find = (id: string) => view.host.querySelector(`[data-testid="${id}"]`);
const getBox = (id: string) => {
  // A missing element yields NaN, which fails the range check in seeFocus even if the frame is
  // missing as well.
  const {left = NaN, top = NaN, bottom = NaN} = find(id)?.getBoundingClientRect() ?? {};
  return {left: Math.round(left), top: Math.round(top), bottom: Math.round(bottom)};
};
/** The tile looks focused, has the frame around it and can be seen as a whole. */
const seeFocus = (id: string) =>
  see(() => {
    expect(find(id)?.textContent).toBe(`${id} focused`);
    const {top, bottom} = getBox(id);
    expect(getBox('frame')).toEqual(getBox(id));
    expect([top >= 60, bottom <= 700]).toEqual([true, true]);
  });

beforeEach(() => {
  vi.clearAllMocks();
  // The grid starts anew when it gets another factory, so one is kept for the length of a test.
  fetcherFactory = createTestFetcherFactory(300);
});
afterEach(async () => {
  await view.unmount();
  // The direction is shared by the tests and would otherwise leak into the next one.
  directionManager.setRtl(false);
});

// From right to left the same walk needs the horizontal arrows swapped.
describe.each([
  {count: 200, dir: 'ltr', forward: 'ArrowRight', back: 'ArrowLeft'},
  {count: 60, dir: 'rtl', forward: 'ArrowLeft', back: 'ArrowRight'},
])('$count tiles, $dir', ({count, dir, forward, back}) => {
  it('are walked to their end and back, and fetched on the way', async () => {
    directionManager.setRtl(dir === 'rtl');
    view = await mount(page({dataFetcherFactory: createTestFetcherFactory(count)}));
    await seeFocus('0');
    await settle(150);
    // The first key points out of the grid at its first tile, and the focus must stay where it is.
    for (const [key, id] of [
      [back, 0],
      [forward, 1],
      [forward, 2],
    ] as const) {
      press(key);
      await seeFocus(`${id}`);
    }
    // Goes down the third column: 7, 12 and so on, up to 197 of 200 tiles or 57 of 60.
    for (let id = 7; id < count; id += 5) {
      // An arrow cannot lead to a tile that has not been fetched, so the one below is awaited
      // first.
      await see(() => expect(find(`${id}`)).not.toBeNull());
      press('ArrowDown');
      await seeFocus(`${id}`);
    }
    // Only the tiles around the view are kept drawn, however far the walk went.
    expect(view.host.querySelectorAll('[data-testid^=tileparent_]').length).toBeLessThanOrEqual(30);
    // Down in the last row and forward on the last tile change nothing; both would otherwise leave
    // the grid or its data.
    for (const [key, id] of [
      ['ArrowDown', count - 3],
      [forward, count - 2],
      [forward, count - 1],
      [forward, count - 1],
      ['ArrowUp', count - 6],
    ] as const) {
      press(key);
      await seeFocus(`${id}`);
    }
    press('Enter');
    expect(onPress).toHaveBeenCalledExactlyOnceWith(`${count - 6}`);
    expect(onFocus).toHaveBeenLastCalledWith(count - 6, {id: `${count - 6}`});
    // Climbs the last column, which from 189 or 49 ends at tile 4 in the first row.
    for (let id = count - 11; id >= 4; id -= 5) {
      press('ArrowUp');
      await seeFocus(`${id}`);
    }
    // Back in the first row, the content must be scrolled to its very top, just below the control.
    expect(getBox('4').top).toBe(60);
    press('ArrowUp');
    expect(getFocusedID()).toBe('above');
    // The grid remembers its place and does not start from the first tile.
    press('ArrowDown');
    await seeFocus('4');
  });
});

it.each([0, 15])('a slow device loses none of the keys that come %i ms apart', async pause => {
  const renderSlowly: ReanimatedGridProps<TestItem>['renderItem'] = tile => {
    // Blocks the thread for 5 ms per tile, which makes drawing lag behind the keys.
    for (const end = performance.now() + 5; performance.now() < end;);
    return <TestGridTile key={tile.data.id} {...tile} onPress={onPress} />;
  };
  view = await mount(
    page({renderItem: renderSlowly, dataFetcherFactory: createTestFetcherFactory(300, 300)}),
  );
  await seeFocus('0');
  // Twenty steps down with five tiles in a row lead to 100, and the step to the right to 101.
  // Without a pause nothing is awaited between the keys.
  for (let time = 0; time < 20; time++) {
    press('ArrowDown');
    if (pause) await settle(pause);
  }
  press('ArrowRight');
  // Comes before tile 101 need be drawn; the press has to wait for it and must then arrive exactly
  // once.
  press('Enter');
  await seeFocus('101');
  await see(() => expect(onPress).toHaveBeenCalledExactlyOnceWith('101'));
});

it('fills the view also with small pages, and closes the gaps of tiles that hide', async () => {
  const hide = new Map<string, () => void>();
  view = await mount(
    page({
      dataFetcherFactory: createTestFetcherFactory(90, 3),
      renderItem: tile => {
        // Keeps the latest request function of each tile, so that the test can hide tiles from
        // outside.
        hide.set(tile.data.id, () => tile.onVisibilityChangeRequest(false));
        return <TestGridTile key={tile.data.id} {...tile} onPress={onPress} />;
      },
    }),
  );
  // Tile 19 ends the fourth row, the last one partly in view, so the grid went on fetching until
  // its view was full.
  await see(() => expect(find('19')).not.toBeNull());
  const {left, top} = getBox('1');
  for (const id of ['0', '2', '3']) hide.get(id)?.();
  // Without 0, 2 and 3, tile 1 moves to the first place and tile 4 to the second, where 1 stood
  // before.
  await see(() => expect([find('0'), getBox('4')]).toEqual([null, {left, top, bottom: top + 180}]));
  await seeFocus('1');
});

it('starts again with other content, under its header, and keeps the focus when there is less of it', async () => {
  const onBack = vi.fn(() => true);
  const header = {
    HeaderComponent: ({title}: {title: string}) => (
      <View style={{height: 100}}>
        <Text>{title}</Text>
      </View>
    ),
    headerProps: {title: 'Films'},
  };
  view = await mount(page({...header, onBack}));
  await seeFocus('0');
  // The control's 60 pixels and the header's 100.
  expect(getBox('0').top).toBe(160);
  await settle(150);
  for (const id of ['5', '10', '15', '20']) {
    await see(() => expect(find(id)).not.toBeNull());
    press('ArrowDown');
    await seeFocus(id);
  }
  // The focus stood on tile 20, which the new content of 7 tiles does not have.
  await view.render(page({...header, onBack, dataFetcherFactory: createTestFetcherFactory(7)}));
  await seeFocus('0');
  await see(() => expect([getBox('0').top, find('7')]).toEqual([160, null]));
  press('Escape');
  expect(onBack).toHaveBeenCalledTimes(1);
  press('ArrowUp');
  expect(getFocusedID()).toBe('above');
  await settle();
  // The frame is shown only while the grid has the focus.
  expect(find('frame')).toBeNull();
  ZelvoBackHandler.addEventListener('hardwareBackPress', () => true);
  press('Escape');
  // The grid has lost the focus, so the second press must not reach its handler.
  expect(onBack).toHaveBeenCalledTimes(1);
});
