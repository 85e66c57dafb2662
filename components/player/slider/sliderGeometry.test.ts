/*
 * Checks the arithmetic of the slider: the segments in their order of drawing, the limits of the
 * knob and the growth of the steps.
 */
import {expect, it} from 'vitest';
import {createSliderScale, getSliderSegments, getStepMultiplier} from './sliderGeometry';

it('draws what cannot be reached around the value, and the marks on top', () => {
  const range = {
    value: 50,
    min: 0,
    max: 100,
    selectableMin: 20,
    selectableMax: 80,
    marks: [{start: 5, end: 5}],
  };
  expect(getSliderSegments(range).map(({type, start, end}) => `${type} ${start}-${end}`)).toEqual([
    'belowSelectableMin 0-20',
    'belowValue 20-50',
    'aboveValue 50-80',
    'aboveSelectableMax 80-100',
    'mark 5-5',
  ]);
});

// On this line one unit is 10 wide, so the limit 20 lies at 200, and NaN falls back to it. Limits
// beyond the range are cut to the ends, 0 and 1000.
it.each([
  [{selectableMax: 0}, 300, 0],
  [{selectableMin: 20}, NaN, 200],
  [{selectableMin: -50, selectableMax: 500}, 1200, 1000],
])('keeps the knob within %o', (bounds, x, expected) => {
  expect(createSliderScale({value: 0, min: 0, max: 100, ...bounds}, 1000).clamp(x)).toBe(expected);
});

it('speeds a held arrow up between the first and the third second', () => {
  // Halfway up, at 2000 ms, the result is 1 + 7 * 1000 / 2000 = 4.5.
  expect([0, 1000, 2000, 3000, 9000].map(getStepMultiplier)).toEqual([1, 1, 4.5, 8, 8]);
});
