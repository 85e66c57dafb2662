import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Location} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerEvent, type CustomerEvents} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {ChannelsCache, ChannelsCacheEvent} from './ChannelsCache';

const minute = 60_000;
const createChannel = (id: string, ...genres: string[]) =>
  Object.assign(new ChannelObject(id, id, id, 1), {genres});
const lineup = [createChannel('9', 'news'), createChannel('10', 'kids', 'news'), createChannel('2')];

const getChannels = vi.fn<() => Promise<ChannelObject[]>>();
const getChannelsByIds = vi.fn(async (ids: string[]) => ids.map(id => createChannel(id)));
const getChannelUrls = vi.fn(async () => new Map([['9', new Location('http://9')]]));
const refreshProducts = vi.fn(async () => {});
const refreshFavoriteChannels = vi.fn(async () => {});
const customerEvents = new EventEmitter<CustomerEvents>();
let cache: ChannelsCache;
let events: string[];

const install = (settings: {isDVBCapable?: boolean; epgChannelRefreshInterval?: number} = {}) =>
  installMw({
    catalog: {entitledProducts: {refresh: refreshProducts}},
    configuration: {
      epgChannelRefreshInterval: 360,
      isDVBCapable: false,
      channelLocationsForAllAppsEnabled: false,
      ...settings,
    },
    customer: {
      getProfile: () => fake<Profile>({refreshFavoriteChannels}),
      once: (event, callback) => customerEvents.once(event, callback),
    },
  });
const failWith = (type: ErrorType) => getChannels.mockRejectedValue(new Error(type));

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  getChannels.mockReset().mockResolvedValue(lineup);
  setBoProxy(fake<BOProxy>({bo: {getChannels, getChannelsByIds, getChannelUrls}}));
  install();
  cache = new ChannelsCache();
  events = [];
  for (const event of Object.values(ChannelsCacheEvent)) cache.on(event, () => events.push(event));
});
afterEach(() => {
  cache.uninitialize();
  vi.useRealTimers();
});

it('loads the lineup once and knows it by id and genre', async () => {
  expect(await Promise.all([cache.getChannels(), cache.getChannels()])).toEqual([lineup, lineup]);
  expect([getChannels, refreshProducts, refreshFavoriteChannels].map(({mock}) => mock.calls.length)).toEqual([
    1, 1, 1,
  ]);
  expect(events).toEqual(['Refreshed']);
  expect((await cache.getChannels({genre: 'news'})).map(({id}) => id)).toEqual(['9', '10']);
  expect(await cache.getChannels({genre: 'none'})).toEqual([]);
  expect(cache.getChannelsGenres()).toEqual(['news', 'kids']);
  expect(cache.getSortedChannelsIds()).toEqual(['10', '2', '9']);
  await vi.advanceTimersByTimeAsync(360 * minute);
  expect(getChannels).toHaveBeenCalledTimes(2);
  cache.clear();
  expect([cache.getChannelsGenres(), cache.hasChannels()]).toEqual([[], false]);
});

it.each([0, -1])(
  'with an interval of %i it is not loaded again by itself',
  async epgChannelRefreshInterval => {
    install({epgChannelRefreshInterval});
    await cache.getChannels();
    await vi.advanceTimersByTimeAsync(1000 * minute);
    expect(getChannels).toHaveBeenCalledOnce();
  },
);

it('has the lineup at hand also while a refresh waits for its answer', async () => {
  await cache.getChannels();
  getChannels.mockReturnValueOnce(createPromise<ChannelObject[]>().promise);
  void cache.refresh();
  expect(await cache.getChannels()).toEqual(lineup);
});

it('fetches stream locations where the device can use them', async () => {
  install({isDVBCapable: true});
  await cache.getChannels();
  expect(lineup.map(({location}) => location.url)).toEqual(['http://9', '', '']);
});

