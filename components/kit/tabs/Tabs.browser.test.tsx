/*
 * Drives the tabs by clicks on their titles and tells by the identity of the page elements which
 * pages were built anew. The phone platform has to be imported first, for the pager that keeps all
 * pages mounted is chosen when its module loads.
 */
import '@/testing/platforms/phonebrowser';
import {View} from 'react-native';
import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {Tab, Tabs} from './Tabs';

const find = (testID: string) => document.querySelector<HTMLElement>(`[data-testid="${testID}"]`);

it('builds the two pages of a switch anew, keeps the others, and remembers its tab while hidden', async () => {
  const onTabChange = vi.fn();
  const draw = (visible: boolean) => (
    <Tabs visible={visible} onTabChange={onTabChange}>
      {false}
      {['First  Page', 'Second', 'Third'].map((title, index) => (
        <Tab key={title} title={title}>
          <View testID={`page_${index}`} />
        </Tab>
      ))}
    </Tabs>
  );
  const view = await mount(draw(true));
  onTestFinished(view.unmount);
  const getPages = () => [0, 1, 2].map(index => find(`page_${index}`));
  // Going from page 0 to 1 changes the keys of both, so their elements are new ones; page 2 keeps
  // its key and its element.
  const before = getPages();
  expect(find('tab_bar_first_page')).not.toBeNull();

  find('tab_bar_second')?.click();
  await waitFor(() =>
    expect(getPages().map((page, index) => page === before[index])).toEqual([false, false, true]),
  );
  // A second press on the selected tab is reported as well.
  find('tab_bar_second')?.click();
  expect(onTabChange.mock.calls).toEqual([[1], [1]]);

  await view.render(draw(false));
  expect(find('page_1')).toBeNull();
  await view.render(draw(true));
  expect(getPages().map(page => page?.checkVisibility())).toEqual([false, true, false]);
});
