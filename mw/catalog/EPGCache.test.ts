/*
 * Exercises the guide's cache against a back office that is a mock and a clock that is fake.
 * Channels and events are generated, and the expectations look at which periods were requested,
 * which objects came back and how many locks and events the periods hold. The guide is fetched in
 * periods of six hours, beginning at 0, 6, 12 and 18, and the numbers in the tests follow from
 * that. `lineup` plays the current channel list: replacing it gives new channel objects with the
 * same ids, to which nothing fetched before belongs.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {EPGCache, EPGCacheEvent} from './EPGCache';
import {expireTimespansOf, getTimespans} from './EPGTimespan';
import {epgSettings} from './testing/epgSettings';

const hour = 3_600_000;
/** On the day of the tests. */
const at = (hours: number, minutes = 0) => new Date(2024, 2, 5, hours, minutes);

const createChannels = (count: number, prefix = 'c') =>
  Array.from(
    {length: count},
    (_, index) => new ChannelObject(`${prefix}${index}`, 'Name', 'Long name', index),
  );

/** Two-hour events that begin at odd hours, so that some lie across the borders of the time grid. */
const answerFor = ({channels, startTime, endTime}: EPGRequest) =>
  new Map(
    channels.map(({id}) => {
      const events: EventObject[] = [];
      // For the period from 6 to 12 the events begin at 5, 7, 9 and 11: four per channel, so 24
      // for six channels. The one from 5 to 7 has the same id in the answer for 0 to 6, as its id
      // is made from its start.
      const first = new Date(startTime).setHours(startTime.getHours() - 1);
      for (let start = first; start < endTime.getTime(); start += 2 * hour) {
        const [begin, end] = [new Date(start), new Date(start + 2 * hour)];
        events.push(new EventObject(`${id}-${start}`, 'Event', undefined, begin, end, id));
      }
      return [id, events];
    }),
  );

const getEPG = vi.fn<(request: EPGRequest) => Promise<Map<string, EventObject[]>>>();
let cache: EPGCache;
let lineup: ChannelObject[];
const getAllChannels = vi.fn(async () => lineup);
/**
 * Hours of the requested periods, as in `6-12`; the one that ends at midnight reads `18-0`.
 */
const periods = () =>
  getEPG.mock.calls.map(([{startTime, endTime}]) => `${startTime.getHours()}-${endTime.getHours()}`);
/**
 * Empty for a channel that has no periods yet.
 */
const spansOf = (channel: ChannelObject | undefined) => [
  ...((channel && getTimespans(channel)?.values()) ?? []),
];
const hoursOf = (events: EventObject[] | undefined) => events?.map(({start}) => start.getHours());

/**
 * Can be called again within a test to override single settings.
 */
const install = (configuration: Partial<typeof epgSettings> = {}) =>
  installMw({configuration: {...epgSettings, ...configuration}, catalog: {getAllChannels}});

beforeEach(() => {
  // Half past two lies in the period from 12 to 18, which makes it the middle one of a refresh
  // around now.
  vi.useFakeTimers({now: at(14, 30)});
  getEPG.mockReset().mockImplementation(async request => answerFor(request));
  setBoProxy(fake<BOProxy>({bo: {getEPG}}));
  install();
  lineup = createChannels(6);
  cache = new EPGCache();
});
afterEach(() => {
  cache.clear();
  vi.useRealTimers();
});

