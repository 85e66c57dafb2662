import '@/testing/platforms/stbbrowser';
import {expect, it, vi} from 'vitest';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {ListViewSection} from '.';

it('a menu is entered on its selected row', async () => {
  const onPress = vi.fn();
  const items = ['My Profile', 'Parental Control', 'Devices'].map((label, index) => ({
    id: label,
    label,
    selected: index === 1,
    onPress: () => onPress(label),
  }));
  const view = await mount(
    <FocusLayerManager>
      <FocusLayer enterStrategy="byPriority">
        <ListViewSection title="Settings" items={items} itemContainerStyle={{paddingTop: 30}} />
      </FocusLayer>
    </FocusLayerManager>,
  );
  expect(view.host.textContent).toContain('SETTINGS');
  const [first, second] = [...view.host.querySelectorAll('[data-testid^=list_item]')].map(row =>
    row.getBoundingClientRect(),
  );
  expect((second?.top ?? 0) - (first?.bottom ?? 0)).toBe(30);
  expect(getFocusedID()).toBe('list_item_parental_control');
  press('ArrowDown');
  press('Enter');
  expect(onPress.mock.calls).toEqual([['Devices']]);
  await view.unmount();
});
