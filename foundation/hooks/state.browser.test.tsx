/*
 * Checks the state hooks through a rendered component, mostly in each of the `modes`. Setters run
 * inside `act`, so their renders are done before the next assertion reads `hook.current`. Several
 * tests deliberately repeat a call that should change nothing, and count the callbacks or renders
 * to show that it was ignored.
 */
import {act} from 'react';
import {flushSync} from 'react-dom';
import {describe, expect, it, vi} from 'vitest';
import {
  useAdaptedState,
  useItems,
  useNotifier,
  useObservableRef,
  useOneTimeToggle,
  usePreviousValue,
  useProperty,
  usePropertyObserver,
  usePropsDependentState,
  useShallowComparedState,
  useSynchronizedState,
  useToggle,
} from '.';
import {modes, renderHook} from './testing/renderHook';

describe.each(modes)('$mode', ({strict}) => {
  it('switches', () => {
    const hook = renderHook(() => ({toggle: useToggle(1), once: useOneTimeToggle()}), null, {strict});
    const [, {on, off, toggle}] = hook.current.toggle;
    const [, once] = hook.current.once;
    expect(hook.current.toggle[0]).toBe(true);
    act(off);
    // Switching off twice must leave it off, which a plain toggle would not.
    act(off);
    expect(hook.current.toggle[0]).toBe(false);
    act(toggle);
    act(on);
    expect(hook.current.toggle[0]).toBe(true);

    act(once.toggle);
    act(once.toggle);
    expect(hook.current.once[0]).toBe(true);
    // The first toggle gave true and the second was ignored. `clear` leaves the value alone and
    // only permits one more toggle, which turns true into false.
    act(() => {
      once.clear();
      once.toggle();
    });
    expect(hook.current.once[0]).toBe(false);
  });

  it('keeps own state until the prop changes', () => {
    const hook = renderHook((value: string) => usePropsDependentState(value), 'a', {strict});
    act(() => hook.current[1]('own'));
    hook.rerender('a');
    expect(hook.current[0]).toBe('own');
    hook.rerender('b');
    expect(hook.current[0]).toBe('b');
  });

  it('adapts own state to what it depends on, whatever has been set before', () => {
    const useOwn = (ground: string) =>
      useAdaptedState(ground, 'own', (value, lastGround) => `${value}, after ${lastGround}`);
    const hook = renderHook(useOwn, 'a', {strict});
    act(() => hook.current[1]('chosen'));
    // React keeps what changes nothing for the next change, which may be more urgent.
    for (let times = 0; times < 3; times++) act(() => hook.current[1]('chosen'));
    // `flushSync` makes this render urgent, so it may overtake updates React still holds; the
    // chosen value must survive that and be adapted exactly once.
    act(() => flushSync(() => hook.rerender('b')));
    expect(hook.current[0]).toBe('chosen, after a');
    act(() => hook.current[1](value => `${value}, then changed`));
    // The ground is 'b' already, so nothing is adapted again and no second "after" is appended.
    hook.rerender('b');
    expect(hook.current[0]).toBe('chosen, after a, then changed');
  });

  it('holds a function as a value', () => {
    const value = vi.fn();
    const hook = renderHook(() => usePropsDependentState(value), null, {strict});
    // React calls a function given as state, so the hook has to wrap it for the mock to arrive
    // uncalled.
    expect(hook.current[0]).toBe(value);
    expect(value).not.toHaveBeenCalled();
  });

  it('tells observers of a property about real changes, until unmount', () => {
    const [onChange, listener] = [vi.fn(), vi.fn()];
    const hook = renderHook(
      () => {
        const property = useProperty('a', onChange);
        usePropertyObserver(listener, property[2]);
        return property;
      },
      null,
      {strict},
    );
    const [get, set, {notify}] = hook.current;
    // Copies the render count, as the later comparison must show that setting a property renders
    // nothing.
    const {renders} = hook;
    set('b');
    set('b');
    expect([get(), hook.renders]).toEqual(['b', renders]);
    for (const heard of [onChange, listener]) expect(heard.mock.calls).toEqual([[{from: 'a', to: 'b'}]]);
    hook.unmount();
    // The notifier was taken out before the unmount and can still be called, but the listener
    // keeps its single call.
    notify({from: 'b', to: 'c'});
    expect(listener).toHaveBeenCalledTimes(1);
  });

  it('remembers the value before the latest change', () => {
    const hook = renderHook((value: number) => usePreviousValue(value), 1, {strict});
    hook.rerender(1);
    expect(hook.current()).toBeUndefined();
    hook.rerender(2);
    hook.rerender(2);
    expect(hook.current()).toBe(1);
  });

  it('reads a synchronized state before the render', () => {
    const hook = renderHook(() => useSynchronizedState(1), null, {strict});
    act(() => {
      const [{getStateSync}, set] = hook.current;
      set(value => value + 1);
      set(value => value * 10);
      // Both updates are already applied in order, (1 + 1) * 10 = 20, while the rendered state is
      // still 1.
      expect([getStateSync(), hook.current[0].state]).toEqual([20, 1]);
    });
    expect(hook.current[0].state).toBe(20);
  });

  it('holds every key once', () => {
    const onItemsUpdated = vi.fn();
    const hook = renderHook(
      () => useItems({keyExtractor: ({id}: {id: number}) => id, onItemsUpdated}),
      null,
      {strict},
    );
    act(() => {
      hook.current.add({id: 1});
      hook.current.add({id: 2});
      hook.current.add({id: 1});
      hook.current.remove({id: 3});
    });
    // Only the two successful additions are reported: the repeated key 1 and the removal of the
    // absent key 3 change nothing.
    expect([hook.current.items, onItemsUpdated.mock.calls.length]).toEqual([[{id: 1}, {id: 2}], 2]);
    act(() => hook.current.remove({id: 1}));
    expect(hook.current.items).toEqual([{id: 2}]);
    act(hook.current.clear);
    act(hook.current.clear);
    // Two additions, one removal and two clearings make 5, so clearing an empty list is reported
    // too.
    expect([hook.current.items, onItemsUpdated.mock.calls.length]).toEqual([[], 5]);
  });
});

it('ignores updates that compare equal', () => {
  const hook = renderHook(() => useShallowComparedState({a: 1}), null);
  const [state, setState] = hook.current;
  act(() => setState({a: 1}));
  // Yields a new object with the same content, so the old one must stay in place, as the identity
  // check shows.
  act(() => setState(({a}) => ({a})));
  expect(hook.current[0]).toBe(state);
  act(() => setState(({a}) => ({a: a + 1})));
  expect(hook.current[0]).toEqual({a: 2});
});

it('observes a holder and calls listeners in order, each once', () => {
  const onChange = vi.fn();
  const hook = renderHook(
    () => ({ref: useObservableRef<number>(1, onChange), notifier: useNotifier<number>()}),
    null,
  );
  const [holder, set] = hook.current.ref;
  // Equal to the initial value, so `onChange` hears only of the 2.
  set(1);
  set(2);
  expect([holder.current, onChange.mock.calls]).toEqual([2, [[2]]]);

  const calls: string[] = [];
  const first = (n: number) => calls.push(`first ${n}`);
  const {addListener, removeListener, notify} = hook.current.notifier;
  addListener(first);
  addListener(n => calls.push(`second ${n}`));
  // Adding a listener again neither doubles its calls nor moves it behind the second, and a single
  // removal is enough.
  addListener(first);
  notify(1);
  removeListener(first);
  notify(2);
  expect(calls).toEqual(['first 1', 'second 1', 'second 2']);
});
