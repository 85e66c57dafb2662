/*
 * Drives the row with key presses in a real browser and checks where the focus is and where the
 * focused tile comes to rest. The platform import stands first because `Swimlane` picks its
 * implementation as its module loads. Each test mounts `page` with a data source of its own, and
 * the shared `view` is unmounted after it. Layout and scrolling finish later than the key press,
 * so positions are awaited with `see`.
 */
import '@/testing/platforms/stbbrowser';
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {StyleSheet, Text, View} from 'react-native';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {
  createDataFetcherFactoryFromArray,
  DataFetcherState,
  MetaEvent,
  MetaEventAction,
  MetaEventType,
} from '@/components/kit/data';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {EventEmitter} from '@/foundation/events';
import {fake} from '@/testing/fake';
import type {MetaEvents} from '../data/MetaEvent';
import {Swimlane, type SwimlaneProps} from '.';
import {see} from './testing/rowOnPage';
import {makeItems, renderTestPlaceholder, type TestItem} from './testing/TestTile';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1000, height: 400},
  tile: {width: 180, height: 100, backgroundColor: '#246'},
});
const onFirstTileMount = vi.fn();
const onDataFetcherStateChanged = vi.fn();
let view: Awaited<ReturnType<typeof mount>>;

/**
 * A frame of 1000 with cells of 200 shows five tiles, so a source needs at least five items before
 * the row may begin again. There are no insets, hence a focused tile rests at 0.
 */
const page = (props: Partial<SwimlaneProps<TestItem>>) => (
  <FocusLayerManager>
    <FocusLayer>
      <View {...{dir: 'ltr'}} style={styles.page}>
        <Swimlane
          row={0}
          width={1000}
          itemWidth={200}
          itemHeight={120}
          header="Plans"
          createTile={({data: {id}, index, onFocus, onMount}) => {
            // The row passes `onMount` for its first item only. It is called while rendering, so
            // it may come more than once.
            if (index === 0) onMount?.();
            return (
              <Interactive testID={id} style={styles.tile} onFocus={onFocus}>
                <Text>{id}</Text>
              </Interactive>
            );
          }}
          loadingPlaceholderComponent={renderTestPlaceholder}
          {...{onFirstTileMount, onDataFetcherStateChanged}}
          {...props}
        />
      </View>
    </FocusLayer>
  </FocusLayerManager>
);
const find = (id: string) => view.host.querySelector(`[data-testid="${id}"]`);

beforeEach(() => void vi.clearAllMocks());
afterEach(() => view.unmount());

it('moves under its focus and begins again at its end', async () => {
  view = await mount(page({dataFetcherFactory: createDataFetcherFactoryFromArray(makeItems(8))}));
  await see(() => expect(getFocusedID()).toBe('item 0'));
  expect(onFirstTileMount).toHaveBeenCalledWith({id: 'item 0'});
  const walked = [];
  for (let step = 0; step < 12; step++) {
    press('ArrowRight');
    // Read before any waiting: the focus has to move with the key itself, not after the scroll.
    const before = getFocusedID();
    walked.push(before);
    await see(() => {
      // Without a focused element this is NaN, which never equals 0, so the check goes on waiting.
      const left = document.activeElement?.getBoundingClientRect().left ?? NaN;
      expect(Math.round(left)).toBe(0);
    });
  }
  // Eight items and twelve steps: the eighth step comes to `item 0` again.
  expect(walked).toEqual([1, 2, 3, 4, 5, 6, 7, 0, 1, 2, 3, 4].map(index => `item ${index}`));
});

it('takes no room when there is nothing to show', async () => {
  view = await mount(page({dataFetcherFactory: createDataFetcherFactoryFromArray<TestItem>([])}));
  await see(() => expect(find('swimlane_plans')).toBeNull());
  // Compares the whole list of calls, so another state reported on the way would fail as well.
  expect(onDataFetcherStateChanged.mock.calls).toEqual([[DataFetcherState.NoData, 0]]);
  await settle();
});

const seeFocusAtStart = () =>
  see(() => expect(Math.round(document.activeElement?.getBoundingClientRect().left ?? NaN)).toBe(0));

it('brings the focused tile to its place also after keys that outrun the layout', async () => {
  view = await mount(page({dataFetcherFactory: createDataFetcherFactoryFromArray(makeItems(8))}));
  // `item 7` lies outside the frame, but it must be laid out before the keys can reach it without
  // a pause.
  await see(() => expect([getFocusedID(), find('item 7') !== null]).toEqual(['item 0', true]));
  for (let step = 0; step < 7; step++) press('ArrowRight');
  expect(getFocusedID()).toBe('item 7');
  // `item 7` starts at 1400 and the items end at 1600. For it to rest at the left edge, four
  // repeated tiles have to fill the remaining 800.
  await seeFocusAtStart();
});

it('disappears when it has gone round and its new source is empty', async () => {
  const dataEventsEmitter = new EventEmitter<MetaEvents>();
  // The factory below reads this variable at each call, so assigning a new list changes what the
  // next refresh finds.
  let items = makeItems(6);
  view = await mount(
    <NavigationContext
      value={fake<NavigationProp<ParamListBase>>({isFocused: () => true, addListener: () => () => {}})}
    >
      {page({
        dataFetcherFactory: () => createDataFetcherFactoryFromArray(items)(),
        dataEventsEmitter,
        dataEventName: MetaEvent.Update,
        dataEventsActions: {[MetaEventType.AutoRefresh]: MetaEventAction.Change},
      })}
    </NavigationContext>,
  );
  await see(() => expect(getFocusedID()).toBe('item 0'));
  // Twelve steps over six items are two whole rounds. The row is then far from its first cell, so
  // laying out cells no longer tells it that a new source is empty.
  for (let step = 0; step < 12; step++) {
    press('ArrowRight');
    await seeFocusAtStart();
  }
  items = [];
  dataEventsEmitter.notify(MetaEvent.Update, {metaEventType: MetaEventType.AutoRefresh});
  await see(() => expect(find('swimlane_plans')).toBeNull());
});
