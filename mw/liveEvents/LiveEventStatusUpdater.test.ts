/*
 * Follows live events on a fake clock and checks when listeners hear that an event has begun or
 * ended. One group works from the schedule alone, the other asks a mocked back office, which can
 * announce the start earlier than planned. follow() records each call as "minute: isLive", so the
 * expected lists show both time and value. The live time window is 30 minutes, so an event planned
 * for minute 60 is first asked about at minute 30.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {LiveEventStatusUpdater} from './LiveEventStatusUpdater';

const minute = 60_000;
const liveTimeWindow = 30 * minute;
/**
 * Times are minutes from the epoch, where the fake clock starts; negative values lie in the past.
 */
const at = (minutes: number) => new Date(minutes * minute);
const createEvent = (start: number, end: number, isNow = false, id = 'match') => ({
  id,
  start: at(start),
  end: at(end),
  isNow,
});

const getStatuses = vi.fn();
/**
 * The default delay of -1 stands for an answer that names no next time to ask.
 */
const answer = (isLive: boolean, nextUpdateDelay = -1) => ({
  events: new Map([['match', {isLive}]]),
  nextUpdateDelay,
});

let updater: LiveEventStatusUpdater;
const start = (pollingEnabled: boolean) => {
  installMw({
    configuration: {
      liveEventLiveTimeWindow: liveTimeWindow,
      liveEventLiveTimeWindowPollingEnabled: pollingEnabled,
    },
  });
  // The configuration is installed first, so that it is in place when the updater is initialized.
  updater.initialize();
};
const follow = (event: ReturnType<typeof createEvent>) => {
  const told: string[] = [];
  const callback = ({isLive}: {isLive: boolean}) => told.push(`${Date.now() / minute}: ${isLive}`);
  updater.addListener(event, callback);
  // Removal uses the same event object and callback that were added.
  return {told, stop: () => updater.removeListener(event, callback)};
};
/**
 * The async variant lets promises settle between timers, so an answer can schedule the next
 * request within the same pass.
 */
const pass = (minutes: number) => vi.advanceTimersByTimeAsync(minutes * minute);

