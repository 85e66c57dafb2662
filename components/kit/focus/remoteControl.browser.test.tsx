/*
 * Tests the listeners, guards and small hooks of the focus kit with the platform set to an Android
 * television. Keys enter through the global emitter, and screens are objects whose focus a test
 * switches by hand. The hooks run inside the contexts that they read, and most tests compare a log
 * of what was heard or mounted, so order and repetition count as well. Text direction is global
 * state and is set back after every test.
 */
import '@/testing/platforms/stbbrowser';
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {act, type ReactNode} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {EventEmitter} from '@/foundation/events';
import {interactionScheduler} from '@/foundation/hooks/interactionScheduler';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {KeyState, nativeActionEmitter, NativeActions} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants';
import {directionManager} from '@/i18n/direction';
import {UserInactivityState} from '@/mw/inactivity/InactivityMonitor';
import {MWModulesEmitterEvent} from '@/mw/MWEvent';
import {STBMenuStateContext} from '@/components/kit/contexts';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {
  HotKeysContextProvider,
  NavigationFocusGuard,
  PreventDefaultWebScroll,
  useArrowsListener,
  useEffectOnceWhen,
  useEnlargement,
  useEnlargementChange,
  useHotKey,
  useIsStackFocused,
  useNativeActionListener,
  useNativeActionsListener,
  useUserInactive,
  withOnMountCallback,
} from '.';

// The other exports stay real. Without isATV, HotKeysContextProvider would not provide its context
// and the hot key test would hear nothing.
vi.mock(import('@/foundation/platform'), async original => ({
  ...(await original()),
  isATV: true,
  isBrowser: (name: string) => name === 'safari',
}));

/** A screen within a navigator, driven by hand. */
const makeScreen = (parent?: NavigationProp<ParamListBase>) => {
  const events = new EventEmitter();
  let isFocused = true;
  const navigation = fake<NavigationProp<ParamListBase>>({
    isFocused: () => isFocused,
    getParent: (() => parent) as NavigationProp<ParamListBase>['getParent'],
    // Returns the function that ends the subscription, as React Navigation does.
    addListener: (event: string, listener: (payload: never) => void) => {
      events.on(event, listener);
      return () => events.off(event, listener);
    },
  });
  const setFocused = (to: boolean) =>
    act(() => {
      // The flag changes before the event goes out, so a listener that asks isFocused gets the new
      // answer.
      isFocused = to;
      events.notify(to ? 'focus' : 'blur');
    });
  const wrap = (children: ReactNode) => <NavigationContext value={navigation}>{children}</NavigationContext>;
  return {navigation, setFocused, wrap};
};

/**
 * Sends the action once for each state given. An explicit undefined counts as one and sends a key
 * without a state; with no states, nothing is sent.
 */
const send = (action: NativeActions, ...keyStates: (KeyState | undefined)[]) => {
  for (const keyState of keyStates) nativeActionEmitter.pushNativeAction(action, keyState);
};
const {KeyDown, KeyUp} = KeyState;
const {Left, Right, Up} = Direction;

beforeEach(() => void vi.spyOn(console, 'info').mockReturnValue());
afterEach(() => act(() => directionManager.setRtl(false)));

describe('arrows are heard', () => {
  type Options = Parameters<typeof useArrowsListener>[2];
  const cases: {
    name: string;
    /**
     * Directions are matched against the key as sent, and mirroring comes after. So in a
     * right-to-left layout a filter of Left lets the Left key through, and the listener hears
     * Right.
     */
    directions?: Direction[];
    options?: Options;
    rtl?: boolean;
    heard: unknown[];
  }[] = [
    {name: 'on their release', heard: [Left, Up]},
    {name: 'of the given directions', directions: [Left], heard: [Left]},
    {name: 'mirrored', directions: [Left], rtl: true, heard: [Right]},
    {name: 'as they are', options: {ignoreRtl: true}, rtl: true, heard: [Left, Up]},
    {name: 'when pressed', options: {keyState: KeyDown}, heard: [Left, Left, Up]},
    {name: 'while active', options: {active: false}, heard: []},
  ];
  it.each(cases)('$name', ({directions, options, rtl = false, heard}) => {
    act(() => directionManager.setRtl(rtl));
    const log: unknown[] = [];
    const hook = renderHook(() => useArrowsListener(to => log.push(to), directions, options), null);
    // Two presses and one release, like a key that is held. A listener for releases hears one
    // Left, a listener for presses two.
    send(NativeActions.Left, KeyDown, KeyDown, KeyUp);
    // A key without a state is heard by both kinds of listener.
    send(NativeActions.Up, undefined);
    // Not an arrow, so it must appear in none of the results.
    send(NativeActions.Ok, KeyUp);
    hook.unmount();
    expect(log).toEqual(heard);
  });

  it('while the screen is in front and the menu has no focus', () => {
    const {wrap, setFocused} = makeScreen();
    const hear = vi.fn();
    const useKeys = () => {
      useArrowsListener(hear);
      useNativeActionListener(NativeActions.EndPlayback, () => hear('end'));
      useNativeActionsListener([NativeActions.Num0, NativeActions.Stop], hear);
    };
    const sendAll = () => {
      // Each round starts with an empty record, so the results below stand for one round each.
      hear.mockClear();
      for (const action of [NativeActions.Left, NativeActions.EndPlayback, NativeActions.Num0])
        send(action, KeyDown, KeyUp);
      return hear.mock.calls.flat();
    };
    let hasFocus = false;
    // The wrapper reads hasFocus while it renders, so a new value counts only after the rerender
    // below.
    const hook = renderHook(useKeys, null, {
      wrap: children => wrap(<STBMenuStateContext value={{hasFocus}}>{children}</STBMenuStateContext>),
    });
    expect(sendAll()).toEqual([Left, 'end', 0]);
    setFocused(false);
    // A blurred screen silences all three listeners.
    expect(sendAll()).toEqual([]);
    setFocused(true);
    hasFocus = true;
    hook.rerender(null);
    // The menu's focus silences the arrows alone; the other keys still arrive.
    expect(sendAll()).toEqual(['end', 0]);
    hook.unmount();
  });
});

