/*
 * Checks the thresholds of the pan and the zap at and just beside their limits, and that the first
 * decision of a touch outlasts its later moves.
 */
import {expect, it} from 'vitest';
import {getPanState, getZapSwipe, type PanState} from './zapGesture';

// Moves are cumulative distances from the start of the touch, not steps.
it.each([
  [[{dx: 0, dy: 14}], 'undetermined'],
  [[{dx: 60, dy: -15}], 'active'],
  [
    [
      {dx: 61, dy: 0},
      {dx: 10, dy: 80},
    ],
    'failed',
  ],
  [
    [
      {dx: 0, dy: 20},
      {dx: 200, dy: 80},
    ],
    'active',
  ],
])('the moves %j leave the pan %s', (moves, state) => {
  expect(moves.reduce<PanState>(getPanState, 'undetermined')).toBe(state);
});

it('names a swipe after the finger, once that has reached the boundary', () => {
  expect([-80, -50, -49, 40, 50].map(getZapSwipe)).toEqual(['up', 'up', undefined, undefined, 'down']);
});
