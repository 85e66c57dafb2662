/*
 * Fixes the contracts of the small hooks on which the others are built: stable identities, the
 * moment at which effects and clean-ups run, and which version of a callback is called. The first
 * group runs in each render mode, because strict mode mounts effects twice and would reveal a hook
 * that counts mounts wrongly. Most tests change one input per rerender and compare a log or the
 * mock's calls.
 */
import {act} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {EventEmitter} from '@/foundation/events';
import {
  useChangeEffect,
  useComparedMemo,
  useEffectOnce,
  useEventListener,
  useForceUpdate,
  useFunction,
  useIntId,
  useLateBinding,
  useLazyEffect,
  useLazyRef,
  useMounted,
  useUnmountEffect,
  useWhyDidYouUpdate,
} from '.';
import {modes, renderHook} from './testing/renderHook';
import {useKeyRecycler} from './useKeyRecycler';

describe.each(modes)('$mode', ({strict}) => {
  it('keeps a function the same and calls the latest callback', () => {
    const hook = renderHook((n: number) => useFunction((m: number) => n + m), 1, {strict});
    const first = hook.current;
    hook.rerender(10);
    expect(hook.current).toBe(first);
    // The function from the first render sees n = 10, so 10 + 1 gives 11; a closure over the first
    // render would give 2.
    expect(first(1)).toBe(11);
  });

  it('runs the latest step when an input changes, and its clean-up', () => {
    const log: string[] = [];
    const hook = renderHook(
      ({input, name}: {input: number; name: string}) =>
        useLazyEffect(() => {
          log.push(`run ${name}`);
          return () => void log.push(`clean ${name}`);
        }, [input]),
      {input: 1, name: 'a'},
      {strict},
    );
    // Strict mode has run and cleaned the effect once more during mounting; the log starts afresh
    // so that both modes compare alike.
    log.length = 0;
    hook.rerender({input: 1, name: 'b'});
    expect(log).toEqual([]);
    hook.rerender({input: 2, name: 'c'});
    hook.unmount();
    // The name alone does not trigger a run, so 'b' is missing. The clean-up belongs to the run
    // that made it and logs 'a', not the name of the latest render.
    expect(log).toEqual(['clean a', 'run c', 'clean c']);
  });

  it('runs a change step on changes only and never cleans up', () => {
    const cleanUp = vi.fn();
    // The step returns a function, as an effect would, to show that the hook does not take it for
    // a clean-up.
    const step = vi.fn((_input: number) => cleanUp);
    const hook = renderHook((input: number) => useChangeEffect(() => step(input), [input]), 1, {strict});
    hook.rerender(1);
    // Neither the mount, doubled in strict mode, nor an equal input counts as a change.
    expect(step).not.toHaveBeenCalled();
    hook.rerender(2);
    hook.rerender(3);
    hook.unmount();
    expect(step.mock.calls).toEqual([[2], [3]]);
    expect(cleanUp).not.toHaveBeenCalled();
  });

  it('calls the latest callback at unmount and tells whether the component exists', () => {
    const left = vi.fn();
    const once = vi.fn();
    const hook = renderHook(
      (name: string) => {
        useEffectOnce(() => once(name));
        useUnmountEffect(() => left(name));
        return useMounted();
      },
      'a',
      {strict},
    );
    const mounted = hook.current;
    expect(mounted.current).toBe(true);
    // The trial unmount of strict mode may already have called these, so the count starts here.
    left.mockClear();
    once.mockClear();
    hook.rerender('b');
    expect(left).not.toHaveBeenCalled();
    hook.unmount();
    // The callback of the last render is called, though the effect was set up with 'a'.
    expect(left.mock.calls).toEqual([['b']]);
    expect(once).not.toHaveBeenCalled();
    expect(mounted.current).toBe(false);
  });

  it('hears events while active, with the latest handler', () => {
    const [first, second] = [new EventEmitter(), new EventEmitter()];
    const heard: string[] = [];
    type Props = {name: string; emitter: EventEmitter | null; active?: boolean};
    const hook = renderHook(
      ({name, emitter, active}: Props) =>
        useEventListener('e', (payload: number) => heard.push(`${name}${payload}`), emitter, active),
      {name: 'a', emitter: null} as Props,
      {strict},
    );
    // Both emitters get each payload, so a subscription left behind on the former one would show
    // up as a double entry.
    const send = (payload: number) => [first, second].forEach(emitter => emitter.notify('e', payload));
    send(1);
    hook.rerender({name: 'b', emitter: first});
    hook.rerender({name: 'c', emitter: first});
    first.notify('e', 2);
    hook.rerender({name: 'd', emitter: second});
    send(3);
    hook.rerender({name: 'e', emitter: second, active: false});
    send(4);
    hook.rerender({name: 'f', emitter: second, active: true});
    send(5);
    hook.unmount();
    send(6);
    // 1 finds no emitter, 4 comes while inactive and 6 after unmount. 'b' is missing because 'c'
    // replaced the handler before the first event.
    expect(heard).toEqual(['c2', 'd3', 'f5']);
  });

  it('fills a holder once, also with nothing', () => {
    // The mock returns undefined, so the hook cannot take an undefined value to mean that the
    // holder is still unfilled.
    const factory = vi.fn();
    const hook = renderHook(() => useLazyRef(factory), null, {strict});
    hook.rerender(null);
    expect(factory).toHaveBeenCalledTimes(1);
  });
});

