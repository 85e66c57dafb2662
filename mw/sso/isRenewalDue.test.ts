import {expect, it} from 'vitest';
import {isRenewalDue} from './isRenewalDue';

const minute = 60_000;

it.each([
  ['an hour', 60, 57, false],
  ['an hour', 60, 59, true],
  ['a minute', 1, 0.4, false],
  ['a minute', 1, 0.6, true],
])('a token that lives for %s (%d) is renewed after %d minutes: %s', (_name, life, age, isDue) => {
  expect(isRenewalDue(0, life * minute, age * minute)).toBe(isDue);
});
