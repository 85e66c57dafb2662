/*
 * Exercises the store, the effects and the field diff with their real code. The first test follows
 * actions through a small reducer and records the states heard, the next two run effects directly
 * against a spy, and the last compares plain records.
 */
import {expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {AsyncReducer} from './AsyncReducer';
import {Effect} from './Effect';
import {missingField, objectDiff} from './objectDiff';
import {Store} from './Store';

it('tells of a change before its effects run, and ends each nested action before the next', () => {
  // The action 'start' leads to 'a' and 'b', and 'a' leads to 'a2'. As 'a' leaves the state alone
  // it is not heard, and 'a2' runs inside it, ahead of 'b'.
  const next: Record<string, string[]> = {start: ['a', 'b'], a: ['a2']};
  const reducer = new AsyncReducer<string, string, void>((state, action) => ({
    state: action === 'a' ? state : action,
    effects: next[action]?.map(each => Effect.action(each)),
  }));
  const store = new Store('', reducer, undefined);
  const heard: string[] = [];
  store.on('stateChange', state => heard.push(state));
  store.dispatch('start');
  expect(heard).toEqual(['start', 'a2', 'b']);
});

it('joins two requests once, whichever ends first and however', async () => {
  const [slow, quick] = [createPromise<number>(), createPromise<number>()];
  const callback = vi.fn();
  const both = Effect.zip(Effect.promise(slow.promise, 'slow'), Effect.promise(quick.promise, 'quick'));
  both.run(callback);
  // The second request ends first, and by failing. The pair still follows the order of the
  // arguments, with the failure as a value in it.
  quick.reject('refused');
  slow.resolve(1);
  await vi.waitFor(() =>
    expect(callback.mock.calls).toEqual([
      [
        [
          {ok: true, value: 1},
          {ok: false, error: 'refused'},
        ],
      ],
    ]),
  );
  expect(String(both)).toBe('slow, quick');
});

it('maps nothing to nothing, but chains on from it', () => {
  const nothing = Effect.action<string | undefined>(undefined);
  const callback = vi.fn();
  nothing.map(() => 'mapped').run(callback);
  // Unlike `map`, `flatMap` calls its function even when the value is undefined.
  nothing.flatMap(() => Effect.action('chained')).run(callback);
  expect(callback.mock.calls).toEqual([[undefined], ['chained']]);
});

it('names the fields that differ', () => {
  expect(objectDiff({a: 1}, {a: 1, b: 2})).toEqual({b: {'-': missingField, '+': 2}});
  expect(objectDiff({a: 1}, undefined)).toEqual({});
});
