import '@/testing/platforms/stbbrowser';
import {StyleSheet, Text, View} from 'react-native';
import {createRef} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createDataFetcherFactoryFromArray} from '@/components/kit/data';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {see, startOf} from '@/components/kit/swimlanes/testing/rowOnPage';
import {Direction} from '@/foundation/ui/constants';
import {directionManager} from '@/i18n/direction';
import {
  FiniteList,
  ListMode,
  PerpendicularNavigationDirection,
  ScrollAnimationType,
  type FiniteListHandle,
  type FiniteListProps,
} from '.';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1200, height: 700},
  control: {width: 1200, height: 60},
  item: {width: 180, height: 80, backgroundColor: '#246'},
  focused: {backgroundColor: '#e0a000'},
});
const labels = (count: number) => Array.from({length: count}, (_, index) => `${index}`);
const onPress = vi.fn();
const onFocusChange = vi.fn();
const list = createRef<FiniteListHandle>();
let view: Awaited<ReturnType<typeof mount>>;

/** Slots of 200, one of them a heading that takes no focus. */
const page = (props: Partial<FiniteListProps<string>>) => (
  <FocusLayerManager>
    <FocusLayer>
      <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={styles.page}>
        <Interactive testID="above" style={styles.control} />
        <FiniteList
          ref={list}
          horizontal
          focusOnAppear
          style={{height: 100}}
          itemsPerPage={5}
          scrollAnimationType={ScrollAnimationType.Timing}
          getItemLayout={() => ({width: 180, height: 80, left: 20})}
          isItemFocusable={item => item !== 'heading'}
          renderItem={({item, focused, selected}) => (
            <View testID={item} style={[styles.item, focused && styles.focused]}>
              <Text>{`${item}${focused ? ' focused' : ''}${selected ? ' selected' : ''}`}</Text>
            </View>
          )}
          {...{onPress, onFocusChange}}
          {...props}
        />
        <Interactive testID="below" style={styles.control} />
      </View>
    </FocusLayer>
  </FocusLayerManager>
);
const textOf = (id: string) => view.host.querySelector(`[data-testid="${id}"]`)?.textContent;
const seeFocus = (id: string) => see(() => expect([textOf(id), startOf(id)]).toEqual([`${id} focused`, 0]));
const factory = createDataFetcherFactoryFromArray;

beforeEach(() => void vi.clearAllMocks());
afterEach(async () => {
  await view.unmount();
  directionManager.setRtl(false);
});

describe.each([
  {dir: 'ltr', forward: 'ArrowRight', back: 'ArrowLeft'},
  {dir: 'rtl', forward: 'ArrowLeft', back: 'ArrowRight'},
])('a row of 45 items, $dir', ({dir, forward, back}) => {
  it('goes to its end, around, and back', async () => {
    directionManager.setRtl(dir === 'rtl');
    view = await mount(page({dataFetcherFactory: factory(labels(45))}));
    await seeFocus('0');
    for (let index = 1; index < 45; index++) {
      press(forward);
      await see(() => expect(textOf(`${index}`)).toBe(`${index} focused`));
    }
    await seeFocus('44');
    press(forward);
    await seeFocus('0');
    press(back);
    await seeFocus('44');
    press('Enter');
    expect(onPress).toHaveBeenCalledExactlyOnceWith('44');
    await see(() => expect(onFocusChange).toHaveBeenLastCalledWith('44', 44));
    press('ArrowDown');
    expect(getFocusedID()).toBe('below');
  });
});

it('skips headings, stops at its ends and hands over the keys across it', async () => {
  const onPerpendicularNavigation = vi.fn();
  const onDataAvailable = vi.fn();
  view = await mount(
    page({
      horizontal: false,
      wrapAround: false,
      style: {height: 300},
      dataFetcherFactory: factory(['heading', 'a', 'heading', 'b']),
      getItemLayout: () => ({width: 180, height: 80}),
      onPerpendicularNavigation,
      onDataAvailable,
    }),
  );
  await see(() => expect(textOf('a')).toBe('a focused'));
  await see(() => expect(onDataAvailable).toHaveBeenCalledExactlyOnceWith('a'));
  press('ArrowDown');
  await see(() => expect(textOf('b')).toBe('b focused'));
  press('ArrowRight');
  press('ArrowLeft');
  const {Start, End} = PerpendicularNavigationDirection;
  expect(onPerpendicularNavigation.mock.calls).toEqual([
    ['b', End],
    ['b', Start],
  ]);
  press('ArrowDown');
  expect(getFocusedID()).toBe('below');
  await see(() => expect(textOf('b')).toBe('b'));
});