describe('requests', () => {
  it('are fetched by period and answered from memory the next time', async () => {
    const window = {channels: lineup, startTime: at(4), endTime: at(7, 30)};
    const fetched = await cache.getEPG(window);
    expect(periods()).toEqual(['0-6', '6-12']);
    expect(hoursOf(fetched.get('c0'))).toEqual([3, 5, 5, 7, 3, 5, 5, 7]);
    const cached = await cache.getEPG(window);
    expect(getEPG).toHaveBeenCalledTimes(2);
    // The event from 5 to 7 crosses the border at 6 and comes once from either period.
    expect(hoursOf(cached.get('c0'))).toEqual([3, 5, 5, 7]);
    expect(cached.get('c0')?.[0]).toBe(fetched.get('c0')?.[0]);
    // The limit holds for each channel, not for the whole answer.
    expect(hoursOf((await cache.getEPG({...window, limit: 2})).get('c5'))).toEqual([3, 5]);
  });

  it('ask for a few channels at a time, never for virtual ones', async () => {
    lineup = createChannels(14);
    for (const channel of lineup.slice(12)) channel.isVirtual = true;
    await cache.getEPG({channels: lineup, startTime: at(13), endTime: at(14)});
    // Twelve of the fourteen channels are real, and they go out in two groups of six.
    expect(getEPG.mock.calls.map(([{channels}]) => channels.length)).toEqual([6, 6]);
    expect(await cache.getEPG({channels: lineup.slice(12), startTime: at(13), endTime: at(14)})).toEqual(
      new Map(),
    );
    expect(getEPG).toHaveBeenCalledTimes(2);
  });

  it('answer what is on at one moment, also where a period begins', async () => {
    for (const moment of [at(6), at(8)]) {
      const guide = await cache.getEPG({channels: lineup, startTime: moment, endTime: moment});
      // The window has no length. At 6 the event from 5 to 7 is known to two periods but must come
      // back once.
      expect(hoursOf(guide.get('c0'))).toEqual([moment.getHours() - 1]);
    }
  });

  it('fail when a part fails, and ask only for that part again', async () => {
    getEPG.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
    const window = {channels: createChannels(12), startTime: at(13), endTime: at(14)};
    await expect(cache.getEPG(window)).rejects.toMatchObject({type: ErrorType.BOServerError});
    expect((await cache.getEPG(window)).size).toBe(12);
    // Of the two groups of six the first has failed. The second is answered from memory, which
    // makes three calls in all.
    expect(getEPG.mock.lastCall?.[0].channels.map(({id}) => id)).toEqual(lineup.map(({id}) => id));
    expect(getEPG).toHaveBeenCalledTimes(3);
  });

  it('fetch what is too old again, but keep the objects that are there', async () => {
    const window = {channels: lineup, startTime: at(13), endTime: at(14)};
    const first = await cache.getEPG(window);
    // Six hours and a minute after the first request.
    vi.setSystemTime(at(20, 31));
    const second = await cache.getEPG(window);
    expect(getEPG).toHaveBeenCalledTimes(2);
    expect(second.get('c1')?.[0]).toBe(first.get('c1')?.[0]);
  });

  it('protect what they read for as long as they wait', async () => {
    await cache.getEPG({channels: lineup, startTime: at(13), endTime: at(14)});
    const [span] = spansOf(lineup[0]);
    let answer = (_events: Map<string, EventObject[]>) => {};
    getEPG.mockImplementationOnce(() => new Promise(resolve => (answer = resolve)));
    const others = createChannels(6, 'd');
    const request = cache.getEPG({channels: [...lineup, ...others], startTime: at(13), endTime: at(14)});
    // Nothing is awaited before this line, so the lock must be set, and the back office asked, as
    // soon as `getEPG` is called. Otherwise `answer` would still be the empty function and the
    // request would never end.
    expect(span?.locks).toBe(1);
    answer(answerFor({channels: others, startTime: at(12), endTime: at(18)}));
    expect((await request).size).toBe(12);
    expect(span?.locks).toBe(0);
  });
});

