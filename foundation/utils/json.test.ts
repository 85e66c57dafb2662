/*
 * Pins down what the JSON readers make of good, odd and unusable values.
 */
import {expect, it} from 'vitest';
import {toDate, toInteger, toList} from './json';

// A time without a zone counts as UTC, an offset is subtracted, and 31 February gives nothing
// instead of rolling over into March.
it.each([
  ['2026-07-09T11:00:00Z', Date.UTC(2026, 6, 9, 11)],
  ['2026-07-31T23:59:59.5Z', Date.UTC(2026, 6, 31, 23, 59, 59, 500)],
  ['2026-07-09T11:00', Date.UTC(2026, 6, 9, 11)],
  ['2026-07-09T11:00:00+02:00', Date.UTC(2026, 6, 9, 9)],
  ['2026-02-31T00:00:00Z', undefined],
  ['2026-13-01T00:00:00Z', undefined],
  ['soon', undefined],
  ['', undefined],
  [5, undefined],
])('the date %s', (text, time) => {
  expect(toDate(text)?.getTime()).toBe(time);
  // This read finds the time already remembered. Setting the returned Date to 0 must not change
  // later reads, so a repeated text needs a new Date from the stored number.
  const again = toDate(text);
  expect(again?.getTime()).toBe(time);
  again?.setTime(0);
  expect(toDate(text)?.getTime()).toBe(time);
});

it('a single entry counts as a list of one', () => {
  expect([toList({a: 1}), toList([1]), toList(null), toList('')]).toEqual([[{a: 1}], [1], [], []]);
});

it.each([
  [12.7, 12],
  ['12 of 20', 12],
  ['x', Number.NaN],
  [null, Number.NaN],
])('%j begins with the whole number %d', (value, integer) => expect(toInteger(value)).toBe(integer));
