import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {isEvent, isLiveEvent, isTitle, MediaType, ProductType, TitleType} from '@/foundation/domain';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import {EventObject} from '@/mw/model/media/EventObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {installMw} from '@/testing/installMw';
import {ChannelMapper} from './ChannelMapper';
import {ContentMapper} from './ContentMapper';
import {LiveEventMapper} from './LiveEventMapper';
import {SeasonMapper} from './SeasonMapper';
import {SeriesMapper} from './SeriesMapper';
import {SportEventMapper} from './SportEventMapper';
import {TitleMapper} from './TitleMapper';

const now = new Date('2026-07-09T12:00:00Z');
let cachedEvent: EventObject | null;

beforeEach(() => {
  vi.useFakeTimers({now});
  cachedEvent = null;
  installMw({
    configuration: {
      supportedPCAuthorities: ['A'],
      liveEventLiveTimeWindowPollingEnabled: false,
      liveEventDefaultDurationInMins: 120,
    },
    catalog: {getEpgCacheEventById: () => cachedEvent},
  });
});
afterEach(() => void vi.useRealTimers());

it.each([
  ['show', MediaType.Title],
  ['episode', MediaType.Title],
  ['reel', MediaType.Reel],
  ['live-event', MediaType.LiveEvent],
  ['season', MediaType.Season],
  ['series', MediaType.Series],
  ['epg-station', MediaType.Channel],
  ['trailer', MediaType.InvalidMedia],
  ['sport', MediaType.InvalidMedia],
  [undefined, MediaType.InvalidMedia],
])('an asset of type %s becomes %s', (assetType, mediaType) => {
  expect(ContentMapper.mediaFromJson({uid: '1', title: 'T', assetType}).getType()).toBe(mediaType);
});

it('a reel is rated as its film', () => {
  const parentalRatings = [{mediaAuthority: 'A', rating: 'R'}];
  expect(ContentMapper.mediaFromJson({uid: '1', assetType: 'reel', parentalRatings})).toMatchObject({
    pcRatings: [{authority: 'A', value: 'R'}],
  });
});

