/*
 * Pins down the action codes, the double delivery with its blocking, and the way of the Back key
 * through its handlers to the closing of the application. Tests that send actions build their own
 * emitter with a `listen` that does nothing, so they need no remote control and leave the shared
 * instance alone. The Back tests get their stack from `makeStack`, which also installs a fake `mw`
 * and mutes two console methods.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {installMw} from '@/testing/installMw';
import {Error, ErrorType} from '@/foundation/core/errors';
import {
  BackHandlersStack,
  KeyState,
  NativeActionEmitter,
  NativeActionEvent,
  NativeActions,
  nativeActionEmitter,
} from '.';

// Takes the console spies off again, so calls counted in one test do not reach the next.
afterEach(() => void vi.restoreAllMocks());

it('keeps the codes agreed with the host', () => {
  expect([
    NativeActions.Back,
    NativeActions[105],
    NativeActions.SkipForward,
    NativeActions.OpenInitialScreen,
  ]).toEqual([105, 'Back', 272, 310]);
  // The values of a numeric enum include its names as well, hence the type check. No code may lie
  // from 112 to 199.
  expect(
    Object.values(NativeActions).filter(code => typeof code === 'number' && code > 111 && code < 200),
  ).toEqual([]);
});

it('delivers an action under its code and under the common event, unless blocked', () => {
  const emitter = new NativeActionEmitter(() => () => {});
  const events: string[] = [];
  emitter.on(NativeActions.Left, ({keyState}) => events.push(`left ${keyState}`));
  emitter.on(NativeActionEvent, ({action}) => events.push(`any ${action}`));
  emitter.pushNativeAction(NativeActions.Left, KeyState.KeyDown);
  // Nobody listens to `Ok` by its own code, so it shows up only as 'any 104'.
  emitter.pushNativeAction(NativeActions.Ok);
  // What is pushed during the block is dropped, not kept for later: 104 appears just once in the
  // result.
  emitter.setNativeActionsBlocked(true);
  emitter.pushNativeAction(NativeActions.Ok);
  emitter.setNativeActionsBlocked(false);
  emitter.pushNativeAction(NativeActions.Up);
  expect(events).toEqual(['left keyDown', 'any 100', 'any 104', 'any 102']);
  expect(NativeActionEmitter.getInstance()).toBe(nativeActionEmitter);
});

describe('the Back key', () => {
  const makeStack = (exitConfirmationRequired = false, isLauncher = false) => {
    for (const method of ['info', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
    // Has to return a promise, because `closeApplication` chains a `catch` to it.
    const closeApp = vi.fn(async () => {});
    installMw({configuration: {isLauncher}, system: {closeApp}});
    const actions = new NativeActionEmitter(() => () => {});
    const stack = new BackHandlersStack(actions, exitConfirmationRequired);
    return {
      stack,
      closeApp,
      press: (keyState?: KeyState) => actions.pushNativeAction(NativeActions.Back, keyState),
    };
  };

  it('is offered to the newest handler first, on key-up only', () => {
    const {stack, closeApp, press} = makeStack();
    const calls: string[] = [];
    // `push` returns the new length, so this is true and takes the key, while `newer` compares
    // with `< 0`, gets false and passes it on. Both leave a trace in `calls`.
    const older = () => calls.push('older') > 0;
    const newer = () => calls.push('newer') < 0;
    const oldest = vi.fn();
    stack.addEventListener('hardwareBackPress', oldest);
    const subscription = stack.addEventListener('hardwareBackPress', older);
    stack.addEventListener('hardwareBackPress', newer);
    // Adding a handler that is already in the list changes nothing: `older` keeps its place below
    // `newer`.
    stack.addEventListener('hardwareBackPress', older);
    press(KeyState.KeyDown);
    press(KeyState.KeyLongPress);
    expect(calls).toEqual([]);
    press(KeyState.KeyUp);
    // A press without a key state counts as a complete one.
    press();
    expect(calls).toEqual(['newer', 'older', 'newer', 'older']);
    expect(oldest).not.toHaveBeenCalled();
    // One removal is enough although `older` was added twice. The next press then reaches
    // `oldest`, whose mock returns undefined, and so the application closes.
    subscription.remove();
    press();
    expect(oldest).toHaveBeenCalledTimes(1);
    expect(closeApp).toHaveBeenCalledTimes(1);

    // Added before `older` comes back, yet asked ahead of it. Once it is removed, `older` is the
    // newest and takes the key.
    const urgent = stack.addEventListener('hardwareBackPress', () => calls.push('urgent') > 0, true);
    stack.addEventListener('hardwareBackPress', older);
    press();
    urgent.remove();
    press();
    expect(calls.slice(-2)).toEqual(['urgent', 'older']);
  });

  it.each([
    {where: 'on a plain device', setup: [false, false] as const, closed: 1},
    {where: 'where leaving needs a confirmation', setup: [true, false] as const, closed: 0},
    {where: 'on the launcher', setup: [false, true] as const, closed: 0},
  ])('closes the application $where: $closed', ({setup, closed}) => {
    const {closeApp, press} = makeStack(...setup);
    press();
    expect(closeApp).toHaveBeenCalledTimes(closed);
  });

  it('is silent where the host cannot close the application', async () => {
    const {closeApp, press} = makeStack();
    closeApp.mockRejectedValueOnce(new Error(ErrorType.NotSupported));
    press();
    // The rejection is handled in a later microtask. Without this pause the check would run before
    // anything could have been logged, and would prove nothing.
    await new Promise(resolve => setImmediate(resolve));
    expect(console.error).not.toHaveBeenCalled();
    closeApp.mockRejectedValueOnce(new Error(ErrorType.UnknownError));
    press();
    // One call in total, so the unsupported case before it has added none.
    await vi.waitFor(() => expect(console.error).toHaveBeenCalledTimes(1));
  });
});