it('counts ids up and wraps around at 32 bits', () => {
  const hook = renderHook(() => useIntId(2 ** 31 - 1), null);
  act(() => hook.current.increment());
  // One above the greatest signed 32-bit number comes out as the smallest, so ids stay integers of
  // that size.
  expect(hook.current.id).toBe(-(2 ** 31));
});

it('binds a function after it was handed out', () => {
  const hook = renderHook(() => useLateBinding<[number], number>(), null);
  const [call, bind] = hook.current;
  expect(() => call(1)).toThrow('Reference to late binded function is missing!');
  bind(n => n + 1);
  bind(n => n * 10);
  // The second binding replaces the first: 2 * 10 gives 20, where the first would give 3.
  expect(call(2)).toBe(20);
});

it('keeps an equal result and renders when forced to', () => {
  const hook = renderHook(
    (n: number) => ({memo: useComparedMemo(() => ({odd: n % 2 === 1}), [n]), ...useForceUpdate()}),
    1,
  );
  const {memo, forceUpdateState, forceUpdate} = hook.current;
  // The input changes from 1 to 3, but both are odd, so the equal result keeps its old object and
  // dependants see no change.
  hook.rerender(3);
  expect(hook.current.memo).toBe(memo);
  hook.rerender(4);
  expect(hook.current.memo).toEqual({odd: false});
  const renders = hook.renders;
  act(forceUpdate);
  expect(hook.renders).toBe(renders + 1);
  // The value differs after each forced update, so it can serve as an input that makes a memo
  // compute again.
  expect(hook.current.forceUpdateState).not.toBe(forceUpdateState);
});

it('gives the keys of ids that left to those that came', () => {
  const hook = renderHook((ids: string[]) => useKeyRecycler(ids), ['a', 'b', 'c']);
  // Reads `hook.current` when called, so the same helper shows the keys after each rerender.
  const keysOf = (...ids: string[]) => ids.map(id => hook.current.get(id));
  const [a, b, c] = keysOf('a', 'b', 'c');
  hook.rerender(['c', 'd', 'e', 'f']);
  const [d, e, f] = keysOf('d', 'e', 'f');
  expect(keysOf('c', 'a')).toEqual([c, undefined]);
  // The keys of a and b are handed on in order to d and e; f finds none left and needs a new one.
  expect([d, e]).toEqual([a, b]);
  expect(new Set([c, d, e, f]).size).toBe(4);
  hook.rerender(['f']);
  // The newcomer stands first in the list, yet f must keep its key, so keys follow ids and not
  // positions.
  hook.rerender(['g', 'f']);
  expect(keysOf('f')).toEqual([f]);
  expect(keysOf('g')).not.toEqual([f]);
});

it('logs which props changed', () => {
  const info = vi.spyOn(console, 'info').mockReturnValue();
  const hook = renderHook((props: Record<string, unknown>) => useWhyDidYouUpdate('Tile', props), {
    a: 1,
    b: 1,
  });
  // A new props object with equal values is no change; the values are compared one by one.
  hook.rerender({a: 1, b: 1});
  expect(info).not.toHaveBeenCalled();
  hook.rerender({a: 1, c: 2});
  // A prop that went away and one that appeared are both reported, with undefined on the side
  // where it is absent.
  expect(info.mock.lastCall).toEqual([
    '[[why-did-you-update]]',
    'Tile',
    {b: {from: 1, to: undefined}, c: {from: undefined, to: 2}},
  ]);
  info.mockRestore();
});
