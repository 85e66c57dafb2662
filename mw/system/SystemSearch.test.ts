/*
 * Checks the orders of search results and the answer to the operating system's search. Lists are
 * built from media objects with one-letter names, and names() joins them, so that an expected
 * order reads as a short string. configure() installs a middleware with a mocked catalogue before
 * each test; a test that needs other settings calls it again. Only the sending to the device and
 * the error log are spied on.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {NativeSystemModule} from '@/foundation/device';
import {
  Metadata,
  SearchSource,
  SeriesType,
  SortAllResultsBy,
  SortEpgBy,
  SortVodBy,
  TitleType,
} from '@/foundation/domain';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {TitleObject} from '@/mw/model/media/TitleObject';
import type {SearchTab} from '@/mw/configuration/ConfigurationTree';
import {installMw} from '@/testing/installMw';
import {
  channelIndex,
  getDefaultSearchSortings,
  sortEpgSearchResults,
  sortSearchResults,
} from './searchSortings';
import {SystemSearch} from './SystemSearch';

/**
 * The names run against the ids and the positions, so an order by name differs from the incoming
 * one.
 */
const channels = [new ChannelObject('1', 'B', '', 1), new ChannelObject('2', 'A', '', 2)];
/**
 * A title without a year gets -1 and so sorts before the dated ones when ascending.
 */
const createTitle = (name: string, productionYear = -1) =>
  new TitleObject(name, name, TitleType.VOD, Object.assign(new Metadata(), {productionYear}));
const createEvent = (name: string, start: number, channelId = '1') =>
  new EventObject(name, name, undefined, new Date(start), new Date(start + 1), channelId);
const createSeries = (name: string) => new SeriesObject(name, name, new Metadata(), SeriesType.Series);
const names = (list: MediaObject[] | undefined) => list?.map(({name}) => name).join('');

const search = vi.fn();
const searchTabs: SearchTab[] = ['all', 'channels', 'movies', 'tv'];
const configure = ({relevance = true, ready = true} = {}) =>
  installMw({
    isInitialized: ready,
    configuration: {enabledRelevanceSorting: relevance, searchTabs},
    catalog: {search, getChannelById: (id: string) => channels.find(channel => channel.id === id)},
  });

// Vitest takes a function returned from beforeEach as a clean-up; void keeps the result of
// configure() from reaching it.
beforeEach(() => void configure());

describe('sorting', () => {
  // Incoming order is BAC. By year, C has -1, B 2001 and A 2010, which gives CBA ascending and ABC
  // descending.
  const titles = [createTitle('B', 2001), createTitle('A', 2010), createTitle('C')];

  it.each([
    [SortVodBy.relevance, true, 'BAC'],
    [SortVodBy.title, true, 'ABC'],
    [SortVodBy.title, false, 'CBA'],
    [SortAllResultsBy.name, true, 'ABC'],
    [SortVodBy.productionYear, true, 'CBA'],
    [SortVodBy.productionYear, false, 'ABC'],
    [undefined, true, ''],
    [SortVodBy.title, undefined, ''],
  ])('titles by %s, ascending: %s', (type, ascending, expected) => {
    // An undefined value leaves its key out altogether, as a partial sorting would.
    const sorting = {...(type && {type}), ...(ascending !== undefined && {ascending})};
    expect(names(sortSearchResults(titles, sorting))).toBe(expected);
    // The shared list must keep its order, or the later cases would start from a sorted one.
    expect(names(titles)).toBe('BAC');
  });

  // Three events start at 5: b on channel B, a on channel A, and x on a channel that the catalogue
  // does not know.
  const programmes = [
    createEvent('b', 5),
    createEvent('a', 5, '2'),
    createEvent('c', 1),
    createSeries('S'),
    createEvent('x', 5, 'unknown'),
  ];

  // Ascending, the series S leads, c starts at 1, and at 5 channel A puts a before b. Descending,
  // S still leads and b comes before a. By relevance nothing moves.
  it.each([
    [SortEpgBy.airingTime, true, 'Scabx'],
    [SortEpgBy.airingTime, false, 'Sbaxc'],
    [SortEpgBy.relevance, false, 'bacSx'],
  ])('programmes by %s, ascending: %s', (type, ascending, expected) => {
    expect(names(sortEpgSearchResults(programmes, {type, ascending}))).toBe(expected);
  });

  it('takes the place of a channel, or the first', () => {
    expect(['2', 'unknown'].map(id => channelIndex(id, channels))).toEqual([1, 0]);
  });

  it('is by name where relevance is switched off', () => {
    configure({relevance: false});
    const {allResults, vod} = getDefaultSearchSortings();
    expect([allResults.type, vod.type]).toEqual([SortAllResultsBy.name, SortVodBy.title]);
  });
});

describe('the search of the operating system', () => {
  const request = {id: '7', searchTerm: 'news'};
  const send = vi.spyOn(NativeSystemModule, 'sendSearchResult');

  beforeEach(() => {
    // The spy is made once for the whole block, so its calls are cleared here before each test.
    send.mockReset().mockResolvedValue();
    vi.spyOn(Log, 'error').mockReturnValue();
    // There is no epgPvr, so the search also has to cope with a kind that is missing.
    search.mockReset().mockReturnValue({
      channel: Promise.resolve(channels),
      vod: Promise.resolve([createTitle('B'), createTitle('A')]),
      epgSummary: Promise.resolve([createEvent('b', 2), createEvent('a', 1)]),
    });
  });
  afterEach(() => void vi.mocked(Log.error).mockRestore());

  it('gets what the search tabs show, each kind in its order', async () => {
    await SystemSearch(request);
    const {Channel, EpgSummary, Vod} = SearchSource;
    expect(search).toHaveBeenCalledWith({phrase: 'news', sources: [Channel, EpgSummary, Vod]});
    const [answer, id] = send.mock.calls[0] ?? [];
    // Entries keep the order in which the answer was filled, so this checks the order of the tabs
    // as well.
    const kinds = Object.entries(answer ?? {}).map(([kind, list]) => [kind, names(list)]);
    expect([id, kinds]).toEqual([
      '7',
      [
        ['channel', 'AB'],
        ['vod', 'BA'],
        ['epgNow', 'ba'],
      ],
    ]);
    // The tab 'all' has no list of its own: it is logged once, and the other three are still
    // answered.
    expect(Log.error).toHaveBeenCalledExactlyOnceWith('SystemSearch', 'SearchTab of type all does not exist');
  });

  it('gets nothing when one kind fails, or while the application starts', async () => {
    // Channels are found, but the rejected vod makes the whole answer null.
    search.mockReturnValueOnce({channel: Promise.resolve(channels), vod: Promise.reject('offline')});
    await SystemSearch(request);
    configure({ready: false});
    await SystemSearch(request);
    await SystemSearch(undefined);
    // Three requests give two answers: the failed search and the one before start-up send null,
    // and the undefined request sends nothing. Only the first reached the catalogue.
    expect(send.mock.calls).toEqual([
      [null, '7'],
      [null, '7'],
    ]);
    expect(search).toHaveBeenCalledOnce();
  });
});
