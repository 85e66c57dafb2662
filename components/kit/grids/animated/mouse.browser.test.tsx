/*
 * Drives a grid of 203 tiles in a real browser with wheel and mouse. The wheel moves the content
 * to its end and back, and after each stretch a click must reach the tile that is drawn there.
 * Positions are read from the page, so they cover layout and movement together.
 */
import '@/testing/platforms/web';
import {StyleSheet, View} from 'react-native';
import {expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {ReanimatedGrid} from '..';
import {createTestFetcherFactory} from './testing/TestGridTile';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: 1000, height: 640, overflow: 'hidden'},
  grid: {width: 1000, height: 640},
  tile: {flex: 1, backgroundColor: '#246'},
  focused: {backgroundColor: '#e0a000'},
});

it('the wheel goes to the end and back, and the mouse presses what is under it', async () => {
  const onPress = vi.fn();
  const dataFetcherFactory = createTestFetcherFactory(203);
  const view = await mount(
    <FocusLayerManager>
      <FocusLayer>
        <View testID="page" style={styles.page}>
          <ReanimatedGrid
            {...{dataFetcherFactory}}
            itemSize={{width: 180, height: 180}}
            rowSpacing={20}
            style={styles.grid}
            renderItem={({data: {id}}) => (
              <Interactive
                key={id}
                testID={id}
                style={styles.tile}
                styleFocused={styles.focused}
                onPress={() => onPress(id)}
              />
            )}
          />
        </View>
      </FocusLayer>
    </FocusLayerManager>,
  );
  const find = (id: string) => view.host.querySelector<HTMLElement>(`[data-testid="${id}"]`);
  // A tile that is not drawn gives NaN, which equals no expected number, so the waiting goes on.
  const getTop = (id: string) => Math.round(find(id)?.getBoundingClientRect().top ?? NaN);
  const press = async (id: string) => {
    await vi.waitFor(() => expect(find(id)).not.toBeNull());
    await userEvent.click(find(id) as HTMLElement);
    expect(onPress).toHaveBeenLastCalledWith(id);
  };
  await press('6');

  const turnWheel = (y: number) => userEvent.wheel(page.getByTestId('page'), {delta: {y}});
  // Forty rows and one that is not full.
  for (let turn = 0; turn < 50 && !find('202'); turn++) await turnWheel(600);
  // Tile 202 is drawn one row before it comes into view, so finding it does not mean the end is
  // reached. This turn is larger than what is left and stops at the greatest offset.
  await turnWheel(5000);
  // 41 rows of 200 make 8200, less the height of 640 is an offset of 7560, and the last row at
  // 8000 then shows at 440.
  await vi.waitFor(() => expect(getTop('202')).toBe(440));
  await press('202');
  await turnWheel(-100_000);
  // The last tile must also be gone, since tiles far from the view are not kept.
  await vi.waitFor(() => expect([getTop('0'), find('202')]).toEqual([0, null]));
  await press('1');
  await view.unmount();
});
