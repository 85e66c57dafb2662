/*
 * Checks the gesture calculations with plain numbers, without rendering anything. Each gesture
 * starts from one that stands still, so a row names only the fields that matter and the rest are
 * 0. The first tests cover recognising a swipe and measuring from the edges, the later ones how a
 * track follows and lets go.
 */
import {describe, expect, it} from 'vitest';
import {Axis, Direction} from '@/foundation/ui/constants';
import {getDistanceFromEdges, inInsets, isSwipe} from './gestures';
import {getDrag, getRelease} from './swipeMotion';

const {Up, Down, Left, Right} = Direction;
const still = {dx: 0, dy: 0, vx: 0, vy: 0, moveX: 0, moveY: 0};

// Both limits are exclusive: a distance of exactly 100 or a speed of exactly 0.3 is not enough. In
// the last row the movement is vertical, so nothing counts along X.
it.each([
  [{dy: 101, vy: 0.31}, Axis.Y, true],
  [{dy: -101, vy: -0.31}, Axis.Y, true],
  [{dy: 100, vy: 1}, Axis.Y, false],
  [{dy: 200, vy: 0.3}, Axis.Y, false],
  [{dy: 200, vy: 1}, Axis.X, false],
])('%o along %s is a swipe: %s', (gesture, axis, expected) => {
  expect(isSwipe({...still, ...gesture}, axis)).toBe(expected);
});

it('measures from where the finger touched first', () => {
  // The touch began at x = 60 - 40 = 20 and y = 300 + 100 = 400, which leaves 380 to the right and
  // 400 to the bottom.
  const gesture = {...still, moveX: 60, moveY: 300, dx: 40, dy: -100};
  const distances = getDistanceFromEdges(gesture, {width: 400, height: 800});
  expect(distances).toEqual({left: 20, right: 380, top: 400, bottom: 400});
  // An inset equal to the distance still passes: 20 against 20 does, 21 doesn't.
  expect([{left: 20, top: 400}, {left: 21}, {}].map(insets => inInsets(distances, insets))).toEqual([
    true,
    false,
    true,
  ]);
});

describe('a track', () => {
  // An open panel follows only the closing direction and a closed one only the opening direction.
  // In the last row the sideways 31 exceeds the vertical 30, so the panel stays put.
  it.each([
    {origin: Up, closed: false, dy: 30, drag: 30},
    {origin: Up, closed: false, dy: -30, drag: 0},
    {origin: Up, closed: true, dy: -30, drag: -30},
    {origin: Up, closed: true, dy: 30, drag: 0},
    {origin: Down, closed: false, dy: -30, drag: -30},
    {origin: Left, closed: false, dx: 30, drag: 30},
    {origin: Right, closed: false, dx: 30, drag: 0},
    {origin: Up, closed: false, dy: 30, dx: 31, drag: 0},
  ])('follows the finger away from where it stands: $origin $closed $dx $dy', ({drag, ...row}) => {
    expect(getDrag(row.origin, row.closed, {...still, ...row})).toBe(drag);
  });

  // Here a distance of exactly 100 does close. A shorter way of 40 closes by speed 0.31, unless
  // the speed across, 0.4, is greater. A movement mainly across the axis, 80 against 60, ends as a
  // tap.
  it.each([
    {origin: Up, dy: 99, release: 'open'},
    {origin: Up, dy: 100, release: 'close'},
    {origin: Up, dy: -200, release: 'open'},
    {origin: Up, dy: 40, vy: 0.31, release: 'close'},
    {origin: Up, dy: 40, vy: 0.31, vx: 0.4, release: 'open'},
    {origin: Right, dx: -100, release: 'close'},
    {origin: Right, dx: -40, vx: -0.31, release: 'close'},
    {origin: Up, dy: 0.5, release: 'tap'},
    {origin: Up, dy: 60, dx: 80, release: 'tap'},
  ])('let go at $dx $dy with $vx $vy from $origin: $release', ({origin, release, ...gesture}) => {
    expect(getRelease(origin, 100, {...still, ...gesture})).toBe(release);
  });
});
