/*
 * Checks how the search engine turns raw answers into lists, with both of its backend calls
 * mocked. Each test sets what sendSearchQuery returns, runs a search for some sources and compares
 * the ids or the parameters sent. The mocks and the engine are shared, so they are reset before
 * each test.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Metadata, SearchSource, SeriesType} from '@/foundation/domain';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {installMw} from '@/testing/installMw';
import {CRV8SearchEngine, type SearchBackend} from './CRV8SearchEngine';

/**
 * The series can be reached only through the season's relations, two levels down.
 */
const episode = (uid: string, seriesUid: string) => ({
  uid,
  assetType: 'episode',
  title: uid,
  relations: {
    'episode-season': [
      {uid: `${seriesUid}-1`, title: 'Season 1', relations: {'season-series': [{uid: seriesUid}]}},
    ],
  },
});
const film = (uid: string) => ({uid, assetType: 'movie', title: uid});

const sendSearchQuery = vi.fn<SearchBackend['sendSearchQuery']>();
const getSeriesById = vi.fn<SearchBackend['getSeriesById']>();
const engine = new CRV8SearchEngine({sendSearchQuery, getSeriesById});

beforeEach(() => {
  vi.spyOn(Log, 'error').mockReturnValue();
  // Clears recorded calls too, which matters because a later test reads every call made.
  sendSearchQuery.mockReset();
  getSeriesById
    .mockReset()
    .mockImplementation(async id => new SeriesObject(id, id, new Metadata(), SeriesType.Series));
  installMw({configuration: {searchAsYouTypeResultsLimit: 20}});
});

const idsOf = async (results: Promise<{id: string}[]> | undefined) => (await results)?.map(({id}) => id);

// In the first case s1 has two episodes and is shown once as a series, after the film and e2, the
// only hit of s2.
it.each([
  ['several episodes as their series', SearchSource.Epg, ['s1', 's1', 's2'], ['film', 'e2', 's1']],
  ['one episode by itself', SearchSource.Epg, ['s1'], ['film', 'e0']],
  ['films and episodes as found', SearchSource.Vod, ['s1', 's1'], ['e0', 'e1', 'film']],
])('gives %s', async (_case, source, series, expected) => {
  // The odd asset must vanish from the results, unlike in catalogue pages, where it keeps a place.
  const content = [...series.map((id, index) => episode(`e${index}`, id)), {assetType: 'odd'}, film('film')];
  sendSearchQuery.mockResolvedValue({content});
  const {epgNow, vod} = engine.search({phrase: 'a', sources: [source]});
  expect(await idsOf(epgNow ?? vod)).toEqual(expected);
});

it.each([
  ['gone for good', ErrorType.HttpNotFound],
  ['refused', ErrorType.BOBadResponse],
])('leaves out a series that is %s', async (_case, type) => {
  const find = getSeriesById.getMockImplementation();
  getSeriesById.mockImplementation(async id => {
    if (!find || id === 's1') throw new Error(type);
    return find(id);
  });
  // Two episodes each make both series be looked up; s1 fails and s2 remains.
  const content = ['s1', 's1', 's2', 's2'].map((id, index) => episode(`e${index}`, id));
  sendSearchQuery.mockResolvedValue({content});
  const search = async () => {
    const lists = engine.search({phrase: 'a', sources: [SearchSource.Epg]});
    // All three guide lists are awaited together, so no rejection goes unhandled, and the first
    // stands for them.
    return idsOf(Promise.all(Object.values(lists)).then(([first = []]) => first));
  };
  expect(await search()).toEqual(['s2']);
  // Where nothing is left, only a series that does not exist makes an empty answer.
  getSeriesById.mockRejectedValue(new Error(type));
  await (type === ErrorType.HttpNotFound
    ? expect(search()).resolves.toEqual([])
    : expect(search()).rejects.toThrow());
});

it('sums the guide up: now, past, future, up to the limit', async () => {
  // Puts the filter into the ids, so the result shows which query each item came from.
  sendSearchQuery.mockImplementation(async (_source, _phrase, {globalFilter}) => ({
    content: [1, 2, 3].map(index => film(`${globalFilter}-${index}`)),
  }));
  const {epgSummary} = engine.search({phrase: 'a', sources: [SearchSource.EpgSummary], limit: 5});
  // Nine hits are cut to five: three ongoing, two past, and no room for the future.
  expect(await idsOf(epgSummary)).toEqual([
    'ongoing-epg-events-1',
    'ongoing-epg-events-2',
    'ongoing-epg-events-3',
    'past-epg-events-1',
    'past-epg-events-2',
  ]);
  expect(
    sendSearchQuery.mock.calls.map(([source, , params]) => [source, params['size'], params['sort']]),
  ).toEqual(Array.from({length: 3}, () => ['epg', 3, 'startTime-asc']));
});

it('leaves the other sources alone when one fails', async () => {
  sendSearchQuery.mockImplementation(async source => {
    if (source === SearchSource.Vod) throw new TypeError(ErrorType[ErrorType.HttpTimeout]);
    return {content: [film('found')]};
  });
  const {vod, reel} = engine.search({phrase: 'a/b', sources: [SearchSource.Vod, SearchSource.Reel]});
  // The error's message is the enum's name, obtained by reverse lookup.
  await expect(vod).rejects.toThrow('HttpTimeout');
  expect(await idsOf(reel)).toEqual(['found']);
  // The size of 20 comes from the configured limit, as this search gives none.
  expect(sendSearchQuery).toHaveBeenCalledWith('vod', 'a%2Fb', {size: 20, globalFilter: 'vod-only'});
});
