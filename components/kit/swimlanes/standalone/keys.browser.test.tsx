import '@/testing/platforms/stbbrowser';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createDataFetcherFactoryFromArray} from '@/components/kit/data';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {StandaloneSwimlane, type StandaloneSwimlaneProps} from '..';
import {directionManager} from '@/i18n/direction';
import {see, startOf} from '../testing/rowOnPage';
import {createTestTile, makeItems, type TestItem} from '../testing/TestTile';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1920, height: 800},
  control: {width: 1920, height: 60},
});
const insetLeft = 24;
const onPress = vi.fn();
const createTile = createTestTile(onPress);
let view: Awaited<ReturnType<typeof mount>>;

const page = (props: Partial<StandaloneSwimlaneProps<TestItem>>, content?: ReactNode) => (
  <FocusLayerManager>
    <FocusLayer>
      <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={styles.page}>
        <Interactive testID="above" style={styles.control} />
        <StandaloneSwimlane
          debugName="row"
          itemWidth={340}
          itemsSpacing={20}
          itemHeight={300}
          insets={{left: insetLeft}}
          createTile={createTile}
          {...props}
        />
        <Interactive testID="below" style={styles.control} />
        {content}
      </View>
    </FocusLayer>
  </FocusLayerManager>
);
const isRowFocused = () => document.activeElement?.querySelector('[data-testid^="swimlane_"]') !== null;
/** Longer than the row waits after it got the focus. */
const rest = () => settle(110);

const getTime = performance.now.bind(performance);
let skipped = 0;
/** Presses the key as long after the one before as the row wants it. */
const pressLater = (key: string) => {
  skipped += 110;
  press(key);
};

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(performance, 'now').mockImplementation(() => getTime() + skipped);
});
afterEach(async () => {
  await view.unmount();
  directionManager.setRtl(false);
});

describe.each([
  {dir: 'ltr', forward: 'ArrowRight', back: 'ArrowLeft'},
  {dir: 'rtl', forward: 'ArrowLeft', back: 'ArrowRight'},
])('the remote control, $dir', ({dir, forward, back}) => {
  it('walks a row of 45 items to its end and back', async () => {
    directionManager.setRtl(dir === 'rtl');
    view = await mount(
      page({dataFetcherFactory: createDataFetcherFactoryFromArray(makeItems(45)), focusOnAppear: true}),
    );
    await see(() => expect([isRowFocused(), startOf('item 0')]).toEqual([true, insetLeft]));
    await rest();
    const indexes = Array.from({length: 45}, (_, index) => index);
    for (const [key, way] of [
      [forward, indexes.slice(1)],
      [back, indexes.slice(0, -1).reverse()],
    ] as const) {
      for (const index of way) {
        pressLater(key);
        // Keys may come faster than frames.
        if (index % 4 === 0) await see(() => expect(startOf(`item ${index}`)).toBe(insetLeft));
      }
      pressLater(key);
    }
    pressLater('Enter');
    expect(onPress).toHaveBeenCalledExactlyOnceWith('item 0');
    press('ArrowDown');
    expect(getFocusedID()).toBe('below');
  });
});

it('leaves what is pressed elsewhere alone, also when it is released here', async () => {
  const showAll = vi.fn();
  view = await mount(
    page({
      dataFetcherFactory: createDataFetcherFactoryFromArray(makeItems(3)),
      header: 'Films',
      showHeaderActions: true,
      headerActionsVisibilityThreshold: 0,
      staticHeaderActions: [{name: 'all', label: 'All', onPress: showAll}],
    }),
  );
  await see(() => expect(startOf('item 0')).toBe(insetLeft));
  press('ArrowDown');
  press('ArrowDown');
  expect(getFocusedID()).toBe('below');
  const send = (type: string, key: string) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent(type, {key, bubbles: true}));
  send('keydown', 'ArrowUp');
  expect(isRowFocused()).toBe(true);
  await rest();
  send('keyup', 'ArrowUp');
  // Else the row would have gone on to its header.
  await see(() => {
    pressLater('Enter');
    expect(onPress).toHaveBeenCalledWith('item 0');
  });
  expect(showAll).not.toHaveBeenCalled();
  pressLater('ArrowUp');
  await see(() => {
    pressLater('Enter');
    expect([isRowFocused(), showAll.mock.calls.length > 0]).toEqual([true, true]);
  });
  press('ArrowUp');
  expect(getFocusedID()).toBe('above');
});

it('passes an empty row by, unless it has actions', async () => {
  const dataFetcherFactory = createDataFetcherFactoryFromArray<TestItem>([]);
  view = await mount(page({dataFetcherFactory}));
  await settle(100);
  press('ArrowDown');
  expect(getFocusedID()).toBe('below');
  press('ArrowUp');
  await view.render(page({dataFetcherFactory, staticHeaderActions: [{name: 'back', label: 'Back'}]}));
  press('ArrowDown');
  expect(isRowFocused()).toBe(true);
});
