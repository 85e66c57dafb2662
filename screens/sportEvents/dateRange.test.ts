/*
 * Checks the default range across a leap day and the way one end pushes the other.
 */
import {expect, it} from 'vitest';
import {defaultSportEventDateFilter, withEnd, withStart} from './dateRange';

it('ends on 1 March a year after a leap day', () => {
  expect(defaultSportEventDateFilter(new Date(2028, 1, 29, 15))).toEqual({
    start: new Date(2028, 1, 29),
    end: new Date(2029, 2, 1, 15),
  });
});

it('pushes the other end along', () => {
  const [early, middle, late] = [new Date(1), new Date(2), new Date(3)];
  expect(withStart({end: middle}, late)).toEqual({start: late, end: late});
  expect(withEnd({start: middle}, early)).toEqual({start: early, end: early});
  // An unset end stays unset; `toEqual` ignores the undefined `end` in the answer.
  expect(withStart({}, late)).toEqual({start: late});
});
