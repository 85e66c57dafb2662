import {expect, it} from 'vitest';
import {PCType} from '@/mw/parentalControl/PCType';
import {installMw} from '@/testing/installMw';
import {ChannelMapper} from './ChannelMapper';

const channels = 500;
const eventsPerChannel = 30;
const day = Date.UTC(2026, 6, 9);
const eventLength = 86_400_000 / eventsPerChannel;

const toJsonDate = (time: number) => `${new Date(time).toISOString().slice(0, 19)}Z`;

const image = (purpose: string) => ({
  purpose,
  cdnUrl: `https://images.example/${purpose}.jpg`,
  metadata: {width: 600, height: 900, format: 'jpg'},
});

const guide = () =>
  Array.from({length: channels}, (_, channel) => ({
    uid: `c${channel}`,
    events: Array.from({length: eventsPerChannel}, (_event, index) => ({
      uid: `c${channel}-${index}`,
      assetType: 'epg-event',
      title: `Programme ${index}`,
      stationUid: `c${channel}`,
      startTime: toJsonDate(day + index * eventLength),
      endTime: toJsonDate(day + (index + 1) * eventLength),
      duration: eventLength / 1000,
      isTimeshiftEnabled: true,
      TSTVAvailabilityEnd: toJsonDate(day + 7 * 86_400_000),
      live: false,
      relations: {
        'event-related-asset': [
          {
            uid: `t${channel}-${index}`,
            assetType: 'episode',
            title: `Episode ${index}`,
            number: index,
            description: 'Short text',
            longDescription: 'A much longer text about the programme',
            releaseYear: 2021,
            duration: 2880,
            language: 'en',
            taxonomyTerms: {genres: {d1: 'Drama', c2: 'Comedy'}},
            parentalRatings: [{mediaAuthority: 'A', rating: 'PG'}],
            actors: ['A B', 'C D'],
            directors: ['E F'],
            externalResources: {image: [image('vertical'), image('horizontal')]},
            relations: {'episode-season': [{uid: 's1', title: 'Season 1', number: 1}]},
          },
        ],
      },
    })),
  }));

it('maps a day of guide for 500 channels in a fraction of a second', () => {
  installMw({
    configuration: {
      pcPolicy: {type: PCType.RatingsBased, isBlocked: () => false},
      supportedPCAuthorities: ['A'],
    },
    catalog: {getEpgCacheEventById: () => null},
  });
  const answer: unknown = JSON.parse(JSON.stringify(guide()));

  const times = Array.from({length: 5}, () => {
    const begin = performance.now();
    const events = ChannelMapper.eventsFromJson(answer);
    const time = performance.now() - begin;
    expect(events.get('c499')).toHaveLength(eventsPerChannel);
    return time;
  });

  const rounded = times.map(time => `${time.toFixed(0)} ms`).join(', ');
  console.log(`Mapping ${channels * eventsPerChannel} guide events: ${rounded}`);
  // The goal is 150 ms on an idle machine; this only catches what makes it slower many times over.
  expect(Math.min(...times)).toBeLessThan(2000);
}, 60_000);
