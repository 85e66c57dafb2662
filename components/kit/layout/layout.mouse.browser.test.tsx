import '@/testing/platforms/web';
import {View} from 'react-native';
import {afterEach, expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {FocusLayer, FocusLayerManager, Interactive} from '@/components/kit/focus';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {WithSideMenu, ZelvoTabSelector} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

it('the side menu stays beside the content for the mouse', async () => {
  view = await mount(
    <FocusLayerManager>
      <FocusLayer>
        <View style={{width: 1920, height: 1000}}>
          <WithSideMenu items={[{id: 'Recorded', label: 'Recorded'}]}>
            <Interactive testID="content" style={{height: 60}} />
          </WithSideMenu>
        </View>
      </FocusLayer>
    </FocusLayerManager>,
  );
  await userEvent.click(page.getByTestId('content'));
  const {left, right} = page.getByTestId('content').element().getBoundingClientRect();
  expect([left, right]).toEqual([496, 1920 - 72]);
  await userEvent.click(page.getByTestId('list_item_recorded'));
});

it('tabs are chosen once', async () => {
  const onPress = vi.fn();
  const items = ['All films', 'Series'].map(label => ({label, onPress: () => onPress(label)}));
  view = await mount(<ZelvoTabSelector items={items} />);
  for (const id of ['tab_all_films', 'tab_series', 'tab_series', 'tab_all_films'])
    await userEvent.click(page.getByTestId(id));
  expect(onPress.mock.calls).toEqual([['Series'], ['All films']]);
});
