import {afterEach, describe, expect, it, vi} from 'vitest';
import {createTimebarScale, tileWidth} from '@/components/zapper/bottomOverlay/timebarScale';
import {Direction} from '@/foundation/ui/constants';
import {getEpgBoundaries, getEpgDates} from '../../shared/epgDates';
import {createEvent, hour, minute} from '../../testing/guide';
import {findEvent, getCells} from '../guideCells';
import {isInWindow, moveByArrow, moveToDay, type Cursor} from './cursor';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const windowSize = {width: 1600, height: 560};
const cursorAt = (time: number): Cursor => ({
  row: 0,
  time,
  windowStart: time,
  scrollY: 0,
  direction: Direction.Right,
});

it('steps through a gap in half hours that end where programmes begin', () => {
  const noon = new Date(2026, 4, 20, 12).getTime();
  const events = [createEvent(noon, noon + 20 * minute), createEvent(noon + 70 * minute, noon + 9 * hour)];
  const limits = {rowCount: 1, windowSize, earliest: noon, latest: noon + 9 * hour};
  let cursor = cursorAt(noon);
  const walk = (direction: Direction, steps: number) =>
    Array.from({length: steps}, () => {
      cursor = moveByArrow(cursor, direction, events, limits);
      return [cursor.time, cursor.windowStart].map(time => (time - noon) / minute);
    });
  expect(walk(Direction.Right, 6)).toEqual([
    [20, 0],
    [30, 0],
    [60, 0],
    [70, 0],
    [540, 540],
    [540, 540],
  ]);
  expect(walk(Direction.Left, 6)).toEqual([
    [70, 60],
    [60, 60],
    [30, 30],
    [20, 0],
    [0, 0],
    [0, 0],
  ]);
});

it.each([1000, 4 * minute])('goes from programme to programme over holes of %d ms', hole => {
  const noon = new Date(2026, 4, 20, 12).getTime();
  const events = [0, 1, 2].map(index => createEvent(noon + index * hour, noon + (index + 1) * hour - hole));
  const limits = {rowCount: 1, windowSize, earliest: noon, latest: noon + 9 * hour};
  let cursor = cursorAt(noon);
  const walk = (direction: Direction) => {
    cursor = moveByArrow(cursor, direction, events, limits);
    return events.findIndex(event => event === findEvent(events, cursor.time));
  };
  expect([Direction.Right, Direction.Right, Direction.Left, Direction.Left].map(walk)).toEqual([1, 2, 1, 0]);
  const cells = getCells(events, noon, noon + 3 * hour - hole);
  expect(cells.map(({event}) => event)).toEqual(events);
});

describe.each([
  ['go forward', '2026-03-29T12:00:00Z', 23],
  ['go back', '2026-10-25T12:00:00Z', 25],
])('on the day when the clocks %s', (_name, noon, hours) => {
  const setUp = () => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    vi.setSystemTime(new Date(noon));
    const [earliest, latest] = getEpgBoundaries(0, 0);
    return {rowCount: 1, windowSize, earliest: earliest.getTime(), latest: latest.getTime()};
  };

  it('reaches every programme in both directions, and always shows the focused one', () => {
    const limits = setUp();
    const events = Array.from({length: 3 * hours}, (_, index) =>
      createEvent(limits.earliest + index * 20 * minute, limits.earliest + (index + 1) * 20 * minute),
    );
    let cursor = cursorAt(limits.earliest);
    for (const [direction, expected] of [
      [Direction.Right, events.slice(1)],
      [Direction.Left, events.slice(0, -1).reverse()],
    ] as const) {
      for (const event of expected) {
        cursor = moveByArrow(cursor, direction, events, limits);
        expect(findEvent(events, cursor.time)).toBe(event);
        expect(isInWindow(cursor.time, cursor.windowStart, windowSize.width)).toBe(true);
        expect(cursor.time - cursor.windowStart).toBeLessThan(
          direction === Direction.Left && cursor.time < limits.latest - 3 * hour ? 30 * minute : 3 * hour,
        );
      }
      expect(moveByArrow(cursor, direction, events, limits)).toBe(cursor);
    }
  });

  it('fills an empty row without gap or overlap', () => {
    const {earliest} = setUp();
    const starts = getCells([], earliest, earliest + hours * hour).map(({start, end}) => [
      start - earliest,
      end - start,
    ]);
    expect(starts).toEqual(Array.from({length: 2 * hours}, (_, index) => [index * 30 * minute, 30 * minute]));
  });

  it('keeps the time of day from the day before, and stays for the same day', () => {
    const limits = setUp();
    const [yesterday = new Date(), today = new Date()] = getEpgDates(1, 0);
    const evening = cursorAt(yesterday.getTime() + 20 * hour);
    expect(new Date(moveToDay(evening, today, limits).windowStart).getHours()).toBe(20);
    expect(moveToDay(evening, yesterday, limits)).toBe(evening);
  });

  it("labels the phone's time bar by where its moments lie", () => {
    setUp();
    const scale = createTimebarScale(getEpgDates(0, 1));
    expect(scale.slotCount).toBe(hours + 24);
    const tomorrow = scale.timeOfSlot(hours);
    expect([tomorrow.getHours(), scale.positionOf(tomorrow) / tileWidth]).toEqual([0, expect.closeTo(hours)]);
    expect(scale.timeAt(hours * tileWidth)).toEqual(tomorrow);
  });
});