it('hands the hot keys of a screen to the element that asks for them', () => {
  const open = vi.fn();
  // Created outside the hook, because the provider's value and the registration depend on the
  // identity of this array.
  const hotKeys = [NativeActions.Info];
  const hook = renderHook(
    (active: boolean | undefined) => {
      // While active is undefined, the state of the screen decides.
      useHotKey(NativeActions.Info, () => open('info'), active);
      // This key is not in the screen's list, so its handler is never registered.
      useHotKey(NativeActions.Stop, () => open('stop'));
    },
    undefined,
    {wrap: children => <HotKeysContextProvider hotKeys={hotKeys}>{children}</HotKeysContextProvider>},
  );
  const sendAll = () => {
    send(NativeActions.Info, KeyDown, KeyUp);
    send(NativeActions.Stop, KeyUp);
    return open.mock.calls.flat();
  };
  expect(sendAll()).toEqual(['info']);
  hook.rerender(false);
  // The calls are not cleared between the rounds: a single entry shows that the inactive hook
  // added none.
  expect(sendAll()).toEqual(['info']);
  hook.unmount();
});

describe('a guard', () => {
  it('draws its children only while their screen, or their stack, is in front', () => {
    const tab = makeScreen();
    const screen = makeScreen(tab.navigation);
    const inFront = {screen: false, stack: false};
    // Its entry is true exactly while it is mounted, which makes visible what the guard draws.
    const Probe = ({name}: {name: keyof typeof inFront}) => {
      useEffectOnceWhen(() => {
        inFront[name] = true;
        return () => {
          inFront[name] = false;
        };
      }, true);
      return null;
    };
    const hook = renderHook(() => useIsStackFocused(), null, {
      wrap: children =>
        screen.wrap(
          <>
            {children}
            <NavigationFocusGuard>
              <Probe name="screen" />
            </NavigationFocusGuard>
            <NavigationFocusGuard stackBased>
              <Probe name="stack" />
            </NavigationFocusGuard>
          </>,
        ),
    });
    const read = () => [inFront.screen, inFront.stack, hook.current];
    expect(read()).toEqual([true, true, true]);
    screen.setFocused(false);
    // The screen has lost the focus but its parent has not, so the stack still counts as in front.
    expect(read()).toEqual([false, true, true]);
    tab.setFocused(false);
    // Now the parent is blurred too, and the stack goes with it.
    expect(read()).toEqual([false, false, false]);
    screen.setFocused(true);
    tab.setFocused(true);
    expect(read()).toEqual([true, true, true]);
    hook.unmount();
  });

  it('can keep them until the way out has ended', async () => {
    const {wrap, setFocused} = makeScreen();
    const log: string[] = [];
    const Probe = ({name}: {name: string}) => {
      useEffectOnceWhen(() => {
        log.push(name);
        return () => void log.push(`no ${name}`);
      }, true);
      return null;
    };
    const hook = renderHook(() => null, null, {
      wrap: () =>
        wrap(
          <NavigationFocusGuard lazyBlur renderFallback={() => <Probe key="fallback" name="fallback" />}>
            <Probe key="content" name="content" />
          </NavigationFocusGuard>,
        ),
    });
    // Resolves when the scheduler runs its deferred work, which is the moment that a lazy blur
    // waits for.
    const endInteractions = () =>
      act(() => new Promise<void>(resolve => interactionScheduler.runAfter(resolve)));
    setFocused(false);
    setFocused(true);
    await endInteractions();
    // A blur that is taken back before the interactions end must not remount the content, so there
    // is still one entry.
    expect(log).toEqual(['content']);
    setFocused(false);
    // Right after the blur the content is still mounted; it goes once the interactions have ended.
    expect(log).toEqual(['content']);
    await endInteractions();
    expect(log).toEqual(['content', 'no content']);
    setFocused(true);
    expect(log.at(-1)).toBe('content');
    hook.unmount();
  });

  it('keeps the wheel from scrolling the page until the last one has gone', () => {
    // dispatchEvent returns false when a listener has prevented the default, which works only for
    // a cancelable event. The negation thus reads as blocked.
    const isBlocked = () => !document.body.dispatchEvent(new WheelEvent('wheel', {cancelable: true}));
    // Kept to show that the page's own handler comes back in the end.
    const own = window.onwheel;
    const first = renderHook(() => null, null, {wrap: () => <PreventDefaultWebScroll />});
    const second = renderHook(() => null, null, {wrap: () => <PreventDefaultWebScroll />});
    expect([isBlocked(), window.onwheel === own]).toEqual([true, false]);
    first.unmount();
    // The second element still needs the block, so the first one to go must not restore the
    // handler.
    expect([isBlocked(), window.onwheel === own]).toEqual([true, false]);
    second.unmount();
    expect([isBlocked(), window.onwheel === own]).toEqual([false, true]);
  });
});