beforeEach(() => {
  vi.useFakeTimers({now: 0});
  getStatuses.mockReset();
  setBoProxy(fake<BOProxy>({bo: {getLiveEventsStatuses: getStatuses}}));
  updater = new LiveEventStatusUpdater();
});
afterEach(() => {
  updater.uninitialize();
  // Checked after every test: uninitialize() must leave no timer behind. It has to come before the
  // real timers return, as only fake ones can be counted.
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

describe('by the schedule', () => {
  beforeEach(() => start(false));

  it('tells several events their start and end with one timer', async () => {
    const [late, early] = [follow(createEvent(60, 120)), follow(createEvent(10, 200, false, 'other'))];
    expect(vi.getTimerCount()).toBe(1);
    await pass(300);
    expect(late.told).toEqual(['60: true', '120: false']);
    expect(early.told).toEqual(['10: true', '200: false']);
    expect(getStatuses).not.toHaveBeenCalled();
  });

  it('reaches events further away than one platform timer', async () => {
    // 40 days are 3,456,000,000 ms, more than the 2,147,483,647 ms that setTimeout can hold, so
    // the wait has to be split up.
    const days = 40 * 24 * 60;
    const {told} = follow(createEvent(days, days + 60));
    await pass(days + 60);
    expect(told).toEqual([`${days}: true`, `${days + 60}: false`]);
  });

  it('never follows an event that is over', () => {
    vi.setSystemTime(at(60));
    // The end is exactly now, which already counts as over.
    follow(createEvent(0, 60));
    expect(vi.getTimerCount()).toBe(0);
  });

  it('keeps following for the listener that stays, whichever object it came with', async () => {
    // Two separate objects with the same id 'match', so listeners have to be grouped by id and not
    // by object. The timer goes when the last of them leaves.
    const [first, second] = [follow(createEvent(10, 20)), follow(createEvent(10, 20))];
    first.stop();
    await pass(15);
    expect([first.told, second.told]).toEqual([[], ['10: true']]);
    second.stop();
    expect(vi.getTimerCount()).toBe(0);
  });
});

describe('by asking the back office', () => {
  beforeEach(() => start(true));

  it('asks from the live time window on, as often as the answer says, until the event is live', async () => {
    // The window opens at minute 30 and the first answer asks for 5 minutes of patience, so the
    // second request at minute 35 finds the event live, 25 minutes ahead of its planned start. The
    // end still comes from the schedule.
    getStatuses.mockResolvedValueOnce(answer(false, 5 * minute)).mockResolvedValueOnce(answer(true));
    const {told} = follow(createEvent(60, 120));
    await pass(29);
    expect(getStatuses).not.toHaveBeenCalled();
    await pass(1);
    expect(getStatuses).toHaveBeenCalledExactlyOnceWith(['match']);
    await pass(100);
    expect(getStatuses).toHaveBeenCalledTimes(2);
    expect(told).toEqual(['35: true', '120: false']);
  });

  it('does not ask about an event that is live already', async () => {
    // Already marked as live, so the listener is not told about the start, just about the end at
    // minute 50.
    const {told} = follow(createEvent(-10, 50, true));
    await pass(60);
    expect(getStatuses).not.toHaveBeenCalled();
    expect(told).toEqual(['50: false']);
  });

  it('gives an event up when the answer names no next time', async () => {
    getStatuses.mockResolvedValue(answer(false));
    const {told} = follow(createEvent(60, 120));
    // The one request is made at minute 30; after it neither the planned start nor the end is
    // told.
    await pass(200);
    expect([getStatuses.mock.calls.length, told]).toEqual([1, []]);
  });

  // An event planned for minute 60 fails its request at minute 30 and is announced at 60. One that
  // began at minute -20 is asked about at once, and after the failure it is announced immediately.
  it.each([
    ['before the start', 60, ['60: true', '120: false']],
    ['after the start', 20, ['0: true', '120: false']],
  ])('follows the schedule after a failure %s', async (_when, startTime, expected) => {
    // Error is the imported class of the application here, not the global one, and takes an
    // ErrorType.
    getStatuses.mockRejectedValueOnce(new Error(ErrorType.HttpTimeout)).mockResolvedValue(answer(true));
    const begin = startTime === 60 ? 60 : -20;
    const {told} = follow(createEvent(begin, 120));
    await pass(200);
    expect(told).toEqual(expected);
  });

  it('follows the schedule for all events, the one in hand too, when there is nobody to ask', async () => {
    // Unlike the time-out above, this failure ends asking altogether. The request for the first
    // event at minute 10 switches usesApi off, so the second is not asked about at minute 40 minus
    // 10 or later, and both follow their schedule.
    getStatuses.mockRejectedValue(new Error(ErrorType.HttpNotFound));
    const inHand = follow(createEvent(40, 120));
    const queued = follow(createEvent(60, 90, false, 'other'));
    await pass(200);
    expect(getStatuses).toHaveBeenCalledOnce();
    expect(updater.usesApi).toBe(false);
    expect(inHand.told).toEqual(['40: true', '120: false']);
    expect(queued.told).toEqual(['60: true', '90: false']);
  });

  it('asks no more for listeners that left during the request', async () => {
    let resolve: (value: unknown) => void = doNothing;
    getStatuses.mockReturnValue(new Promise(settle => (resolve = settle)));
    const {told, stop} = follow(createEvent(30, 120));
    // The window of an event at minute 30 opens at minute 0, so the request is already on its way
    // when the listener leaves.
    await pass(0);
    stop();
    // Names a next time in one minute, which would lead to a second request if anyone were still
    // listening.
    resolve(answer(false, minute));
    await pass(200);
    expect([getStatuses.mock.calls.length, told]).toEqual([1, []]);
  });
});
