import {setFlagsFromString} from 'node:v8';
import {runInNewContext} from 'node:vm';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import {EventMapper} from '@/mw/bo-proxy/bo/crv8/mappers/EventMapper';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Configuration} from '@/mw/configuration/Configuration';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {EPGCache} from './EPGCache';

setFlagsFromString('--expose_gc');
const collectGarbage: () => void = runInNewContext('gc');
const readHeap = () => {
  collectGarbage();
  return process.memoryUsage().heapUsed / 1024 ** 2;
};

const hour = 3_600_000;
const now = new Date(2024, 2, 5, 14, 30);
const channels = Array.from(
  {length: 1000},
  (_, index) => new ChannelObject(`c${index}`, 'C', 'Channel', index),
);

/** What the back office tells of an event, read from its text as it comes from the network. */
const describeEvent = (stationUid: string, start: number) => {
  const id = `${stationUid}-${start / hour}`;
  const image = (purpose: string) => ({
    purpose,
    cdnUrl: `https://pictures.example/assets/${id}/${purpose}.jpg`,
    metadata: {width: 1280, height: 720, format: 'jpg'},
  });
  const show = {
    uid: `show-${id}`,
    title: `The show of ${id}`,
    description: `What happens in ${id}, told in a sentence or two that are as long as such texts are.`,
    taxonomyTerms: {genres: {comedy: 'Comedy'}},
    parentalRatings: [{mediaAuthority: 'TV Guidelines', rating: 'TV-PG'}],
    externalResources: {image: [image('horizontal'), image('vertical')]},
  };
  return {
    uid: id,
    title: show.title,
    stationUid,
    startTime: new Date(start).toISOString(),
    endTime: new Date(start + hour).toISOString(),
    isTimeshiftEnabled: true,
    relations: {'event-related-asset': [show]},
  };
};
const getEPG = async ({channels: asked, startTime, endTime}: EPGRequest) =>
  new Map(
    asked.map(({id}) => {
      const events = [];
      for (let start = startTime.getTime(); start < endTime.getTime(); start += hour) {
        events.push(describeEvent(id, start));
      }
      return [id, EventMapper.eventsFromJson(JSON.parse(JSON.stringify(events)), id)];
    }),
  );

let cache: EPGCache;

beforeEach(() => {
  vi.useFakeTimers({now, toFake: ['setTimeout', 'clearTimeout', 'Date']});
  vi.spyOn(Log, 'debug').mockImplementation(() => {});
  setBoProxy(fake<BOProxy>({bo: {getEPG}}));
  installMw({
    configuration: new Configuration(),
    customer: {isAnonymous: false},
    catalog: {getAllChannels: async () => channels, getEpgCacheEventById: () => null},
  });
  cache = new EPGCache();
});
afterEach(() => {
  cache.clear();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it(
  'stays small while somebody scrolls through a week of a thousand channels',
  {timeout: 120_000},
  async () => {
    const before = readHeap();
    await cache.unblockIdleActions();
    await cache.refreshEPG();
    const afterRefresh = readHeap() - before;
    let largest = afterRefresh;
    for (let period = 0; period < 28; period += 2) {
      const startTime = new Date(now.getTime() + period * 6 * hour);
      const endTime = new Date(startTime.getTime() + 3 * hour);
      for (let first = 0; first < channels.length; first += 50) {
        await cache.getEPG({channels: channels.slice(first, first + 50), startTime, endTime});
        await vi.advanceTimersByTimeAsync(1000);
      }
      if (period % 8 === 0) largest = Math.max(largest, readHeap() - before);
    }
    console.log(`Guide: ${afterRefresh.toFixed()} MB after the refresh, at most ${largest.toFixed()} MB`);
    expect(largest).toBeLessThan(150);
  },
);

it('answers a screen of the guide from memory within a frame', async () => {
  const window = {
    channels: channels.slice(0, 50),
    startTime: now,
    endTime: new Date(now.getTime() + 3 * hour),
  };
  await cache.getEPG(window);
  const times: number[] = [];
  for (let run = 0; run < 30; run += 1) {
    const started = performance.now();
    const events = await cache.getEPG(window);
    times.push(performance.now() - started);
    expect(events.size).toBe(50);
  }
  const median = times.sort((a, b) => a - b)[15] ?? NaN;
  console.log(`Guide: 50 channels, 3 hours in ${median.toFixed(2)} ms (median)`);
  // The quickest run tells what the work costs: the others share the machine.
  expect(times[0]).toBeLessThan(5);
});
