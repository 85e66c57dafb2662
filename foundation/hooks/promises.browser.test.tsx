/*
 * Checks the promise hooks in a rendered component, once for each entry of `modes` plus two tests
 * outside that table. Most tests take the functions a hook returns, start promises and settle them
 * by hand, then compare what came of each with `outcomeOf`. That helper turns "still unsettled"
 * into an ordinary value, so a promise that must stay silent after an unmount can be asserted like
 * one that settles. State is read from `hook.current` again after each change, since a value taken
 * out earlier belongs to an older render.
 */
import {act} from 'react';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {CancelResponse, createPromise} from '@/foundation/core/async';
import {
  useAsyncState,
  useAsyncUpdater,
  useAwaitableState,
  useAwaitFirstLayout,
  useAwaitLeadingPromise,
  useCancelable,
  useDisposableCallback,
  useDisposableState,
  usePendingItems,
  usePromiseDelegate,
  usePromisesDelegates,
  useSafeAwait,
  useUpdater,
  useWaitForStateChange,
} from '.';
import {modes, renderHook} from './testing/renderHook';

/**
 * A timer fires only after the promise callbacks already queued have run, so one flush lets a
 * chain of settled promises finish; `act` then applies the renders they caused.
 */
const flush = () => act(() => new Promise(resolve => setTimeout(resolve)));

/** What a promise has come to by now. */
const outcomeOf = async (promise: Promise<unknown>): Promise<unknown> => {
  // Stays in place if neither callback runs. A promise fulfilled without a value gives undefined,
  // whereas one rejected without a reason gives 'rejected', so the two can be told apart.
  let outcome: unknown = 'pending';
  promise.then(
    value => (outcome = value),
    failure => (outcome = failure ?? 'rejected'),
  );
  await flush();
  return outcome;
};

afterEach(() => void vi.useRealTimers());

