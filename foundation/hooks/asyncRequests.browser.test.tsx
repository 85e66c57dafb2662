/*
 * Browser tests of two hooks that run promises for a component: one asks again when its inputs
 * change, the other runs an action on demand. Promises settled by hand fix the order in which
 * answers arrive, and each settling happens inside `act`, so that the resulting state is rendered
 * before it is checked.
 */
import {expect, it, vi} from 'vitest';
import {act} from 'react';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from './testing/renderHook';
import {useAsyncCallback} from './useAsyncCallback';
import {useAsyncRequest} from './useAsyncRequest';

it('keeps the data during a newer request, drops an overtaken answer, and the data at a failure', async () => {
  const answers = [createPromise<string>(), createPromise<string>(), createPromise<string>()] as const;
  const hook = renderHook((id: 0 | 1 | 2) => useAsyncRequest(() => answers[id].promise, [id]), 0);
  await act(async () => answers[0].resolve('first'));
  hook.rerender(1);
  hook.rerender(2);
  // Id 2 has replaced id 1 by now, so this answer must change nothing: still loading, still
  // 'first'.
  await act(async () => answers[1].resolve('overtaken'));
  expect(hook.current).toEqual({isLoading: true, data: 'first'});
  await act(async () => answers[2].reject('refused'));
  expect(hook.current).toEqual({isLoading: false, error: 'refused'});
});

it('runs what follows an action only after a success on a screen that is still there', async () => {
  const hook = renderHook(() => useAsyncCallback((answer: Promise<string>) => answer), undefined);
  const followUp = vi.fn();
  // `followUp` is both handlers, so a rejection that reached the caller would be recorded too.
  // `void` keeps `act` from waiting for a promise that may never settle.
  const run = (answer: Promise<string>) =>
    act(async () => void hook.current.callback(answer).then(followUp, followUp));
  await run(Promise.reject(new TypeError('refused')));
  expect(hook.current).toMatchObject({isLoading: false, isSuccess: false, error: {message: 'refused'}});
  await run(Promise.resolve('done'));
  expect(hook.current).toMatchObject({isSuccess: true, error: undefined});
  const late = createPromise<string>();
  await run(late.promise);
  hook.unmount();
  await act(async () => late.resolve('late'));
  expect(followUp.mock.calls).toEqual([['done']]);
});
