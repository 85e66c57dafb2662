/*
 * Checks in a real browser how the pointer, the arrows and Tab share one focus on the web
 * platform, and how dialogs, plain containers and hot keys behave there. Every test mounts its own
 * tree into the shared view, which is unmounted after the test. The helpers look elements up by
 * their test ID, so the IDs must be unique within a tree.
 */
import '@/testing/platforms/web';
import {StyleSheet} from 'react-native';
import {afterEach, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {NativeActions, nativeActionEmitter} from '@/foundation/nativeActions';
import {
  FocusLayer,
  FocusLayerManager,
  FocusLayerPriority,
  HotKeysContextProvider,
  Interactive,
  InteractiveContainer,
  useHotKey,
  type InteractiveProps,
} from '.';
import {getFocusedID, mount, press} from './testing/remoteControl';

const styles = StyleSheet.create({
  control: {width: 200, height: 60, margin: 20, backgroundColor: '#333'},
  dialog: {position: 'absolute', top: 0, left: 400},
  hovered: {opacity: 0.5},
});

const Control = ({id, ...props}: InteractiveProps & {id: string}) => (
  <Interactive testID={id} style={styles.control} {...props} />
);

let view: Awaited<ReturnType<typeof mount>>;
/**
 * The dialog starts at 400, while the page's controls are 200 wide with a margin of 20. They do
 * not overlap, so a page control that ignores a click does so because of its layer.
 */
const draw = (content: React.ReactNode, dialog?: React.ReactNode) => (
  <FocusLayerManager>
    <FocusLayer>{content}</FocusLayer>
    {dialog && (
      <FocusLayer priority={FocusLayerPriority.ModalRegular} style={styles.dialog}>
        {dialog}
      </FocusLayer>
    )}
  </FocusLayerManager>
);
const find = (id: string): HTMLElement => {
  const element = view.host.querySelector<HTMLElement>(`[data-testid="${id}"]`);
  if (!element) throw new Error(`There is no ${id}`);
  return element;
};

afterEach(() => view.unmount());

it('moves the focus under the pointer; arrows go on from there', async () => {
  const onFocus = vi.fn();
  const onPress = vi.fn();
  view = await mount(
    draw(
      <>
        <Control id="a" hasTVPreferredFocus />
        <Control id="b" {...{onFocus, onPress}} />
        <Control id="c" ignoreMouseEvents onPress={onPress} />
      </>,
    ),
  );
  // Here hasTVPreferredFocus alone does not bring the focus at mounting.
  expect(getFocusedID()).toBeUndefined();
  // The pointer may still rest where an earlier test left it; from the body, the next hover is a
  // real entry.
  await userEvent.hover(document.body);
  await userEvent.hover(find('b'));
  expect(getFocusedID()).toBe('b');
  expect(onFocus).toHaveBeenCalledExactlyOnceWith(expect.anything(), {preventScroll: true});
  await userEvent.click(find('b'));
  expect(onPress).toHaveBeenCalledTimes(1);
  await userEvent.hover(find('c'));
  // The third control takes no focus from the mouse, yet leaving the second one has taken it away
  // there.
  expect(getFocusedID()).toBeUndefined();
  press('ArrowDown');
  // The first arrow only brings the focus back to where it was last; the second one moves on.
  expect(getFocusedID()).toBe('b');
  press('ArrowDown');
  expect(getFocusedID()).toBe('c');
  await userEvent.click(find('c'));
  // The second and third controls share onPress, so a count still at 1 shows that the last click
  // pressed nothing.
  expect(onPress).toHaveBeenCalledTimes(1);
});

it('goes on by Tab after an arrow', async () => {
  view = await mount(
    draw(
      <>
        <Control id="a" />
        <Control id="b" />
      </>,
    ),
  );
  press('ArrowDown');
  press('ArrowUp');
  expect(getFocusedID()).toBe('a');
  await userEvent.keyboard('{Tab}');
  expect(getFocusedID()).toBe('b');
});

it('can show an element as focused just while the pointer is over it', async () => {
  const onFocusStateChanged = vi.fn();
  view = await mount(draw(<Control id="a" nativeFocusOnHover={false} {...{onFocusStateChanged}} />));
  for (const place of [document.body, find('a'), document.body, find('a')]) await userEvent.hover(place);
  // Two visits with one departure between them. The first hover over the body reports nothing, and
  // the test ends with the pointer still on the element.
  expect(onFocusStateChanged.mock.calls).toEqual([[true], [false], [true]]);
});

it('presses nothing under an open dialog', async () => {
  const onPress = vi.fn();
  const page = <Control id="a" onPress={onPress} />;
  view = await mount(draw(page, <Control id="yes" onPress={onPress} />));
  // With force the click is tried even if the browser driver finds the element out of reach.
  await userEvent.click(find('a'), {force: true});
  expect(onPress).not.toHaveBeenCalled();
  press('ArrowDown');
  expect(getFocusedID()).toBe('yes');
  await userEvent.click(find('yes'));
  expect(onPress).toHaveBeenCalledTimes(1);
  await view.render(draw(page));
  await userEvent.click(find('a'));
  // One press came from the dialog, the second from the page once the dialog had gone.
  expect(onPress).toHaveBeenCalledTimes(2);
});

it('shows a container that is no focus target as hovered and pressed', async () => {
  const onHoverStateChanged = vi.fn();
  const onPress = vi.fn();
  view = await mount(
    <InteractiveContainer testID="tile" style={styles.control} {...{onHoverStateChanged, onPress}} />,
  );
  await userEvent.hover(document.body);
  await userEvent.click(find('tile'));
  expect(getComputedStyle(find('tile')).cursor).toBe('pointer');
  await userEvent.hover(document.body);
  await vi.waitFor(() => expect(onHoverStateChanged.mock.calls).toEqual([[true], [false]]));
  // The handler gets no event as an argument.
  expect(onPress).toHaveBeenCalledExactlyOnceWith();
});

it('knows no hot keys', async () => {
  const open = vi.fn();
  const Tile = () => {
    useHotKey(NativeActions.Info, open);
    return null;
  };
  view = await mount(
    <HotKeysContextProvider hotKeys={[NativeActions.Info]}>
      <Tile />
    </HotKeysContextProvider>,
  );
  // The provider is there and lists this key, but off Android televisions it draws its children
  // without its context.
  nativeActionEmitter.pushNativeAction(NativeActions.Info);
  expect(open).not.toHaveBeenCalled();
});