it('knows when the viewer has gone, also after a logout has replaced the monitor', () => {
  // Shared by both installations, so a subscription made under the first still hears of the
  // second.
  const modulesEmitter = new EventEmitter();
  // An emitter that also carries its present state, since the hook reads the state at the start
  // and hears the changes by event.
  const makeMonitor = (userInactivityState: UserInactivityState) =>
    Object.assign(new EventEmitter<Record<UserInactivityState, void>>(), {userInactivityState});
  const install = (state: UserInactivityState) => {
    const inactivityMonitor = makeMonitor(state);
    installMw({inactivityMonitor, modulesEmitter});
    return inactivityMonitor;
  };
  const first = install(UserInactivityState.Active);
  const hook = renderHook(useUserInactive, undefined);
  const after = (monitor: typeof first, state: UserInactivityState) => {
    act(() => monitor.notify(state, undefined));
    return hook.current;
  };
  // A mere suspicion does not count as absence.
  expect(after(first, UserInactivityState.SuspectedInactive)).toBe(false);
  expect(after(first, UserInactivityState.Inactive)).toBe(true);
  const second = install(UserInactivityState.Active);
  // This event makes the hook turn to the new monitor. It reads that monitor's state afresh, so
  // the earlier true gives way to false.
  act(() => modulesEmitter.notify(MWModulesEmitterEvent.Reinitialized));
  expect(hook.current).toBe(false);
  expect(after(second, UserInactivityState.Inactive)).toBe(true);
  expect(after(second, UserInactivityState.Active)).toBe(false);
});

it('runs an effect once, the first time that its condition holds', () => {
  const log: string[] = [];
  const hook = renderHook(
    (condition: boolean) =>
      useEffectOnceWhen(() => {
        log.push('run');
        return () => void log.push('clean up');
      }, condition),
    false,
  );
  // The first true runs the effect and the second changes nothing. The false cleans up, and the
  // last true finds the effect already done.
  for (const condition of [true, true, false, true]) hook.rerender(condition);
  hook.unmount();
  expect(log).toEqual(['run', 'clean up']);
});

it('tells once that a component has been mounted', () => {
  const onMount = vi.fn();
  const Named = ({text}: {text: string}) => text;
  const Mountable = withOnMountCallback(Named);
  const hook = renderHook(() => null, null, {wrap: () => <Mountable text="a" onMount={onMount} />});
  hook.rerender(null);
  // The rerender adds no second call. Named has no displayName, so the wrapper takes the
  // function's name.
  expect([onMount.mock.calls.length, Mountable.displayName]).toEqual([1, 'Named']);
});

it('enlarges the tile on which the focus rests', () => {
  // Must come before the hook renders, so that its delay runs on the fake clock.
  vi.useFakeTimers();
  const log: unknown[] = [];
  const hook = renderHook((shouldEnlarge: boolean) => {
    const list = useEnlargementChange();
    const value = useEnlargement({
      shouldEnlarge,
      onEnlargeStateChange: enlarged => log.push(enlarged),
      // The tile plays the one at index 3 in the list; index 2 is its neighbour.
      onEnlargementChange: changed => list.onEnlargementChange(3, changed),
    });
    return {value, inFront: [2, 3].map(index => list.getEnlargedComponentStyle(index).zIndex)};
  }, false);
  hook.rerender(true);
  // One millisecond short of the default delay of 200.
  act(() => void vi.advanceTimersByTime(199));
  hook.rerender(false);
  act(() => void vi.advanceTimersByTime(500));
  // One false comes from the first render and one from the loss of focus. A true would mean that
  // the cleared timer had fired after all.
  expect([log, hook.current.inFront]).toEqual([
    [false, false],
    [0, 0],
  ]);
  hook.rerender(true);
  act(() => void vi.advanceTimersByTime(200));
  // After the full 200 ms the tile reports true, and only index 3 is drawn in front.
  expect([log.at(-1), hook.current.inFront]).toEqual([true, [0, 1]]);
  vi.useRealTimers();
});