describe('titles', () => {
  const freeProduct = Object.assign(new ProductObject('p'), {type: ProductType.Free});
  const available = {status: 'available', downloadable: true};
  const later = new Date('2026-07-11T12:00:00Z');

  it.each([
    [{}, ContentTransactionType.None, new Date('2027-07-09T12:00:00Z')],
    [{assetAccess: available}, ContentTransactionType.Bought, new Date('2027-07-09T12:00:00Z')],
    [{assetAccess: {...available, availableTo: later}}, ContentTransactionType.Rented, later],
    // By a clock that is fast the rental is over, yet the back office has just said that it is not.
    [
      {assetAccess: {...available, availableTo: new Date('2026-07-09T11:00:00Z')}},
      ContentTransactionType.Rented,
      new Date('2026-07-10T12:00:00Z'),
    ],
    [
      {assetAccess: {...available, availableTo: later}, products: [freeProduct]},
      ContentTransactionType.Free,
      later,
    ],
    [
      {assetAccess: {...available, status: 'unavailable'}, products: [freeProduct]},
      ContentTransactionType.None,
      new Date('2027-07-09T12:00:00Z'),
    ],
  ])('with %j the content is %s until %s', (options, transactionType, end) => {
    const title = TitleMapper.titleFromJson({uid: '1', assetType: 'movie', duration: 60}, options);
    expect(title.type).toBe(TitleType.VOD);
    expect(title.contents).toHaveLength(1);
    expect(title.contents[0]).toMatchObject({
      id: '1',
      duration: 60,
      transactionType,
      entitlementEnd: end,
      firstAvailability: new Date('2026-07-08T12:00:00Z'),
    });
    expect(title.isEntitled).toBe(transactionType !== ContentTransactionType.None);
  });

  it('are also played by the providers that serve this device', () => {
    const link = (id: string, devices: string[], providerName?: string) => ({
      id,
      sourceUrl: `https://${id}.example`,
      metadata: {providerName, devices},
    });
    const {contents} = TitleMapper.titleFromJson({
      uid: '1',
      externalResources: {
        deepLink: [
          link('other', ['none'], 'P'),
          link('nameless', [deviceInfo.deviceType]),
          link('mine', [deviceInfo.deviceType], 'P'),
        ],
      },
    });
    expect(contents.map(({id}) => id)).toEqual(['1', 'mine']);
    expect(contents[1]).toMatchObject({externalLink: {url: 'https://mine.example', provider: 'P'}});
  });

  const episode = (number: unknown, season: unknown) => ({
    uid: 'e',
    assetType: 'episode',
    title: 'E',
    number,
    relations: {
      'episode-season': [
        {uid: 's', title: 'S', number: season, relations: {'season-series': {uid: 'r', title: 'R'}}},
      ],
    },
  });

  it('tell their season and series', () => {
    expect(TitleMapper.episodeFromJson(episode('12a', 2))).toEqual({
      seriesId: 'r',
      seasonId: 's',
      title: 'E',
      number: 12,
      seriesName: 'R',
      seasonName: 'S',
      seasonNumber: 2,
      firstEpisodeOfSeason: false,
    });
    expect(TitleMapper.episodeFromJson(episode('x', 0))).toMatchObject({number: -1, seasonNumber: -1});
    expect(TitleMapper.episodeFromJson({assetType: 'movie'})).toBeUndefined();
  });

  it.each([
    [
      [1, 1, 2],
      [true, false, true],
    ],
    [
      [1, 0, 0, 1, 1],
      [true, true, true, true, false],
    ],
  ])('of the seasons %j are first: %j', (seasons, first) => {
    const episodes = TitleMapper.episodesFromJson(seasons.map(season => episode(1, season)));
    expect(episodes.map(title => title.episode?.firstEpisodeOfSeason)).toEqual(first);
  });

  it('carry what describes them', () => {
    const image = (purpose: string) => ({purpose, cdnUrl: purpose, metadata: {width: 1, height: 2}});
    const title = TitleMapper.titleFromJson({
      uid: '1',
      title: 'T',
      description: 'short',
      releaseYear: 2021,
      taxonomyTerms: {genres: {b1: 'drama', a7: 'Comedy', x: ''}},
      actors: ['A B', 5],
      teams: ['Home FC', {name: 'Away', isHome: true}, 7],
      parentalRatings: [
        {mediaAuthority: 'Other', rating: 'X'},
        {mediaAuthority: 'A', rating: 'PG'},
        {mediaAuthority: 'A', rating: ''},
      ],
      externalResources: {image: [image('vertical'), {purpose: 'bare', cdnUrl: 'b'}]},
      relations: {
        cta: [
          {uid: 'late', title: 'L', relationAttributes: [{displayStartTime: 50, displayEndTime: 60}]},
          {
            uid: 'early',
            externalResources: {image: [image('cta'), image('tile')]},
            relationAttributes: [
              {displayStartTime: 70, displayEndTime: 80},
              {displayStartTime: 10, displayEndTime: 20},
            ],
          },
        ],
        preview: [
          {
            uid: 'p',
            externalResources: {stream: [{id: 'no'}, {id: 's', metadata: {streamType: 'mp4', cdnUrl: 'u'}}]},
          },
        ],
      },
    });
    expect(title.metadata.genres.map(({name}) => name)).toEqual(['Comedy', 'drama']);
    expect(title.metadata.actors).toEqual([{firstName: 'A B', lastName: '', pictures: []}]);
    expect(title.metadata).toMatchObject({
      shortSynopsis: 'short',
      productionYear: 2021,
      sportsInfo: 'Home FC, Away',
    });
    expect(title.pcRatings).toEqual([{authority: 'A', value: 'PG', minimumAge: -1}]);
    expect(title.pictures[1]).toEqual({type: 'bare', url: 'b', width: 0, height: 0, format: ''});
    expect(title.ctaRanges.map(({cta, displayStartTime}) => [cta.id, displayStartTime])).toEqual([
      ['early', 10],
      ['late', 50],
      ['early', 70],
    ]);
    expect(title.ctaRanges[0]?.cta.pictures.map(({type}) => type)).toEqual(['cta']);
    expect(title.previews[0]?.streams.map(({id}) => id)).toEqual(['s']);
  });
});

