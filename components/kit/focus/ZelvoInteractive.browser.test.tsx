/*
 * Drives `Interactive` in a browser with remote keys and the mouse, and checks its callbacks, its
 * ref handle and which test ID has the focus. `draw` puts content into a single layer, `show`
 * mounts it into the shared `view`, and `walk` presses keys and returns the ID focused afterwards.
 * `find` reads from that same `view`, so a test has to await `show` first. Later states are drawn
 * with `view.render` on the mounted tree, and `afterEach` unmounts it.
 */
import '@/testing/platforms/stbbrowser';
import {createRef} from 'react';
import {StyleSheet, TextInput, View} from 'react-native';
import {afterEach, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {KeyState, nativeActionEmitter, NativeActions} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants';
import {
  FocusLayer,
  FocusLayerManager,
  Interactive,
  TAFocusReporter,
  type InteractiveHandle,
  type InteractiveProps,
} from '.';
import {getFocusedID, mount, press} from './testing/remoteControl';

// Both flags steer `handlePress`: `isATV` makes a key press push the Ok action, and `isVidaa`
// makes it drop mouse clicks. The rest of the module stays real.
vi.mock(import('@/foundation/platform'), async original => ({
  ...(await original()),
  isATV: true,
  isVidaa: true,
}));

// The last test reads the direction arrow and the global `focusedTestID`, so both features have to
// be on. The spreads keep the other flags as they are.
vi.mock(import('@/foundation/environment'), async original => {
  const environment = await original();
  return {
    ...environment,
    debugFeatures: {...environment.debugFeatures, focusManager: true},
    testAutomationFeatures: {...environment.testAutomationFeatures, enableFocusReporter: true},
  };
});

const styles = StyleSheet.create({control: {width: 60, height: 30}, focused: {opacity: 0.5}});

const Control = ({id, ...props}: InteractiveProps & {id: string | undefined}) => (
  <Interactive testID={id} style={styles.control} {...props} />
);

let view: Awaited<ReturnType<typeof mount>>;
const draw = (content: React.ReactNode) => (
  <FocusLayerManager>
    <FocusLayer>{content}</FocusLayer>
  </FocusLayerManager>
);
/**
 * `walk('Down Ok')` presses ArrowDown and then Enter; the answer is the focus after the last key.
 */
const walk = (keys: string) => {
  for (const key of keys.split(' ')) press(key === 'Ok' ? 'Enter' : `Arrow${key}`);
  return getFocusedID();
};
const find = (id: string) => view.host.querySelector<HTMLElement>(`[data-testid="${id}"]`);

afterEach(() => view.unmount());

it('tells its focus and its presses in order, and OK also to those who listen for the key', async () => {
  const log: string[] = [];
  const events = (name: string): Partial<InteractiveProps> => ({
    onFocus: (event, options) => log.push(`${name} focus ${event?.type} ${options}`),
    onBlur: () => log.push(`${name} blur`),
    onFocusStateChanged: focused => log.push(`${name} ${focused}`),
    onPress: (...args: unknown[]) => log.push(`${name} press ${args.length}`),
    onNativePress: event => log.push(`${name} native press ${Boolean(event)}`),
  });
  // `handlePress` pushes its Ok without a source event, and the test on `sourceEvent` keeps
  // actions that carry one out of the log.
  nativeActionEmitter.on(NativeActions.Ok, ({keyState, sourceEvent}) => {
    if (keyState === KeyState.KeyUp && !sourceEvent) log.push('ok');
  });
  await show(
    <>
      <Control id="a" {...events('a')} styleFocused={styles.focused} />
      <Control id="b" {...events('b')} />
    </>,
  );
  // Empties the log while returning it, so each expectation sees just what happened since the one
  // before.
  const take = () => log.splice(0);
  expect(take()).toEqual(['a focus focus undefined', 'a true']);
  expect(getComputedStyle(find('a') as HTMLElement).opacity).toBe('0.5');
  walk('Down');
  expect(take()).toEqual(['a blur', 'a false', 'b focus focus undefined', 'b true']);
  walk('Ok');
  // Ok is pushed before the callbacks run. `onPress` gets no arguments, while `onNativePress` gets
  // the event.
  expect(take()).toEqual(['ok', 'b press 0', 'b native press true']);
  // A click of the mouse counts for nothing on this television.
  await userEvent.click(find('b') as HTMLElement);
  expect(take()).toEqual([]);
});

/**
 * The test above may use this constant because its body runs after the whole module has been
 * evaluated.
 */
const show = async (content: React.ReactNode) => {
  view = await mount(draw(content));
};

it('is out of reach while disabled, but keeps the focus that it has', async () => {
  const onPress = vi.fn();
  const onFocusStateChanged = vi.fn();
  const handle = createRef<InteractiveHandle | null>();
  const page = (disabled: boolean) => (
    <>
      <Control id="a" {...{onPress, onFocusStateChanged, disabled}} ref={handle} debugName="A" />
      <Control id="mouse" mouseOnly />
      <Control id="b" />
    </>
  );
  await show(page(false));
  expect([handle.current?.debugName, handle.current?.nativeElement]).toEqual(['A', find('a')]);
  // Disabling the focused element leaves its touchable in place, so it still has the focus, but
  // `handlePress` returns before `onPress`.
  await view.render(draw(page(true)));
  expect(walk('Ok')).toBe('a');
  expect(onPress).not.toHaveBeenCalled();
  expect(walk('Down')).toBe('b');
  // Once the focus has left, the next render swaps in the plain view, which clears the ref and
  // can't be reached by key. That takes a render, hence the wait.
  await vi.waitFor(() => expect([handle.current, find('a')?.tabIndex]).toEqual([null, -1]));
  expect(onFocusStateChanged).toHaveBeenLastCalledWith(false);
  expect(walk('Up')).toBe('b');
  await view.render(draw(page(false)));
  expect(await handle.current?.forceFocus()).toEqual({success: true});
  expect(walk('Ok')).toBe('a');
  expect(onPress).toHaveBeenCalledTimes(1);
});

it('lets arrows out of a frozen element over its exit edges only', async () => {
  await show(
    <>
      <Control id="above" />
      <Control id="frozen" hasTVPreferredFocus freezeFocus exitEdges={[Direction.Down]} />
      <Control id="below" />
    </>,
  );
  // The array is evaluated from left to right: Up is refused first, and Down then leaves from the
  // same element.
  expect([walk('Up'), walk('Down')]).toEqual(['frozen', 'below']);
});

it('leaves left and right to a text that is being edited', async () => {
  await show(
    <View style={{flexDirection: 'row'}}>
      <Control id="field">
        <TextInput testID="text" defaultValue="abc" />
      </Control>
      <Control id="next" />
    </View>,
  );
  // With the focus in the text itself, Right belongs to the cursor; with the focus on the control
  // around it, the same key moves on.
  find('text')?.focus();
  expect(walk('Right')).toBe('text');
  find('field')?.focus();
  expect(walk('Right')).toBe('next');
});

it('claims the first focus until the viewer has moved on', async () => {
  const onPress = vi.fn();
  const page = (...late: string[]) => (
    <>
      <Control id="a" />
      <Control id="b" hasTVPreferredFocus />
      <Control id="c" onPress={onPress} />
      {late.map(id => (
        <Control key={id} id={id} hasTVPreferredFocus />
      ))}
    </>
  );
  await show(page());
  expect(getFocusedID()).toBe('b');
  walk('Down');
  // `late` asks for the first focus too, but the step down to `c` has already settled where the
  // viewer is.
  await view.render(draw(page('late')));
  expect(getFocusedID()).toBe('c');

  // `>` holds the key down. A control that mounts in the middle of a press must not take the
  // focus, or the release would land on another element than `c`.
  await userEvent.keyboard('{Enter>}');
  await view.render(draw(page('late', 'later')));
  expect(getFocusedID()).toBe('c');
  await userEvent.keyboard('{/Enter}');
  expect(onPress).toHaveBeenCalledOnce();
  // Here the new claim succeeds: a completed press, unlike a mere move, lets the content that
  // follows it ask for the focus.
  await view.render(draw(page('late', 'later', 'asked')));
  expect(getFocusedID()).toBe('asked');
});

it('tells those who debug where the focus goes, and test automation where it is', async () => {
  TAFocusReporter.register();
  const tile = createRef<InteractiveHandle | null>();
  await show(
    <>
      <Control id="a" ref={tile} />
      <Control id="b" />
    </>,
  );
  walk('Down');
  await vi.waitFor(() => expect([find('b')?.textContent, focusedTestID]).toEqual(['↓', 'b']));
  // Reports `a` by its ref although the focus was moved to `b`: the reporter's value can be set
  // without moving the focus.
  TAFocusReporter.reportFocusByRef(tile);
  expect(focusedTestID).toBe('a');
  await vi.waitFor(() => expect(find('b')?.textContent).toBe(''));
});
