import {expect, it} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {StreamClock} from './StreamClock';

const range = {start: 100, end: 500};

it.each([
  ['by the date of a live stream', ContentType.LIVE, 1_000_000, 1_000_100],
  ['by a live stream that ends now when it has no date', ContentType.NPLTV, undefined, 1_999_600],
  ['from the beginning of a growing programme', ContentType.TSTV, 1_000_000, 0],
])('counts %s', (_, contentType, startDate, begin) => {
  const clock = new StreamClock(contentType, {range, startDate}, 2_000_000);
  expect(clock.report(300, range)).toEqual({
    position: begin + 200,
    beginPosition: begin,
    endPosition: begin + 400,
  });
  expect(clock.toMediaTime(begin + 200, range)).toBe(300);
  // The window went on and left the playhead behind.
  expect(clock.report(300, {start: 350, end: 750})).toEqual({
    position: begin + 250,
    beginPosition: begin + 250,
    endPosition: begin + 650,
  });
});

it('seeks inside the boundaries and the stream', () => {
  const clock = new StreamClock(ContentType.VOD, {range: {start: 0, end: 60}, startDate: undefined});
  const target = (position: number) => clock.toMediaTime(position, {start: 0, end: 60});
  expect([-5, 30, 99].map(target)).toEqual([0, 30, 60]);
  clock.setBoundaries(10, 40);
  expect([-5, 30, 99].map(target)).toEqual([10, 30, 40]);
  clock.setBoundaries(10, 0);
  expect(target(99)).toBe(60);
});