describe('refresh', () => {
  const listen = () => {
    const events: string[] = [];
    for (const event of Object.values(EPGCacheEvent)) cache.on(event, () => events.push(event));
    return events;
  };

  it('waits for the first screen, then covers the time around now every three hours', async () => {
    const events = listen();
    // Resolves without having fetched anything; the refresh is made up for by
    // `unblockIdleActions`.
    await cache.refreshEPG();
    expect(getEPG).not.toHaveBeenCalled();
    await cache.unblockIdleActions();
    expect(periods()).toEqual(['6-12', '12-18', '18-0']);
    await cache.unblockIdleActions();
    // Unblocking a second time must not start another refresh.
    expect([getEPG.mock.calls.length, events]).toEqual([3, ['FullyInitialized']]);
    await vi.advanceTimersByTimeAsync(3 * hour);
    // The same number of periods is fetched once more, and from now on the event is `Refreshed`.
    expect([getEPG.mock.calls.length, events]).toEqual([6, ['FullyInitialized', 'Refreshed']]);
  });

  it('takes over what the operator has changed, in the objects that are there', async () => {
    const window = {channels: lineup.slice(0, 1), startTime: at(12, 30), endTime: at(17, 30)};
    const read = async () => (await cache.getEPG(window)).get('c0') ?? [];
    const event = (id: string, from: number, to: number) =>
      new EventObject(id, `${id} at ${from}`, undefined, at(from), at(to), 'c0');
    const answer = (...events: EventObject[]) => getEPG.mockResolvedValue(new Map([['c0', events]]));
    answer(event('news', 12, 13), event('match', 13, 15), event('film', 15, 18));
    const [news, match] = await read();
    answer(event('news', 12, 13), event('match', 13, 16), event('short film', 16, 18));
    // The window lies within one period, so the changed answer replaces what that period held.
    await cache.refreshEPG(window);
    const events = await read();
    expect(events.map(({name, end}) => [name, end.getHours()])).toEqual([
      ['news at 12', 13],
      ['match at 13', 16],
      ['short film at 16', 18],
    ]);
    expect([events[0] === news, events[1] === match]).toEqual([true, true]);
  });

  it('reads a period anew when one of its programmes turns up in another one, or nowhere', async () => {
    let programme: [id: string, from: number, to: number][] = [
      ['news', 12, 13],
      ['match', 13, 15],
      ['film', 15, 18],
      ['night', 18, 24],
    ];
    getEPG.mockImplementation(async ({startTime, endTime}) => {
      const events = programme.map(
        ([id, from, to]) => new EventObject(id, id, undefined, at(from), at(to), 'c0'),
      );
      // Like a real guide, each answer includes events that only partly lie in the period, but
      // none that merely touch its border.
      return new Map([['c0', events.filter(({start, end}) => end > startTime && start < endTime)]]);
    });
    const read = async (from: number, to: number) => {
      const window = {channels: lineup.slice(0, 1), startTime: at(from, 30), endTime: at(to, 30)};
      return (await cache.getEPG(window)).get('c0')?.map(({id}) => id);
    };
    await read(12, 17);
    programme = [
      ['news', 12, 13],
      ['talk', 13, 15],
      ['film', 15, 18],
      ['match', 18, 21],
      ['night', 21, 24],
    ];
    // Fetches the period from 18 on, where `match` now turns up. The period from 12 to 18 still
    // lists it at its old time and therefore has to be read again.
    await read(18, 22);
    expect(await read(12, 17)).toEqual(['news', 'talk', 'film']);
    // As one that the back office no longer knows.
    programme = [['evening news', 12, 18]];
    // The change is not noticed yet, as no other period was read that could have revealed it.
    expect(await read(12, 17)).toEqual(['news', 'talk', 'film']);
    if (lineup[0]) expireTimespansOf(lineup[0], 'news');
    expect(await read(12, 17)).toEqual(['evening news']);
  });

  it('keeps exactly one lock on each period of the latest window', async () => {
    // Nothing is waiting at this point; it merely lets the refreshes below run at once.
    await cache.unblockIdleActions();
    await cache.refreshEPG();
    const locks = () => spansOf(lineup[0]).map(span => span.locks);
    expect(locks()).toEqual([1, 1, 1]);
    vi.setSystemTime(at(18, 30));
    await cache.refreshEPG();
    // Around half past six in the evening the window begins at 12. The period from 6 on has lost
    // its lock, and the two that stay in the window must not have gained a second one.
    expect(locks()).toEqual([0, 1, 1, 1]);
    lineup = createChannels(6);
    await cache.getEPG({channels: lineup, startTime: at(13), endTime: at(14)});
    await cache.refreshEPG();
    // The new channel objects start without locks, and the period that `getEPG` has fetched for
    // them gets one like the others.
    expect(locks()).toEqual([1, 1, 1]);
  });

  it('of a single window runs at once and leaves the periodic one going', async () => {
    const events = listen();
    const window = {channels: lineup, startTime: at(13), endTime: at(14)};
    // Runs although idle actions are still blocked, and is reported as a partial initialization
    // since the full one is yet to come.
    await cache.refreshEPG(window);
    await cache.unblockIdleActions();
    await cache.refreshEPG();
    await cache.refreshEPG(window);
    expect(events).toEqual(['PartiallyInitialized', 'FullyInitialized', 'Refreshed']);
    await vi.advanceTimersByTimeAsync(3 * hour);
    // One more event after three hours: the refreshes of a single window have neither stopped the
    // periodic one nor started another.
    expect(events).toHaveLength(4);
  });

  it('never fails, and is tried again after a failure', async () => {
    getAllChannels.mockRejectedValueOnce(new Error(ErrorType.NetworkNoConnection));
    await cache.unblockIdleActions();
    // Resolves although the channel list could not be read. The three calls expected below come
    // from the next periodic run.
    await cache.refreshEPG();
    await vi.advanceTimersByTimeAsync(3 * hour);
    expect(getEPG).toHaveBeenCalledTimes(3);
  });

  it('under way when the cache is dropped schedules nothing more', async () => {
    await cache.unblockIdleActions();
    // Deliberately not awaited, so that `clear` comes in the middle of the refresh.
    const refresh = cache.refreshEPG();
    cache.clear();
    await refresh;
    await vi.advanceTimersByTimeAsync(3000);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('begins nothing once the cache is dropped', async () => {
    cache.clear();
    await cache.refreshEPG({channels: lineup, startTime: at(13), endTime: at(14)});
    expect(getEPG).not.toHaveBeenCalled();
  });
});

// An event that lies in two periods counts twice, as it is stored in both.
describe('clean-up', () => {
  const countEvents = (channels: ChannelObject[]) =>
    channels.flatMap(spansOf).flatMap(({events}) => events).length;

  it('drops what was not used for longest, but nothing protected', async () => {
    install({epgCacheMaxEventsInTimespans: 60, epgCacheKeepEventsInTimespans: 50});
    await cache.refreshEPG({channels: lineup, startTime: at(1), endTime: at(2)});
    await cache.getEPG({channels: lineup, startTime: at(7), endTime: at(8)});
    await cache.getEPG({channels: lineup, startTime: at(13), endTime: at(14)});
    await cache.getEPG({channels: lineup, startTime: at(7), endTime: at(8)});
    // Three periods with 24 events each, which is above the maximum of 60.
    expect(countEvents(lineup)).toBe(72);
    await vi.advanceTimersByTimeAsync(3000);
    expect(countEvents(lineup)).toBeLessThanOrEqual(50);
    const kept = spansOf(lineup[0]).map(({key}) => new Date(key).getHours());
    // Dropping one period leaves 48 events, within the 50 to keep. The one from 0 on was used
    // least recently but is locked by the refresh, and the one from 6 on was read again, so the
    // one from 12 on goes.
    expect(kept).toEqual([0, 6]);
  });

  it('counts only the lineup that is in use', async () => {
    install({epgCacheMaxEventsInTimespans: 60, epgCacheKeepEventsInTimespans: 0});
    const window = {startTime: at(7), endTime: at(11)};
    for (let round = 0; round < 4; round += 1) {
      lineup = createChannels(6);
      await cache.getEPG({...window, channels: lineup});
    }
    await vi.advanceTimersByTimeAsync(3000);
    // The four rounds fetched 96 events, but the current lineup holds 24 and stays below 60. Had
    // the earlier channel objects been counted, the clean-up would have started and, with 0 to
    // keep, emptied this lineup too.
    expect(countEvents(lineup)).toBe(24);
  });
});
