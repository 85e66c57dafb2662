/*
 * Tests the input hooks from both ends: actions are pushed straight into `nativeActionEmitter`, or
 * real keyboard events are dispatched on the page and must come out as actions. The emitter and
 * the window outlive a single test, so hooks that listen there are unmounted once their events are
 * checked. The last tests cover focus state, test ids and keyboard height, which depend on props
 * or on system notifications.
 */
import {act} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {EventEmitter} from '@/foundation/events';
import {KeyState, nativeActionEmitter, NativeActions} from '@/foundation/nativeActions';
import {NativeNotificationEvent} from '@/mw/system/System';
import {installMw} from '@/testing/installMw';
import {
  useBackPressCapture,
  useButtonTestID,
  useKeyboardHeight,
  useNativeActionHandler,
  useStaticallyFocused,
} from '.';
import {renderHook} from './testing/renderHook';

describe('keys', () => {
  it('captures the Back key on its way up, while active', () => {
    const callback = vi.fn(() => true);
    const hook = renderHook((active: boolean) => useBackPressCapture(callback, active), true);
    nativeActionEmitter.pushNativeAction(NativeActions.Back, KeyState.KeyDown);
    expect(callback).not.toHaveBeenCalled();
    // The release and the event without a phase each count as one full press, while the key-down
    // before them was ignored; hence two calls.
    nativeActionEmitter.pushNativeAction(NativeActions.Back, KeyState.KeyUp);
    nativeActionEmitter.pushNativeAction(NativeActions.Back);
    expect(callback).toHaveBeenCalledTimes(2);
    // This capture answers true, so the press that the inactive one must not hear still finds a
    // taker.
    const below = renderHook(() => useBackPressCapture(() => true), null);
    hook.rerender(false);
    nativeActionEmitter.pushNativeAction(NativeActions.Back);
    expect(callback).toHaveBeenCalledTimes(2);
    below.unmount();
  });

  // The same three events are sent for each row: down, up and one without a phase. Asking for
  // `KeyUp` drops the down event but keeps the one without a phase; only the forced variant drops
  // that too.
  it.each([
    {options: {}, heard: [KeyState.KeyDown, KeyState.KeyUp, undefined]},
    {options: {requestedKeyState: KeyState.KeyUp}, heard: [KeyState.KeyUp, undefined]},
    {options: {requestedKeyState: KeyState.KeyUp, forceRequestedKeyState: true}, heard: [KeyState.KeyUp]},
    {options: {active: false}, heard: []},
  ])('hears $heard for $options', ({options, heard}) => {
    const states: (KeyState | undefined)[] = [];
    const hook = renderHook(
      () =>
        useNativeActionHandler({
          actionType: NativeActions.Ok,
          handler: ({keyState}) => states.push(keyState),
          ...options,
        }),
      null,
    );
    for (const state of [KeyState.KeyDown, KeyState.KeyUp, undefined]) {
      nativeActionEmitter.pushNativeAction(NativeActions.Ok, state);
    }
    hook.unmount();
    expect(states).toEqual(heard);
  });

  it('turns the keys of the page into actions, but not what is typed', () => {
    const events: unknown[] = [];
    const hook = renderHook(
      () =>
        useNativeActionHandler({
          actionType: 'NativeActionEvent',
          handler: ({action, keyState}) => events.push([NativeActions[action], keyState]),
        }),
      null,
    );
    const input = document.body.appendChild(document.createElement('input'));
    // `dispatchEvent` returns false when a listener has prevented the default, which is how the
    // test sees whether the page keeps its own reaction to a key.
    const press = (target: EventTarget, init: KeyboardEventInit, type = 'keydown') =>
      target.dispatchEvent(new KeyboardEvent(type, {bubbles: true, cancelable: true, ...init}));
    expect(press(window, {key: 'ArrowLeft'})).toBe(false);
    press(window, {key: 'ArrowLeft'}, 'keyup');
    // A key held with Ctrl is left to the browser and must add no entry to the list.
    press(window, {key: 'r', ctrlKey: true});
    // The key name tells nothing here, so the action has to be found by the key code.
    press(window, {key: 'Unidentified', keyCode: 461});
    press(input, {key: '5'});
    press(input, {key: 'Backspace'});
    // An arrow pressed in a text field is reported as an action, yet its default is not prevented,
    // so the caret can still move.
    expect(press(input, {key: 'ArrowRight'})).toBe(true);
    hook.unmount();
    input.remove();
    expect(events).toEqual([
      ['Left', 'keyDown'],
      ['Left', 'keyUp'],
      ['Back', 'keyDown'],
      ['Right', 'keyDown'],
    ]);
  });
});

it('follows own focus unless told', () => {
  const hook = renderHook(
    ([focusable, given]: [boolean, boolean?]) => useStaticallyFocused(focusable, given),
    [true],
  );
  act(() => hook.current.onFocusStateChanged(true));
  expect(hook.current).toMatchObject({focusable: true, focused: true});
  hook.rerender([false]);
  expect(hook.current).toMatchObject({focusable: false, focused: false});
  // A given `false` overrules the hook's own state and makes the element not focusable either,
  // although `focusable` is true.
  hook.rerender([true, false]);
  expect(hook.current).toMatchObject({focusable: false, focused: false});
});

it('names buttons for tests', () => {
  // The text goes before the icon, letters become small and the two spaces give one underscore. A
  // test id of one's own is taken unchanged.
  const cases: [Parameters<typeof useButtonTestID>[0], string][] = [
    [{text: 'Watch  Now', icon: {type: 'play'}}, 'button_watch_now'],
    [{icon: {type: 'Play'}}, 'button_play'],
    [{}, 'button'],
    [{text: 'a', testID: 'own'}, 'own'],
  ];
  for (const [props, testID] of cases)
    expect(renderHook(() => useButtonTestID(props), null).current).toBe(testID);
});

it('knows the height of the keyboard', () => {
  const system = new EventEmitter();
  installMw({system});
  const hook = renderHook(() => useKeyboardHeight(), null);
  act(() => system.notify(NativeNotificationEvent.virtualKeyboardShown, {width: 5, height: 300}));
  expect(hook.current).toBe(300);
  // A notification without a size counts as height 0 rather than keeping the former 300.
  act(() => system.notify(NativeNotificationEvent.virtualKeyboardShown));
  expect(hook.current).toBe(0);
  // The height goes back to 300 first, so that the hidden event has something to reset.
  act(() => system.notify(NativeNotificationEvent.virtualKeyboardShown, {width: 5, height: 300}));
  act(() => system.notify(NativeNotificationEvent.virtualKeyboardHidden));
  expect(hook.current).toBe(0);
});
