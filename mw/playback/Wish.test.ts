/*
 * Checks that a new Wish takes over the start time of the one before while the place stays the
 * same.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {Wish} from './Wish';

afterEach(() => void vi.useRealTimers());

it('knows since when it is watched, however often it was started again', () => {
  vi.useFakeTimers({now: 0, toFake: ['Date']});
  const channel = new ChannelObject('one', 'One', 'One', 1);
  // The first programme runs from -1 to 49 and so spans the clock's 0 to 6; the second ended at
  // -50.
  const [onAir, past] = [-1, -100].map(start =>
    Object.assign(new EventObject(`${start}`, 'Programme'), {
      start: new Date(start),
      end: new Date(start + 50),
      channelId: 'one',
    }),
  ) as [EventObject, EventObject];
  let wish: Wish | undefined;
  // The index serves as the clock.
  const sinceOf = [channel, channel, onAir, channel, past, past, channel].map((source, now) => {
    vi.setSystemTime(now);
    wish = new Wish(source, 1, {}, wish);
    return wish.since;
  });
  expect(sinceOf).toEqual([0, 0, 0, 0, 4, 4, 6]);
});
