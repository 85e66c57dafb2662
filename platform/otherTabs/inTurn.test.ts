/*
 * Checks the order of tasks that inTurn promises, and its way out when a lock is never granted.
 */
import {expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {inTurn} from './inTurn';

it('lets one task of a name run at a time, also after one that failed', async () => {
  const begun: string[] = [];
  // Holds the first task open, so that the second has every chance to begin too early.
  const gate = createVoidPromise();
  const failing = inTurn('a', async () => {
    begun.push('first');
    await gate.promise;
    throw new TypeError('failed');
  });
  const next = inTurn('a', async () => begun.push('second'));
  await inTurn('b', async () => begun.push('other'));
  expect(begun).toEqual(['first', 'other']);
  gate.resolve();
  await expect(failing).rejects.toThrow('failed');
  await next;
  expect(begun).toEqual(['first', 'other', 'second']);
});

it('goes on without the other tabs where one of them does not let go', async () => {
  vi.useFakeTimers();
  // A lock that another tab holds for ever: the task is not called, and only the abort ends the
  // request.
  const request = (_name: string, {signal}: {signal: AbortSignal}) =>
    new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));
  // Without localStorage getLocks would answer undefined, and the held lock would not be asked
  // for.
  vi.stubGlobal('localStorage', {});
  vi.stubGlobal('navigator', {locks: {request}});
  const task = vi.fn(async () => 'done');
  const turn = inTurn('held', task, {patience: 20_000});
  // Patience ends at 20 seconds: 19 are too few, 21 are enough.
  await vi.advanceTimersByTimeAsync(19_000);
  expect(task).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  expect(await turn).toBe('done');
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
