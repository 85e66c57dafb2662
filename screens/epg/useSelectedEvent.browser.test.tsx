/*
 * Checks which programme the guide's header holds while focus moves, answers arrive late and
 * programmes end. Fake timers stand in for both the focus delay and the clock, so each test
 * decides when a tile counts as rested on and when a programme is over. The catalogue's answer for
 * a channel is queued or computed per test through one shared mock.
 */
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {dataUpdateDelay} from '@/components/epg/shared/epgConstants';
import {createChannels, createEvent, hour, minute} from '@/components/epg/testing/guide';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {createTimespans, EPGTimespan} from '@/mw/catalog/EPGTimespan';
import type {EventObject} from '@/mw/model/media/EventObject';
import {installMw} from '@/testing/installMw';
import {useSelectedEvent} from './useSelectedEvent';

const channels = createChannels(2);
/**
 * The two meet exactly at one hour, with no hole between them.
 */
const [earlier, later] = [createEvent(0, hour), createEvent(hour, 2 * hour)];
const getCurrentEvent = vi.fn();
/**
 * The async form also lets promises settle between timers, so an answer that is ready is on the
 * header afterwards.
 */
const rest = () => act(() => vi.advanceTimersByTimeAsync(dataUpdateDelay));

beforeEach(() => {
  // The clock is faked too, so Date.now() in the hook moves along with the timers.
  vi.useFakeTimers();
  installMw({catalog: {getCurrentEvent, getChannelById: id => channels.find(channel => channel.id === id)}});
});
afterEach(() => void vi.useRealTimers());

it('lets a quick key act on the focused programme, not on the one that the header still shows', async () => {
  const hook = renderHook(useSelectedEvent, undefined);
  act(() => hook.current.onTileFocus(earlier));
  act(() => hook.current.onTileFocus(later));
  // An empty header takes the first tile at once; the second still waits out the delay.
  expect(hook.current.event).toBe(earlier);
  const record = vi.fn();
  await act(() => hook.current.withFocusedEvent(record));
  expect([record.mock.calls, hook.current.event]).toEqual([[[later]], later]);
});

it('keeps channel and programme together, and follows what the channel has on', async () => {
  vi.setSystemTime(0);
  const hook = renderHook(useSelectedEvent, undefined);
  act(() => hook.current.onTileFocus(earlier));
  // The failed request must leave the channel selected with no programme, not the previous pair.
  getCurrentEvent.mockRejectedValueOnce(new TypeError('nothing on'));
  act(() => hook.current.onTileFocus(channels[1] ?? earlier));
  await rest();
  expect([hook.current.channel, hook.current.event]).toEqual([channels[1], undefined]);

  // The first answer serves the focus, the second the timer that fires after the end of the first
  // programme. No rest is needed, since the header is empty by now.
  getCurrentEvent.mockResolvedValueOnce(earlier).mockResolvedValueOnce(later);
  await act(async () => hook.current.onTileFocus(channels[0] ?? earlier));
  expect(hook.current.event).toBe(earlier);
  await act(() => vi.advanceTimersByTimeAsync(hour));
  expect(hook.current.event).toBe(later);
});

it('shows what the last focused channel has on, whichever answer comes last', async () => {
  const slow = createPromise<EventObject>();
  getCurrentEvent.mockReturnValueOnce(slow.promise).mockResolvedValueOnce(later);
  const hook = renderHook(useSelectedEvent, undefined);
  act(() => hook.current.onTileFocus(later));
  for (const channel of channels) {
    // Before the first channel the header holds a programme; before the second it holds a channel
    // still waiting for its answer.
    expect(hook.current.event).toBe(channel === channels[0] ? later : undefined);
    act(() => hook.current.onTileFocus(channel));
    await rest();
    expect(hook.current.channel).toBe(channel);
  }
  // This belongs to the first channel, which is no longer the latest choice, so it must change
  // nothing.
  await act(async () => slow.resolve(earlier));
  expect([hook.current.channel, hook.current.event]).toEqual([channels[1], later]);
});

it('follows what a channel has on over a short hole in its guide', async () => {
  const [channel = expect.unreachable()] = createChannels(1);
  // Ends at 59 minutes while the next starts at 60, which leaves a hole of one minute.
  const shortened = createEvent(0, hour - minute);
  const guide = new EPGTimespan('k', channel);
  guide.fill([shortened, later]);
  createTimespans(channel).set('k', guide);
  vi.setSystemTime(0);
  // The reset drops answers and call counts left by earlier tests; from here the answer depends on
  // the clock.
  getCurrentEvent.mockReset().mockImplementation(async () => (Date.now() < hour ? shortened : later));
  const hook = renderHook(useSelectedEvent, undefined);
  await act(async () => hook.current.onTileFocus(channel));
  await act(() => vi.advanceTimersByTimeAsync(hour - 1));
  expect(hook.current.event).toBe(shortened);
  // Moves from one millisecond before the hour to one after it, where the hook's timer is due.
  await act(() => vi.advanceTimersByTimeAsync(2));
  expect(hook.current.event).toBe(later);
  // One call for the focus and one after the hole; asking again at minute 59 would add a third.
  expect(getCurrentEvent).toHaveBeenCalledTimes(2);
});