describe('guide events', () => {
  const asset = {
    uid: 'e',
    assetType: 'epg-event',
    title: 'Event',
    stationUid: 'c',
    startTime: '2026-07-09T11:00:00Z',
    endTime: '2026-07-09T13:00:00Z',
    isTimeshiftEnabled: true,
    TSTVAvailabilityEnd: '2026-07-16T11:00:00Z',
  };

  it('take name and title from the related asset, and can be played as long as they are kept', () => {
    const event = ContentMapper.mediaFromJson({
      ...asset,
      relations: {'event-related-asset': [{uid: 't', title: 'Title', assetType: 'show'}]},
    });
    if (!isEvent(event)) throw new TypeError('not an event');
    expect(event).toMatchObject({name: 'Title', channelId: 'c', start: new Date(asset.startTime)});
    expect(event.title.type).toBe(TitleType.EPG);
    expect(event.title.events).toEqual([event]);
    expect(event.getPlayable()).toBe(event.tstvContents?.[0]);
    vi.setSystemTime(new Date('2026-07-16T11:00:01Z'));
    expect(event.getPlayable()).toBeUndefined();
  });

  it('without a related asset have a name of their own', () => {
    expect(ContentMapper.mediaFromJson(asset).name).toBe('Event');
  });

  it('without a channel belong to the station that lists them, and fail elsewhere', () => {
    const {stationUid: _, ...lost} = asset;
    expect(ChannelMapper.eventsFromJson([{uid: 'c', events: [lost]}]).get('c')?.[0]?.channelId).toBe('c');
    expect(() => ContentMapper.mediaFromJson(lost)).toThrow(
      expect.objectContaining({
        type: ErrorType.BOBadResponse,
        message: 'eventFromJson: lack of data: no channel JSON for: e',
      }),
    );
  });

  it('that the guide knows have new times, and keep what the answer leaves out', () => {
    cachedEvent = new EventObject('e', 'Known', new TitleObject('known'), new Date(1), new Date(2), 'c');
    cachedEvent.isLiveBroadcast = true;
    const {endTime: _, ...shorter} = asset;
    const event = ContentMapper.mediaFromJson({...shorter, isFast: true, live: false});
    expect(event).not.toBe(cachedEvent);
    expect(event).toBeInstanceOf(EventObject);
    expect(event).toMatchObject({
      name: 'Event',
      title: {id: 'known'},
      start: new Date(asset.startTime),
      end: new Date(2),
      isFast: true,
      isLiveBroadcast: true,
    });
    expect(cachedEvent).toMatchObject({name: 'Known', start: new Date(1), tstvContents: undefined});
    expect(cachedEvent.title.events).toEqual([]);
  });

  it('come in order, also when their station is listed twice', () => {
    const at = (uid: string, startTime: string) => ({...asset, uid, startTime});
    const events = ChannelMapper.eventsFromJson([
      {uid: 'c', events: [at('2', '2026-07-09T10:00:00Z'), at('1', '2026-07-09T09:00:00Z')]},
      {uid: 'empty'},
      {uid: 'c', events: [at('3', '2026-07-09T08:00:00Z')]},
    ]);
    expect([...events.keys()]).toEqual(['c']);
    expect(events.get('c')?.map(({id}) => id)).toEqual(['1', '2', '3']);
  });
});

it.each([
  [{callSign: 'ONE', title: 'One', channelNumber: '12'}, 'ONE', 12],
  [{title: 'One', channelNumber: 12}, 'One', 12],
  [{channelNumber: 12}, '12', 12],
])('the station %j is named %s', (station, name, lcn) => {
  const [channel] = ChannelMapper.channelsFromJson([{title: 'without id'}, {uid: 'c', ...station}]);
  expect(channel).toMatchObject({id: 'c', name, lcn, isRadio: false});
});

describe('live events', () => {
  const asset = {uid: 'l', assetType: 'live-event', startTime: '2026-07-09T11:00:00Z'};
  const sport = {
    uid: 'x',
    assetType: 'sport',
    longDescription: 'long',
    season: {content: '2026'},
    teams: [5, 'Home', {name: 'Away', isHome: true}],
    externalResources: {image: ['team-0-logo', 'team-1-logo'].map(purpose => ({purpose, cdnUrl: purpose}))},
  };

  it.each([
    [{endTime: '2026-07-09T12:00:00Z'}, false, true],
    [{endTime: '2026-07-09T11:59:59Z'}, true, false],
    [{}, true, true],
    [{}, undefined, false],
  ])('with %j and the status %s are live: %s', (times, status, isLive) => {
    expect(LiveEventMapper.liveEventFromJson({...asset, ...times}, status).isNow).toBe(isLive);
  });

  it('know the match they show', () => {
    const event = ContentMapper.mediaFromJson({...asset, relations: {'event-related-asset': [sport]}});
    if (!isLiveEvent(event)) throw new TypeError('not a live event');
    expect(event.end).toEqual(new Date('2026-07-09T13:00:00Z'));
    expect(event.event).toMatchObject({description: 'long', season: '2026', pictures: []});
    expect(SportEventMapper.sportEventFromJson(sport).teams.map(({name, logo}) => [name, logo?.url])).toEqual(
      [
        ['Home', 'team-0-logo'],
        ['Away', 'team-1-logo'],
      ],
    );
  });
});

it('a series and its seasons do not stand for each other', () => {
  expect(() => SeasonMapper.seasonFromJson({assetType: 'series'})).toThrow(
    'Invalid subtype for season: series',
  );
  expect(() => SeriesMapper.seriesFromJson({assetType: 'season'})).toThrow(
    expect.objectContaining({
      type: ErrorType.InvalidParameter,
      message: 'Invalid subtype for series: season',
    }),
  );
  const season = {uid: 's', assetType: 'season', number: 2, relations: {'season-series': [{uid: 'r'}]}};
  expect(SeasonMapper.seasonsFromJson([season])[0]).toMatchObject({seasonNumber: 2, parentSeriesId: 'r'});
});

it('an episode recommended by the media service has ids of its own kind', () => {
  const title = TitleMapper.recommendedEpisodeFromJson({
    media_id: 7,
    titles: {en: 'Pilot'},
    episode: 1,
    series: [{id: 3, season_id: 4, season_number: 2}],
  });
  expect(isTitle(title) && title.episode).toMatchObject({
    seriesId: 'series-3',
    seasonId: 'season-4',
    number: 1,
    seasonNumber: 2,
    firstEpisodeOfSeason: true,
  });
  expect(title.id).toBe('media-7');
});