describe('after a failure', () => {
  it.each([
    ['of the network', getChannels, ErrorType.NetworkNoConnection, ['NetworkConnectionError']],
    ['of the back office', getChannels, ErrorType.BOBadResponse, []],
    ['of the products', refreshProducts, ErrorType.BOBadResponse, []],
  ])('%s tells it at most once and asks again soon', async (_name, question, type, told) => {
    question.mockRejectedValueOnce(new Error(type)).mockRejectedValueOnce(new Error(type));
    await expect(cache.getChannels()).rejects.toMatchObject({type});
    await expect(cache.getChannels()).rejects.toMatchObject({type});
    expect(cache.isLineupKnown()).toBe(false);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(events).toEqual([...told, 'Refreshed']);
    expect([await cache.getChannels(), cache.isLineupKnown()]).toEqual([lineup, true]);
    await vi.advanceTimersByTimeAsync(300 * minute);
    expect(question).toHaveBeenCalledTimes(3);
    question.mockRejectedValueOnce(new Error(type));
    await vi.advanceTimersByTimeAsync(61 * minute);
    expect([question.mock.calls.length, await cache.getChannels()]).toEqual([5, lineup]);
  });

  it('for want of a registered device waits for the registration', async () => {
    failWith(ErrorType.DeviceUnregistered);
    await expect(cache.getChannels()).rejects.toBeInstanceOf(Error);
    expect(vi.getTimerCount()).toBe(0);
    getChannels.mockResolvedValue(lineup);
    customerEvents.notify(CustomerEvent.DeviceRegistered);
    await vi.advanceTimersByTimeAsync(0);
    expect(events).toEqual(['Refreshed']);
  });
});

it('knows channels outside the lineup once an event has named them', async () => {
  await cache.getChannels();
  const event = (channelId: string) => new EventObject('e', '', undefined, undefined, undefined, channelId);
  await cache.updateNotEntitledChannels([event('9'), event('77'), event('77')]);
  await cache.updateNotEntitledChannels([event('77')]);
  expect(getChannelsByIds.mock.calls).toEqual([[['77']]]);
  expect([cache.getChannelById('77')?.id, cache.isChannelEntitled('77')]).toEqual(['77', false]);
  getChannelsByIds.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await cache.updateNotEntitledChannels([event('78')]);
  expect(cache.getChannelById('78')).toBeUndefined();
});

it('counts only a lineup that was asked for after it was emptied', async () => {
  const old = createPromise<ChannelObject[]>();
  getChannels.mockReturnValueOnce(old.promise);
  const early = cache.getChannels();
  await vi.advanceTimersByTimeAsync(0);
  cache.clear();
  const bought = [...lineup, createChannel('bought')];
  getChannels.mockResolvedValueOnce(bought);
  const late = cache.getChannels();
  await vi.advanceTimersByTimeAsync(0);
  old.resolve(lineup);
  expect(await Promise.all([early, late])).toEqual([bought, bought]);
  expect([cache.isChannelEntitled('bought'), events]).toEqual([true, ['Refreshed']]);
});

it('keeps its lineup until one has come that was asked for after the change', async () => {
  await cache.getChannels();
  getChannels.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  await expect(cache.renew()).rejects.toMatchObject({type: ErrorType.BOServerError});
  expect(await cache.getChannels()).toEqual(lineup);

  const early = createPromise<ChannelObject[]>();
  getChannels.mockReturnValueOnce(early.promise);
  const refresh = cache.refresh();
  await vi.advanceTimersByTimeAsync(0);
  const bought = [...lineup, createChannel('bought')];
  getChannels.mockResolvedValueOnce(bought);
  await cache.renew();
  early.resolve(lineup);
  await refresh;
  expect(await cache.getChannels()).toEqual(bought);
});

it('keeps nothing of a refresh that was under way at the end', async () => {
  const refresh = cache.refresh();
  cache.uninitialize();
  await refresh;
  expect([vi.getTimerCount(), cache.hasChannels()]).toEqual([0, false]);
});
