/*
 * Checks the choice of a range around two that touch at 20.
 */
import {expect, it} from 'vitest';
import {Cta, CtaRange} from '@/foundation/domain/cta';
import {findCtaRange} from './findCtaRange';

const first = new CtaRange(new Cta('first'), 10, 20);
const second = new CtaRange(new Cta('second'), 20, 30);

// At 25 the shown first range outlasts its own end. The twin is another object with the same
// times, yet counts as dismissed.
it.each([
  [9, undefined, undefined, undefined],
  [20, undefined, undefined, second],
  [25, first, undefined, first],
  [15, second, undefined, first],
  [30, first, undefined, undefined],
  [15, undefined, new CtaRange(new Cta('twin'), 10, 20), undefined],
])('at %i', (position, shown, dismissed, expected) => {
  expect(findCtaRange([first, second], position, {shown, dismissed})).toBe(expected);
});
