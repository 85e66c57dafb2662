/*
 * Checks the guide-based engine against a stopped clock and a stub catalog of 15 channels with two
 * events each. Those numbers exceed the engine's limits, so the cuts become visible. Calls to
 * getEPG are counted to tell a cached answer from a new load. Picks are random, so the tests check
 * counts, channels and times, not order.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {CatalogEvent, RecommendationsSource} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {installMw} from '@/testing/installMw';
import {FakeEpgRecommendations} from './FakeEpgRecommendations';

const {Epg, Vod} = RecommendationsSource;
const hour = 3_600_000;
const now = Date.UTC(2026, 6, 9, 12);

/**
 * Start and end are hours relative to now, so -1 to 0.5 is an event that is half an hour from its
 * end.
 */
const event = (channelId: string, start: number, end: number) =>
  new EventObject(
    `${channelId} ${start}`,
    '',
    new TitleObject(),
    new Date(now + start * hour),
    new Date(now + end * hour),
    channelId,
  );

/**
 * The emitter part lets tests send catalog events. The stub ignores the requested times and gives
 * every channel one running event and one that follows it.
 */
const catalog = Object.assign(new EventEmitter(), {
  getChannels: vi.fn(async () =>
    Array.from({length: 15}, (_, index) => new ChannelObject(`c${index}`, '', '', 0)),
  ),
  getEPG: vi.fn(({channels}: EPGRequest) =>
    Promise.resolve(new Map(channels.map(({id}) => [id, [event(id, -1, 0.5), event(id, 0.5, 2)]]))),
  ),
});
const customer = new EventEmitter();
let engine: FakeEpgRecommendations;

beforeEach(() => {
  vi.useFakeTimers({now});
  // Clears the recorded calls but keeps the implementation.
  catalog.getEPG.mockClear();
  // Must come before the engine is created, as its constructor subscribes to this catalog and
  // customer.
  installMw({catalog, customer});
  engine = new FakeEpgRecommendations();
});
afterEach(() => void vi.useRealTimers());

it('recommends what runs soon on the first channels', async () => {
  const events = await engine.getRecommendations({sources: [Epg]});
  // Twelve channels with two events each make 24, cut to 20.
  expect(events).toHaveLength(20);
  const request = catalog.getEPG.mock.lastCall?.[0];
  expect(request?.channels).toHaveLength(12);
  expect(request).toMatchObject({startTime: new Date(now), endTime: new Date(now + 2 * hour)});
});

it('loads again after an hour, when all is over and when the viewer changes', async () => {
  const recommend = () => engine.getRecommendations({sources: [Epg]});
  await recommend();
  // One millisecond short of an hour the cache still serves. The running events ended at half
  // past, so they must have been dropped without a new load.
  vi.setSystemTime(now + hour - 1);
  const left = await recommend();
  expect(left.every(({isPast}) => !isPast)).toBe(true);
  expect(catalog.getEPG).toHaveBeenCalledTimes(1);
  // An age of exactly one hour already counts as stale.
  vi.setSystemTime(now + hour);
  await recommend();
  expect(catalog.getEPG).toHaveBeenCalledTimes(2);

  // Each of the two notifications empties the cache, which adds one load each: two become four.
  customer.notify(CustomerEvent.ProfileChangeFinished);
  await recommend();
  catalog.notify(CatalogEvent.ChannelsListRefreshed);
  await recommend();
  expect(catalog.getEPG).toHaveBeenCalledTimes(4);
});

it('asks again for what another viewer was recommended, and has no answer without a lineup', async () => {
  // Deliberately not awaited: the profile changes while the load is under way, so its result is
  // discarded and a second request follows.
  const recommended = engine.getRecommendations({sources: [Epg]});
  customer.notify(CustomerEvent.ProfileChangeFinished);
  expect(await recommended).toHaveLength(20);
  expect(catalog.getEPG).toHaveBeenCalledTimes(2);
  // With events still cached the line-up wouldn't be asked for, and the rejection below wouldn't
  // show.
  engine.clearCache();
  catalog.getChannels.mockRejectedValueOnce(new TypeError('down'));
  await expect(engine.getRecommendations({sources: [Epg]})).rejects.toThrow();
});

it("recommends a programme's own channel, if it is in the line-up", async () => {
  // c14 lies beyond the first twelve channels, so this passes only if the channel is picked out
  // before the list is cut.
  const similar = await engine.getRecommendations({sources: [Epg], media: event('c14', 0, 1)});
  expect(new Set(similar.map(({channelId}) => channelId))).toEqual(new Set(['c14']));
  expect(await engine.getRecommendations({sources: [Epg], media: event('gone', 0, 1)})).toEqual([]);
});

// Vod is refused even next to Epg. The outer array is the table, the next one a row of arguments,
// the innermost the sources.
it.each([[[Vod]], [[Vod, Epg]], [[]]])('has nothing for the sources %j', async sources => {
  expect(await engine.getRecommendations({sources})).toEqual([]);
  expect(catalog.getEPG).not.toHaveBeenCalled();
});