describe.each(modes)('$mode', ({strict}) => {
  it('drops what arrives after unmount', async () => {
    const callback = vi.fn();
    const hook = renderHook(
      () => ({
        call: useDisposableCallback(callback),
        safeAwait: useSafeAwait(),
        state: useDisposableState(0),
      }),
      null,
      {strict},
    );
    const {call, safeAwait, state} = hook.current;
    call(1);
    expect(await outcomeOf(safeAwait(Promise.resolve('in time')))).toBe('in time');
    act(() => state[1](5));
    expect(hook.current.state[0]).toBe(5);
    // Both are handed over while mounted and settled only after the unmount, so success and
    // failure alike have to be dropped: the awaited promises neither fulfil nor reject.
    const [late, failed] = [createPromise<string>(), createPromise<string>()];
    const awaited = [safeAwait(late.promise), safeAwait(failed.promise)];
    hook.unmount();
    call(2);
    late.resolve('late');
    failed.reject(new TypeError('late'));
    for (const promise of awaited) expect(await outcomeOf(promise)).toBe('pending');
    expect(callback.mock.calls).toEqual([[1]]);
  });

  it('awaits the latest promise only', async () => {
    const hook = renderHook(() => useAwaitLeadingPromise(), null, {strict});
    const {awaitLeadingPromise, cancelLeadingPromise} = hook.current;
    const first = awaitLeadingPromise(Promise.resolve(1));
    // Replaces the first call before any promise callback has run, so the first ends with a
    // `CancelResponse` even though its own promise was already resolved with 1.
    const second = awaitLeadingPromise(Promise.resolve('two'));
    expect(await outcomeOf(first)).toBeInstanceOf(CancelResponse);
    expect(await outcomeOf(second)).toBe('two');
    // This promise never settles by itself, so only the cancelling can end the wait.
    const third = awaitLeadingPromise(new Promise(() => {}));
    cancelLeadingPromise();
    expect(await outcomeOf(third)).toBeInstanceOf(CancelResponse);
  });

  it('loads state from the latest promise', async () => {
    const hook = renderHook(() => useAsyncState(async () => 'first'), null, {strict});
    expect([hook.current.state, hook.current.loading]).toEqual([undefined, true]);
    await flush();
    expect([hook.current.state, hook.current.loading]).toEqual(['first', false]);

    const [older, newer] = [createPromise<string>(), createPromise<string>()];
    let replaced: Promise<void> | undefined;
    act(() => {
      // Kept in order to be awaited below: the promise of a replaced `setState` must still end, or
      // the test would hang there.
      replaced = hook.current.setState(older.promise);
      void hook.current.setState(newer.promise);
    });
    older.resolve('older');
    await flush();
    // The older result is ignored and loading stays true, because the newer promise is still out.
    expect([hook.current.state, hook.current.loading]).toEqual(['first', true]);
    newer.resolve('newer');
    await flush();
    await replaced;
    expect([hook.current.state, hook.current.loading]).toEqual(['newer', false]);

    let failing: Promise<void> = Promise.resolve();
    act(() => {
      failing = hook.current.setState(Promise.reject(new TypeError('no')));
    });
    expect(await outcomeOf(failing)).toBeInstanceOf(TypeError);
    // A failure reaches the caller through the returned promise, while the state keeps its last
    // good value and loading ends.
    expect([hook.current.state, hook.current.loading]).toEqual(['newer', false]);

    const dropped = createPromise<string>();
    act(() => void hook.current.setState(dropped.promise));
    // Without a promise the state is emptied at once and the one under way loses its claim, so
    // 'dropped' must not show up later.
    act(() => void hook.current.setState());
    dropped.resolve('dropped');
    await flush();
    expect([hook.current.state, hook.current.loading]).toEqual([undefined, false]);
  });

  it('updates state and keeps it through failures', async () => {
    const loader = vi.fn<() => Promise<string>>(async () => 'loaded');
    const onError = vi.fn();
    const hook = renderHook(() => useAsyncUpdater(loader, onError), null, {strict});
    await flush();
    expect([hook.current.state, hook.current.loading]).toEqual(['loaded', false]);
    loader.mockRejectedValueOnce(new TypeError('no'));
    // The callback is synchronous, so `act` renders the loading state before the rejection is
    // handled; the flush after it brings the failure.
    act(() => void hook.current.update());
    expect(hook.current.loading).toBe(true);
    await flush();
    expect([hook.current.state, hook.current.loading, onError.mock.calls.length]).toEqual([
      'loaded',
      false,
      1,
    ]);
    act(hook.current.clear);
    expect(hook.current.state).toBeUndefined();
  });

  it('waits for a later change to the value', async () => {
    const hook = renderHook((value: string) => useWaitForStateChange(value, 50), 'a', {strict});
    // With a timeout of 0 no timer is started, so `held` can wait without limit; the other two
    // take the default of 50 ms. No render ever shows 'c', so `missed` is the one that runs out.
    const [held, next, missed] = [hook.current('a', 0), hook.current('b'), hook.current('c')];
    hook.rerender('b');
    // The value was 'a' when `held` was asked for, and that does not count: it needs the change
    // away to 'b' and back.
    expect([await outcomeOf(next), await outcomeOf(held)]).toEqual([undefined, 'pending']);
    hook.rerender('a');
    expect(await outcomeOf(held)).toBeUndefined();
    await expect(missed).rejects.toBeUndefined();
    const atUnmount = hook.current('d');
    hook.unmount();
    // Outlasts the default 50 ms, so a timer left running by the unmount would have rejected the
    // promise by now.
    await new Promise(resolve => setTimeout(resolve, 60));
    expect(await outcomeOf(atUnmount)).toBe('pending');
  });

  it('settles a setter after the render that shows the value', async () => {
    const hook = renderHook(() => useAwaitableState('a'), null, {strict});
    const seen: string[] = [];
    act(() => void hook.current[1]('b').then(() => seen.push(hook.current[0])));
    await flush();
    expect(seen).toEqual(['b']);
    let again: Promise<void> = Promise.resolve();
    // Setting the value already shown brings no change for the waiter to see, and no timeout was
    // given, so this promise stays pending.
    act(() => {
      again = hook.current[1]('b');
    });
    expect(await outcomeOf(again)).toBe('pending');
  });

  it('delegates promises to events', async () => {
    const hook = renderHook(
      () => ({
        layout: useAwaitFirstLayout(),
        one: usePromiseDelegate<number>(),
        many: usePromisesDelegates<string, number>(),
        items: usePendingItems<string>(),
      }),
      null,
      {strict},
    );
    const {layout, one, many, items} = hook.current;
    const firstLayout = layout.awaitFirstLayout();
    expect(layout.awaitFirstLayout()).toBe(firstLayout);
    layout.onLayout();
    expect([await outcomeOf(firstLayout), await outcomeOf(layout.awaitFirstLayout())]).toEqual([
      undefined,
      undefined,
    ]);

    // Nobody has asked for a promise yet, so this 0 is lost: the promise made next gets the 1.
    one.resolvePromise(0);
    const promise = one.getPromise();
    expect([one.getPromise() === promise, one.isPromiseCreated()]).toEqual([true, true]);
    one.resolvePromise(1);
    // Once resolved, a promise is not handed out again; the next request starts a fresh one.
    const second = one.getPromise();
    expect([await outcomeOf(promise), await outcomeOf(second)]).toEqual([1, 'pending']);

    const [a, b] = [many.getPromise('a'), many.getPromise('b')];
    many.resolvePromise('a', 1);
    expect([await outcomeOf(a), many.hasPendingPromises()]).toEqual([1, true]);

    // Additions of the same item are counted: two added and one removed leaves one pending.
    items.addPendingItem('x');
    items.addPendingItem('x');
    items.removePendingItem('x');
    expect(items.hasPendingItems()).toBe(true);

    hook.unmount();
    // After the unmount resolving has no effect, so both open promises stay pending, and the items
    // still counted are forgotten.
    one.resolvePromise(2);
    many.resolvePromise('b', 2);
    expect([await outcomeOf(second), await outcomeOf(b), items.hasPendingItems()]).toEqual([
      'pending',
      'pending',
      false,
    ]);
  });
});

it('cancels all pending calls', async () => {
  const hook = renderHook(() => useCancelable(() => new Promise(() => {})), null);
  const calls = [hook.current(), hook.current()];
  hook.current.cancel();
  for (const call of calls) expect(await outcomeOf(call)).toBeInstanceOf(CancelResponse);
});

it('computes anew when told to and for a new function', () => {
  let source = 1;
  const double = () => source * 2;
  const hook = renderHook((compute: () => number) => useUpdater(compute), double);
  // The function itself stays the same, so the rerender keeps the 2 computed from the old source;
  // `update` computes 2 * 2 = 4, and a new function is computed without being told.
  source = 2;
  hook.rerender(double);
  expect(hook.current.state).toBe(2);
  act(hook.current.update);
  expect(hook.current.state).toBe(4);
  hook.rerender(() => 7);
  expect(hook.current.state).toBe(7);
});
