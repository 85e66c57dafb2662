import {beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {EventObject} from '@/mw/model/media/EventObject';
import {installMw} from '@/testing/installMw';
import {createChannel, createEvent} from '../testing/testMedia';
import type {BlockingStatus, MediaUpdate} from '../PlayerEvents';
import {EventUpdaterEvents} from './EventUpdaterEvents';
import {FastChannelEventUpdater} from './FastChannelEventUpdater';
import {LiveEventUpdater, type LiveEventUpdaterOptions} from './LiveEventUpdater';
import {LiveEventUpdaterWithTimer} from './LiveEventUpdaterWithTimer';
import {PPVLiveEventUpdater} from './PPVLiveEventUpdater';

const now = 1_800_000_000;
const channel = createChannel();
const evening = createEvent('evening', now, now + 100);
const night = createEvent('night', now + 100, now + 1000, {isBlocked: () => true});

let log: string[];
let getEvent: (date: Date) => EventObject | Promise<EventObject>;
let asked: number[];
let isPCEnabled: boolean;

const guide = (date: Date): EventObject => {
  const event = [evening, night].find(({start, end}) => date >= start && date < end);
  if (!event) throw new Error(ErrorType.EPGEventNotFound);
  return event;
};

const follow = <U>(Updater: new (options: LiveEventUpdaterOptions) => U, options = {}): U =>
  new Updater({
    channel,
    pcManager: {
      changePCStatus: async ({event, blocked}: BlockingStatus) => {
        log.push(`${event?.id} ${blocked ? 'blocked' : 'shown'}`);
      },
    },
    onNewEPGEvent: (update: MediaUpdate | undefined) => log.push(`new ${update?.event?.id}`),
    ...options,
  });

beforeEach(() => {
  vi.useFakeTimers({now: now * 1000});
  log = [];
  asked = [];
  getEvent = guide;
  isPCEnabled = true;
  installMw({
    customer: {
      currentProfile: {
        get isPCEnabled() {
          return isPCEnabled;
        },
      },
    },
    catalog: {
      getEvent: async (_channel, date) => {
        asked.push(date.getTime() / 1000 - now);
        return getEvent(date);
      },
      getEventById: async id => {
        log.push(`load ${id}`);
        return id === 'night' ? night : evening;
      },
    },
  });
  return () => vi.useRealTimers();
});

describe('the programme at the playing position', () => {
  it('is told when it changes, to the player first, and then judged', async () => {
    const updater = follow(LiveEventUpdater);
    const updates: (MediaUpdate | undefined)[] = [];
    updater.on(EventUpdaterEvents.NewEvent, update => updates.push(update));
    await updater.waitForUpdate(now + 50);
    for (const position of [now, now + 100]) await updater.waitForUpdate(position);
    await updater.waitForUpdate(now + 100.5, {scheduledOnPositionChangeRequest: true});
    expect(log).toEqual(['new evening', 'evening shown', 'new night', 'night blocked']);
    expect(asked).toEqual([50, 100.5]);
    expect(updates[1]).toEqual({
      event: night,
      changedPosition: now + 100.5,
      updatedOnPositionChangeRequest: true,
    });
  });

  it('is not told again when only its details have changed', async () => {
    const updater = follow(LiveEventUpdater);
    await updater.update(new Date(now * 1000));
    await updater.update(new Date(now * 1000));
    expect(log).toEqual(['new evening', 'evening shown']);
  });

  it('is looked for by one request at a time; position reports do not queue', async () => {
    const updater = follow(LiveEventUpdater);
    const answer = createPromise<EventObject>();
    getEvent = () => answer.promise;
    updater.triggerUpdate(now + 1);
    updater.triggerUpdate(now + 2);
    const waiting = [updater.update(new Date((now + 3) * 1000)), updater.update(new Date((now + 4) * 1000))];
    expect(asked).toEqual([1]);
    expect(updater.getUpdateInProgress()).not.toBeNull();
    answer.resolve(evening);
    await Promise.all(waiting);
    expect(asked).toEqual([1, 3, 4]);
    expect(updater.getUpdateInProgress()).toBeNull();
  });

  it('is asked for ever less often while it cannot be had', async () => {
    const updater = follow(LiveEventUpdater);
    getEvent = () => Promise.reject(new Error(ErrorType.BOServerError));
    const delays: number[] = [];
    for (let failures = 0; failures < 10; failures++) {
      await updater.update(new Date());
      const before = Date.now();
      while (!updater.canUpdate()) vi.setSystemTime(Date.now() + 1000);
      delays.push((Date.now() - before) / 1000);
    }
    expect(delays).toEqual([5, 65, 245, 545, 965, 1505, 2165, 2945, 3600, 3600]);
    expect(log.slice(0, 2)).toEqual(['new undefined', 'undefined blocked']);
    getEvent = () => evening;
    await updater.update(new Date());
    expect(updater.canUpdate()).toBe(true);
  });

  it('is found, and hidden if it is locked, half a minute after a gap in the guide at the latest', async () => {
    const updater = follow(LiveEventUpdater);
    const end = now + 3600;
    const late = createEvent('late', end, end + 1000, {isBlocked: () => true});
    getEvent = date => (date >= late.start ? late : guide(date));
    for (let position = now + 900; position <= end + 30; position++) {
      vi.setSystemTime(position * 1000);
      updater.triggerUpdate(position);
      await vi.advanceTimersByTimeAsync(0);
    }
    expect(log.slice(-2)).toEqual(['new late', 'late blocked']);
    expect(asked.length).toBeLessThan(100);
  });

  it.each([
    {
      name: 'unlocked in advance',
      forcePCUnlock: true,
      expected: ['night shown', 'evening shown', 'night blocked'],
    },
    {
      name: 'where nothing can be unlocked in advance',
      forcePCUnlock: true,
      forcePCCheck: true,
      expected: ['night blocked', 'evening shown', 'night blocked'],
    },
  ])('parental control: $name', async ({forcePCUnlock, forcePCCheck = false, expected}) => {
    const updater = follow(LiveEventUpdater, {forcePCCheck});
    updater.beforeStart({playbackParameters: {forcePCUnlock}});
    for (const position of [now + 200, now + 1, now + 200]) await updater.waitForUpdate(position);
    expect(log.filter(line => !line.startsWith('new'))).toEqual(expected);
  });

  it('is nobody’s business after the release', async () => {
    const updater = follow(LiveEventUpdaterWithTimer);
    updater.startTrackEventChange();
    const update = updater.update(new Date());
    updater.release();
    await update;
    await vi.advanceTimersByTimeAsync(200_000);
    expect([log, asked]).toEqual([[], [0]]);
  });
});

it('looks by itself a second after a programme has ended, later in a gap', async () => {
  const updater = follow(FastChannelEventUpdater);
  await updater.waitForUpdate(now);
  updater.startTrackEventChange();
  await vi.advanceTimersByTimeAsync(100_999);
  expect(asked).toEqual([0]);
  await vi.advanceTimersByTimeAsync(1);
  expect(asked).toEqual([0, 101]);
  await vi.advanceTimersByTimeAsync(901_000);
  expect(asked.slice(2)).toEqual([1001]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(asked.slice(3)).toEqual([1061]);
  expect(updater.canUpdate()).toBe(true);
  expect(log.slice(-2)).toEqual(['new undefined', 'undefined blocked']);
  getEvent = () => Promise.reject(new Error(ErrorType.BOServerError));
  await vi.advanceTimersByTimeAsync(60_000 + 5000);
  expect(asked.slice(4)).toEqual([1121, 1126]);
  updater.release();
});

it('loads a programme that is sold with what the customer has bought, and none before its start', async () => {
  const updater = follow(PPVLiveEventUpdater);
  await updater.waitForUpdate(now + 101);
  await updater.waitForUpdate(now + 1);
  expect(log).toEqual(['load night', 'new night', 'night blocked']);
  isPCEnabled = false;
  getEvent = () => Promise.reject(new Error(ErrorType.BOServerError));
  updater.setCurrentEvent(null);
  await updater.waitForUpdate(now);
  expect(log.slice(3)).toEqual(['new undefined', 'undefined shown']);
});
