/*
 * Checks an event's distance in days, its progress, how it finds something to play, and its
 * recorded and blocked states. Playing depends on the channel, its entitlement and the products'
 * grants, so those tests install a small catalog around one shared channel. The clock stands at
 * local noon, which puts the day borders 12 hours away on both sides.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {DateTimeDistance, EntitlementState, RecordingStatus, RecordingType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {ChannelObject} from './ChannelObject';
import {ContentObject} from './ContentObject';
import {EventObject} from './EventObject';
import {ProductObject} from './ProductObject';
import {TitleObject} from './TitleObject';

/**
 * Built from local date parts because events draw their day borders in local time; a UTC instant
 * would shift the border cases by the zone's offset.
 */
const now = new Date(2026, 6, 9, 12);
/**
 * Hours outside 0 to 23 roll over to other days: a count of 12 gives hour 24, the next midnight.
 */
const hours = (count: number) => new Date(2026, 6, 9, 12 + count);

beforeEach(() => void vi.useFakeTimers({now}));
afterEach(() => void vi.useRealTimers());

const event = (start: number, end: number, id = 'e') =>
  new EventObject(id, 'Event', new TitleObject(), hours(start), hours(end), 'c');

const grant = (id: string, start: number, end: number, state = EntitlementState.Entitled) =>
  Object.assign(new ProductObject(id), {
    entitlementState: state,
    relationStart: hours(start),
    relationEnd: hours(end),
  });

// Start times sit on the borders: 11 h is 23:00 today and 12 h is midnight, already tomorrow.
// Likewise 6 * 24 + 11 is the last hour of the sixth day ahead, and one hour more leaves the week.
it.each([
  [-20, 1, DateTimeDistance.Yesterday],
  [-12, -1, DateTimeDistance.Today],
  [11, 13, DateTimeDistance.Today],
  [12, 13, DateTimeDistance.Tomorrow],
  [36, 37, DateTimeDistance.UpcomingWeek],
  [6 * 24 + 11, 7 * 24, DateTimeDistance.UpcomingWeek],
  [6 * 24 + 12, 7 * 24, DateTimeDistance.MoreThanWeek],
  [-73, -72, DateTimeDistance.LongDistancePast],
])('an event from %d h to %d h is %s', (start, end, distance) => {
  expect(event(start, end).eventTimeDistance).toBe(distance);
});

it('progresses while it runs, both ends included', () => {
  // One of four hours has passed, hence 0.25.
  expect(event(-1, 3).progress).toBe(0.25);
  expect(event(-1, 0).progress).toBe(1);
  // An event without length is running at this instant, yet its progress must come out as 0 and
  // not as the result of 0 / 0.
  expect(event(0, 0).progress).toBe(0);
  expect(event(1, 2).progress).toBe(0);
});

describe('playing', () => {
  const channel = new ChannelObject('c', 'C', 'C', 1);
  const install = (isEntitled = true) =>
    installMw({catalog: {getChannelById: () => channel, isChannelEntitled: () => isEntitled}});

  // The channel object is shared and one test turns its pay-per-view flag on, so the flag and the
  // catalog are reset before each test.
  beforeEach(() => {
    channel.isPPV = false;
    install();
  });

  it('takes the time-shift copy whose grant lasts longest', () => {
    const past = event(-3, -2);
    // Ends last of all, at 9, but is not entitled. The grant named later also ends at 9 but has
    // not begun, so the choice falls between the ends 1 and 5.
    const notMine = grant('not mine', -3, 9, EntitlementState.NotEntitled);
    const first = new ContentObject('a', [grant('short', -3, 1), notMine]);
    const second = new ContentObject('b', [grant('long', -3, 5), grant('later', 1, 9)]);
    past.tstvContents = [first, second];
    expect(past.getPlayable()).toBe(second);
    expect(past.getAllowingProduct(first)?.id).toBe('short');
    expect(past.hasTstv).toBe(true);
    // Bookmarks are in seconds: 1800 of the event's 3600 give 0.5.
    past.bookmark = 1800;
    expect(past.viewedProgress).toBe(0.5);

    // Without the channel's entitlement the copies no longer count, and the viewed share drops to
    // 0 although the bookmark is still set.
    install(false);
    expect(past.hasTstv).toBe(false);
    expect(past.viewedProgress).toBe(0);
  });

  it('a future event plays through its earlier showing', () => {
    const earlier = event(-3, -2);
    earlier.tstvContents = [new ContentObject('a', [grant('p', -3, 5)])];
    const future = event(3, 4);
    expect(future.getPlayable()).toBeUndefined();
    future.pastTSTVEvent = earlier;
    expect(future.getPlayable()).toBe(earlier.tstvContents[0]);
    expect(future.isPlayAllowed()).toBe(true);
  });

  it('a pay-per-view event plays on its channel, only while it runs', () => {
    // Both events share a product granted from -9 to 9, so only the broadcast time sets them
    // apart.
    const product = Object.assign(grant('p', -9, 9), {isPPV: true});
    const running = Object.assign(event(-1, 1), {isPPV: true, products: [product]});
    const future = Object.assign(event(1, 2), {isPPV: true, products: [product]});
    // The product is entitled, but the channel is not yet pay-per-view, so there is nothing to
    // play.
    expect(running.getPlayable()).toBeUndefined();
    channel.isPPV = true;
    expect(running.getPlayable()).toBe(channel);
    expect(running.getAllowingProduct()).toBe(product);
    expect(future.getPlayable()).toBeUndefined();
    expect([running.hasTstv, running.isEntitled]).toEqual([false, true]);
  });
});

// With kept states on, only the cached status counts and the flag is ignored, as the second and
// third rows show; with them off, the flag alone decides.
it.each([
  [true, RecordingStatus.Scheduled, false, true],
  [true, RecordingStatus.Failed, true, false],
  [true, undefined, true, false],
  [false, RecordingStatus.Failed, true, true],
])('with kept states %s, status %s and flag %s it is recorded: %s', (keeps, status, flag, recorded) => {
  installMw({
    configuration: {keepStatesOfRecordings: keeps},
    pvr: {
      getCachedData: () => (status === undefined ? undefined : {status, recordingType: RecordingType.Single}),
    },
  });
  const subject = event(0, 1);
  subject.isRecorded = flag;
  expect(subject.isRecorded).toBe(recorded);
});

it.each([
  [{isPCEnabled: true, blockUnratedEvents: false}, false, false],
  [{isPCEnabled: true, blockUnratedEvents: true}, false, true],
  [{isPCEnabled: true, blockUnratedEvents: false}, true, true],
  [{isPCEnabled: false, protectAdultContent: false}, true, false],
])('for %j an unrated event on a channel (adult: %s) is blocked: %s', (currentProfile, isAdult, blocked) => {
  const channel = Object.assign(new ChannelObject('c', 'C', 'C', 1), {isAdult});
  installMw({
    customer: {currentProfile},
    catalog: {getChannelById: () => channel},
    configuration: {pcPolicy: {isBlocked: () => false}},
  });
  expect(event(0, 1).isBlocked()).toBe(blocked);
});
