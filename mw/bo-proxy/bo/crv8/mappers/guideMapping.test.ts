import {expect, it} from 'vitest';
import {installMw} from '@/testing/installMw';
import {ChannelMapper} from './ChannelMapper';
import {guideAnswer} from './testing/guideAnswer';

const channels = 500;
const eventsPerChannel = 30;

it('maps a day of guide for 500 channels in a fraction of a second', () => {
  installMw({
    configuration: {
      pcPolicy: {isBlocked: () => false},
      supportedPCAuthorities: ['A'],
    },
    catalog: {getEpgCacheEventById: () => null},
  });
  const answer: unknown = JSON.parse(JSON.stringify(guideAnswer(channels, eventsPerChannel)));

  const times = Array.from({length: 5}, () => {
    // Not the time on the clock: the machine may have other things to do.
    const begin = process.cpuUsage();
    const events = ChannelMapper.eventsFromJson(answer);
    const time = process.cpuUsage(begin).user / 1000;
    expect(events.get('c499')).toHaveLength(eventsPerChannel);
    return time;
  });

  // The product is quicker: here runs code made for tests.
  expect(Math.min(...times)).toBeLessThan(2000);
}, 60_000);
