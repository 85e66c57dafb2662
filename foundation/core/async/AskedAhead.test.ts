/*
 * Keeps a question for Anna and takes it twice, on a fake clock, to check its age limit, its owner
 * and that it is handed out once.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {AskedAhead} from './AskedAhead';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  {whose: 'Anna', age: 30_000, taken: ['menu', undefined]},
  {whose: 'Ben', age: 0, taken: [undefined, undefined]},
  {whose: 'Anna', age: 600_000, taken: [undefined, undefined]},
])('what was asked ahead for Anna goes to $whose after $age ms: $taken', ({whose, age, taken}) => {
  const ahead = new AskedAhead<string>();
  ahead.keep('menu', 'Anna');
  vi.advanceTimersByTime(age);
  // Ben's vain attempt also empties the store, so Anna gets nothing after him.
  expect([ahead.take(whose), ahead.take('Anna')]).toEqual(taken);
});
