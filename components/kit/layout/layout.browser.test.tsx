import '@/testing/platforms/stbbrowser';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {SideMenuState} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {Modal} from '@/components/kit/popups';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {directionManager} from '@/i18n/direction';
import {ResourceSavingScene, WithSideMenu} from '.';

const styles = StyleSheet.create({
  page: {width: 1920, height: 1000, overflow: 'hidden'},
  button: {width: 300, height: 60, backgroundColor: '#246'},
});
const {Collapsed, Expanded} = SideMenuState;
const Button = ({id, ...props}: {id: string; onPress?: () => void; hasTVPreferredFocus?: boolean}) => (
  <Interactive testID={id} style={styles.button} {...props} />
);

let view: Awaited<ReturnType<typeof mount>>;
afterEach(async () => {
  vi.useRealTimers();
  await view.unmount();
  directionManager.setRtl(false);
});

const find = (id: string) => view.host.querySelector(`[data-testid="${id}"]`);
/** From where a line of text starts. */
const startOf = (id: string): number => {
  const {left = NaN, right = NaN} = find(id)?.getBoundingClientRect() ?? {};
  return directionManager.isRtl ? 1920 - right : left;
};

describe.each([
  {dir: 'ltr', toMenu: 'ArrowLeft', toContent: 'ArrowRight'},
  {dir: 'rtl', toMenu: 'ArrowRight', toContent: 'ArrowLeft'},
])('the side menu, $dir', ({dir, toMenu, toContent}) => {
  it('makes room while the content has the focus, also from a dialog over it', async () => {
    directionManager.setRtl(dir === 'rtl');
    const states: SideMenuState[] = [];
    const Page = () => {
      const [isOpen, setOpen] = useState(false);
      return (
        <View {...{dir}} style={styles.page}>
          <Button id="above" />
          <WithSideMenu
            title="Library"
            items={['Recorded', 'Planned'].map(label => ({id: label, label}))}
            onMenuStateChange={state => states.push(state)}
          >
            <Button id="content" hasTVPreferredFocus onPress={() => setOpen(true)} />
          </WithSideMenu>
          <Modal visible={isOpen} onClose={() => setOpen(false)}>
            <Button id="dialog" />
          </Modal>
        </View>
      );
    };
    view = await mount(
      <DialogPage>
        <Page />
      </DialogPage>,
    );
    const see = (id: string, state: SideMenuState) =>
      vi.waitFor(() => {
        for (const animation of document.getAnimations()) animation.finish();
        expect([getFocusedID(), states.at(-1)]).toEqual([id, state]);
        expect(startOf('content')).toBe(state === Expanded ? 496 : 56);
        expect(startOf('list_item_recorded') >= 0).toBe(state === Expanded);
      });
    await see('content', Collapsed);
    press(toMenu);
    await see('list_item_recorded', Expanded);
    press('ArrowDown');
    press(toContent);
    await see('content', Collapsed);
    press(toMenu);
    await see('list_item_planned', Expanded);
    press(toContent);
    await see('content', Collapsed);

    vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']});
    press('Enter');
    await vi.advanceTimersByTimeAsync(2000);
    expect([getFocusedID(), states.at(-1)]).toEqual(['dialog', Collapsed]);
    press('Escape');
    await vi.advanceTimersByTimeAsync(2000);
    expect([getFocusedID(), states.at(-1)]).toEqual(['content', Collapsed]);
    press('ArrowUp');
    await vi.advanceTimersByTimeAsync(900);
    expect([getFocusedID(), states.at(-1)]).toEqual(['above', Collapsed]);
    await vi.advanceTimersByTimeAsync(200);
    expect(states.at(-1)).toBe(Expanded);
  });
});

it('a hidden scene keeps its state, but neither focus nor room', async () => {
  const Counter = () => {
    const [count, setCount] = useState(0);
    return <Button id={`pressed ${count}`} onPress={() => setCount(count + 1)} />;
  };
  const page = (isVisible: boolean) => (
    <DialogPage>
      <View style={styles.page}>
        <Button id="below" />
        <ResourceSavingScene isVisible={isVisible}>
          <View style={{height: 200}} />
          <Counter />
        </ResourceSavingScene>
      </View>
    </DialogPage>
  );
  view = await mount(page(true));
  press('ArrowDown');
  press('Enter');
  await vi.waitFor(() => expect(getFocusedID()).toBe('pressed 1'));
  await view.render(page(false));
  expect([getFocusedID(), find('pressed 1')?.getClientRects().length]).toEqual(['below', 0]);
  press('ArrowDown');
  expect(getFocusedID()).toBe('below');
  await view.render(page(true));
  press('ArrowDown');
  expect(getFocusedID()).toBe('pressed 1');
});
