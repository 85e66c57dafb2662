/*
 * Measures on a fake clock how long inTime waits for something that never answers. The record of
 * who is silent lives in the module, so the steps of the test depend on their order.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {doNothing} from '../functions';
import {inTime} from './inTime';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Tenths of a second that somebody waits who asks so often, one after another. */
async function wait(times: number): Promise<number> {
  const began = Date.now();
  let end = began;
  const asking = (async () => {
    for (let time = 0; time < times; time++) await inTime('place', new Promise(doNothing)).catch(doNothing);
    end = Date.now();
  })();
  // Also puts enough time between two rounds for the next to count as a new start.
  await vi.advanceTimersByTimeAsync(10_000);
  await asking;
  return Math.floor((end - began) / 100);
}

it('waits for who is silent once in a start, then shortly, and in the next shortly, until he answers', async () => {
  // 2000 ms for the first, 500 for the second, and nothing for the third, which finds the shared
  // 500 used up: 2500 in all.
  expect(await wait(3)).toBe(25);
  expect(await wait(1)).toBe(5);
  // An answer clears the record, so the full 2000 ms apply again.
  await inTime('place', Promise.resolve());
  expect(await wait(1)).toBe(20);
});
