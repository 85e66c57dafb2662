import {afterEach, expect, it, vi} from 'vitest';
import {epgItemHeight} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {installMw} from '@/testing/installMw';
import {getEpgBoundaries, getEpgDates} from '../shared/epgDates';
import {createEvent, hour, minute} from '../testing/guide';
import {channelForOffsetY, computeTileHorizontalLayout} from './gridGeometry';
import {findNextEventForRow, findPreviousEventForRow} from './guideCells';
import {LruCache} from './LruCache';

afterEach(() => void vi.useRealTimers());

const {small} = dimensions.margins;

it.each([
  [10 * minute, 105 - small],
  [minute / 2, 0],
  [30 * hour, 15_120 - small],
])('draws an event of %d ms %d points wide', (duration, width) => {
  installMw({configuration: {epgPastRange: 14, epgFutureRange: 21}});
  expect(computeTileHorizontalLayout(hour, hour + duration, 0)).toEqual({left: 211_680 + 630, width});
});

it('focuses the row below the top one, and the last beyond the list', () => {
  expect([-9, 0, 9].map(rows => channelForOffsetY(rows * epgItemHeight, ['a', 'b', 'c']))).toEqual([
    'a',
    'b',
    'c',
  ]);
});

it('knows only neighbours that touch', () => {
  const events = [createEvent(0, hour), createEvent(hour, 2 * hour), createEvent(3 * hour, 4 * hour)];
  const times = [0, hour, 2 * hour, 3 * hour];
  expect(times.map(time => findNextEventForRow(events, time))).toEqual([
    events[1],
    undefined,
    undefined,
    undefined,
  ]);
  expect(times.map(time => findPreviousEventForRow(events, time))).toEqual([
    undefined,
    events[0],
    undefined,
    undefined,
  ]);
});

it('counts days across the turn of the year, and ends at the last half hour', () => {
  vi.setSystemTime(new Date(2023, 0, 1, 9));
  expect(getEpgDates(2, 1)).toEqual([-1, 0, 1, 2].map(day => new Date(2023, 0, day)));
  expect(getEpgBoundaries(2, 1)).toEqual([new Date(2022, 11, 30), new Date(2023, 0, 2, 23, 30)]);
});

it('evicts what was used least recently, not what came first', () => {
  const cache = new LruCache<string>(2);
  cache.put('a', 'A');
  cache.put('b', 'B');
  cache.get('a');
  cache.find('b');
  expect([cache.put('c', 'C'), cache.toArray()]).toEqual(['B', ['C', 'A']]);
});
