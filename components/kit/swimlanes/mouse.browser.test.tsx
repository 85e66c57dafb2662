import '@/testing/platforms/web';
import {StyleSheet, View} from 'react-native';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {createDataFetcherFactoryFromArray} from '@/components/kit/data';
import {FocusLayer, FocusLayerManager, MouseAwareView} from '@/components/kit/focus';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {Direction} from '@/foundation/ui/constants';
import {directionManager} from '@/i18n/direction';
import {AnimatedSwimlane, type CreateAnimatedTile} from '.';
import {see, startOf} from './testing/rowOnPage';
import {makeItems, type TestItem} from './testing/TestTile';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1920, height: 400},
  tile: {width: 220, height: 280, backgroundColor: '#246'},
  focused: {backgroundColor: '#e0a000'},
});
const onPress = vi.fn();
const createTile: CreateAnimatedTile<TestItem> =
  ({data: {id}}) =>
  focused => (
    <MouseAwareView
      testID={id}
      style={[styles.tile, focused && styles.focused]}
      onClick={() => onPress(id)}
    />
  );
const factory = createDataFetcherFactoryFromArray(makeItems(45));

let view: Awaited<ReturnType<typeof mount>>;
afterEach(async () => {
  await view.unmount();
  directionManager.setRtl(false);
});

const find = (id: string | Direction) =>
  document.querySelector<HTMLElement>(
    `[data-testid="${typeof id === 'string' ? id : `button_arrow_${id}`}"]`,
  );
const click = async (id: string | Direction) => {
  const element = find(id);
  if (!element) throw new Error(`There is no ${id}`);
  await userEvent.click(element);
};

describe.each(['ltr', 'rtl'])('the mouse, %s', dir => {
  it('turns pages to the end and back, and presses what is under it', async () => {
    directionManager.setRtl(dir === 'rtl');
    view = await mount(
      <FocusLayerManager>
        <FocusLayer>
          <View {...{dir}} style={styles.page}>
            <AnimatedSwimlane
              row={0}
              itemWidth={240}
              itemHeight={300}
              {...{createTile}}
              dataFetcherFactory={factory}
            />
          </View>
        </FocusLayer>
      </FocusLayerManager>,
    );
    await see(() => expect(startOf('item 0')).toBe(0));
    expect(find(Direction.Right)).toBeNull();
    await userEvent.hover(document.body);
    await click('item 1');
    expect(onPress).toHaveBeenLastCalledWith('item 1');
    await see(() => expect([find(Direction.Left), find(Direction.Right) !== null]).toEqual([null, true]));

    for (const first of [7, 14, 21, 28, 35, 38]) {
      await click(Direction.Right);
      await see(() => expect(startOf(`item ${first}`)).toBe(0));
    }
    expect(find(Direction.Right)).toBeNull();
    await click('item 44');
    expect(onPress).toHaveBeenLastCalledWith('item 44');
    for (const first of [31, 24, 17, 10, 3, 0]) {
      await click(Direction.Left);
      await see(() => expect(startOf(`item ${first}`)).toBe(0));
    }
    expect(find(Direction.Left)).toBeNull();
  });
});
