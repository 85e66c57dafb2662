import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {RefreshEPGCacheParams} from '@/mw/catalog/RefreshEPGCacheParams';
import {installMw} from '@/testing/installMw';
import {preloadGuide} from './preloadGuide';

const channels = Array.from({length: 60}, (_, index) => new ChannelObject(`${index}`, `${index}`, '', index));

const played = new ChannelObject('30', '30', '', 30);

const preload = async (getLastPlayedChannel: () => Promise<ChannelObject>) => {
  const refreshCache = vi.fn(async (_params: RefreshEPGCacheParams) => {});
  installMw({catalog: {getLastPlayedChannel, getAllChannels: async () => channels, refreshCache}});
  await preloadGuide();
  return refreshCache.mock.calls.map(([params]) => params);
};

it('loads the guide of the last played channel and its neighbours, now and around', async () => {
  const [params] = await preload(async () => played);
  expect(params?.cacheType).toBe(CacheType.EPG);
  expect(params?.channels).toContain(channels[30]);
  expect(params?.channels.length).toBeLessThan(channels.length);
  const now = Date.now();
  expect(params?.startTime.getTime()).toBeLessThan(now);
  expect(params?.endTime.getTime()).toBeGreaterThan(now);
});

it('loads nothing when there is no such channel', async () => {
  vi.spyOn(Log, 'error').mockReturnValue();
  expect(await preload(() => Promise.reject(new TypeError('no channels')))).toEqual([]);
});