it('finds the selected item on pages to come, but leaves a viewer alone who has moved on', async () => {
  const pages = () => {
    let count = 0;
    return {next: async () => ({value: labels(40).slice(count, (count += 5)), done: count >= 40})};
  };
  const renderPlaceholder = () => <View testID="placeholder" />;
  const shared = {dataFetcherFactory: pages, renderPlaceholder};
  view = await mount(page({...shared, isItemSelected: item => item === '23'}));
  await see(() => expect([textOf('23'), startOf('23')]).toEqual(['23 focused selected', 0]));
  await view.update(page({...shared, isItemSelected: item => item === '38'}));
  list.current?.scrollToIndex(22);
  await see(() => expect(textOf('22')).toBe('22 focused'));
  list.current?.scrollToIndex(36);
  await see(() => expect([textOf('36'), textOf('38')]).toEqual(['36 focused', '38 selected']));
});

it('keeps a focus when its list becomes shorter, and its place when items arrive', async () => {
  const renderPlaceholder = () => <View testID="placeholder" />;
  view = await mount(page({dataFetcherFactory: factory(labels(12)), renderPlaceholder, wrapAround: false}));
  await seeFocus('0');
  list.current?.scrollToIndex(11);
  await seeFocus('11');
  await view.render(page({dataFetcherFactory: factory(labels(3)), renderPlaceholder, wrapAround: false}));
  await seeFocus('2');
  expect(view.host.querySelector('[data-testid="placeholder"]')).toBeNull();
});

it('shows the arrow buttons that lead somewhere', async () => {
  const arrows = () =>
    [Direction.Left, Direction.Right].map(
      direction => view.host.querySelector(`[data-testid="button_arrow_${direction}"]`) !== null,
    );
  const props = {dataFetcherFactory: factory(labels(9)), showNavigationArrows: true, fixedFocusPosition: 200};
  view = await mount(page(props));
  await see(() => expect([arrows(), startOf('0')]).toEqual([[false, true], 200]));
  list.current?.scrollInDirection(Direction.Right);
  list.current?.scrollInDirection(Direction.Right);
  await see(() => expect([arrows(), startOf('2')]).toEqual([[true, true], 200]));
  await view.render(page({...props, dataFetcherFactory: factory(labels(2)), listMode: ListMode.Carousel}));
  await see(() => expect(arrows()).toEqual([true, true]));
  await settle();
});

it('follows its focus back from a far item, also under keys that do not wait', async () => {
  view = await mount(page({dataFetcherFactory: factory(labels(100)), isItemSelected: item => item === '85'}));
  await see(() => expect([textOf('85'), startOf('85')]).toEqual(['85 focused selected', 0]));
  for (let step = 0; step < 40; step++) press('ArrowLeft');
  await seeFocus('45');
});

it('draws no placeholders for an empty source', async () => {
  const renderPlaceholder = () => <View testID="placeholder" />;
  view = await mount(page({dataFetcherFactory: factory<string>([]), renderPlaceholder}));
  await see(() => expect(textOf('placeholder')).toBeUndefined());
});

it('brings its focus into view after a jump past an end that was not known yet', async () => {
  const items = labels(30);
  const next = async () => {
    await settle(5);
    const value = items.splice(0, 5);
    return {value, done: items.length === 0};
  };
  view = await mount(
    page({dataFetcherFactory: () => ({next}), renderPlaceholder: () => <View style={styles.item} />}),
  );
  await seeFocus('0');
  list.current?.scrollToIndex(34);
  await seeFocus('4');
});
